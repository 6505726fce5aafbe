#pragma once

#include "engine/objects/Component.h"

class CompElementGroup;

/// On a scroll view: its thumb is seen only while the player drags it.
class CompGUIScrollAutoHide : public Component {
public:
    void SetAlpha(float alpha);

    void OnStart() override { SetAlpha(0); }
    void OnDragBegin(const Pointer&) override { SetAlpha(1); }
    void OnDragEnd(const Pointer&) override { SetAlpha(0); }

    FIELDS(CompGUIScrollAutoHide);
};

/// On a scroll view: it stands at its beginning each time that it is shown.
class CompGUIScrollRestore : public Component {
public:
    void OnEnable() override;

    FIELDS(CompGUIScrollRestore);
};

/// A strip of buttons for a scroll view. What a tap does, the template of the buttons says.
class CompGUIScrollButton : public Component {
public:
    void Create_Button();

private:
    Ref<CompElementGroup> buttonGroup;
    int32_t maxButtonCount = 0;

    FIELDS(CompGUIScrollButton, buttonGroup, maxButtonCount);
    ACTIONS(CompGUIScrollButton, Create_Button);
};
