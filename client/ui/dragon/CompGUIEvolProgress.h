#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class CompGUILinearGridLineRenderer;
class CompGUIStateGroup;
class Image;
struct SubTableItem_Character;

/// The stage that the line has reached; null for an unknown line.
const SubTableItem_Character* StageOf(std::string_view evolSetId);
/// 0 for the last stage, which is awakened instead.
int32_t StepsOf(std::string_view evolutionId);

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
