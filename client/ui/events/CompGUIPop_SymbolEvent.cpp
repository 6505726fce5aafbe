/*
 * Fills the popup of a symbol hunt, and the rows of its group ranking, from one server answer. Set
 * stores that answer in _resData, fills the parts that do not scroll, and then either plays the
 * gathering of the group or goes straight to the ranking. Both ways end in CoRun, which keeps the
 * clock going. The routines and the prize list read _resData when they run, so Set stops the old
 * routines before it replaces the answer. A new day asks the server again and passes through Set
 * once more.
 */
#include "client/ui/events/CompGUIPop_SymbolEvent.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/EventId.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/PlayerData.h"
#include "client/data/tables/events/SubTable_SymbolPassReward.h"
#include "client/data/tables/events/SubTable_SymbolRankReward.h"
#include "client/data/tables/goods/SubTable_AssetEnergy.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/net/PacketEnum.h"
#include "client/net/ServerTime.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/lists/OwnLine.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/SymbolEventItem.h"
#include "engine/Motion.h"
#include "engine/values/Random.h"

COMPONENT(CompGUISymbolRankItem);
COMPONENT(CompGUIPop_SymbolEvent);

namespace {

constexpr int32_t kFullGroup = 50;
constexpr double kRestWhenComplete = 1.5;  // seconds

struct Hunt {
    int32_t eventId;
    std::string_view state, icon;
};
constexpr Hunt kHunts[] = {{EventId::DragonHunt, "Dragon", "UI_Common_icon_Slot_Dragon_0"},
                           {EventId::AttackHunt, "Attack", "UI_Common_icon_Slot_Raid"},
                           {EventId::EggHunt, "Egg", "UI_Common_icon_Slot_Egg"}};

// Gives a pointer into the fixed list above, or null for an event that is not in it. The callers
// then leave the icon or the state as it was.
const Hunt* FindHunt(int32_t eventId) {
    const auto hunt = std::ranges::find(kHunts, eventId, &Hunt::eventId);
    return hunt != std::end(kHunts) ? hunt : nullptr;
}

const AssetSubTableItem* AssetOf(int32_t itemId) {
    constexpr int32_t kFirstEnergy = 20000;
    // Ids from 20000 up are looked up among the energies, lower ones among the money. ShowRewards
    // hides a slot when this finds nothing.
    if (itemId >= kFirstEnergy) return Tables().Get<SubTable_AssetEnergy>().Get_ItemByItemId(itemId);
    return Tables().Get<SubTable_AssetMoney>().Get_ItemByItemId(itemId);
}

// The pointer leads into the given vector, so it holds only as long as that vector lives and is
// not changed. Null when nobody has this uid.
const Profile* ProfileOf(const std::vector<Profile>& profiles, int64_t uid) {
    const auto found = std::ranges::find(profiles, uid, &Profile::uid);
    return found != profiles.end() ? &*found : nullptr;
}

}  // namespace

// A member

void CompGUISymbolRankItem::SetData(const SymbolEventInfo& rankInfo, const Profile* profile, int32_t eventId,
                                    int32_t currGroupSize) {
    if (profile) {
        nickText->text = profile->nick;
        profileItem->SetData(profile->nick, *profile);
    }
    stateGroup->Apply(rankInfo.uid == MyPlayerData().uid ? "Me" : "Other");
    // A place counts only with a score: rank 3 with 0 points shows "-" and asks for no medal.
    const bool isRanked = rankInfo.rank >= 1 && rankInfo.score > 0;
    scoreText->text = FormatValue(rankInfo.score, "#,##0");
    rankText->text = isRanked ? FormatValue(rankInfo.rank) : "-";
    Show(rankText, !DrawMedal(rankImage, rankSprites, isRanked ? rankInfo.rank : 0));
    if (const Hunt* hunt = FindHunt(eventId)) eventTypeImage->picture = ResourceManager::Get_Sprite(hunt->icon);
    ShowRewards(rankInfo.rank, eventId, currGroupSize);
}

/// The fuller the group, the more.
void CompGUISymbolRankItem::ShowRewards(int32_t rank, int32_t eventId, int32_t groupSize) const {
    const auto* row = rank < 1 ? nullptr : Tables().Get<SubTable_SymbolRankReward>().Get_ItemByRank(eventId, rank);
    // A tenth is added to the filled part of the group: 20 members give 20/50 + 0.1 = 0.5, so a
    // reward of 200 reads 100. From 45 members on the share is 1, where it is capped. The cast
    // below drops fractions.
    const float share = std::min(1.0f, float(groupSize) / kFullGroup + 0.1f);
    for (size_t i = 0; i < rewardImg.size(); ++i) {
        // A row may list fewer rewards than there are slots. The rest get an empty item, and each
        // slot is shown or hidden anew because a row can be filled more than once.
        const ItemInfo reward = row && i < row->rewards.size() ? row->rewards[i] : ItemInfo{};
        const auto* asset = AssetOf(reward.itemId);
        Show(rewardImg[i], asset != nullptr);
        Show(rewardCnt[i], asset != nullptr);
        if (!asset) continue;
        rewardImg[i]->SetAndRefresh(asset->assetId, reward.cnt);
        rewardImg[i]->SetToolTip(reward.itemId);
        rewardCnt[i]->text = TimesText(int64_t(share * float(reward.cnt)));
    }
}

// The hunt

void CompGUIPop_SymbolEvent::Set(ResSymbolEventInfo data) {
    // Must come before the answer is replaced: an earlier clock or gathering would otherwise run
    // on beside the new one and count its members into the same _currCount.
    StopAllRoutines();
    _resData = std::move(data);
    _currCount = 0;
    currGroupCntText->text = "0";
    groupSizeText->text = FormatValue(_resData.groupSize);
    Hide(startGroup, rankGroup);

    PlayerData& player = ChangePlayerData();
    // The answer may lack the player's own entry. One with just his uid still makes SetData choose
    // the state "Me".
    const SymbolEventInfo me = _resData.me.value_or(SymbolEventInfo{.uid = player.uid});
    player.symbolRank = me.rank;
    myRankingItem->SetData(me, &player.profile, _resData.eventId, int32_t(_resData.entries.size()));
    if (const Hunt* hunt = FindHunt(_resData.eventId)) eventStateGroup->Apply(hunt->state);
    ShowPrizes();
    UpdatePassProgress(me.score);
    // Just one clock is started on either way, since CoApplyCount goes over into CoRun itself when
    // the gathering is done.
    if (_resData.firstConnect) {
        StartRoutine(CoApplyCount());
    } else {
        StartRoutine(CoRun());
        Show(rankGroup);
        RefreshScroll();
    }
}

/// Each day has a hunt of its own.
Routine CompGUIPop_SymbolEvent::CR_BeginDay() {
    auto hunt = co_await Ask<PacketEnum::SymbolEventInfo>();
    if (hunt) Set(std::move(*hunt));
}

void CompGUIPop_SymbolEvent::ReturnToField() { JPop::Instance()->ClosePopupAll(); }

Routine CompGUIPop_SymbolEvent::CoRun() {
    while (true) {
        // The end is compared with the clock anew in each round, so a late wake-up adds no error.
        // After the end the text stays at zero instead of going negative.
        const TimeSpan left = FromServerTime(_resData.endTime) - JTimer::Instance()->Get_UTCNow();
        reaminTimeText->text = HoursAndMinutes(std::max(left, TimeSpan()));
        co_await RealSeconds(1);
    }
}

std::vector<const SubTableItem_SymbolPassReward*> CompGUIPop_SymbolEvent::Steps() const {
    return Tables().Get<SubTable_SymbolPassReward>().FindAll(&SubTableItem_SymbolPassReward::eventId, _resData.eventId);
}

void CompGUIPop_SymbolEvent::ShowPrizes() const {
    Fill(items, Steps(), [next = int32_t(_resData.currStep) + 1](SymbolEventItem& item, const auto* step) {
        item.SetData(*step, next);
    });
}

// Each step takes an equal part of the slider, however many points it needs. With steps at 10, 30
// and 60 and a score of 20, the first is passed and the second is half done: (1 + 0.5) / 3 = 0.5.
// The steps must come in rising order of needPoint, for the loop stops at the first one not
// reached.
void CompGUIPop_SymbolEvent::UpdatePassProgress(float score) const {
    const auto steps = Steps();
    float lower = 0, progress = 0;
    for (size_t i = 0; i < steps.size(); ++i) {
        const auto upper = float(steps[i]->needPoint);
        // Two steps with the same need would divide by zero, so such a step counts as not begun.
        const float way = upper > lower ? (score - lower) / (upper - lower) : 0;
        progress = (float(i) + way) / float(steps.size());
        if (score < upper) break;
        lower = upper;
    }
    slider->Set(progress);
    if (passScrollRect) passScrollRect->SetNormalizedPosition({0, progress});
}

void CompGUIPop_SymbolEvent::RefreshScroll() {
    // The function keeps its own copies of the profiles, the event and the size, so rows that are
    // filled later do not depend on _resData. The pointer from ProfileOf leads into that copy.
    Fill(scrollPooling, _resData.entries,
         [profiles = _resData.profiles, eventId = _resData.eventId, size = int32_t(_resData.entries.size())](
             CompGUISymbolRankItem& row, const SymbolEventInfo& entry) {
             row.SetData(entry, ProfileOf(profiles, entry.uid), eventId, size);
         });
    scrollPooling->GetComponent<OwnLine>()->Follow<SymbolEventInfo>(
        [uid = MyPlayerData().uid](const SymbolEventInfo& entry) { return entry.uid == uid; });
    if (const auto battle = CompBattleController::Instance()) battle->PauseGame(false);
}

// The group comes together

Routine CompGUIPop_SymbolEvent::CoApplyCount() {
    Show(startGroup);
    int32_t left = _resData.groupSize;
    Hide(group1->Children(), group2->Children(), group3->Children());
    for (const Ref<GameObject>& row : {group1, group2, group3}) {
        // The rows fill one after another: with 10 slots each, a group of 23 takes 10, 10 and 3.
        // The clamp also keeps the count within the row's slots, which CoApplyGroup relies on when
        // it cuts its list.
        const int32_t count = std::clamp(left, 0, row->ChildCount());
        left -= count;
        co_await CoApplyGroup(row, count);
    }
    co_await Seconds(kRestWhenComplete);
    Hide(startGroup);
    Show(rankGroup);
    RefreshScroll();
    co_await CoRun();
}

/// So many of its slots, in any order.
Routine CompGUIPop_SymbolEvent::CoApplyGroup(Ref<GameObject> row, int32_t count) {
    std::vector<Ref<GameObject>> slots = row->Children();
    Random().Shuffle(slots);
    slots.resize(size_t(count));
    for (const Ref<GameObject>& slot : slots) {
        ShowMember(*slot);
        // The pause between two members is left out after the last one. Three slots at the default
        // times take 0.22 + 0.22 + 0.16 = 0.6 seconds.
        co_await Seconds(scaleInDuration + (slot == slots.back() ? 0 : interval));
    }
}

void CompGUIPop_SymbolEvent::ShowMember(GameObject& slot) {
    // The scale is set before the slot becomes active, so that it does not flash up at full size
    // before it grows.
    slot.SetLocalScale({});
    slot.SetActive(true);
    ScaleTo(&slot, Vector3::kOne, scaleInDuration, {.ease = Ease::Linear});
    // The count runs on through the three rows, so profiles are used in the order of the answer
    // though the slots are shuffled. A slot beyond the last profile appears without new data.
    const auto index = size_t(_currCount++);
    currGroupCntText->text = FormatValue(_currCount);
    const auto badge = slot.GetComponent<CompGUIUserProfileItem>();
    if (badge && index < _resData.profiles.size()) {
        badge->SetData(_resData.profiles[index].nick, _resData.profiles[index]);
    }
}
