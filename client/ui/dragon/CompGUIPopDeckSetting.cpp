/*
 * Lets the player edit a team on a copy, `_edited`, and sends it to the server when he confirms.
 * Set comes first: it keeps the caller's wishes and callbacks, loads the presets and clones the
 * current one. Taps on rows and places change only the copy, and UpdateDeckInfo then redraws
 * places, power and list. Choosing another preset clones that one and goes through Reflesh, which
 * also rebuilds `_listed`, the dragons to choose from. Renaming has a request of its own and
 * doesn't wait for the team to be confirmed.
 */
#include "client/ui/dragon/CompGUIPopDeckSetting.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/ui/dragon/AlignUtil.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/dragon/CompGUIManageEvolSetItem.h"
#include "client/ui/dragon/HoldSpend.h"
#include "client/ui/dragon/TeamPower.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/social/PopNameModifier.h"
#include "engine/Effect.h"

COMPONENT(CompGUIPopDeckSetting);

namespace {

using Slot = CompGUIManageEvolSetItem::eState;
constexpr int32_t kMostNameBytes = 21;

const SubPlayerData_Character& Dragons() { return MyPlayerData().Get<SubPlayerData_Character>(); }
const DataEvolutionSet* LineOf(const CompGUIManageEvolSetItem& item) {
    return Dragons().Get_DataEvolutionSet(item.compEvolSet->evolSetId);
}

}  // namespace

void CompGUIPopDeckSetting::OnStart() {
    CompGUIPop::OnStart();
    buttonComfirm->onClick.Add(this, [this] { StartRoutine(OnClickConfirm()); });
    buttonAutoSetting->onClick.Add(this, &CompGUIPopDeckSetting::OnClickAuto);
    // Despite its name, this button renames the preset.
    btnHalidomShortCut->onClick.Add(this, &CompGUIPopDeckSetting::OnClickRename);
    dropDownList->onChange.Add(this, [this](int32_t position) { ChoosePreset(position); });
}

void CompGUIPopDeckSetting::Set(Param opened, OnConfirm onComfirm, Callback<std::string> onComfirmDeckName) {
    _param = std::move(opened);
    _onComfirm = std::move(onComfirm);
    _onComfirmDeckName = std::move(onComfirmDeckName);
    _presets = Dragons().Get_DataTeamPresetList(_param.teamPresetId);
    // In these two modes FillDropDown makes the names itself and ignores the preset's own, so
    // renaming is not offered.
    Show(btnHalidomShortCut, _param.modeId != ModeId::Campaign && _param.modeId != ModeId::ClanBoss);
    Show(btnDeckHelpInfo, _param.modeId == ModeId::Campaign);
    Hide(tipPanel);
    FillDropDown();
    // A clone, so that taps leave the player's stored team alone until a save is answered. The
    // preset must exist, as it is dereferenced at once.
    _edited = Dragons().Get_DataTeamPreset(_param.teamPresetId, _param.currentDeckIndex)->Clone();
    // The drop-down counts positions in `_presets`, while a preset carries an index of its own, so
    // the position has to be looked up.
    const auto current = std::ranges::find(_presets, _edited.index, [](const auto& preset) { return preset->index; });
    dropDownList->SetSilently(int32_t(current - _presets.begin()));
    dropDownList->interactable = _param.modeId != ModeId::ClanBoss;
    Show(needOpenConditionObj, _param.modeId == ModeId::AncientRuin);
    if (condtionCurrentText) condtionCurrentText->text = FormatValue(Dragons().Get_TotalStarCount(), "N0");
    Reflesh();
}

void CompGUIPopDeckSetting::FillDropDown() {
    dropDownList->options.clear();
    dropDownList->icons.clear();
    // Icons and options are pushed together, so entry i of both belongs to `_presets[i]`. In the
    // campaign the position also gives the element, by the same lookup as in ChoosePreset, and the
    // two must agree. For the clan boss, position 0 gets the first name and any later one the
    // second.
    for (size_t i = 0; i < _presets.size(); ++i) {
        const bool isOfCampaign = _param.modeId == ModeId::Campaign, isOfClan = _param.modeId == ModeId::ClanBoss;
        const std::string_view element = AttributeId::GetAttributeByOrderId(int32_t(i));
        dropDownList->icons.push_back(isOfCampaign ? ResourceManager::GetSprite_AttributeIcon(element)
                                                   : ResourceManager::Get_Sprite("UI_Common_Decksetting"));
        dropDownList->options.push_back(
            isOfCampaign ? ResourceManager::GetText_CampaignDeckName(element)
            : isOfClan   ? Text(i == 0 ? StringId::Str_UI_ClanRaid_Preset_01 : StringId::Str_UI_ClanRaid_Preset_02)
                         : _presets[i]->name);
    }
}

void CompGUIPopDeckSetting::ChoosePreset(int32_t position) {
    if (position < 0 || size_t(position) >= _presets.size()) return;
    // Changes to the team shown before are dropped here unless they were saved.
    _edited = _presets[size_t(position)]->Clone();
    // Has to come before Reflesh, which sorts the list and draws the cards by this element.
    if (_param.modeId == ModeId::Campaign) _param.attributeId = AttributeId::GetAttributeByOrderId(position);
    Reflesh();
}

// What is seen

void CompGUIPopDeckSetting::Reflesh() {
    UpdateDeckInfo();
    buttonAutoSetting->caption =
        Text(_param.attributeId.empty() ? StringId::Str_Caption_Strongest : StringId::Str_Caption_AutoFill);
    _listed.clear();
    // `_listed` keeps the addresses of entries in `dataEvolSet_Dic`, so it is good only as long as
    // those entries stay where they are. Lines that are not owned or not Uncommon can't be chosen.
    for (const auto& [id, line] : Dragons().dataEvolSet_Dic) {
        if (line.isHave && line.CharacterType() == CharacterType::Uncommon) _listed.push_back(&line);
    }
    // OnClickAuto goes through the dragons in this order, so the sorting also decides who gets a
    // place when there are more dragons than places.
    _listed = _param.attributeId.empty() ? AlignUtil::ToAlign(std::move(_listed), CharSortingDropType::PowerDesc)
                                         : AlignUtil::ToAlign(std::move(_listed), _param.attributeId);
    Fill(scrollPoolingSimple, _listed,
         [this](CompGUIManageEvolSetItem& row, const DataEvolutionSet* line) { DrawRow(row, line); });
}

void CompGUIPopDeckSetting::UpdateDeckInfo() {
    for (size_t i = 0; i < deckItemList.size(); ++i) DrawSlot(int32_t(i));
    const int64_t power = _edited.Get_TotalPowerAmount();
    teamPowerText->text = CompGUINumberSimplyManager::ApplyNumberSimply(power);
    // A suggested power above 0 is the measure: with 10000 suggested, 9999 counts as too weak and
    // 10000 doesn't. Without one, IsMuchWeaker decides.
    teamPowerText->color =
        ColorOfPower(_param.suggestedPower > 0
                         ? power < _param.suggestedPower
                         : IsMuchWeaker(_edited, _param.modeId, _param.attributeId, _param.unusableEvolSetIds));
    // The marks in the rows depend on who is in `_edited`, so the list is redrawn with every
    // change of the team.
    scrollPoolingSimple->Refresh();
}

void CompGUIPopDeckSetting::DrawSlot(int32_t position) {
    CompGUIManageEvolSetItem& slot = *deckItemList[size_t(position)];
    const bool exists = position < SubPlayerData_Character::Get_UncommonMaxCount(_param.modeId);
    slot.Object().SetActive(exists);
    if (size_t(position) < deckItemBgList.size()) Show(deckItemBgList[size_t(position)], exists);
    if (!exists) return;
    Hide(slot.teamMark, slot.unusableAttributeGo, slot.unusableEvolSetGo);
    if (position < _edited.Count()) {
        // Read before SetState below changes it: the effect plays when a place goes from empty to
        // taken, not when a taken one is drawn again. Places start as Empty, so it also plays when
        // a team is first drawn.
        const bool isNew = slot.CurrentState() == Slot::Empty && size_t(position) < equipFxList.size();
        if (isNew) Replay({equipFxList[size_t(position)]});
        const std::string& id = _edited.EvosetIdList()[size_t(position)]->id;
        if (const auto* line = Dragons().Get_DataEvolutionSet(id))
            slot.compEvolSet->Set(*line, _param.attributeId, false);
        return slot.SetState(Slot::Normal);
    }
    // Otherwise a tap on the empty place would still lead LineOf to the dragon that stood here
    // before.
    slot.compEvolSet->evolSetId.clear();
    // With 3 of 5 places open, a team of two leaves position 2 empty, while 3 and 4 are closed and
    // tell what opens them.
    const bool isOpen = position < SubPlayerData_Character::Get_UncommonOpenCount(_param.modeId);
    if (!isOpen) slot.SetOpenInfo(SubPlayerData_Character::Get_OpenCondition(_param.modeId, position));
    slot.SetState(isOpen ? Slot::Empty : Slot::NotOpen);
}

void CompGUIPopDeckSetting::DrawRow(CompGUIManageEvolSetItem& row, const DataEvolutionSet* line) const {
    row.compEvolSet->Set(*line, _param.attributeId, false);
    const bool isRefused = std::ranges::count(_param.unusableEvolSetIds, line->evolSetId) > 0;
    Show(row.unusableAttributeGo,
         !_param.unusableAttributeId.empty() && line->AttributeId() == _param.unusableAttributeId);
    Show(row.unusableEvolSetGo, isRefused);
    if (isRefused && row.unusableEvolSetDescText && !_param.unusableMessageStrId.empty()) {
        row.unusableEvolSetDescText->text = Text(_param.unusableMessageStrId);
    }
    const bool isIn = _edited.Contains(line->evolSetId);
    Show(row.selectMark, isIn);
    Show(row.teamMark, isIn);
    Show(row.isHaveGo, !line->isHave);
    row.SetState(Slot::Normal);
}

// Who is in

bool CompGUIPopDeckSetting::CanJoin(const DataEvolutionSet& line) const {
    // The count is that of the copy, which grows with each Join. So OnClickAuto can offer every
    // listed dragon without counting: with 5 open places the sixth is turned down.
    return !std::ranges::count(_param.unusableEvolSetIds, line.evolSetId) &&
           (_param.unusableAttributeId.empty() || line.AttributeId() != _param.unusableAttributeId) &&
           _edited.Count() < SubPlayerData_Character::Get_UncommonOpenCount(_param.modeId) &&
           !_edited.Contains(line.evolSetId);
}

void CompGUIPopDeckSetting::Join(const DataEvolutionSet& line) { _edited.Apply_Add(line.evolSetId, -1, 0, 0); }

void CompGUIPopDeckSetting::OnClickInventoryItem(Ref<CompGUIManageEvolSetItem> row) {
    const DataEvolutionSet* line = LineOf(*row);
    if (!line || !CanJoin(*line)) return;
    JAudio::Instance()->PlaySFX(SoundId::place);
    Join(*line);
    UpdateDeckInfo();
}

void CompGUIPopDeckSetting::OnClickDeckItem(Ref<CompGUIManageEvolSetItem> slot) {
    const DataEvolutionSet* line = LineOf(*slot);
    if (!line) return;
    if (line->IsDeathState()) return Toast(Text(StringId::Str_UI_DragonDetail_CannotModifyDragon));
    _edited.Apply_Remove(line->evolSetId);
    UpdateDeckInfo();
}

void CompGUIPopDeckSetting::OnClickAuto() {
    _edited.Clear();
    for (const DataEvolutionSet* line : _listed) {
        if (CanJoin(*line)) Join(*line);
    }
    UpdateDeckInfo();
}

// Saving

std::string CompGUIPopDeckSetting::CampaignRefusal() const {
    if (_param.teamPresetId != WorldId::Campaign) return "";
    // `_presets` still holds the teams as they were before this edit, and the largest sets the
    // measure. With teams of 5 and 4, one edited to 4 is refused and the toast names 5.
    int32_t most = _edited.Count();
    for (const auto& preset : _presets) most = std::max(most, preset->Count());
    if (most > _edited.Count()) return Text(StringId::Str_ToastMsg_NotenoughDragon, most);
    const auto battle = CompBattleController::Instance();
    // No battle at all is no obstacle; one that is neither playing nor preparing puts the save
    // off.
    return battle && !battle->IsPlayingOrPreparing() ? Text(StringId::Str_FailMsg_PleaseAgainTry, most) : "";
}

Routine CompGUIPopDeckSetting::OnClickConfirm() {
    if (std::string refusal = CampaignRefusal(); !refusal.empty()) {
        Toast(std::move(refusal), ToastLook::Info, 3);
        co_return;
    }
    ReqSaveDeck request;
    request.deckInfo = _edited.ToDeckInfo(_param.teamPresetId);
    const auto answer = co_await Ask<PacketEnum::SaveDeck>(std::move(request));
    // Without an answer neither the caller nor the player's data hears of the change, and the edit
    // stays in `_edited`.
    if (!answer) co_return;
    _onComfirm(_edited);
    if (!answer->deckInfo) co_return;
    const bool isOther = _edited.index != answer->deckInfo->deckIdx;
    ChangePlayerData().Get<SubPlayerData_Character>().Apply_Save_Team(*answer->deckInfo, true, isOther);
}

// Takes its arguments by value, since they must last while the request is on its way. The name is
// copied before the request is moved from, and reaches `onRenamed` only after a successful answer.
static Routine CR_Rename(ReqChangeDeckName request, Callback<std::string> onRenamed) {
    const std::string name = request.deckName;
    if (!co_await Ask<PacketEnum::ChangeDeckName>(std::move(request))) co_return;
    JPop::Instance()->ClosePopup(JPopupEnum::PopNameModifier);
    onRenamed(name);
}

void CompGUIPopDeckSetting::Rename(std::string title, std::string teamPresetId, const DataTeamPreset& team,
                                   Callback<std::string> onRenamed) {
    const Ref<JPop> popups = JPop::Instance();
    if (popups->IsOpenPopup(JPopupEnum::PopNameModifier)) return;
    const auto pop = ShowPopup<PopNameModifier>();
    if (!pop) return;
    // The routine is started on JPop and not on the screen that asked, so it isn't tied to that
    // screen. Id and index are captured by value, as `team` may be gone or hold another preset by
    // the time a name is confirmed.
    const auto rename = [popups, teamPresetId, index = team.index, onRenamed](std::string name) {
        popups->StartRoutine(
            CR_Rename({.worldId = teamPresetId, .deckIdx = index, .deckName = std::move(name)}, onRenamed));
    };
    pop->Show({.title = std::move(title),
               .description = Text(StringId::Str_UI_Deck_EditPresetName),
               .confirm = Text(StringId::Str_Word_Change),
               .text = team.name,
               .maxByte = kMostNameBytes,
               .allowsMarkup = true,
               .allowsSigns = true},
              {popups, rename});
}

void CompGUIPopDeckSetting::OnClickRename() {
    Rename(Text(StringId::Str_UI_Deck_PresetTitle), _param.teamPresetId, _edited,
           {this, &CompGUIPopDeckSetting::OnRenamed});
}

void CompGUIPopDeckSetting::OnClickHelp() const { Show(tipPanel, !tipPanel->IsActive()); }

void CompGUIPopDeckSetting::OnRenamed(std::string name) {
    // The copy takes the name too, as the next Rename offers the name in `_edited` as its starting
    // text.
    _edited.name = name;
    if (size_t(_edited.index) < dropDownList->options.size()) dropDownList->options[size_t(_edited.index)] = name;
    _onComfirmDeckName(name);
}
