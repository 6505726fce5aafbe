#pragma once

#include "client/ui/runes/CompGUIRuneSystemBasic.h"
#include "engine/motion/Animator.h"

class CompGUIRuneInfoAll;
class CompGUIRuneManage;
class CompGUIRuneMasteryGauge;
class CompGUIRuneSlotItem;
class CompGUIRuneSummonGauge;

/// The altar with the four runes that are set, and beside it either what they give all together, or the runes of the
/// chosen socket.
class CompGUIRuneSystemMain : public CompGUIRuneSystemBasic {
public:
    enum class State { Normal, Manage };

    void Open() override;
    /// Draws sockets and gauges.
    void ApplyRuneInfo(bool resetSelection);

    /// Nothing while the page is on its way from one to the other.
    void ChangeState(State next);
    State state() const { return _state; }
    bool IsAnim() const { return bool(_transition); }

    /// The chosen socket; empty for none.
    const Ref<CompGUIRuneSlotItem>& SelectedSlotItem() const { return selectedSlotItem; }
    void SelectSlot(Ref<CompGUIRuneSlotItem> slot);
    void SelectDefaultSlot();

    void PlaySlotEffectIfEquipped(int64_t runeId, bool isLevelUp) const;
    void PlaySlotGradeUpEffectBySlotIndex(int32_t slotIndex) const;
    void UpdateMasteryGauge(int32_t sumLv) const;

    /// From 1; below 0 without any levels.
    int32_t GetSummonLevel(int64_t summonCount) const;

private:
    void ApplyFestivalObjectState(bool isFestival);
    void UpdateSummonLevel(int64_t summonCount);
    Routine OnSummonLevelUp(int32_t newLevel);
    Routine CR_Transition(State next);
    void OnManage() { ChangeState(State::Manage); }
    void OnShowSummon();

    Ref<CompGUIRuneInfoAll> runeInfoAll;
    std::vector<Ref<CompGUIRuneSlotItem>> runeSlotItems;  // by slot
    Ref<CompGUIRuneManage> runeManage;
    Ref<CompGUIRuneSummonGauge> runeSummonGauge;
    Ref<CompGUIRuneMasteryGauge> runeMasteryGauge;
    Ref<GameObject> festival_obj;
    Ref<Animator> animator;

    Ref<CompGUIRuneSlotItem> selectedSlotItem;
    State _state = State::Normal;
    RoutineHandle _transition;
    int32_t _lastSummonLevel = -1;  // below 0: not seen yet

    FIELDS(CompGUIRuneSystemMain, runeInfoAll, runeSlotItems, runeManage, runeSummonGauge, runeMasteryGauge,
           festival_obj, animator);
    ACTIONS(CompGUIRuneSystemMain, OnManage, OnShowSummon);
};
NAMES(CompGUIRuneSystemMain::State, Normal, Manage);
