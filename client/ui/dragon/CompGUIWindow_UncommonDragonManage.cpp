/*
 * Fills a window that lists the uncommon dragons, shows one model at full size, and gives the
 * power of a team and the player's dragon mastery. Enter gathers the candidates into _all, and
 * Refresh then narrows and sorts them into _shown, from which the cards, the model and the detail
 * window are fed. The chosen filter lives in UserSettings, whereas tab and sort order are members;
 * a change to one of the three ends in Refresh. The opener has to set param beforehand, because
 * listing, team power and the team editor read it.
 */
#include "client/ui/dragon/CompGUIWindow_UncommonDragonManage.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_Basic.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_DragonMastery.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/CompTutorialGuideSetter.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/dragon/CompGUIManageEvolSetItem.h"
#include "client/ui/dragon/CompGUIPopDeckSetting.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/dragon/ListSelectors.h"
#include "client/ui/dragon/TeamPower.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/Gauge.h"

COMPONENT(CompGUIWindow_UncommonDragonManage);

namespace {

// Read-only access; the one place that changes this store, in Enter, goes through ChangePlayerData
// instead.
const SubPlayerData_Character& Store() { return MyPlayerData().Get<SubPlayerData_Character>(); }

/// Of the stage that runs, if any does.
std::string ElementOfStage() {
    // Empty outside a battle and while the battle has no stage, so callers get a plain string and
    // need no check of their own.
    const auto battle = CompBattleController::Instance();
    return battle && battle->GetCurrentStageTable() ? std::string(battle->GetCurrentStageTable()->attributeId) : "";
}

/// By number; 0 while no lesson is about one.
int32_t DragonOfLesson() {
    // The values are tested for emptiness as well, since a lesson may run without naming a dragon.
    const std::span<const int32_t> values = TutorialManager::GetActionValues();
    return TutorialManager::IsPlaying() && !values.empty() ? values.front() : 0;
}

}  // namespace

// Hooks up both dropdowns, whose handlers do no more than store the choice and redraw.
void CompGUIWindow_UncommonDragonManage::OnStart() {
    // The book has great dragons only.
    for (const auto group : {EvolSetFilterGroup::UnCommon, EvolSetFilterGroup::Common})
        subTabGroup->ShowTab(int32_t(group), false);
    // The choice is stored first because Refresh reads the filter back from UserSettings and takes
    // no argument.
    filterDropdown->OnSelected.Add(this, [this](EvolSetFilterType type) {
        UserSettings::evolSetFilterType.SetValue(type);
        Refresh();
    });
    alignDropdown->onChange.Add(this, [this](int32_t type) {
        _alignType = CharSortingDropType(type);
        Refresh();
    });
}

// Ignores whether the player comes back or enters anew: the tab returns to All either way, while
// the stored filter and the sort order survive.
void CompGUIWindow_UncommonDragonManage::Enter(bool) {
    ChangePlayerData().Get<SubPlayerData_Character>().CurrentDataTeamPresetIdFromWindow = param.teamPresetId;
    _filterGroup = EvolSetFilterGroup::All;
    if (DragonOfLesson() != 0) UserSettings::evolSetFilterType.SetValue(EvolSetFilterType::All);  // or he may be hidden
    // The list keeps pointers into the store's dictionary, not copies. It is gathered here alone,
    // so a dragon that comes out while the window is open joins at the next Enter.
    _all.clear();
    for (const auto& [id, line] : Store().dataEvolSet_Dic) {
        if (IsListed(line)) _all.push_back(&line);
    }
    // Bound to _entered, the lease that Exit ends, so that a new player level redraws this window
    // just while it is entered.
    MyPlayerData().Get<SubPlayerData_Basic>().OnApplied_Level.Add(
        Ref<CompGUIWindow_UncommonDragonManage>(*this, _entered), [this] { Refresh(); });
    UpdateDragonMastery();
    subTabGroup->Select_Tab(int32_t(_filterGroup), false);
    // Has to come before FillChoices: Refresh builds the options of the filter dropdown, and
    // FillChoices then selects one of them.
    Refresh();
    FillChoices();
}

void CompGUIWindow_UncommonDragonManage::Exit() { _entered.End(); }

// Decides membership of _all. A barred dragon is left out only if the opener asks for that;
// otherwise it stays in the list. Lines without a best character are refused, which lets ShowFirst
// use that pointer unchecked.
bool CompGUIWindow_UncommonDragonManage::IsListed(const DataEvolutionSet& line) const {
    if (param.hideUnusableEvolSet && std::ranges::count(param.unusableEvolSetIds, line.evolSetId)) return false;
    const DataCharacter* best = line.Get_BestDataCharacter();
    if (!best || best->CharSubTableItem().characterType != CharacterType::Uncommon) return false;
    // An owned dragon is listed whatever its release date; one not owned has to be out by the
    // present UTC time.
    return line.isHave || line.SubTableItem().IsOut(JTimer::Instance()->Get_UTCNow());
}

void CompGUIWindow_UncommonDragonManage::FillChoices() {
    filterDropdown->Select(UserSettings::evolSetFilterType.Value());
    alignDropdown->options.clear();
    // Stops before TakeDesc, so that order and those after it can't be picked here. The position
    // of an option equals the enumerator's value, which the onChange handler relies on when it
    // casts the number back.
    for (int32_t type = 0; type < int32_t(CharSortingDropType::TakeDesc); ++type) {
        alignDropdown->options.push_back(
            Text("Str_UI_DragonManage_Align" + std::string(NameOf(CharSortingDropType(type)))));
    }
    alignDropdown->SetSilently(int32_t(_alignType));
}

// Tabs are numbered by EvolSetFilterGroup, as in OnStart and Enter, so the index converts
// directly.
void CompGUIWindow_UncommonDragonManage::OnSelectSubTab(int32_t index) {
    _filterGroup = EvolSetFilterGroup(index);
    Refresh();
}

// The list

void CompGUIWindow_UncommonDragonManage::Refresh() {
    // Derives everything on show from _all without changing it, so it may run as often as needed.
    // Mastery is not part of it; Enter draws that.
    const auto team = Store().Get_DataTeamPreset(param.teamPresetId);
    teamPowerText->text = CompGUINumberSimplyManager::ApplyNumberSimply(team->Get_TotalPowerAmount());
    teamPowerText->color = ColorOfPower(IsMuchWeaker(*team, param.modeId, ElementOfStage(), param.unusableEvolSetIds));
    if (hasUncommonStateGroup) hasUncommonStateGroup->Apply(_all.empty() ? "NoUncommon" : "HasUncommon");
    // Counts are taken from the whole tab under the filter All. Were the narrowed list passed,
    // each entry would count only dragons that also match the filter in use.
    filterDropdown->SetList(*team, FilterUtil::ToFilter(_all, _filterGroup, EvolSetFilterType::All, *team));
    const EvolSetFilterType filter = UserSettings::evolSetFilterType.Value();
    // The team reaches the sort only under the filter All; with another filter it gets null. The
    // dragon of a running lesson goes along by number, or 0.
    _shown = AlignUtil::ToAlign(FilterUtil::ToFilter(_all, _filterGroup, filter, *team), _alignType,
                                filter == EvolSetFilterType::All ? team.get() : nullptr, DragonOfLesson());
    // Pooled cards are used again for other dragons, so each one but the first has its tutorial
    // key emptied; otherwise a card that once stood first could keep "selectdragon".
    Fill(scrollPoolingSimple, _shown,
         [this](CompGUIManageEvolSetItem& item, const DataEvolutionSet* line, int32_t index) {
             DrawCard(item, line);
             AddComponentOnly<CompTutorialGuideSetter>(item.Object())->SetTutorialKey(index == 0 ? "selectdragon" : "");
         });
    ShowFirst();
    // Counted over _all, so the two counters stay the same under every tab and filter. With 12 of
    // 12 owned, an empty list says that all are found; with 11 of 12, it gives the plain empty
    // caption.
    const auto owned = std::ranges::count(_all, true, &DataEvolutionSet::isHave);
    scrollPoolingSimple->emptyText =
        Text(owned == std::ssize(_all) ? StringId::Str_Caption_AllFound : StringId::Str_Caption_Empty);
    currentCntText->text = FormatValue(owned);
    maxCntText->text = FormatValue(_all.size());
}

/// Whom he has yet to meet is only a drawing. An empty list leaves the one before.
void CompGUIWindow_UncommonDragonManage::ShowFirst() const {
    // When nothing passes the filter and no model stands yet, as when a stored filter matches no
    // dragon on entering, the first of _all steps in. With a model already there, the empty _shown
    // is kept and the next line returns.
    const AlignUtil::Lines& lines = _shown.empty() && !firstModel->MainGo() ? _all : _shown;
    if (lines.empty()) return;
    firstModel->Init(lines.front()->Get_BestDataCharacter()->CharSubTableItem().HighModelResourcePath());
    firstModel->ShowAsDrawing(!lines.front()->isHave);
}

// Sets each mark both ways, since a reused card still carries the state of its last dragon. Note
// that isHaveGo is shown for dragons which are not owned.
void CompGUIWindow_UncommonDragonManage::DrawCard(CompGUIManageEvolSetItem& item, const DataEvolutionSet* line) const {
    item.compEvolSet->Set(*line, "", true);
    Hide(item.unusableAttributeGo, item.selectMark);
    Show(item.isHaveGo, !line->isHave);
    Show(item.teamMark, Store().Get_DataTeamPreset(param.teamPresetId)->Contains(line->evolSetId));
    item.SetState(CompGUIManageEvolSetItem::eState::Normal);
}

// Looks the line up again by the id on the card. A dragon of the barred element ignores the tap
// without a message, whereas a missing main battle controller is told to the player.
void CompGUIWindow_UncommonDragonManage::OnEvolSetItemButtonClicked(Ref<CompGUIManageEvolSetItem> item) {
    const auto* line = Store().Get_DataEvolutionSet(item->compEvolSet->evolSetId);
    const DataCharacter* best = line ? line->Get_BestDataCharacter() : nullptr;
    if (!best) return;
    if (!param.unusableAttributeId.empty() && line->AttributeId() == param.unusableAttributeId) return;
    if (!CompBattleController_Main::Instance()) {
        return Toast(Text(StringId::Str_FailMsg_UnavailableFunction), ToastLook::Fail);
    }
    // Hands over _shown, so leafing through the details follows the filter and order seen here.
    CompGUIWindow_DragonDetailNew::Open(WindowId::DragonDetail, best->characterId,
                                        {.detailDragonList = {_shown.begin(), _shown.end()}});
}

// The team

void CompGUIWindow_UncommonDragonManage::OnClickDeckSetting() {
    const auto editor = ShowPopup<CompGUIPopDeckSetting>();
    if (!editor) return;
    const std::string element = ElementOfStage();
    // The team may have changed, which touches the power, the team marks and the filter counts;
    // hence the full Refresh.
    const auto onComfirm = [this, editor](const DataTeamPreset&) {
        editor->Close();
        Refresh();
    };
    // Only the campaign opens the editor at a deck, chosen by the stage's element; other modes
    // pass -1.
    editor->Set({.modeId = param.modeId,
                 .teamPresetId = param.teamPresetId,
                 .currentDeckIndex = param.modeId == ModeId::Campaign ? AttributeId::GetAttributeOrder(element) : -1,
                 .attributeId = element,
                 .unusableAttributeId = param.unusableAttributeId,
                 .unusableEvolSetIds = param.unusableEvolSetIds,
                 .unusableMessageStrId = param.unusableMessageStrId},
                {this, onComfirm});
}

/// The bonuses of the next level. At the highest there is none, and the gauge is full.
void CompGUIWindow_UncommonDragonManage::UpdateDragonMastery() {
    // With 30 points where the next level needs 120, the gauge stands at 0.25 and the label reads
    // 30/120. A next level that needs no points gives a full gauge and avoids dividing by zero.
    const auto& progress = MyPlayerData().Get<SubPlayerData_GameInfo>();
    const int32_t level = progress.DragonMasteryLevel(), points = progress.DragonMasteryPoint();
    dragonMateryLevel->text = FormatValue(level);
    const auto* next = Tables().Get<SubTable_DragonMastery>().Get_Item(level + 1);
    Show(dragonMateryDesc, next);
    Show(dragonMateryTitle, next);
    dragonMasteryGauge->value = next && next->needPoint > 0 ? float(points) / float(next->needPoint) : 1;
    dragonMateryPoint->text = next ? Format("{0}/{1}", {points, next->needPoint}) : FormatValue(points);
    // The highest level has no next row to read; its two labels are hidden already.
    if (!next) return;
    dragonMateryDesc->text = next->GetDesc();
    // The bonuses are stored as fractions: 0.05 is passed to the text as 5.
    dragonMateryTitle->text =
        Text(StringId::Str_UI_DragonManage_CurrentMasteryStat, next->statValue_1 * 100, next->statValue_2 * 100);
}
