#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

class Animator;
class CompGUIStateGroup;
class DataCharacter;
class Image;
class JShow3DPrefab;
class Label;
struct SubTableItem_Character;

/// Presents a dragon that the player has just got. Its template may leave out any of its parts but the model.
class CompGUIJPopWindowItem_GetCharacter : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::DragonNewPoup;

    /// Empty when it can't open. The message isn't shown.
    static Ref<CompGUIPop> CreateNewDragon(const DataCharacter* dragon, std::string_view message, bool isNew,
                                           int32_t awakenStoneCount, int32_t count);

    void Init(const DataCharacter& dragon, bool isNew, int32_t awakenStoneCount, int32_t count);

private:
    void ShowCounts(int32_t awakenStoneCount, int32_t count);
    void ShowFacts(const SubTableItem_Character& row);
    /// What its effect on all dragons was a step before, and what it is now.
    void ShowHoldEffect(const DataCharacter& dragon);
    /// Of what use one more of a line is that he has already.
    void ShowUse(const DataCharacter& dragon, bool isNew) const;
    void InitDragon(const SubTableItem_Character& row, bool isNew);
    void OnEntranceEvent(std::string_view effect) const;

    std::string charId;
    Ref<JShow3DPrefab> jShow3DPrefab;
    Ref<Animator> animator;
    Ref<GameObject> isNewObj;

    Ref<Label> titleText, desc;  // its name, and that of its skin
    std::vector<Ref<Label>> oneLineSpeechText;
    Ref<Image> bg, star_Image;
    bool isBigStarImage = false;
    Ref<Image> attributeImg, rarityImg, classImg;
    Ref<Label> attributeTypeText, attributeText, rarityText, classText;
    Ref<CompGUIStateGroup> attributeStateGroup, rarityStateGroup, evolutionStarStateGroup,
        evolutionProgressBarStateGroup;

    Ref<GameObject> awakenStoneObj, getCountObj, copiesObj;
    Ref<Label> awakenStoneText, getCountText, copiesText;
    Ref<Label> canGrow;  // that the stars are those to come

    Ref<Label> holdEffectIdText;
    Ref<GameObject> holdEffectPanelGo;
    Ref<Label> stepBeforeText, holdEffectIdBeforeText, stepAfterText, holdEffectIdAfterText;

    FIELDS(CompGUIJPopWindowItem_GetCharacter, charId, jShow3DPrefab, animator, isNewObj, titleText, desc,
           oneLineSpeechText, bg, star_Image, isBigStarImage, attributeImg, rarityImg, classImg, attributeTypeText,
           attributeText, rarityText, classText, attributeStateGroup, rarityStateGroup, evolutionStarStateGroup,
           evolutionProgressBarStateGroup, awakenStoneObj, getCountObj, copiesObj, awakenStoneText, getCountText,
           copiesText, canGrow, holdEffectIdText, holdEffectPanelGo, stepBeforeText, holdEffectIdBeforeText,
           stepAfterText, holdEffectIdAfterText);
    ACTIONS(CompGUIJPopWindowItem_GetCharacter, OnEntranceEvent);
};
