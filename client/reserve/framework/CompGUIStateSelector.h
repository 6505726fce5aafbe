#pragma once

#include "engine/Component.h"
#include "engine/math/Color.h"

enum class StateType { NONE = -1, Enable, Lock, Select, Highlight, Disable, Hide, LENGTH };
NAMES(StateType, NONE, Enable, Lock, Select, Highlight, Disable, Hide, LENGTH);

/// The look of its own object in one state. Each value counts only with its `use` flag, and where there is a component
/// that can take it.
class CompGUIStateElement : public Component {
public:
    /// Goes to a label that has an outline of its own, without a `use` flag.
    struct OutlineData {
        Color effectColor = Color::Hex(0x3b2440);
        Vector2 effectDistance{2, -2};  // the larger part is the width, all around
        bool useGraphicAlpha = true;    // it fades with the letters

        FIELDS(OutlineData, effectColor, effectDistance, useGraphicAlpha);
    };

    StateType stateType = StateType::Enable;
    bool isActive = true;  // a hidden object keeps the rest of its look
    bool useSprite = false, useTexture = false;
    std::string sprite, texture;  // of an Image, of a RawImage
    bool useColor = false;
    Color color;
    bool useText = false;
    std::string text;  // a string id where the object has a JGuiLocalization
    bool useSelectable = false, interactable = true;
    bool useParticleSystem = false, playParticleSystem = false;  // plays its Effect; those below it too
    OutlineData outlineData;

    void Apply() const;

private:
    void ShowText() const;
    void ShowOutline() const;
    void PlayEffects() const;

    FIELDS(CompGUIStateElement, stateType, isActive, useSprite, sprite, useTexture, texture, useColor, color, useText,
           text, useSelectable, interactable, useParticleSystem, playParticleSystem, outlineData);
};

/// Switches elements together.
class CompGUIStateSelector : public Component {
public:
    StateType CurrentStateType() const { return currentStateType; }
    /// Nothing for the one that it has.
    void SetCurrentStateType(StateType stateType);
    void Set_StateType(bool isEnable) { SetCurrentStateType(isEnable ? StateType::Enable : StateType::Disable); }
    void Refresh() const;

    /// Takes all at its object and below, hidden ones too.
    void Get_ElementsInChildren();

    /// With all below it, unless its template has named the elements.
    void OnAwake() override;

private:
    StateType currentStateType = StateType::Enable;
    std::vector<Ref<CompGUIStateElement>> elementList;

    FIELDS(CompGUIStateSelector, currentStateType, elementList);
    ACTIONS(CompGUIStateSelector, Set_StateType);
};
