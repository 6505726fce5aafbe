#include "client/ui/race/CompGUIEventRaceResult.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/data/tables/events/SubTable_RaceEvent.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"

COMPONENT(EventRaceResultRankItem);
COMPONENT(CompGUIEventRaceResult);
COMPONENT(EventRaceReviewItem);
COMPONENT(CompGUIEventRaceReview);

namespace {

std::string RankOf(int32_t rank) { return Text(StringId::Str_UI_RaceEvent_RewardInfo_Rank, rank); }

/// Of the payout of a place; an empty one where the table has none.
ItemInfo PrizeOf(int32_t rank, size_t index) {
    const auto* payout = Tables().Get<SubTable_RaceEvent>().Get_ItemByRank(rank);
    return payout && payout->itemInfos.size() > index ? payout->itemInfos[index] : ItemInfo();
}

/// At least one, since they share a prize.
int32_t BackersOfRacer(const EventRaceHistoryDetail& history, int32_t racer) {
    const std::string* told = history.bettingUserCounts.Find(PrintValue(racer));
    int32_t count = 1;
    return told && ParseValue(*told, count) ? std::max(count, 1) : 1;
}

}  // namespace

void EventRaceResultRankItem::Set(int32_t id, int32_t ranking, int32_t battingCnt, Ref<QVAnimationUI> racer,
                                  bool isMe) {
    const Ref<GameObject> figure(racer->Object());
    figure->SetParent(spineRoot);
    figure->SetLocalPosition({});
    figure->SetLocalScale(Vector3::kOne);
    racer->Play(ranking == 1 ? "happy" : "sad", {.loop = true});
    rankText->text = RankOf(ranking);
    nameText->text = CompGUIWindow_EventRace::NameOf(id);
    const ItemInfo prize = PrizeOf(ranking, 0);
    const auto* item = prize.GetSubTableItem();
    Show(rewardIcon_1, item);
    if (item) rewardIcon_1->picture = ResourceManager::Get_Sprite(item->icon);
    rewardCount_1->text = FormatValue(int32_t(float(prize.cnt) / float(battingCnt)), "n0");
    battingCntText->text = fmt::format("1/{}", battingCnt);
    Show(isMyObj, isMe);
}

void CompGUIEventRaceResult::Open(const std::any& param) {
    const auto* history = std::any_cast<EventRaceHistoryDetail>(&param);
    if (!history) return;
    Show(firework_eff, false);
    for (const auto& [racer, rank] : history->horseRanks) {
        const int32_t lane = racer - CompGUIWindow_EventRace::kFirstRacer;
        if (lane < 0 || lane >= std::ssize(racerUIAnim) || rank < 1 || rank > std::ssize(rankingItems)) continue;
        rankingItems[size_t(rank - 1)]->Set(racer, rank, BackersOfRacer(*history, racer), racerUIAnim[size_t(lane)],
                                            racer == history->myHorseId);
    }
    ShowOwnResult(*history);
}

void CompGUIEventRaceResult::ShowOwnResult(const EventRaceHistoryDetail& history) {
    const int32_t rank = history.horseRanks.ValueOr(history.myHorseId);
    const bool hasBet = rank > 0;
    myRankingText->text = hasBet ? RankOf(rank) : "-";
    myBattingCoinText->text = fmt::format("x{}", history.bettingCoinCount);
    myBattingUserText->text = hasBet ? FormatValue(BackersOfRacer(history, history.myHorseId)) : "-";
    myBattingMaxUserText->text = FormatValue(history.bettingUserCount);
    myPointText->text = FormatValue(hasBet ? PrizeOf(rank, 1).cnt * history.bettingCoinCount : 0, "n0");
    Show(firework_eff, rank == 1);
}

void EventRaceReviewItem::Set(EventRaceHistoryDetail shown, int32_t cycle,
                              Callback<EventRaceHistoryDetail> onClickItem) {
    history = std::move(shown);
    onClickFunc = std::move(onClickItem);
    cicleText->text = Text(StringId::Str_UI_TreeEvent_Round, cycle);
    for (const auto& [racer, rank] : history.horseRanks) {
        if (rank < 1 || rank > std::ssize(rankingList)) continue;
        const RankInfo& place = rankingList[size_t(rank - 1)];
        place.nameText->text = CompGUIWindow_EventRace::NameOf(racer);
        place.rankText->text = RankOf(rank);
        place.stateGroup->Apply(racer == history.myHorseId ? "me" : "other");
    }
}

void CompGUIEventRaceReview::Open(const std::any&) {
    const auto races = manager->historyInfo ? manager->historyInfo->historyList : std::vector<EventRaceHistoryDetail>();
    Show(scrollPooling, !races.empty());
    Show(emptyObj, races.empty());
    if (races.empty()) return;
    Fill(scrollPooling, races, [this](EventRaceReviewItem& row, const EventRaceHistoryDetail& race, int32_t index) {
        row.Set(race, index + 1, {this, &CompGUIEventRaceReview::OnClickReplay});
    });
}
