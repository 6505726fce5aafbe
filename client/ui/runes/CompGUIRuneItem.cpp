/*
 * Draws one rune in its frame, from a record the player has or from a bare table row. Both ways in
 * pass through Take, which stores the record and the row id, and Refresh then draws from these
 * two, so the stored values must be set before it runs. Whether the rune is owned is looked up
 * anew at each Refresh. Selection and equipped marks are separate and come through SetState.
 */
#include "client/ui/runes/CompGUIRuneItem.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "client/ui/runes/Runes.h"
#include "engine/Effect.h"
#include "engine/widgets/Gauge.h"

COMPONENT(CompGUIRuneItem);

// The row id is kept beside the record because a rune shown from the tables has an empty record,
// and Data() must still find its row. An effect left from the rune shown before is hidden here.
void CompGUIRuneItem::Take(const RuneSlotDto& rune, int32_t rowId) {
    Hide(particle);
    _runeSlot = rune;
    _rowId = rowId;
}

void CompGUIRuneItem::Set(const RuneSlotDto& rune) {
    Take(rune, rune.runeId);
    Object().SetActive(true);
    Refresh();
}

void CompGUIRuneItem::Set(const SubTableItem_Rune& row) {
    Take({}, row.id);
    SetState(false, false);
    Object().SetActive(true);
    Refresh();
}

void CompGUIRuneItem::SetNone() {
    ClearView();
    Object().SetActive(false);
}

void CompGUIRuneItem::ClearView() {
    Take({}, 0);
    SetState(false, false);
    Draw(imgRune, "");
    for (const auto& text : {txtName, txtLevel, txtCount, txtGradeName, txtTierName}) Write(text, "");
    Hide(locked);
    Object().SetActive(true);
}

const SubTableItem_Rune* CompGUIRuneItem::Data() const { return FindRuneRow(_rowId); }

// With no row for the id it returns at once, and whatever the frame showed before stays; ClearView
// is what empties it.
void CompGUIRuneItem::Refresh() {
    const SubTableItem_Rune* row = Data();
    if (!row) return;
    Draw(imgRune, ResourceManager::Get_Sprite(row->iconName));
    Write(txtName, Text(row->name));
    SetLevel(Level());
    Write(txtGradeName, RarityText(row->rarity));
    Write(txtTierName, OrderText(row->order));
    Apply(gradeStateGroup, GetRarityStateName(row->rarity));
    Apply(tierStateGroup, FormatValue(row->order));
    Write(txtCount, MergeText(FormatValue(Count()), *row));
    if (copies) {
        // With an advanceCount of 5, 3 copies fill the gauge to 0.6 and 5 or more fill it to 1 in
        // the other colour. An advanceCount of 0 means there is no merge to count towards, so the
        // gauge stays at 0 and nothing is divided by zero.
        const bool isEnough = row->advanceCount > 0 && Count() >= row->advanceCount;
        copies->value = isEnough ? 1 : row->advanceCount > 0 ? float(Count()) / float(row->advanceCount) : 0;
        copies->color = isEnough ? "leaf" : "sky";
    }
    const bool isOwned = FindMyRune(_rowId);
    if (imgRune) imgRune->color = isOwned ? Color() : CompGUICharIcon::kFaceShape;
    Show(locked, !isOwned);
}

void CompGUIRuneItem::SetState(bool isSelected, bool equipped) {
    Show(selected, isSelected);
    Show(equiped, equipped);
    _isEquipped = equipped;
    RefreshEquipState();
}

void CompGUIRuneItem::SetUseEquipStateGroup(bool isUsed) {
    useEquipStateGroup = isUsed;
    RefreshEquipState();
}

void CompGUIRuneItem::RefreshEquipState() const {
    if (useEquipStateGroup) Apply(equipStateGroup, _isEquipped ? "Equipping" : "Equip");
}

// Writes into the frame's own copy of the record, so a later Refresh keeps this level until
// another rune is set. Level 0 hides the label.
void CompGUIRuneItem::SetLevel(int32_t level) {
    _runeSlot.runeLv = level;
    Write(txtLevel, LevelText(level));
    Show(txtLevel, level > 0);
}

void CompGUIRuneItem::PlayGradeUpEffect() {
    Hide(particle);
    ShowBandEffect(particle, paticles, Data());
}
