#pragma once

#include "client/ui/runes/Runes.h"

class Button;
class CompGUIRuneItem;
class CompGUIRuneList;
class CompGUIRuneManage;
class CompGUIRuneSystemMain;
class Effect;
class JRepeatButton;

/// The selected rune: what it gives, what its next level and its merge cost, and the buttons for both. Levels that the
/// player takes while he holds the button are seen everywhere at once, and sent together when he lets go.
class CompGUIRuneDetail : public CompGUIView {
public:
    /// Chooses the rune: the selected one, else the one that is set, else the first that he owns.
    void Refresh() override;
    void PlayGradeUpEffect(int64_t runeId);

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    /// Levels that the server doesn't know yet.
    struct Levels {
        int64_t runeId = 0;
        int32_t count = 0;
        std::string costAssetId;
    };

    int64_t GetFirstRuneForSlot() const;
    void ShowNothing();
    void SetActionButtonsVisible(bool isVisible, bool isEquipped) const;
    void UpdateLevelUpCost() const;
    void UpdateStatTexts(const SubTableItem_Rune& row) const;

    bool TakeLevel();
    void ApplyPreviewLevel(int32_t level);
    void SendLevelUpRequest(bool lockAfterSend);
    void ResetPendingLevelUp();
    void OnRuneInfoChanged();
    void OnSelectionChanged(int64_t) { OnRuneInfoChanged(); }

    void OnClickLevelUp();
    void OnRequestLevelUp();
    void OnUpgrade();
    void OnRuneEquip();

    Ref<CompGUIRuneItem> currentRuneItem;
    Ref<Button> btnUpgrade, btnRuneEquip;
    Ref<JRepeatButton> btnRuneLevelUp;
    Ref<Image> imgLevelUpCostAsset, imgGradeCount;
    Ref<Label> txtLevelUpCost, txtGradeCount, txtEquipStat, txtHoldStat;
    std::vector<Ref<Effect>> levelUpFxs;
    Ref<CompGUIStateGroup> gradeStateGroup, maxLevelStateGroup;  // by band; normal, max

    Ref<CompGUIRuneManage> _manage;
    Ref<CompGUIRuneList> _runeList;
    Ref<CompGUIRuneSystemMain> _main;
    Levels _pending;
    bool _lockLevelUpUntilRelease = false;
    float _sinceCost = 0;  // seconds

    FIELDS(CompGUIRuneDetail, currentRuneItem, btnUpgrade, btnRuneEquip, btnRuneLevelUp, imgLevelUpCostAsset,
           imgGradeCount, txtLevelUpCost, txtGradeCount, txtEquipStat, txtHoldStat, levelUpFxs, gradeStateGroup,
           maxLevelStateGroup);
    ACTIONS(CompGUIRuneDetail, OnClickLevelUp, OnRequestLevelUp, OnUpgrade, OnRuneEquip);
};
