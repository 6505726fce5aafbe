#pragma once

#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class CompGUIStateGroup;
class Image;
class Label;
struct SubTableItem_SymbolPassReward;

/// One step of the symbol pass: its goal, its reward, and whether that is received.
class SymbolEventItem : public Component, public HasLayoutRole {
public:
    /// `currStep` is the step that the player works on. It stays at the last one, which then counts as received.
    void SetData(const SubTableItem_SymbolPassReward& data, int32_t currStep);

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    Ref<CompGUIStateGroup> stateGroup;  // Received, NotReceive
    Ref<Image> rewadImg;
    Ref<Label> rewardCntText, goalCntText;

    FIELDS(SymbolEventItem, stateGroup, rewadImg, rewardCntText, goalCntText);
};
