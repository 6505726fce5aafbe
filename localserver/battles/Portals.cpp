// Where the slot machine's portals lead: to other players' dragons, and to their gold.

#include <array>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/net/commands/PlunderCommands.h"
#include "engine/values/Numbers.h"
#include "localserver/battles/Slot.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Friends.h"
#include "localserver/people/People.h"
#include "localserver/people/Plunder.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Dice.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int32_t kSecondsOfAttack = 300, kSecondsOfRaid = 900, kBoxes = 4;  // of his own income
constexpr int32_t kShieldsOfRivals = 20, kBoxesWithGems = 10;                // in percent
constexpr float kPerfect = 1.5F;

/// What lies under the last box.
struct Relic {
    int32_t grade = 0;
    double chance = 0;
    FIELDS(Relic, grade, chance);
};
constexpr int32_t kNothing = 0, kEgg = 4;  // in place of a grade; without anything the dragon wakes
constexpr std::array kRelics{Relic{kNothing, 25}, Relic{kEgg, 10}, Relic{1, 25}, Relic{2, 20}, Relic{3, 20}};

/// Whom he has been shown, and with which dragons.
struct TargetLedger {
    int64_t uid = 0;
    int64_t beyondPortal = 0;  // who stays there until he has gone through it
    std::vector<std::string> dragons;
    FIELDS(TargetLedger, uid, beyondPortal, dragons);
};
LEDGER(TargetLedger);

/// A portal leads to anybody who has met other keepers. He names only his friends, and those on whom he may avenge
/// himself, once he has met others: before that nobody could avenge himself on him. Who has left the game has no nest.
std::optional<Person> FindTarget(Account& account, int64_t uid) {
    const auto isOpenWrong = [=](const PlunderLog& log) { return log.attackerUid == uid && !log.revenged; };
    if (uid > 0 && std::ranges::count(FriendsOf(account), uid) == 0 &&
        std::ranges::none_of(account.plunderLogs, isOpenWrong)) {
        return std::nullopt;
    }
    const int64_t beyond = account.Of<TargetLedger>().beyondPortal;
    std::optional<Person> target = FindPerson(*account.realm, uid > 0 ? uid : beyond);
    const auto isMet = [](const Account& one) {
        return one.user.playerid != 0 && one.IsOpenContent(ContentId::Social);
    };
    if (target && target->account && !(isMet(*target->account) && (uid <= 0 || isMet(account)))) target.reset();
    if (uid <= 0 && !target) target = PickOpponent(account, "target", WorldId::Campaign);
    if (target)
        account.Of<TargetLedger>() = {.uid = target->card.uid, .beyondPortal = uid > 0 ? beyond : target->card.uid};
    return target;
}

struct Permission {
    int32_t multiple = 0;  // of the pay; 0: nothing allows him to plunder
    bool isRevenge = false;
};

/// It uses the portal up, also for a revenge, and each wrong can be avenged once, whether or not the client names it.
Permission TakePermission(Account& account, int64_t targetUid, const std::string& plunderId, std::string_view kind) {
    if (targetUid == 0 || std::exchange(account.Of<TargetLedger>().uid, 0) != targetUid) return {};
    const int32_t multiple = TakePortal(account, kind).usingCount;
    if (multiple == 0) return {};
    const bool isBeyondPortal = std::exchange(account.Of<TargetLedger>().beyondPortal, 0) == targetUid;
    const bool isFree = isBeyondPortal || std::ranges::count(FriendsOf(account), targetUid) > 0;
    if (plunderId.empty() && isFree) return {multiple};
    const auto log = std::ranges::find_if(account.plunderLogs, [&](const PlunderLog& one) {
        return one.attackerUid == targetUid && !one.revenged && (plunderId.empty() || one.id == plunderId);
    });
    if (log == account.plunderLogs.end()) return {};
    log->revenged = true;
    return {multiple, true};
}

eStatus ShowDragons(Account& account, const ReqUserInfo& request, ResAttackTarget& answer) {
    const auto target = FindTarget(account, request.targetUid);
    if (!target) return eStatus::InvalidTarget;
    answer.targetUser = DeckOf(*account.realm, *target, WorldId::Campaign);
    for (NetDataCharacter& dragon : answer.targetUser->netDataTeamPreset.netDataCharacter_List) {
        account.Of<TargetLedger>().dragons.push_back(dragon.characterId);
        if (target->account) dragon.wasAttackCount = target->account->dragons.At(dragon.characterId).wasAttackCount;
    }
    if (target->account) answer.targetUser->attackerProfileList = AttackersOf(*target->account);
    return eStatus::Success;
}
ANSWERS(FindAttackTarget, ShowDragons);

eStatus ShowGold(Account& account, const ReqUserInfo& request, ResRaidTarget& answer) {
    const auto target = FindTarget(account, request.targetUid);
    if (!target) return eStatus::InvalidTarget;
    answer.targetUserInfo = BasicsOf(*target);
    answer.ticketCount = std::max(PortalOf(account).usingCount, 1);
    answer.totalGold = account.Reward(AssetItemId::Gold, int64_t{kSecondsOfRaid} * answer.ticketCount).cnt;
    return eStatus::Success;
}
ANSWERS(FindRaidTarget, ShowGold);

/// What his clan has learned for it.
int32_t BonusOf(const Account& account, ClanSkillEffectType kind) { return int32_t(SkillBonus(account, kind).value1); }

int64_t Raised(int64_t gold, int32_t percent) { return Saturate<int64_t>(double(gold) * (1 + percent * 0.01)); }

/// Each dragon of the team that he has been shown once, and more than one only with what his clan has learned for it.
std::vector<std::string> DragonsHit(const Account& account, const ReqDragonAttack& request) {
    std::vector<std::string> hit;
    for (const std::string& dragon : account.Of<TargetLedger>().dragons) {
        if (std::ranges::count(request.evoSetId, dragon) > 0) hit.push_back(dragon);
    }
    const bool hitsAll = request.isPerfect && BonusOf(account, ClanSkillEffectType::AttackAll) > 0;
    if (!hitsAll) hit.resize(std::min<size_t>(hit.size(), 1));
    return hit;
}

ReasonDetail Hurt(Account& account, const ReqDragonAttack& request, const std::vector<std::string>& dragons,
                  bool isRevenge) {
    if (Account* victim = account.realm->accounts.Find(request.targetUid)) {
        ReasonDetail detail = HurtDragons(*victim, account.user.uid, dragons, request.isPerfect);
        detail.revenge = isRevenge;
        TellOfPlunder(*victim, FindPerson(*account.realm, account.user.uid)->card, eReason::Attacked, detail);
        return detail;
    }
    ReasonDetail detail{.revenge = isRevenge};
    Dice dice = account.Dice("shields");
    for (const std::string& dragon : dragons) detail.attackInfos.push_back({dragon, dice.Chance(kShieldsOfRivals)});
    return detail;
}

eStatus Attack(Account& account, const ReqDragonAttack& request, ResUserAttack& answer) {
    const auto [multiple, isRevenge] =
        TakePermission(account, request.targetUid, request.plunderId, SlotRewardId::Attack);
    const std::vector<std::string> dragons = DragonsHit(account, request);
    if (multiple == 0 || dragons.empty()) return eStatus::InvalidTarget;
    answer.reasonDetail = Hurt(account, request, dragons, isRevenge);
    answer.isPerfect = answer.reasonDetail->isPerfect = request.isPerfect;
    answer.ticketCnt = multiple;
    answer.multiPle = request.isPerfect ? kPerfect : 1;
    answer.goldBouns = BonusOf(account, ClanSkillEffectType::AttackBonusReward);
    answer.gemBonus = (request.isPerfect ? multiple : 0) + BonusOf(account, ClanSkillEffectType::AttackBonusGemReward);
    const int64_t seconds = int64_t(kSecondsOfAttack * multiple * answer.multiPle);
    answer.goldReward = Raised(account.Reward(AssetItemId::Gold, seconds).cnt, answer.goldBouns);
    account.Give({AssetItemId::Gold, answer.goldReward});
    if (answer.gemBonus > 0) account.Give({AssetItemId::GemFree, answer.gemBonus});
    account.Did(Deed::Attack);
    return eStatus::Success;
}
ANSWERS(UserAttack, Attack);

/// Another player's, if one of his can be taken, else one of the plainest.
RaidBoxInfo TakeEgg(Account& account, ReasonDetail& theft, Account* victim) {
    const auto& kinds = account.Tables().Get<SubTable_DragonEgg>();
    if (victim) theft.stolenEgg = StealEgg(*victim);
    const SubTableItem_DragonEgg* kind = theft.stolenEgg ? kinds.Get_Item(theft.stolenEgg->tableId) : nullptr;
    if (!kind) kind = &account.Dice("hoard").Pick(kinds, [](const auto& row) { return row.IsPlain() ? 1 : 0; });
    account.Give({kind->itemId, 1});
    return {ItemInfo{kind->itemId, 1}};
}

void FillBoxes(Dice& dice, ResRaidResult& answer, int32_t boxes) {
    int64_t left = answer.basicGold;
    for (int32_t box = 1; box <= boxes; ++box) {
        const int64_t gold = box == boxes ? left : dice.NextInt64(0, left / 2 + 1);
        left -= gold;
        const int32_t gems = dice.Chance(kBoxesWithGems) ? answer.ticketCnt : 0;
        answer.rewardItems.push_back({ItemInfo{AssetItemId::Gold, gold}, dice.NextInt(0, 4), gems});
    }
}

/// By how much it raises the gold.
double RateOf(const Account& account, int32_t grade) {
    if (grade == kNothing || grade == kEgg) return 1;
    return std::max(account.Tables().Get_ConfigDouble(fmt::format("RaidRelic{}RewardRate", grade - 1)), 1.0);
}

/// The boxes hold what lies in the target's nest, of which he loses what is his. A relic at their end raises all of it.
/// A critical raid finds everything in the first, and the best relic.
eStatus Raid(Account& account, const ReqRaidResult& request, ResRaidResult& answer) {
    const auto [multiple, isRevenge] =
        TakePermission(account, request.targetUid, request.plunderId, SlotRewardId::Raid);
    if (multiple == 0) return eStatus::InvalidTarget;
    answer.ticketCnt = multiple;
    answer.basicGold = account.Reward(AssetItemId::Gold, int64_t{kSecondsOfRaid} * multiple).cnt;
    Dice dice = account.Dice("boxes");
    const bool isCritical = dice.Chance(BonusOf(account, ClanSkillEffectType::RaidCritical));
    FillBoxes(dice, answer, isCritical ? 1 : kBoxes);
    const int32_t grade = (isCritical ? kRelics.back() : dice.Pick(kRelics, &Relic::chance)).grade;

    Account* victim = account.realm->accounts.Find(request.targetUid);
    ReasonDetail theft = victim ? StealGold(*victim, answer.basicGold) : ReasonDetail();
    theft.revenge = isRevenge;
    answer.hasEgg = grade == kEgg;
    if (answer.hasEgg)
        answer.finalReward = TakeEgg(account, theft, victim);
    else if (grade != kNothing)
        answer.finalReward = {ItemInfo{AssetItemId::Gold, 0}, grade};
    if (victim) TellOfPlunder(*victim, FindPerson(*account.realm, account.user.uid)->card, eReason::Raid, theft);

    answer.goldBonus = BonusOf(account, ClanSkillEffectType::RaidBonusReward);
    const double gold = double(answer.basicGold) * RateOf(account, grade);
    answer.totalGold = Raised(Saturate<int64_t>(gold), answer.goldBonus);
    account.Give({AssetItemId::Gold, answer.totalGold});
    answer.gemBonus = BonusOf(account, ClanSkillEffectType::RaidBonusGemReward);
    for (const RaidBoxInfo& box : answer.rewardItems) answer.gemBonus += box.gemCnt;
    if (answer.gemBonus > 0) account.Give({AssetItemId::GemFree, answer.gemBonus});
    account.Did(Deed::Raid);
    return eStatus::Success;
}
ANSWERS(RaidResult, Raid);

}  // namespace
