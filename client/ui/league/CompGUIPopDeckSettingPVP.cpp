/*
 * Edits a team on a field of slots beside a list of dragons. Choosing a preset makes a deep copy
 * in _edited, and clicks, drags and renames change that copy until it is sent to the server.
 * DrawField hands the copy's entries to the slots by shared pointer, so a drag writes straight
 * into the team to be saved. A change of members must be followed by both DrawField and Reflesh,
 * since field and list are drawn separately.
 */
#include "client/ui/league/CompGUIPopDeckSettingPVP.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Util/RandomUtil.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/ui/dragon/AlignUtil.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/dragon/CompGUIManageEvolSetItem.h"
#include "client/ui/dragon/CompGUIPopDeckSetting.h"
#include "client/ui/dragon/TeamPower.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "engine/Effect.h"
#include "engine/values/Random.h"
#include "engine/values/StableSort.h"

COMPONENT(CompGUIPopDeckSettingPVP);
COMPONENT(CompGUIManageEvolSetItemPVP);

namespace {

constexpr int32_t kLeastAside = 10, kMostAside = 99;  // of his place a newcomer lands, in units of the plan
constexpr float kPlanScale = 2;                       // units of the saved plan for one of the screen

const SubPlayerData_Character& Dragons() { return MyPlayerData().Get<SubPlayerData_Character>(); }

/// With entries of its own, so that what is moved here moves nowhere else.
DataTeamPreset DeepCloneDataTeamPreset(const DataTeamPreset& source) {
    DataTeamPreset copy = source.Clone();
    copy.Apply_Set(*source.ToDeckInfo({}).deckSetting);
    return copy;
}

}  // namespace

// Opening

void CompGUIPopDeckSettingPVP::OnAwake() {
    // The callbacks given to Set are stored in fields and read when needed, so these listeners are
    // added once, however often the popup is opened.
    buttonComfirm->onClick.Add(this, [this] { StartRoutine(RequestChangeDeck()); });
    btnHalidomShortCut->onClick.Add(this, &CompGUIPopDeckSettingPVP::OnClickRename);
    dropDownList->onChange.Add(this, [this](int32_t position) { ChoosePreset(position); });
}

void CompGUIPopDeckSettingPVP::Set(Param opened, Callback<> onComfirm, Callback<> onComfirmDeckName) {
    Object().SetActive(true);
    _param = std::move(opened);
    _onComfirm = std::move(onComfirm);
    _onComfirmDeckName = std::move(onComfirmDeckName);
    // The position in this list is also the position in the dropdown, but not necessarily the
    // preset's index, hence the search below.
    _presets = Dragons().Get_DataTeamPresetList(_param.teamPresetId);
    dropDownList->options.clear();
    for (const auto& preset : _presets) dropDownList->options.push_back(preset->name);
    dropDownList->icons.assign(_presets.size(), ResourceManager::Get_Sprite("UI_Common_Decksetting"));
    const int32_t current = Dragons().Get_DataTeamPreset(_param.teamPresetId)->index;
    const auto chosen = std::ranges::find(_presets, current, [](const auto& preset) { return preset->index; });
    // Set silently, so that the listener does not choose the preset a second time. If no preset
    // has the current index, the position equals the list's size and ChoosePreset ignores it.
    dropDownList->SetSilently(int32_t(chosen - _presets.begin()));
    ChoosePreset(int32_t(chosen - _presets.begin()));
}

void CompGUIPopDeckSettingPVP::ChoosePreset(int32_t position) {
    if (position < 0 || position >= std::ssize(_presets)) return;
    // Replaces the former copy, so edits not yet saved are dropped when another preset is chosen.
    _edited = DeepCloneDataTeamPreset(*_presets[size_t(position)]);
    DrawField(nullptr);
    Reflesh();
}

// What is seen

/// Who has no place yet, or shares one, gets a free one.
void CompGUIPopDeckSettingPVP::DrawField(const CompGUIManageEvolSetItemPVP* newcomer) {
    // All slots are emptied first, because the search below takes an empty deckEvoInfo to mean a
    // free slot.
    for (const auto& slot : deckItemList) slot->deckEvoInfo = nullptr;
    for (const auto& entry : _edited.EvosetIdList()) {
        // Of two entries with the same slotIndex the first keeps the slot and the second goes to
        // the first free one. If that slot belongs to a later entry, that one has to move in turn.
        const auto own = std::ranges::find_if(
            deckItemList, [&](const auto& slot) { return slot->slotIndex == entry->slotIndex && !slot->deckEvoInfo; });
        const Ref<CompGUIManageEvolSetItemPVP> slot = own != deckItemList.end() ? *own : FreeSlot();
        // With no slot left the entry is not drawn, but it stays in the team and is saved with it.
        if (!slot) continue;
        // Coordinates of 0 and 0 together count as not placed; an entry with one of them set keeps
        // its place.
        const bool hasPlace = own != deckItemList.end() && (entry->cx != 0 || entry->cz != 0);
        // Overwrites the shared entry, slotIndex included, so the place given here is also what
        // gets saved.
        if (!hasPlace) *entry = slot->HomeOf(entry->id);
        slot->deckEvoInfo = entry;
    }
    // Slots left without an entry are shown as empty. The effect plays on the newcomer's slot, and
    // on none when a preset is merely loaded.
    for (const auto& slot : deckItemList) slot->Show(slot->deckEvoInfo, slot.Get() == newcomer);
    teamPowerText->text = CompGUINumberSimplyManager::ApplyNumberSimply(_edited.Get_TotalPowerAmount());
    teamPowerText->color = ColorOfPower(IsMuchWeaker(_edited, _param.modeId, ""));
}

Ref<CompGUIManageEvolSetItemPVP> CompGUIPopDeckSettingPVP::FreeSlot() const {
    const auto free = std::ranges::find_if(deckItemList, [](const auto& slot) { return !slot->deckEvoInfo; });
    return free != deckItemList.end() ? *free : nullptr;
}

/// Who is in the team stands first.
void CompGUIPopDeckSettingPVP::Reflesh() {
    std::vector<const DataEvolutionSet*> lines;
    for (const auto& [id, line] : Dragons().dataEvolSet_Dic) {
        // The list offers just the dragons the player has, and of those the Uncommon ones.
        if (line.isHave && line.CharacterType() == CharacterType::Uncommon) lines.push_back(&line);
    }
    lines = AlignUtil::ToAlign(std::move(lines), CharSortingDropType::PowerDesc);
    // The key is false for team members, and false sorts before true. Being stable, the sort keeps
    // the order by power within both groups.
    StableSort(lines, [this](const auto* line) { return !_edited.Contains(line->evolSetId); });
    Fill(scrollPoolingSimple, std::move(lines),
         [this](CompGUIManageEvolSetItem& row, const DataEvolutionSet* line) { DrawRow(row, line); });
}

void CompGUIPopDeckSettingPVP::DrawRow(CompGUIManageEvolSetItem& row, const DataEvolutionSet* line) const {
    row.compEvolSet->Set(*line, "", false);
    const bool isIn = _edited.Contains(line->evolSetId);
    Hide(row.unusableAttributeGo, row.unusableEvolSetGo);
    Show(row.selectMark, isIn);
    Show(row.teamMark, isIn);
    row.SetState(CompGUIManageEvolSetItem::eState::Normal);
}

// Who is in

void CompGUIPopDeckSettingPVP::OnClickInventoryItem(Ref<CompGUIManageEvolSetItem> row) {
    const std::string id = row->compEvolSet->evolSetId;
    Ref<CompGUIManageEvolSetItemPVP> newcomer;
    if (_edited.Contains(id)) {
        _edited.Apply_Remove(id);
    } else {
        newcomer = FreeSlot();
        // Both limits count: a free slot on the field, and the number of places open in this mode.
        // A refused click changes nothing, so nothing is redrawn.
        if (!newcomer || _edited.Count() >= SubPlayerData_Character::Get_UncommonOpenCount(_param.modeId)) return;
        const DeckSetting place = newcomer->HomeOf(id);
        const Vector2 aside = Random::Shared().InUnitCircle() * float(RandomUtil::Rand(kLeastAside, kMostAside));
        // Carries the free slot's index, by which DrawField finds that same slot again and plays
        // the effect there. The random shift is in units of the plan, so 60 of them move him 30 on
        // the screen.
        _edited.Apply_Add(id, place.slotIndex, place.cx + int32_t(aside.x), place.cz + int32_t(aside.y));
        JAudio::Instance()->PlaySFX(SoundId::place);
    }
    DrawField(newcomer.Get());
    Reflesh();
}

// Saving

Routine CompGUIPopDeckSettingPVP::RequestChangeDeck() {
    ReqSaveDeck request;
    request.deckInfo = _edited.ToDeckInfo(_param.teamPresetId);
    // The caller hears of it only when Ask yields success; otherwise the edits stay in _edited and
    // can be sent again.
    if (co_await Ask<PacketEnum::SaveDeck>(std::move(request))) _onComfirm();
}

void CompGUIPopDeckSettingPVP::OnClickRename() {
    CompGUIPopDeckSetting::Rename(Text(StringId::Str_UI_Deck_Title), _param.teamPresetId, _edited,
                                  {this, &CompGUIPopDeckSettingPVP::OnRenamed});
}

void CompGUIPopDeckSettingPVP::OnRenamed(std::string name) {
    _edited.name = name;
    // A negative position becomes a huge size_t, so the single comparison below rules it out as
    // well.
    const auto shown = size_t(dropDownList->Value());
    if (shown < dropDownList->options.size()) dropDownList->options[shown] = name;
    _onComfirmDeckName();
}

// A place on the field

void CompGUIManageEvolSetItemPVP::OnAwake() {
    // Remembered before anything moves the slot; HomeOf and an empty slot both go back to it.
    initialPosition = Object().GetLayout().offset;
    compEvolSet->ShowLevelOver(*Object().Parent());
    Hide(slotEffect);
}

// Turns the slot's home into plan units: an offset of (120, -45) becomes (240, -90). Fractions are
// cut off toward zero.
DeckSetting CompGUIManageEvolSetItemPVP::HomeOf(std::string_view evoSetId) const {
    return {std::string(evoSetId), slotIndex, int32_t(initialPosition.x * kPlanScale),
            int32_t(initialPosition.y * kPlanScale)};
}

void CompGUIManageEvolSetItemPVP::Show(std::shared_ptr<DeckSetting> entry, bool isNew) {
    deckEvoInfo = std::move(entry);
    stateGroup->Apply(deckEvoInfo ? "Normal" : "Empty");
    ::Show(slotEffect, isNew);
    // The way back from the plan: cx 240 lies 120 from the middle. An empty slot returns home,
    // wherever its last occupant was dragged.
    MoveTo(deckEvoInfo ? Vector2{float(deckEvoInfo->cx), float(deckEvoInfo->cz)} / kPlanScale : initialPosition);
    if (deckEvoInfo) compEvolSet->SetUnCommon(deckEvoInfo->id);
}

/// Within the field.
void CompGUIManageEvolSetItemPVP::MoveTo(Vector2 place) {
    // Offsets count from the middle, so a slot 200 wide in a field of 1000 may go 400 either way.
    // The max below keeps the bounds in order if the slot is larger than the field. A saved place
    // outside is only shown at the edge; the entry keeps its numbers until a drag.
    const Vector2 room = (Object().Parent()->Size() - Object().Size()) / 2;
    Layout layout = Object().GetLayout();
    layout.offset = {std::clamp(place.x, -room.x, std::max(-room.x, room.x)),
                     std::clamp(place.y, -room.y, std::max(-room.y, room.y))};
    Object().SetLayout(layout);
}

void CompGUIManageEvolSetItemPVP::OnDragBegin(const Pointer& pointer) {
    // Keeps the point where it was gripped under the pointer, so the slot does not jump to be
    // centred on it.
    _dragOffset = Object().GetLayout().offset - pointer.place;
    // The last sibling is drawn over the others, so the dragged one is not covered.
    Object().SetSiblingIndex(Object().Parent()->ChildCount() - 1);
}

void CompGUIManageEvolSetItemPVP::OnDrag(const Pointer& pointer) {
    if (deckEvoInfo) MoveTo(pointer.place + _dragOffset);
}

void CompGUIManageEvolSetItemPVP::OnDragEnd(const Pointer&) {
    if (!deckEvoInfo) return;
    // Read from the layout, not the pointer, so what is stored is the place after MoveTo has kept
    // it within the field.
    const Vector2 place = Object().GetLayout().offset * kPlanScale;
    // Changes the entry shared with _edited; no redraw or further step is needed for it to be
    // saved.
    deckEvoInfo->cx = int32_t(place.x);
    deckEvoInfo->cz = int32_t(place.y);
}
