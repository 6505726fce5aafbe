#pragma once

#include "client/ui/dragon/CompGUIEvolProgress.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "client/ui/framework/widgets/LookHelpers.h"

class CompGUIStateGroup;
class DataEvolutionSet;
class HurtMark;
class JNoti;

/// What the cards of a dragon line share. Every part may be missing.
class EvolutionSetCard : public Component, public HasLayoutRole {
public:
    std::string evolSetId;  // of the line that was shown last

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }

protected:
    struct CharPanel {
        Ref<CompGUICharIcon> charIcon;
        Ref<JNoti> noti;
        Ref<Image> characterClassIcon;
        Ref<GameObject> evolUpNotiMark;
        FIELDS(CharPanel, charIcon, noti, characterClassIcon, evolUpNotiMark);
    };
    /// A level, and how far it has come.
    struct LevelPanel {
        Ref<Label> countText;
        Ref<JGuiCircleSlider> circleSlider;
        FIELDS(LevelPanel, countText, circleSlider);
    };
    struct HavePanel {
        Ref<Image> charIconImage;
        Ref<Label> charCountText;
        FIELDS(HavePanel, charIconImage, charCountText);
    };
    struct EvolutionPanel {
        Ref<CompGUIEvolProgress> progress;
        FIELDS(EvolutionPanel, progress);
    };

    /// Names, icons and the effect of its dragons: the same for all kinds of dragons.
    void ShowLine(const DataEvolutionSet& line, const DataCharacter& shown);
    void ShowEnhancement(const DataEvolutionSet& line);
    void ShowCopies(const DataEvolutionSet& line);
    void ShowLevelState(const DataEvolutionSet& line);
    /// Not on a card without grayScale: who buys a dragon wants to see it.
    void ShowMissing(bool isMissing) const;

    Ref<Label> nameText, rarityText, awakenText, treaserText, powerText, holdEffectText;
    CharPanel charPanel;
    LevelPanel levelPanel, enhancePanel;
    HavePanel havePanel;
    EvolutionPanel evolutionPanel;
    Ref<Image> attributeIconImage, classIconImage;
    Ref<CompGUIStateGroup> rarityStateGroup, specialStateGroup, levelStateGroup, enhanceStateGroup, awakeningStateGroup;
    Ref<CompGUIGrayScale> grayScale;
    Ref<HurtMark> deathDragonMark;

    FIELDS(EvolutionSetCard, evolSetId, nameText, rarityText, charPanel, levelPanel, enhancePanel, havePanel,
           evolutionPanel, awakenText, treaserText, powerText, holdEffectText, attributeIconImage, classIconImage,
           rarityStateGroup, specialStateGroup, levelStateGroup, enhanceStateGroup, awakeningStateGroup, grayScale,
           deathDragonMark);
};

/// The card of one of the player's dragon lines: a full one for great dragons, a plain one for common ones.
class CompGUIEvolutionSet : public EvolutionSetCard {
public:
    static constexpr int32_t kBestStage = -1;

    /// `attribute` is the element that it would fight, or empty. `showNoti` adds its red dot, the helper's mark and the
    /// grey of a line that is not owned. `star` picks the stage.
    void Set(const DataEvolutionSet& line, std::string_view attribute, bool showNoti, int32_t star = kBestStage);

private:
    void SetCommon(const DataEvolutionSet& line);
    void SetUnCommon(const DataEvolutionSet& line, std::string_view attribute, bool showNoti, int32_t star);
    void SetSynergy(const DataEvolutionSet& line, std::string_view attribute) const;
    void SetPower(const DataEvolutionSet& line) const;

    Ref<CompGUIStateGroup> synergyStateGroup;  // None, Recessive, Neutral, Dominate
    Ref<GameObject> helperDragonMark;

    FIELDS(CompGUIEvolutionSet, synergyStateGroup, helperDragonMark);
};

/// The card of the league's teams, with the dragon itself.
class CompGUIEvolutionSetPVP : public EvolutionSetCard {
public:
    void SetCommon(const DataEvolutionSet& line);
    void SetUnCommon(std::string_view lineId);
    /// Of dragons who stand close together on it, no one hides another's level.
    void ShowLevelOver(GameObject& field) const;

    LayoutRole RoleInLayout() const override { return LayoutRole::Nothing; }

private:
    struct RewardBoxPanel {
        Ref<Label> maxCountText;
        FIELDS(RewardBoxPanel, maxCountText);
    };

    void ShowBest(const DataEvolutionSet& line, const DataCharacter& best);
    void ShowModel(const DataCharacter& dragon) const;

    RewardBoxPanel rewardboxPanel;
    Ref<CompGUIStateGroup> constellationGroup;
    Ref<GameObject> rtModel;  // holds the dragon

    FIELDS(CompGUIEvolutionSetPVP, rewardboxPanel, constellationGroup, rtModel);
};
