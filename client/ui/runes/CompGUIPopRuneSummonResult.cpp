/*
 * Turns the runes of a summon over one by one and lets the player cut that short. SetRunes has to
 * come before Open, which fills the cards, hides them and starts CR_Reveal. While _reveal is set
 * the turning goes on, and the buttons go by that: closing first shows everything, and only then
 * leaves. Whether the turning runs out or is cut short, ShowEnd gives back the scrolling.
 */
#include "client/ui/runes/CompGUIPopRuneSummonResult.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Text.h"
#include "client/ui/framework/lists/CardBoard.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/runes/CompGUIRuneSummonItem.h"
#include "client/ui/runes/CompGUIWindow_RuneSystem.h"

COMPONENT(CompGUIPopRuneSummonResult);

namespace {

constexpr size_t kFewRunes = 13;  // of more, a player may skip the rest

}  // namespace

void CompGUIPopRuneSummonResult::SetRunes(const std::vector<RuneIdAndCountDto>& runes) {
    _runes = runes;
    // Done before Open, so that the size of the cards and the limit for skipping count only runes
    // that can be drawn.
    std::erase_if(_runes, [](const RuneIdAndCountDto& rune) { return !FindRuneRow(rune.id); });
}

void CompGUIPopRuneSummonResult::Open() {
    // A turning left from an earlier opening would go on showing cards among the new ones.
    StopAllRoutines();
    Fill(itemRoot, _runes, &CompGUIRuneSummonItem::Set);
    activeItems = itemRoot->Get_Element_List<CompGUIRuneSummonItem>(int32_t(_runes.size()), false, true);
    const bool isOne = activeItems.size() == 1;
    for (const auto& item : activeItems) item->ShowAlone(isOne);
    Show(goldenRays, isOne);
    Hide(activeItems);
    MakeRoom();
    scrollRect->SetPosition({});
    Hide(emptyTouch);
    revealedCount = 0;
    skipUsed = false;
    scrollRect->isDraggable = scrollRect->hasThumb = false;
    _reveal = StartRoutine(CR_Reveal());
    // Comes after _reveal is set, because the button asks IsAnimating.
    UpdateSkipButton();
}

/// Few stones lie in the middle, very few are shown large, and a single one fills it.
void CompGUIPopRuneSummonResult::MakeRoom() const {
    constexpr int32_t kMostColumns = 8, kMostLarge = 4;
    constexpr float kMostRows = 4;
    constexpr Vector2 kCard{98, 102}, kLargeCard{194, 202}, kOnlyCard{280, 290};
    const auto rows = itemRoot->GetComponent<Stack>();
    const auto count = std::max(int32_t(activeItems.size()), 1);
    // One card takes 280 by 290, three take 194 by 202 each, and twenty take 98 by 102 in eight
    // columns.
    const Vector2 card = count == 1 ? kOnlyCard : count <= kMostLarge ? kLargeCard : kCard;
    SetCards(*rows, std::min(count, kMostColumns), card);
    const Vector2 pitch = card + Vector2{rows->gap, rows->gap};
    // Rounded up: 20 cards make (20 + 7) / 8 = 3 lines. 40 make 5, but the height stops at
    // kMostRows and the rest is reached by scrolling.
    const auto lines = float((count + kMostColumns - 1) / kMostColumns);
    Layout layout = itemRoot->Object().GetLayout();
    layout.size = {pitch.x * float(rows->columns) + 2 * rows->padding,
                   pitch.y * std::min(lines, kMostRows) + 2 * rows->padding};
    itemRoot->Object().SetLayout(layout);
}

Routine CompGUIPopRuneSummonResult::CR_Reveal() {
    for (size_t i = 0; i < activeItems.size(); ++i) {
        Show(activeItems[i]);
        revealedCount = i + 1;
        UpdateSkipButton();
        // A frame goes by first, so that End can count the card just shown.
        co_await NextFrame();
        scrollRect->SetPosition(scrollRect->End());
        // Other cards hold up the next one only for a small share of their turn. The last is
        // awaited in full, so the end doesn't come before it has turned.
        co_await activeItems[i]->PlayReveal(i + 1 == activeItems.size() ? 1 : nextRevealNormalizedTime);
    }
    // Cleared before ShowEnd, or the button would still be drawn as if cards were turning.
    _reveal = {};
    ShowEnd();
}

void CompGUIPopRuneSummonResult::ShowEnd() {
    scrollRect->isDraggable = scrollRect->hasThumb = true;
    Show(emptyTouch);
    UpdateSkipButton();
}

// The player can't wait

bool CompGUIPopRuneSummonResult::CanSkip() const {
    // With 13 runes there is no skipping; with 14 it is offered once the 13th is shown.
    return activeItems.size() > kFewRunes && revealedCount >= kFewRunes;
}

void CompGUIPopRuneSummonResult::UpdateSkipButton() const {
    // Afterwards the button serves to confirm, for few runes or after a skip. When a long turning
    // has run to its end by itself the button is hidden, and emptyTouch is left to go on.
    Show(btnSkip, IsAnimating() ? CanSkip() : skipUsed || activeItems.size() <= kFewRunes);
    btnSkip->caption = Text(IsAnimating() ? StringId::Str_UI_Skip : StringId::Str_System_Confirm);
}

void CompGUIPopRuneSummonResult::RequestFastForward() {
    if (!IsAnimating()) return;
    _reveal.Stop();
    skipUsed = true;
    revealedCount = activeItems.size();
    for (const auto& item : activeItems) {
        Show(item);
        item->ShowImmediate();
    }
    ShowEnd();
    StartRoutine([this]() -> Routine {
        co_await NextFrame();
        scrollRect->SetPosition(scrollRect->End());
    });
}

void CompGUIPopRuneSummonResult::OnSkip() {
    // Does nothing while cards turn and skipping isn't offered yet.
    if (!IsAnimating() || CanSkip()) OnClose();
}

void CompGUIPopRuneSummonResult::OnClose() {
    if (IsAnimating()) return RequestFastForward();
    manager->OpenPopup(CompGUIWindow_RuneSystem::ePopup::None);
}
