#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class CompGUICircleGridLineRenderer;
class CompGUILinearGridLineRenderer;
class CompGUIStateGroup;
class Image;
class JGuiCircleSlider;
class Label;

/// How far a line has come in its present stage, in steps. Say Set, then Refresh.
class CompGUIEvolProgress : public Component, public HasLayoutRole {
public:
    std::string evolutionId = "1";
    RarityId rarityId = RarityId::Rare;
    int32_t evolStep = 0, awakeningLevel = 0, awakeningMaxLevel = 5;  // Set leaves these

    void Set(std::string_view evolSetId);
    void Refresh();

    LayoutRole RoleInLayout() const override { return LayoutRole::Control; }

private:
    Ref<CompGUIStateGroup> stateGroup;  // Evolution, Awakening
    Ref<Image> evolutionFillImage, awakeningFillImage;
    Ref<CompGUILinearGridLineRenderer> lineRenderer;

    FIELDS(CompGUIEvolProgress, stateGroup, evolutionFillImage, awakeningFillImage, lineRenderer, evolutionId, rarityId,
           evolStep, awakeningLevel, awakeningMaxLevel);
};

/// The same as rings. It only draws their grids.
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
