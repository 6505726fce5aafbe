#pragma once

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "engine/Component.h"

class Button;
class CompGUIManageEvolSetItem;
class CompGUIManageEvolSetItemPVP;
class CompGUIScrollPooling;
class DropDown;
class Label;

/// The team for the league, and where each dragon stands: a tap on one of the list brings or takes it, a drag moves it.
/// It lies in the league's window. What isn't saved is gone when it is closed.
class CompGUIPopDeckSettingPVP : public Component {
public:
    struct Param {
        ModeId modeId = ModeId::RankingPVP;
        std::string teamPresetId = WorldId::RankingPVP;
    };

    void Set(Param opened, Callback<> onComfirm, Callback<> onComfirmDeckName);

    void OnAwake() override;

private:
    void ChoosePreset(int32_t position);
    void Reflesh();
    void DrawField(const CompGUIManageEvolSetItemPVP* newcomer);
    void DrawRow(CompGUIManageEvolSetItem& row, const DataEvolutionSet* line) const;
    /// Null when all are taken.
    Ref<CompGUIManageEvolSetItemPVP> FreeSlot() const;

    void OnClickInventoryItem(Ref<CompGUIManageEvolSetItem> row);
    void OnClickClose() { Object().SetActive(false); }
    void OnClickRename();
    void OnRenamed(std::string name);
    Routine RequestChangeDeck();

    std::vector<Ref<CompGUIManageEvolSetItemPVP>> deckItemList;
    Ref<GameObject> rtCustomDeck;  // the field
    Ref<CompGUIScrollPooling> scrollPoolingSimple;
    Ref<Button> buttonComfirm, btnHalidomShortCut;
    Ref<Label> teamPowerText;
    Ref<DropDown> dropDownList;

    Param _param;
    DataTeamPreset _edited;
    std::vector<std::shared_ptr<const DataTeamPreset>> _presets;
    Callback<> _onComfirm, _onComfirmDeckName;

    FIELDS(CompGUIPopDeckSettingPVP, deckItemList, rtCustomDeck, scrollPoolingSimple, buttonComfirm, btnHalidomShortCut,
           teamPowerText, dropDownList);
    ACTIONS(CompGUIPopDeckSettingPVP, OnClickInventoryItem, OnClickClose);
};

/// A dragon on that field, or the place for one.
class CompGUIManageEvolSetItemPVP : public Component {
public:
    int32_t slotIndex = -1;
    std::shared_ptr<DeckSetting> deckEvoInfo;  // whom it shows; none: the place is free

    /// `isNew` lands him with an effect.
    void Show(std::shared_ptr<DeckSetting> entry, bool isNew);
    /// Of a dragon who joins here, on the plan that the fight is laid out by.
    DeckSetting HomeOf(std::string_view evoSetId) const;

    void OnAwake() override;
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;

private:
    void MoveTo(Vector2 place);

    Ref<class CompGUIEvolutionSetPVP> compEvolSet;
    Ref<class CompGUIStateGroup> stateGroup;  // Empty, Normal
    Ref<class Effect> slotEffect;
    Vector2 initialPosition, _dragOffset;  // from the middle of the field

    FIELDS(CompGUIManageEvolSetItemPVP, slotIndex, compEvolSet, stateGroup, slotEffect);
};
