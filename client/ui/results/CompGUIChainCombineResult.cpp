/*
 * Shows merged dragons face down, opens them together and lets the player tap one for its details.
 * CR_Show fills the cards and then waits until the board is inactive, so Close is what lets its
 * caller go on. The steps group holds the board's state: OnOpenAllButtonClicked starts the cards
 * and CR_UntilOpen, which moves it from Closed through Opening to Open. Each card runs its own
 * effect and reports its end through isConfirmed, which the board polls. An empty evolSetId marks
 * a slot without a dragon, which the board passes over.
 */
#include "client/ui/results/CompGUIChainCombineResult.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/motion/JUI_CanvasGroupAlphaAnimation.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/CardBoard.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "engine/Widgets.h"

COMPONENT(CompGUIChainCombineButton);
COMPONENT(CompGUIChainCombineResult);
COMPONENT(CompGUIChainCombineResultItem);

// A card

void CompGUIChainCombineResultItem::Set(const DragonGachaResult* result) {
    // A missing result, an unknown evolution set and a set without a best dragon all end as a null
    // dragon, hence as an empty slot. The card copies the ids and keeps no pointer to the result.
    const DataEvolutionSet* line =
        result ? MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(result->evoSetId) : nullptr;
    const DataCharacter* dragon = line ? line->Get_BestDataCharacter() : nullptr;
    Object().SetActive(dragon != nullptr);
    evolSetId = dragon ? line->evolSetId : "";
    charId = dragon ? dragon->characterId : "";
    isNewChar = dragon && result->isNew;
    // This comes before the early return, so that an empty slot also loses the flags of an earlier
    // board.
    Init();
    if (!dragon) return;
    charPanel.charIcon->Set(*dragon);
    charPanel.charIcon->Refresh();
    charPanel.tagStateGroup->Apply(isNewChar ? "New" : "Old");
}

void CompGUIChainCombineResultItem::Init() {
    // With isOpen cleared, OnEnable doesn't start the effect again on a card that is face down.
    isSkip = isOpen = isConfirmed = false;
    Hide(charPanel.go);
    effectPanel.effectPack->Apply("Blind");
}

void CompGUIChainCombineResultItem::Open(bool getChar, bool getCharDirector) {
    // Both are kept in fields because OnEnable can start CR_Open again without knowing the
    // arguments.
    willGetChar = getChar;
    willDirector = getCharDirector;
    isOpen = true;
    StartRoutine(CR_Open());
}

/// A window has covered the board while it opened.
void CompGUIChainCombineResultItem::OnEnable() {
    // The routine begins anew, with its elapsed time at 0. A skip asked for earlier is still set,
    // so such a card goes straight to its dragon.
    if (isOpen && !isConfirmed) StartRoutine(CR_Open());
}

Routine CompGUIChainCombineResultItem::CR_Open() {
    effectPanel.effectPack->Apply("Progress");
    // isSkip is tested in each frame, so a skip cuts the effect short but not the fade that
    // follows.
    for (float elapsed = 0; !isSkip && elapsed < charViewStartTime; elapsed += Time::Delta()) co_await NextFrame();
    effectPanel.effectPack->Apply("End");
    charPanel.messageStateGroup->Apply(willGetChar ? "Get" : "None");
    Show(charPanel.go);
    // The button stays dead while the dragon fades in. isConfirmed is set only after that, as it
    // both allows the tap and counts the card as done for the board.
    button->interactable = false;
    alphaAnimation->Play();
    co_await Until([this] { return alphaAnimation->CurrentNormalizedPosition() >= 1; });
    button->interactable = true;
    isConfirmed = true;
}

// The board

void CompGUIChainCombineResult::OnAwake() {
    openAllButton->onClick.Add(this, &CompGUIChainCombineResult::OnOpenAllButtonClicked);
    closeButton->onClick.Add(this, &CompGUIChainCombineResult::Close);
    for (const Ref<CompGUIChainCombineResultItem>& card : resultItemArray) {
        // The lambda holds its own copy of the reference, so each button keeps its card after the
        // loop.
        card->button->onClick.Add(this, [this, card] { OnButtonClicked(*card); });
    }
}

void CompGUIChainCombineResult::OnEnable() {
    JTouchInput::Instance()->Add_OnBackButtonClickedEvent({this, &CompGUIChainCombineResult::OnBack});
    // The cards restart their effects in their own OnEnable. This restarts only the wait that
    // brings the board to Open.
    if (steps->SelectedId() == "Opening") StartRoutine(CR_UntilOpen());  // a window has covered it
}
void CompGUIChainCombineResult::OnDisable() {
    if (const auto input = JTouchInput::Instance())
        input->Remove_OnBackButtonClickedEvent({this, &CompGUIChainCombineResult::OnBack});
}

/// Nobody leaves before he has seen who has come.
void CompGUIChainCombineResult::OnBack() {
    // The back button goes through the states: the first press opens all cards, a second during
    // the effect skips it, and one on the open board closes it.
    if (steps->SelectedId() == "Closed") return OnOpenAllButtonClicked();
    steps->SelectedId() == "Opening" ? Skip() : Close();
}

/// Also while its cards open, which must not go on when it is shown anew.
void CompGUIChainCombineResult::Close() {
    steps->Apply("Closed");
    // The cards are turned face down here, so their ids stay until the next Set but their progress
    // doesn't.
    for (const Ref<CompGUIChainCombineResultItem>& card : resultItemArray) card->Init();
    Object().SetActive(false);
}

Routine CompGUIChainCombineResult::CR_Show(std::vector<DragonGachaResult> results) {
    // The board must be active before the wait below, which would otherwise be over at once.
    Object().SetActive(true);
    results.size() <= 4 ? SetCards(*board, 4, {210, 218}) : SetCards(*board, 5, {150, 156});
    for (size_t i = 0; i < resultItemArray.size(); ++i) {
        // Cards past the results get null: with 3 results, those from index 3 on become empty
        // slots.
        resultItemArray[i]->Set(i < results.size() ? &results[i] : nullptr);
    }
    steps->Apply("Closed");
    co_await Until([this] { return !Object().IsActive(); });
}

void CompGUIChainCombineResult::Skip() {
    for (const Ref<CompGUIChainCombineResultItem>& card : resultItemArray) card->Skip();
}

/// It leads to its dragon, once that can be seen.
void CompGUIChainCombineResult::OnButtonClicked(CompGUIChainCombineResultItem& card) {
    if (card.isConfirmed)
        CompGUIWindow_DragonDetailNew::Open(WindowId::DragonBookDetail, card.charId, {.enterFromChainCombine = true});
}

void CompGUIChainCombineResult::OnOpenAllButtonClicked() {
    // The best is picked before the loop, because Open sets isOpen and BestClosed leaves out cards
    // that have it.
    const Ref<CompGUIChainCombineResultItem> best = BestClosed();
    for (const Ref<CompGUIChainCombineResultItem>& card : resultItemArray) {
        if (card->evolSetId.empty()) continue;
        card->willDirector = card->willGetChar = false;
        if (!card->isOpen) card->Open(card == best, false);
    }
    StartRoutine(CR_UntilOpen());
}

Routine CompGUIChainCombineResult::CR_UntilOpen() {
    steps->Apply("Opening");
    // Empty slots count as done, since they never become confirmed and would hold the board in
    // Opening.
    co_await Until([this] {
        return std::ranges::all_of(resultItemArray,
                                   [](const auto& card) { return card->evolSetId.empty() || card->isConfirmed; });
    });
    steps->Apply("Open");
}

/// The rarest; of equal ones a new one.
Ref<CompGUIChainCombineResultItem> CompGUIChainCombineResult::BestClosed() const {
    // Pairs compare rarity first and newness second, so a new dragon wins only against one of the
    // same rarity.
    const auto rank = [](const CompGUIChainCombineResultItem& card) {
        const DataCharacter* dragon = MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter(card.charId);
        return std::pair(dragon ? dragon->CharSubTableItem().rarityId : RarityId::None, card.isNewChar);
    };
    Ref<CompGUIChainCombineResultItem> best;
    for (const Ref<CompGUIChainCombineResultItem>& card : resultItemArray) {
        // The test of best lets the first candidate in before its rank is read. As the comparison
        // is strict, the earliest card stays on a full tie. With no closed card left the result is
        // empty.
        if (!card->isOpen && !card->charId.empty() && (!best || rank(*card) > rank(*best))) best = card;
    }
    return best;
}
