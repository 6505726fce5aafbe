/*
 * Switches a group of objects between looks. The selector holds the current state and a list of
 * elements, and a refresh applies those whose state equals it. The others are left untouched, so
 * an object that has to vanish in some state needs an element for that state as well.
 */
#include "client/reserve/framework/CompGUIStateSelector.h"

#include "client/ui/framework/states/GUIStateItems.h"
#include "client/ui/framework/widgets/JGuiLocalization.h"
#include "engine/Effect.h"
#include "engine/Widgets.h"

COMPONENT(CompGUIStateElement);
COMPONENT(CompGUIStateSelector);

void CompGUIStateElement::Apply() const {
    Object().SetActive(isActive);
    if (!isActive) return;
    GraphicGUIStateItem{GetComponent<Image>(), useColor, color, useSprite, sprite}.Apply();
    GraphicGUIStateItem{GetComponent<RawImage>(), useColor, color, useTexture, texture}.Apply();
    GraphicGUIStateItem{GetComponent<Label>(), useColor, color}.Apply();
    if (useText) ShowText();
    if (useSelectable) SelectableGUIStateItem{GetComponent<Control>(), interactable}.Apply();
    ShowOutline();
    if (useParticleSystem) PlayEffects();
}

void CompGUIStateElement::ShowText() const {
    // The localization comes first: where there is one, the text goes to it as an id and the label
    // isn't written here.
    if (const Ref<JGuiLocalization> localization = GetComponent<JGuiLocalization>()) {
        localization->strId = text;
        localization->Apply();
    } else if (const Ref<Label> label = GetComponent<Label>()) {
        label->text = text;
    }
}

void CompGUIStateElement::ShowOutline() const {
    const Ref<Label> label = GetComponent<Label>();
    if (!label || !label->hasOutline) return;
    label->outlineColor = outlineData.effectColor;
    // Signs don't matter, only sizes: {2, -3} gives a width of 3.
    label->outlineWidth = std::max(std::abs(outlineData.effectDistance.x), std::abs(outlineData.effectDistance.y));
    label->outlineFades = outlineData.useGraphicAlpha;
}

void CompGUIStateElement::PlayEffects() const {
    // Without an Effect on the object itself, those below it aren't played either.
    if (!GetComponent<Effect>()) return;
    const auto effects =
        playParticleSystem ? Object().GetComponentsInChildren<Effect>() : Object().GetComponents<Effect>();
    for (const Ref<Effect>& effect : effects) effect->Play();
}

void CompGUIStateSelector::OnAwake() {
    // A list named by the template is kept. An empty one has to be filled before the refresh,
    // which would otherwise apply nothing.
    if (elementList.empty()) Get_ElementsInChildren();
    Refresh();
}

void CompGUIStateSelector::SetCurrentStateType(StateType stateType) {
    // The new state is stored before Refresh reads it.
    if (std::exchange(currentStateType, stateType) != stateType) Refresh();
}

void CompGUIStateSelector::Refresh() const {
    for (const Ref<CompGUIStateElement>& element : elementList) {
        if (element && element->stateType == currentStateType) element->Apply();
    }
}

void CompGUIStateSelector::Get_ElementsInChildren() {
    elementList = Object().GetComponentsInChildren<CompGUIStateElement>(Search::AlsoInactive);
}
