#pragma once

#include "client/net/records/RuneInfo.h"
#include "client/ui/runes/Runes.h"
#include "engine/motion/Animator.h"

class CompGUIRuneItem;

/// A socket of the altar.
class CompGUIRuneSlotItem : public CompGUIView {
public:
    int32_t SlotIndex() const { return defaultSlotIndex; }
    int32_t RuneId() const { return _runeId; }

    void Set(const RuneSlotDto& slot);
    /// Without a rune.
    void SetNone();
    void ChangeState(bool isSelected);

    // One that comes while another is under way isn't shown.
    void OnLevelUp() { PlayEffect("Anim_RuneSlotSystem_LevelUp"); }
    void OnGradeUp() { PlayEffect("Anim_RuneSlotSystem_GradeUp"); }

    void Refresh() override {}

private:
    void OnSelect();
    void PlayEffect(std::string_view clip);

    int32_t defaultSlotIndex = 0;
    Ref<CompGUIStateGroup> stateGroup;  // Normal, Select
    Ref<CompGUIRuneItem> runeItem;
    Ref<Animator> animator;
    int32_t _runeId = 0;

    FIELDS(CompGUIRuneSlotItem, defaultSlotIndex, stateGroup, runeItem, animator);
    ACTIONS(CompGUIRuneSlotItem, OnSelect);
};
