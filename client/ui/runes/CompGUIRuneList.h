#pragma once

#include "client/net/records/RuneInfo.h"
#include "client/ui/runes/Runes.h"
#include "engine/values/OrderedMap.h"

class Button;
class CompGUIRuneItem;
class CompGUIRuneManage;
class CompGUIScrollPooling;

/// All runes of the chosen socket, whether the player owns them or not. One of them is selected.
class CompGUIRuneList : public CompGUIView {
public:
    static constexpr int64_t kNone = -1;

    int64_t SelectedRuneId() const { return selectedRuneId; }
    void SetSelectedRuneId(int64_t runeId, bool notify);
    /// After every refresh, too.
    Event<int64_t> OnSelectionChanged;

    int32_t GetSelectedSlotIndex() const;
    /// 0 for none.
    int64_t GetEquippedRuneId() const;
    /// Anew, and at its beginning or where the player's best rune lies when the slot is another, or had none.
    void Refresh() override;

    // A level that the server doesn't know yet
    void SetPreviewLevel(int64_t runeId, int32_t level);
    void ClearPreviewLevel(int64_t runeId);

    /// When its cell comes in sight.
    void PlayGradeUpEffect(int64_t runeId);
    /// The effects that were to follow the merge of all.
    void CancelUpgradeAllEffect() { _countsBefore.clear(); }

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override {}

private:
    std::vector<RuneItemDto> BuildFilteredList(int32_t slot) const;
    void ShowSlotName() const;
    void ChooseSelection();
    void MoveToBestRune() const;
    void FillCell(CompGUIRuneItem& cell, const RuneItemDto& rune, int32_t index);
    Ref<CompGUIRuneItem> CellOf(int64_t runeId) const;
    const RuneItemDto* FindShown(int64_t runeId) const;
    void UpdateVisibleSelection() const;
    void OnRuneItemSelected(Ref<CompGUIRuneItem> cell);
    void OnRuneInfoChanged();
    bool HasUpgradeableRune() const;
    void OnUpgradeAll();
    Routine PlayGradeUpEffectsSequential(std::vector<int64_t> runeIds);

    Ref<Label> txtSlotName;
    Ref<Image> imgAttribute;
    std::vector<std::string> spriteAttributes;  // by slot
    Ref<CompGUIScrollPooling> scrollPooling;
    Ref<GameObject> empty_obj;
    Ref<Button> btnUpgradeAll;
    float gradeUpEffectInterval = 0.01f;  // seconds from one to the next

    Ref<CompGUIRuneManage> _manage;
    std::vector<RuneItemDto> filteredRunes;  // that it shows
    int64_t selectedRuneId = kNone;
    int32_t lastSelectedSlotIndex = -1;  // below 0: none yet
    OrderedMap<int64_t, int32_t> previewLevels;
    OrderedMap<int64_t, bool> _awaitedEffects;   // of runes out of sight
    OrderedMap<int64_t, int64_t> _countsBefore;  // the merge of all that is under way

    FIELDS(CompGUIRuneList, OnSelectionChanged, txtSlotName, imgAttribute, spriteAttributes, scrollPooling, empty_obj,
           btnUpgradeAll, gradeUpEffectInterval);
    ACTIONS(CompGUIRuneList, OnRuneItemSelected, OnUpgradeAll);
};
