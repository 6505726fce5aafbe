#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/ui/framework/Screen.h"
#include "engine/widgets/DropDown.h"

class CompGUIManageEvolSetItem;
class Effect;

/// The team for one mode: one of the player's presets, which he fills from his dragons. What he changes counts once the
/// server has it.
class CompGUIPopDeckSetting : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::DeckSetting;
    struct Param {
        ModeId modeId = ModeId::Campaign;
        std::string teamPresetId = WorldId::Campaign;
        int32_t currentDeckIndex = -1;  // -1: the one that the player has chosen
        std::string attributeId;        // that the battle has; in the campaign it follows the preset
        int64_t suggestedPower = 0;     // likewise, if it suggests one

        // Who can't join, and what is said of the second
        std::string unusableAttributeId;
        std::vector<std::string> unusableEvolSetIds;
        std::string unusableMessageStrId;
    };
    using OnConfirm = Callback<const DataTeamPreset&>;

    void Set(Param opened, OnConfirm onComfirm, Callback<std::string> onComfirmDeckName = {});
    void Reflesh();
    void UpdateDeckInfo();

    void OnStart() override;

    /// Opens the popup for a team's new name, which stays until the server has taken it.
    static void Rename(std::string title, std::string teamPresetId, const DataTeamPreset& team,
                       Callback<std::string> onRenamed);

private:
    void FillDropDown();
    void ChoosePreset(int32_t position);
    void DrawSlot(int32_t position);
    void DrawRow(CompGUIManageEvolSetItem& row, const DataEvolutionSet* line) const;
    bool CanJoin(const DataEvolutionSet& line) const;
    void Join(const DataEvolutionSet& line);

    void OnClickDeckItem(Ref<CompGUIManageEvolSetItem> slot);
    void OnClickInventoryItem(Ref<CompGUIManageEvolSetItem> row);
    void OnClickAuto();
    Routine OnClickConfirm();
    void OnClickRename();
    void OnClickHelp() const;
    void OnRenamed(std::string name);
    /// Why the campaign refuses this many dragons; empty when it does not.
    std::string CampaignRefusal() const;

    std::vector<Ref<CompGUIManageEvolSetItem>> deckItemList;
    std::vector<Ref<Effect>> equipFxList;         // by place
    std::vector<Ref<GameObject>> deckItemBgList;  // likewise
    Ref<CompGUIScrollPooling> scrollPoolingSimple;
    Ref<Button> buttonComfirm, buttonAutoSetting, btnHalidomShortCut, btnDeckHelpInfo;
    Ref<Label> teamPowerText, condtionCurrentText;
    Ref<DropDown> dropDownList;
    Ref<GameObject> needOpenConditionObj, tipPanel;

    Param _param;
    DataTeamPreset _edited;
    std::vector<std::shared_ptr<const DataTeamPreset>> _presets;
    std::vector<const DataEvolutionSet*> _listed;
    OnConfirm _onComfirm;
    Callback<std::string> _onComfirmDeckName;

    FIELDS(CompGUIPopDeckSetting, deckItemList, equipFxList, deckItemBgList, scrollPoolingSimple, buttonComfirm,
           buttonAutoSetting, btnHalidomShortCut, btnDeckHelpInfo, teamPowerText, condtionCurrentText, dropDownList,
           needOpenConditionObj, tipPanel);
    ACTIONS(CompGUIPopDeckSetting, OnClickDeckItem, OnClickInventoryItem, OnClickHelp);
};
