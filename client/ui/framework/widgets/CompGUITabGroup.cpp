/*
 * Builds a strip of tabs and keeps one of them chosen. A press passes the tab's lock check and
 * goes through the callback set by Wire to Select_Tab, which asks the terms, switches the tabs
 * with their contents and raises `onSelect`. The tabs listed in the template are made once, by
 * whichever comes first: waking or a call that needs them.
 */
#include "client/ui/framework/widgets/CompGUITabGroup.h"

#include <algorithm>

#include "client/DOduradira/Text.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/views/CompGUIViewContentUnlockState.h"
#include "engine/templates/ShortForm.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUITabButton);
COMPONENT(CompGUITabGroup);
SHORT_FORM(CompGUITabButton::Data);

// One tab

void CompGUITabButton::Data::ReadShort(const ShortForm& written) {
    const std::vector<ShortForm> words = written.Split(' ');
    if (words.empty()) written.Fail("has no name");
    // Looks at the word as written, where the quotes still tell plain words from a string id.
    isStringId = !words[0].Text().starts_with('"');
    tabName = words[0].As<std::string>();
    for (const ShortForm& word : std::span(words).subspan(1)) {
        // The slash alone tells an icon from a content, so the two may come in either order. Of
        // two words of one kind the last counts.
        if (word.Text().find('/') != std::string_view::npos)
            iconSprite = word.As<std::string>();
        else
            content = word.As<Ref<GameObject>>();
    }
}

void CompGUITabButton::OnAwake() {
    button->onClick.Add(this, &CompGUITabButton::OnButtonClicked);
    _onContentOpenState = GetComponent<CompGUIViewContentUnlockState>();
    // `showNoti` comes from the template or from an earlier RefreshNoti, and the mark has to agree
    // with it.
    Show(notiOb, showNoti);
}

void CompGUITabButton::Set(const Data& data) {
    if (!data.iconSprite.empty()) SetIconSprite(data.iconSprite);
    SetTabName(data.isStringId ? Text(data.tabName) : data.tabName);
    if (data.content) content = data.content;
}

const std::string& CompGUITabButton::IconSprite() const { return iconImage->picture; }

void CompGUITabButton::SetIconSprite(std::string sprite) {
    Show(iconImage, !sprite.empty());
    iconImage->picture = std::move(sprite);
}

const std::string& CompGUITabButton::TabName() const { return nameText->text; }
void CompGUITabButton::SetTabName(std::string name) { nameText->text = std::move(name); }
// Writes the same flag as ShowChosen, so the later of the two calls decides whether the button can
// be pressed.
void CompGUITabButton::SetButtonLock(bool isLocked) { button->interactable = !isLocked; }
void CompGUITabButton::RefreshNoti(bool isActive) { Show(notiOb, showNoti = isActive); }

void CompGUITabButton::ShowChosen(bool isChosen) {
    button->interactable = !isChosen;
    (isChosen ? enableState : disableState).Apply();
    Show(content, isChosen);
}

void CompGUITabButton::OnButtonClicked() {
    // The lock is asked at the press, so content that opens later needs no new wiring. A tab
    // without that component passes.
    if (!_onContentOpenState || _onContentOpenState->IsContentOpen()) onClick();
}

// The strip

// Its screen wakes before it does, and may use it while it is still hidden.
void CompGUITabGroup::MakeTabs() {
    // The flag is set before the loop because Get_TabButton calls MakeTabs again, which would
    // otherwise recurse without end.
    if (!compTabButtonGroup || std::exchange(_hasMadeTabs, true)) return;
    for (int32_t i = 0; i < std::ssize(tabs); ++i) Get_TabButton(i)->Set(tabs[size_t(i)]);
    int32_t index = 0;
    // Covers elements that the group already had beyond those in `tabs`, so that they can be
    // pressed too.
    for (const Ref<GameObject>& element : compTabButtonGroup->Get_Element_List(true)) Wire(element, index++);
}

void CompGUITabGroup::Select_Tab(int32_t index, bool invoke, bool checkTerms) {
    MakeTabs();
    tabIndex = index;
    if (checkTerms) {
        // Goes through a copy, since a term may add or remove terms while it is asked. Terms whose
        // owner is gone have no say.
        for (const Term& term : std::vector(_selectIndexTermsList)) {
            if (term.owner && !term.allows(index)) return;
        }
    }
    // Without a group the count is 0, so this also guards the uses of `compTabButtonGroup` below.
    if (index < 0 || index >= TabButtonCount()) return;

    // Keeps the object and not the index, because ChosenTab leaves hidden tabs out of its count.
    _chosen = compTabButtonGroup->Get_Element_List(true)[size_t(index)];
    const Ref<CompGUITabButton> chosen = _chosen->GetComponent<CompGUITabButton>();
    // The others are disabled first: where two tabs share a content, a later Disable would hide
    // what Enable has just shown.
    for (const Ref<CompGUITabButton>& tab : compTabButtonGroup->Get_Element_List<CompGUITabButton>(true)) {
        if (tab != chosen) tab->Disable();
    }
    if (chosen) chosen->Enable();
    // Comes last, so that listeners find the new tab already in place.
    if (invoke) onSelect.Raise(index);
}

void CompGUITabGroup::AddTerm(Ref<Component> owner, std::function<bool(int32_t)> allows) {
    _selectIndexTermsList.push_back({owner, std::move(allows)});
}

void CompGUITabGroup::RemoveTermsOf(const Ref<Component>& owner) {
    // Also clears out terms whose owners have died, which Select_Tab merely skips.
    std::erase_if(_selectIndexTermsList, [&](const Term& term) { return !term.owner || term.owner == owner; });
}

Ref<CompGUITabButton> CompGUITabGroup::Add_TabButton() {
    MakeTabs();
    // Taken before the tab is added: the old count is the new tab's index.
    const int32_t index = TabButtonCount();
    return compTabButtonGroup ? Wire(compTabButtonGroup->Add(true), index) : nullptr;
}

std::vector<Ref<CompGUITabButton>> CompGUITabGroup::Get_TabButton_List(int32_t needCount) {
    MakeTabs();
    std::vector<Ref<CompGUITabButton>> buttons;
    if (!compTabButtonGroup) return buttons;
    for (const Ref<GameObject>& element : compTabButtonGroup->Get_Element_List(needCount, false, true))
        buttons.push_back(Wire(element, int32_t(buttons.size())));
    return buttons;
}

Ref<CompGUITabButton> CompGUITabGroup::Get_TabButton(int32_t index) {
    if (!compTabButtonGroup) return nullptr;
    MakeTabs();
    // With 3 tabs an index of 7 adds the tab at 3. MakeTabs asks in rising order, so there each
    // tab lands on its own index.
    if (index >= compTabButtonGroup->ElementCount()) return Add_TabButton();
    return compTabButtonGroup->Get_Element(index, true)->GetComponent<CompGUITabButton>();
}

void CompGUITabGroup::ShowTab(int32_t index, bool isShown) {
    MakeTabs();
    if (index >= 0 && index < TabButtonCount()) compTabButtonGroup->Get_Element(index, isShown);
}

int32_t CompGUITabGroup::TabButtonCount() const {
    if (!compTabButtonGroup) return 0;
    // Before the tabs are made it counts those to come: 1 element and 3 entries in `tabs` give 3.
    // Afterwards only the elements count.
    return std::max(compTabButtonGroup->ElementCount(), _hasMadeTabs ? 0 : int32_t(tabs.size()));
}

Ref<CompGUITabButton> CompGUITabGroup::Wire(const Ref<GameObject>& element, int32_t index) {
    const Ref<CompGUITabButton> tab = element ? element->GetComponent<CompGUITabButton>() : nullptr;
    if (!tab) return nullptr;
    element->name = "tab";  // for scripts
    // The index is fixed in the callback, so it must be the element's place in the list. Wiring a
    // tab again replaces the callback and does not add a second one.
    tab->onClick = {this, [this, index] { OnTabClicked(index); }};
    return tab;
}

// Beyond the end while none of the shown ones is chosen, since a locked tab must not pass for it.
int32_t CompGUITabGroup::ChosenTab() const {
    int32_t shown = 0;
    if (!compTabButtonGroup) return shown;
    // Gives the place among the shown tabs: with the first of three hidden and the third chosen,
    // the result is 1.
    for (const auto& child : compTabButtonGroup->Object().OwnedChildren()) {
        if (!child->IsActive() || !child->GetComponent<CompGUITabButton>()) continue;
        if (child.get() == _chosen.Get()) break;
        ++shown;
    }
    return shown;
}
