#pragma once

#include "client/ui/runes/Runes.h"

class CompGUIRuneDetail;
class CompGUIRuneList;
class CompGUIRuneSystemMain;

/// The panel beside the altar: the runes of the chosen socket, the one that is selected, and all that the server is
/// asked about them.
class CompGUIRuneManage : public CompGUIView {
public:
    /// Also when the socket is another.
    void Refresh() override;

    void RequestEquip();
    /// To that level.
    void OnRuneLevelUp(int64_t runeId, int32_t targetLevel);
    void OnRuneUpgrade(int64_t runeId);
    void OnRuneUpgradeAll(int32_t slotIndex);

    /// -1 for a rune that the tables lack.
    static int64_t CalcLevelUpCost(int64_t runeId, int32_t startLevel, int32_t endLevel);

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override {}

private:
    void UpdateRuneDetailActive() const;
    void OnRuneSelectionChanged(int64_t) { UpdateRuneDetailActive(); }
    void OnClose();
    Routine CR_Equip(int64_t runeId);
    Routine CR_Upgrade(int64_t runeId);
    Routine CR_UpgradeAll(int32_t slotIndex);

    Ref<CompGUIRuneDetail> runeDetail;
    Ref<GameObject> noRuneYet;  // in its place
    Ref<CompGUIRuneList> runeList;
    Ref<CompGUIRuneSystemMain> _main;

    FIELDS(CompGUIRuneManage, runeDetail, noRuneYet, runeList);
    ACTIONS(CompGUIRuneManage, OnClose);
};
