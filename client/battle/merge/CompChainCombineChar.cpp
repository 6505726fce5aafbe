/*
 * Offers merges of a set number of pairs at one press. While a stage plays, each frame counts the
 * common dragons by line, and a change in those counts collects the actors for each offer and
 * rebuilds the buttons. A press collects once more and starts a routine with a copy of its offer.
 * Last-grade dragons go through a server request and a result screen, lower ones through the merge
 * component that drops use too. A flag for the whole run keeps other merges away.
 */
#include "client/battle/merge/CompChainCombineChar.h"

#include "client/DOduradira/JTableManager.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleHold.h"
#include "client/battle/merge/ClientCommonCombine.h"
#include "client/battle/merge/CompBattleDragonCombine.h"
#include "client/battle/merge/MergedDragons.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/dragon/NewDragons.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "client/ui/results/CompGUIChainCombineResult.h"
#include "client/ui/results/CompGUIPopDragonMateryResult.h"
#include "engine/Motion.h"
#include "engine/input/Input.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompChainCombineChar);

namespace {

PerWorld<bool> isChainCombining;

// Lowers the flag on whichever path the routine leaves, the early returns included.
struct ChainCombining {
    ChainCombining() { *isChainCombining = true; }
    ChainCombining(const ChainCombining&) = delete;
    ~ChainCombining() { *isChainCombining = false; }
};

/// 0 for a line or character that the tables lack.
int64_t LineNumber(std::string_view evoSetId) {
    const auto* line = Tables().Get<SubTable_EvolutionSet>().Get_Item(evoSetId);
    return line ? line->evolutionSetNum : 0;
}

// A dragon that vanishes for some other reason isn't counted out here. The comparison relies on
// the order of the statuses: Disappearing and those after it.
bool IsLeavingByMerge(const CompActor& actor) {
    using Reason = DisappearedReasonType;
    const Reason reason = actor.disappearedReasonType;
    return actor.AliveStatus() >= AliveStatus::Disappearing &&
           (reason == Reason::Combined || reason == Reason::Evolved || reason == Reason::Extracted);
}

}  // namespace

bool CompChainCombineChar::IsCombining() { return *isChainCombining; }

void CompChainCombineChar::OnAwake() {
    for (CombineData& offer : combineDataArray) {
        const auto* character = Tables().Get<SubTable_Character>().Get_Item(offer.charId);
        // Stores pointers into combineDataArray, so that array must not grow or move afterwards.
        // An offer whose character the tables lack gets no entry and thus no button.
        if (character) combineDataDic[LineNumber(character->evolutionSetId)].push_back(&offer);
    }
    Hide(tipPanel);
    if (tipButton) tipButton->onClick.Add(this, &CompChainCombineChar::OnTipButtonClicked);
    if (skipButton) skipButton->onClick.Add(this, &CompChainCombineChar::OnSkipButtonClicked);
    Refresh();
}

void CompChainCombineChar::OnEnable() {
    if (buttonBox.animator)
        buttonBox.animator->Play(isButtonOpen ? "Campaign_ChainMerge_Open" : "Campaign_ChainMerge_Close");
}

void CompChainCombineChar::OnSetActiveUI(bool active) { Show(chainCanvas, active); }

/// Again, it hides what it has shown. So does a press on anything else.
void CompChainCombineChar::OnTipButtonClicked() { Show(tipPanel, !tipPanel->IsActive()); }
void CompChainCombineChar::HideTipAtPress() const {
    const bool isPressed = std::ranges::count(Input::Touches(), TouchPhase::Began, &Touch::phase) > 0;
    // A press on the tip button is left to its own click. Hiding the tip here first would make
    // that click show it again.
    if (isPressed && !(tipButton && Input::IsHeldWithin(tipButton->Object()))) Hide(tipPanel);
}
void CompChainCombineChar::OnSkipButtonClicked() {
    if (result) result->Skip();
}

// The offers

void CompChainCombineChar::OnFrame() {
    HideTipAtPress();
    if (!CompBattleController::IsStagePlaying()) return Hide(tipPanel);
    if (JGameServer::Instance()->IsWait()) return;
    CountDragons();
    // Counting is done in each frame, but collecting and rebuilding buttons wait for a different
    // count or for the end of a merge.
    if (updatedBattleStateData == battleStateData && !forceRefresh) return;
    battleStateData = updatedBattleStateData;
    CollectDragons();
    Refresh();
    forceRefresh = false;
}

void CompChainCombineChar::CountDragons() {
    // Gives each line that has offers a count of 0. Other lines have no entry, so the lookup below
    // skips them.
    for (const auto& [line, offers] : combineDataDic) updatedBattleStateData[line] = 0;
    for (const CompActor* actor : CompActor::Enabled()) {
        if (actor->GetPartyMember()->CharacterType() != CharacterType::Common || IsLeavingByMerge(*actor)) continue;
        if (int32_t* count = updatedBattleStateData.Find(LineNumber(actor->GetPartyMember()->EvoSetId()))) ++*count;
    }
}

void CompChainCombineChar::CollectDragons() {
    // The lists are emptied first, as this runs again and again and would otherwise add the same
    // actors twice.
    for (CombineData& offer : combineDataArray) offer.compActorList.clear();
    for (CompActor* actor : CompActor::Enabled()) {
        if (actor->GetPartyMember()->CharacterType() != CharacterType::Common) continue;
        const auto* offers = combineDataDic.Find(LineNumber(actor->GetPartyMember()->EvoSetId()));
        if (!offers) continue;
        // Offers for the same line share their actors; one press can use up what another offer
        // counted on.
        for (CombineData* offer : *offers) offer->compActorList.emplace_back(actor);
    }
}

// One button for each line, with the largest offer that can be met: if both 5 and 10 merges are
// possible, just the 10 is shown.
void CompChainCombineChar::Refresh() {
    std::vector<const CombineData*> shown;
    for (const auto& [line, offers] : combineDataDic) {
        const CombineData* largest = nullptr;
        for (const CombineData* offer : offers) {
            if (offer->IsCombinable() && (!largest || offer->needCombineCount > largest->needCombineCount))
                largest = offer;
        }
        if (largest) shown.push_back(largest);
    }
    Show(buttonBox.go, !shown.empty());
    if (shown.empty()) Hide(tipPanel);
    const auto buttons =
        buttonBox.combineButtonGroup->Get_Element_List<CompGUIChainCombineButton>(int32_t(shown.size()), false, true);
    for (size_t i = 0; i < buttons.size(); ++i) {
        const CompGUIChainCombineButton& view = *buttons[i];
        const CombineData& offer = *shown[i];
        if (view.stateGroup) view.stateGroup->Apply(offer.stateId);
        for (const Ref<CompGUICharIcon>& icon : view.charIconArray) {
            icon->charId = offer.charId;
            icon->Refresh();
        }
        for (const Ref<Label>& count : view.combineCountTextArray)
            count->text = Format("x{0}", {offer.needCombineCount});
        // Buttons are used again, and without this a press would also start the offers that they
        // showed before.
        view.button->onClick.Clear();
        // Holds a reference to the offer in combineDataArray, so a press works with the lists as
        // they are then, not as they were when the button was built.
        view.button->onClick.Add(this, [this, &offer] { OnCombineButtonClicked(offer); });
    }
}

// Merging

void CompChainCombineChar::OnCombineButtonClicked(const CombineData& offer) {
    // The same conditions as for a drop, so neither kind of merge starts during the other.
    if (IsCombining() || JGameServer::Instance()->IsWait() || CompBattleDragonCombine::IsCombining() ||
        !CompBattleController::IsStagePlaying() || CompBattleController_Main::Instance()->HoldAutoCombine())
        return;
    CollectDragons();  // a new stage has others, of which there may be as many
    StartRoutine(CR_Combine(offer));
}

// Takes the offer by value: OnFrame may clear and refill the original's list while this routine
// waits.
Routine CompChainCombineChar::CR_Combine(CombineData offer) {
    const ChainCombining combining;
    // Collecting doesn't ask whether a dragon is alive, so that is done here, before the test
    // whether enough are left.
    std::erase_if(offer.compActorList, [](const ActorRef& actor) { return !actor || !actor->IsAlive(); });
    if (!offer.IsCombinable()) co_return;
    // Two for each merge: an offer of 3 takes the first 6, and the others stay on the field.
    offer.compActorList.resize(2 * size_t(offer.needCombineCount));
    // An offer is for one line, so the first dragon speaks for the rest.
    if (offer.compActorList.front()->GetPartyMember()->EvoSetId() == ClientCommonCombine::kLastGrade) {
        // The server needs just the number; which actors go is settled afterwards by
        // ReplaceMerged.
        co_await CR_CombineLastGrade(offer.needCombineCount);
    } else if (const auto merger = CompBattleController::Instance()->GetComponent<CompBattleDragonCombine>()) {
        co_await merger->CR_CombineCommon(offer.compActorList, CompBattleDragonCombine::COMBINE_DURATION);
    }
    // The counts may end up as they were while the actors are different ones, so a comparison
    // alone could miss the change.
    forceRefresh = true;
}

Routine CompChainCombineChar::CR_CombineLastGrade(int32_t count) {
    const auto answer = co_await UnseenGains::Ask<PacketEnum::DragonMerge>(
        ReqDragonMerge{.evoSetId = std::string(ClientCommonCombine::kLastGrade), .count = count});
    if (!answer) co_return;
    {
        const BattleHold hold("ChainCombine", BattleHold::kStageChange | BattleHold::kAutoCombine);
        UnseenGains::Keep(answer->mergeResultList, answer->awakenStoneHistory);
        // Without a result screen the showing is skipped, but the actors are still replaced.
        if (result) co_await result->CR_Show(answer->mergeResultList);
        UnseenGains::Forget();
        // Comes after the results are shown and while the hold still lasts, so the swap takes
        // place on the same stage.
        ReplaceMerged(answer->mergeResultList);
    }
    co_await CompGUIPopDragonMateryResult::CR_ShowChange();
    AskForReviewOf(HighestRarity(answer->mergeResultList), eReviewType::LegendDragon_Merge);
}
