/*
 * Lays out the dragons won as cards, turns them over one by one and at last offers the way out.
 * Set stores the results and callbacks, chooses the layout by their number and starts CR_Play,
 * which ends in CR_Finish. Skip breaks that run off, turns the cards over and goes straight to
 * CR_Finish. Whichever routine is under way sits in _reveal, so that a new Set or a skip can stop
 * it.
 */
#include "client/ui/results/CompGUIPop_MergeResult.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/ui/dragon/NewDragons.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/lists/CardBoard.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/results/CompGUIMergeResultItem.h"
#include "engine/values/StableSort.h"

COMPONENT(CompGUIPop_MergeResult);

namespace {

const DataEvolutionSet* ResultLine(const DragonGachaResult& result) {
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(result.evoSetId);
}

}  // namespace

void CompGUIPop_MergeResult::Set(std::vector<DragonGachaResult> resultIds,
                                 OrderedMap<std::string, int32_t> awakenStoneInfo, Callback<> onFinished,
                                 Callback<> onClose) {
    Object().SetActive(true);
    resultDragons = std::move(resultIds);
    // Results whose evolution set is not found are dropped here. The later code relies on this
    // when it dereferences ResultLine without a check.
    std::erase_if(resultDragons, [](const DragonGachaResult& result) { return !ResultLine(result); });
    awakenHistory = std::move(awakenStoneInfo);
    _onFinished = std::move(onFinished);
    _onClose = std::move(onClose);
    // A run left from an earlier Set would otherwise go on with the new results.
    _reveal.Stop();
    Hide(closeRoot, awakenStoneObj, skipBtn);
    Show(item60Root, AreMany());
    Show(item21Root, !AreMany());
    order->Apply("Won");
    SetCards(*item60Root, 12, {82, 86});
    // Up to 4 results get four wide columns and 5 to 21 get seven narrower ones. From 22 on,
    // item60Root is shown instead.
    resultDragons.size() <= 4 ? SetCards(*item21Root, 4, {238, 246}) : SetCards(*item21Root, 7, {124, 128});
    Init(AreMany() ? item60 : item21);
}

void CompGUIPop_MergeResult::Init(const Cards& cards) {
    Hide(cards);
    for (size_t i = 0; i < resultDragons.size() && i < cards.size(); ++i) {
        const DragonGachaResult& result = resultDragons[i];
        Show(cards[i]);
        cards[i]->Init(*ResultLine(result), result.isNew, result.count, awakenHistory.ValueOr(result.evoSetId));
    }
    _reveal = StartRoutine(CR_Play(cards));
}

Routine CompGUIPop_MergeResult::CR_Play(Cards cards) {
    co_await Seconds(1);
    Show(skipBtn);
    // It counts results, not cards: one that has no card left still gets its screen if it is new.
    for (size_t i = 0; i < resultDragons.size(); ++i) {
        const DragonGachaResult result = resultDragons[i];
        co_await Seconds(0.1 / speed);
        if (i < cards.size()) co_await cards[i]->CR_Play(HighestRarity({result}), speed);
        if (!result.isNew) continue;
        co_await Seconds(0.1);
        co_await CR_ShowNewDragon(result, awakenHistory.ValueOr(result.evoSetId),
                                  Text(StringId::Str_UI_Etc_PopupGetDragon));
    }
    co_await CR_Finish();
}

Routine CompGUIPop_MergeResult::CR_Finish() {
    co_await Seconds(0.3 / speed);
    if (AreMany()) ShowBestFirst();
    Hide(skipBtn);
    Show(closeRoot);
    if (!awakenHistory.empty()) {
        int32_t sum = 0;
        for (const auto& [line, stones] : awakenHistory) sum += stones;
        awakenStoneText->text = TimesText(sum);
        Show(awakenStoneObj);
        co_await Seconds(0.5);
    }
    // The callback leaves the member before it runs, so the one given to Set runs at most once.
    std::exchange(_onFinished, nullptr)();
}

void CompGUIPop_MergeResult::ShowBestFirst() {
    std::vector<DragonGachaResult> lines = CombineByEvolutionSet(resultDragons);
    // The key sorts upwards, so the grade is negated and isNew inverted: a new dragon of grade 5
    // (-5, false) precedes a known one (-5, true), and both precede grade 4.
    StableSort(lines, [](const DragonGachaResult& result) {
        return std::pair(-int32_t(ResultLine(result)->RarityId()), !result.isNew);
    });
    // A third of the lines, rounded up, but at least 15 columns: 45 lines still give 15, while 60
    // give 20 columns with cards 1160 / 20 - 8 = 50 wide.
    const auto columns = std::max(15, int32_t(lines.size() + 2) / 3);
    const float width = 1160.f / float(columns) - 8;
    SetCards(*item60Root, columns, {width, width * 1.05f});
    order->Apply("BestFirst");
    Hide(item60, best);
    for (size_t i = 0; i < std::min(lines.size(), best.size() + item60.size()); ++i) {
        // The first lines fill the cards of best, and the rest carry on from the start of item60.
        const auto& card = i < best.size() ? best[i] : item60[i - best.size()];
        Show(card);
        card->Init(*ResultLine(lines[i]), lines[i].isNew, lines[i].count, awakenHistory.ValueOr(lines[i].evoSetId));
        card->Reveal();
    }
}

void CompGUIPop_MergeResult::Skip() {
    _reveal.Stop();
    const Cards& cards = AreMany() ? item60 : item21;
    // New dragons not yet reached are only turned over here, without a screen of their own.
    for (size_t i = 0; i < resultDragons.size() && i < cards.size(); ++i) cards[i]->Reveal();
    _reveal = StartRoutine(CR_Finish());
}

void CompGUIPop_MergeResult::OnDisable() {
    CompGUIPop::OnDisable();
    std::exchange(_onClose, nullptr)();
}
