#pragma once

#include "client/net/records/RuneInfo.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/views/CompGUIView.h"

class Effect;
class Gauge;

/// A rune in its frame: in the list, in the detail panel, and in the altar's sockets.
class CompGUIRuneItem : public CompGUIView {
public:
    void Set(const RuneSlotDto& rune);
    /// One of the tables, without a word of who owns it.
    void Set(const SubTableItem_Rune& row);
    /// Hides it.
    void SetNone();
    /// An empty frame.
    void ClearView();
    void Refresh() override;

    void SetState(bool isSelected, bool equipped);
    void SetLevel(int32_t level);
    void SetUseEquipStateGroup(bool isUsed);
    void PlayGradeUpEffect();

    /// Null without a rune.
    const SubTableItem_Rune* Data() const;
    /// Its id is 0 for a rune that was given without a record.
    const RuneSlotDto& RuneSlot() const { return _runeSlot; }
    int64_t Count() const { return _runeSlot.runeCount; }
    int32_t Level() const { return _runeSlot.runeLv; }

    Event<Ref<CompGUIRuneItem>> OnSelected;

private:
    void Take(const RuneSlotDto& rune, int32_t rowId);
    void OnSelect() { OnSelected.Raise(this); }
    void RefreshEquipState() const;

    Ref<Label> txtName, txtLevel, txtCount, txtGradeName, txtTierName;
    Ref<Image> imgRune;
    Ref<Gauge> copies;                  // towards the next merge
    Ref<Effect> particle;               // that of the rune's band
    std::vector<std::string> paticles;  // effects, by band
    Ref<CompGUIStateGroup> gradeStateGroup, tierStateGroup, equipStateGroup;
    bool useEquipStateGroup = false;
    Ref<GameObject> selected, equiped, locked;

    RuneSlotDto _runeSlot;
    int32_t _rowId = 0;
    bool _isEquipped = false;

    FIELDS(CompGUIRuneItem, OnSelected, txtName, txtLevel, txtCount, txtGradeName, txtTierName, imgRune, copies,
           particle, paticles, gradeStateGroup, tierStateGroup, equipStateGroup, useEquipStateGroup, selected, equiped,
           locked);
    ACTIONS(CompGUIRuneItem, OnSelect);
};
