#pragma once

// Parts of rows that the dragon screens fill.

#include "client/ui/framework/states/GUIState.h"
#include "client/ui/views/CompGUIView.h"

class Button;
class CompGUIAssetGroup;
class CompGUICharIcon;
class CompGUICharacter;
class CompGUIEvolutionSet;
class CompGUIStateGroup;
class DataCharacter;
class DataEvolutionSet;
class Effect;
class JTransNormalTime;

/// A dragon that was chosen to be given away.
class CompGUIExtractionDeckItem : public Component {
public:
    Ref<CompGUICharIcon> charIcon;
    Ref<Label> countText;
    std::string evolSetId;

    FIELDS(CompGUIExtractionDeckItem, charIcon, countText, evolSetId);
};

/// One that may be chosen, and how many of its copies are.
class CompGUIExtractionEvolSetItem : public Component {
public:
    Ref<CompGUIEvolutionSet> compEvolSet;
    Ref<GameObject> selectMark, extractionLockMark, teamMark, unusableChronicle;
    Ref<Label> currSelectCountText, maxSelectCountText;
    Ref<JTransNormalTime> activeDirection;

    FIELDS(CompGUIExtractionEvolSetItem, compEvolSet, selectMark, extractionLockMark, teamMark, unusableChronicle,
           currSelectCountText, maxSelectCountText, activeDirection);
};

class CompGUIManageDeckItem : public Component {
public:
    void SetActiveShakeEffect(bool shakes) const;

private:
    Ref<CompGUICharacter> charIcon;
    Ref<Effect> shakeEffect;

    FIELDS(CompGUIManageDeckItem, charIcon, shakeEffect);
};

/// A place of a team: closed, free or taken.
class CompGUIDeckElement : public Component {
public:
    enum class StateType { Lock, Open, Fill };
    StateType currentState = StateType::Lock;

    void Refresh() const;

private:
    Ref<GameObject> slotIcon, charIcon, lockIcon;

    FIELDS(CompGUIDeckElement, slotIcon, charIcon, lockIcon, currentState);
};
NAMES(CompGUIDeckElement::StateType, Lock, Open, Fill);

/// What one more level of a dragon costs.
class CompGUICommonDragonManageItem : public Component {
public:
    void Set(const DataCharacter& dragon) const;

private:
    Ref<CompGUIAssetGroup> levelUpCostAssetGroup;

    FIELDS(CompGUICommonDragonManageItem, levelUpCostAssetGroup);
};

/// A mark that moves as long as a tap would take the dragon out.
class CompGUICharRemover : public Component {
public:
    bool IsShow() const { return isShow; }
    void SetShow(bool shows);

private:
    Ref<Image> removeImage;
    Ref<JTransNormalTime> jTransNormalTime;
    bool isShow = false;

    FIELDS(CompGUICharRemover, removeImage, jTransNormalTime, isShow);
};

/// Whether the dragon of a row is chosen, could be, or can't. The set alone draws nothing.
class CompGUICharSelector : public CompGUIView,
                            public ISet<const DataCharacter*>,
                            public ISet<const DataEvolutionSet*> {
public:
    enum class StateType { Selected, Selectable, NonSelectable };

    const DataEvolutionSet* DataEvolSet() const { return _line.Get(); }
    const ::DataCharacter* DataCharacter() const { return _dragon.Get(); }

    void Set(const ::DataCharacter* dragon) override;
    void Set(const DataEvolutionSet* line) override;
    void Refresh() override;

    void OnEnable() override;
    void OnDisable() override;

private:
    StateType stateType = StateType::Selected;
    GUIState enabledState, disabledState, selectedState, selectableState, notSelectableState;
    Ref<JTransNormalTime> jTransNormalTime;
    Ref<const ::DataCharacter> _dragon;
    Ref<const DataEvolutionSet> _line;

    FIELDS(CompGUICharSelector, stateType, enabledState, disabledState, selectedState, selectableState,
           notSelectableState, jTransNormalTime);
};
NAMES(CompGUICharSelector::StateType, Selected, Selectable, NonSelectable);

/// A stat as a multiplier and an addition. A value of 0 is hidden unless it says otherwise.
class CompGUIAbility : public Component {
public:
    std::string abilityName = "Damage";
    float value1 = 10, value2 = 5;
    std::string value1Format = "{0:f2}%", value2Format = "{0:n0}";

    void Refresh() const;

private:
    Ref<Label> abilityNameText, currentValue1Text, currentOperText, currentValue2Text;  // the third stands between
    bool showZeroValue1 = false, showZeroValue2 = false;

    FIELDS(CompGUIAbility, abilityName, value1, value2, value1Format, value2Format, abilityNameText, currentValue1Text,
           currentOperText, currentValue2Text, showZeroValue1, showZeroValue2);
};

/// The dragon to which a line is bound.
class CompGUIBindGroup : public Component {
public:
    void Refresh(const DataEvolutionSet& line) const;

private:
    Ref<CompGUIStateGroup> stateGroup;
    Ref<CompGUICharIcon> masterIcon;

    FIELDS(CompGUIBindGroup, stateGroup, masterIcon);
};
