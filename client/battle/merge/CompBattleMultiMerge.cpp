/*
 * Shows two buttons for merging dragons of the last grade in bulk and carries out what they ask
 * for. Battle events recount the dragons, which updates the labels and decides whether each button
 * shows. A press works out the number of pairs, and the inventory's button asks the player to
 * confirm. Both then run CR_Merge, which lets the server draw the results, shows them, and for a
 * field merge swaps the actors at the end.
 */
#include "client/battle/merge/CompBattleMultiMerge.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/WaitForSignal.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleHold.h"
#include "client/battle/merge/ClientCommonCombine.h"
#include "client/battle/merge/MergedDragons.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/dragon/NewDragons.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/results/CompGUIJPopWindowItem_MergeTimeLine.h"
#include "client/ui/results/CompGUIPopDragonMateryResult.h"
#include "client/ui/results/CompGUIPop_MergeResult.h"

COMPONENT(CompBattleMultiMerge);

namespace {

constexpr char HOLD_KEY[] = "CompBattleMultiMerge";
constexpr int32_t MERGE_NEED_COUNT[] = {10, 20};  // on the field: for the button, and for a full batch

// Counts the whole stock of the last grade, those standing on the field included.
int32_t OwnedDragons() {
    const auto& dragons = MyPlayerData().Get<SubPlayerData_Character>();
    return dragons.Get_DataEvolutionSet(ClientCommonCombine::kLastGrade)->count;
}

// Refresh runs at every count and despawn, so the object is touched only if its state really
// changes.
void ShowIf(const Ref<GameObject>& root, bool isShown) {
    if (root->IsActive() != isShown) root->SetActive(isShown);
}

}  // namespace

// The buttons

void CompBattleMultiMerge::OnStart() { Hide(inventoryMergeRoot, fieldMergeRoot); }
void CompBattleMultiMerge::OnSetActiveUI(bool active) { Show(mergeCanvas, active); }

// Other sides' actors don't enter the numbers, so their leaving needs no recount.
void CompBattleMultiMerge::OnCompActorDespawn(CompActor& actor) {
    if (actor.GetPartyMember()->myAlly == AllyFlagsType::Good) Refresh(true);
}

int32_t CompBattleMultiMerge::GetFieldDragonCnt(bool checkAppear) {
    return int32_t(std::ranges::count_if(CompActor::Enabled(),
                                         [=](const CompActor* actor) { return IsMergeable(*actor, checkAppear); }));
}

void CompBattleMultiMerge::Refresh(bool checkAppear) {
    CalcFieldDragon(checkAppear);
    CalcInventoryDragon();
}

void CompBattleMultiMerge::CalcFieldDragon(bool checkAppear) {
    // Kept for RequestFieldMerge, which merges as many as the label last showed.
    checkCnt = GetFieldDragonCnt(checkAppear);
    ShowIf(fieldMergeRoot, checkCnt >= MERGE_NEED_COUNT[0] && Battle()->IsPlaying());
    // The goal turns to 20 only when that is reached: 7 reads 7/10, 13 reads 13/10 and 20 reads
    // 20/20.
    const int32_t goal = MERGE_NEED_COUNT[checkCnt < MERGE_NEED_COUNT[1] ? 0 : 1];
    fielddragonCntText->text = Format("{0}/{1}", {checkCnt, goal});
}

void CompBattleMultiMerge::CalcInventoryDragon() {
    // Dragons that are still coming count as on the field here, so they don't show up as stock.
    // With 15 owned and 12 on the field or coming, 3 remain.
    const int32_t count = OwnedDragons() - GetFieldDragonCnt(false);
    ShowIf(inventoryMergeRoot, count > 1 && Battle()->IsPlaying());
    inventoryDragonCntText->text = Format("{0}", {count});
}

// Merging

void CompBattleMultiMerge::AskForInventoryMerge() {
    // Rounds down: 7 dragons make 3 pairs, and the message names 6 and 3.
    const int32_t pairs = (OwnedDragons() - GetFieldDragonCnt(true)) / 2;
    JPop::Instance()->ShowAlarm(Format(Text(StringId::Str_PopAlarm_DragonInventory), {2 * pairs, pairs}),
                                {this, [this, pairs] { RequestIventoryMerge(pairs); }});
}

void CompBattleMultiMerge::RequestIventoryMerge(int32_t count) {
    // Checked now and not at the question, because the battle goes on while the alarm is open.
    if (count > 0 && CanMergeNow()) StartRoutine(CR_Merge(count, false));
}

void CompBattleMultiMerge::RequestFieldMerge() {
    // At most a full batch: 13 on the field give 6 pairs, 27 are cut to 20 and give 10.
    const int32_t pairs = std::min(checkCnt, MERGE_NEED_COUNT[1]) / 2;
    if (pairs > 0 && CanMergeNow()) StartRoutine(CR_Merge(pairs, true));
}

bool CompBattleMultiMerge::CanMergeNow() {
    if (JGameServer::Instance()->IsWait() || !Battle()->IsPlaying()) return false;
    if (!Battle()->IsRunnigSlotMachine()) return true;
    // A lasting change to the player's settings, so this check belongs to a real attempt to merge,
    // not to a mere look.
    UserSettings::useAutoEggBreak.SetValue(false);
    Toast(Text(StringId::Str_Error_CombineFailed), ToastLook::Fail);
    return false;
}

Routine CompBattleMultiMerge::CR_Merge(int32_t count, bool isFieldMerge) {
    const auto answer = co_await UnseenGains::Ask<PacketEnum::DragonMerge>(
        ReqDragonMerge{.evoSetId = std::string(ClientCommonCombine::kLastGrade), .count = count});
    // Nothing has been held or changed yet, so a failed request needs no cleaning up.
    if (!answer) co_return;
    {
        // The block ends the hold before the mastery popup, so the battle needn't wait for that
        // one.
        const BattleHold hold(HOLD_KEY, BattleHold::kStageChange | BattleHold::kAutoCombine);
        co_await CR_ShowResults(*answer, isFieldMerge);
        // Merged stock has no actors on the field, so there is nothing to replace.
        if (isFieldMerge) ReplaceMerged(answer->mergeResultList);
    }
    Refresh(true);
    co_await CompGUIPopDragonMateryResult::CR_ShowChange();
    AskForReviewOf(HighestRarity(answer->mergeResultList), eReviewType::LegendDragon_Merge);
}

/// Goes on when the player has closed them.
Routine CompBattleMultiMerge::CR_ShowResults(ResDragonMerge answer, bool isFieldMerge) {
    using Film = CompGUIJPopWindowItem_MergeTimeLine;
    const bool areMany = answer.mergeResultList.size() >= Film::kMany;
    // Nothing came of it, so there is neither a film nor a popup.
    if (answer.mergeResultList.empty()) co_return;
    UnseenGains::Keep(answer.mergeResultList, answer.awakenStoneHistory);
    if (isFieldMerge) co_await Film::CR_UntilResult(areMany ? Film::kManyDragons : Film::kFewDragons);
    const auto pop = ShowPopup<CompGUIPop_MergeResult>();
    // Leaves without Forget, so gains that could not be shown stay kept.
    if (!pop) co_return;
    // Lives in this routine, and the popup gets its address. The routine must therefore not end
    // before the popup has given the signal.
    WaitForSignal closed;
    pop->Set(answer.mergeResultList, answer.awakenStoneHistory, {}, {&closed, &WaitForSignal::TrueSignal});
    co_await closed.Wait();
    UnseenGains::Forget();
}
