#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class CompGUICircleGridLineRenderer;
class CompGUIStateGroup;
class JGuiCircleSlider;
class Label;

/// How far a dragon line has come, as rings. It only draws their grids.
class CompGUIEvolStarProgress : public Component, public HasLayoutRole {
public:
    RarityId rarityId = RarityId::None;
    std::string attributeId, evolutionId;
    int32_t unitCharCount = 0, awakeningLevel = 0;

    void Set(std::string_view evolSetId);
    void Refresh();

    LayoutRole RoleInLayout() const override { return LayoutRole::Control; }

private:
    Ref<Label> currCountText, needCountText;
    Ref<JGuiCircleSlider> evolvedCircleSlider, currentCircleSlider;
    Ref<CompGUICircleGridLineRenderer> stepCircleGridLineRenderer, evolCircleGridLineRenderer;
    Ref<CompGUIStateGroup> stateGroup;  // Evolution, Awakening

    FIELDS(CompGUIEvolStarProgress, currCountText, needCountText, evolvedCircleSlider, currentCircleSlider,
           stepCircleGridLineRenderer, evolCircleGridLineRenderer, stateGroup);
};
