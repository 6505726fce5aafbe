/*
 * Shows the player's collection in two tabs, dragons and looks, each with a count, a list and a
 * large model of the first entry. Enter loads the saved filters and calls OpenTab, which sets up
 * the filter panel and calls Refresh; a change of order or filter comes back to Refresh as well.
 * There tabGroupType decides whether ShowDragons or ShowLooks counts, filters and fills the list.
 * A separate panel adds up the effects that the collected dragons give.
 */
#include "client/ui/collection/CompGUIWindow_Collection.h"

#include <map>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/common.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/actions/Actions_Player.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/game/main/JAction.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/dragon/CompGUIDragonInfo.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/dragon/ListSelectors.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/runes/CompGUIRuneInfoAll.h"
#include "engine/values/StableSort.h"

COMPONENT(ComGUIPopCollectionAllEffect);
COMPONENT(CompGUIWindow_Collection);

namespace {

using Collection = CompGUIWindow_Collection;

const SubPlayerData_Character& Dragons() { return MyPlayerData().Get<SubPlayerData_Character>(); }

/// The look that a dragon is born with bears the name of its line.
bool IsOwned(const SubTableItem_CharacterSkin& look) {
    const DataEvolutionSet* line = Dragons().Get_DataEvolutionSet(look.skinId);
    // A skinId that matches no line counts as not owned.
    return line && line->isHave;
}

void RefreshRedDots() {
    ActionItem_Noti_Refresh refresh;
    JAction::Run(refresh);
}

}  // namespace

void ComGUIPopCollectionAllEffect::Refresh() {
    // Effects on the same stat become one line: 5 and 3 are shown as 8. The map also keeps the
    // lines in the order of StatType.
    std::map<StatType, double> sums;
    for (const DataHoldEffect* effect : Dragons().CachedEnabledDataHoldEffect_List())
        sums[effect->dataAbility.statType] += effect->dataAbility.Get_Value();
    std::vector<RuneStatTotal> totals;
    for (const auto& [type, sum] : sums) totals.push_back({type, sum});
    // Without any effect the caption changes too, so the panel explains its empty list.
    evolutionStatText->text =
        Text(totals.empty() ? StringId::Str_UI_Word_NoneEffect : StringId::Str_Table_StrongerTogether);
    Fill(totalList, totals, &CompGUIRuneStatItem::Set);
}

void Collection::OnAwake() {
    CompGUIWindow::OnAwake();
    // Hooked up here and not in Enter, where each visit could add another listener and one choice
    // would run the handlers several times.
    compGUIPopCollectionFilter->onCharacterAlign.Add(this, &Collection::OnAlign);
    compGUIPopCollectionFilter->onCharacterFilter.Add(this, &Collection::OnCharacterFilter);
    compGUIPopCollectionFilter->onSkinFilter.Add(this, &Collection::OnSkinFilter);
    compGUIPopCollectionFilter->Close();
}

void Collection::OnEnable() {
    CompGUIWindow::OnEnable();
    // OpenTab goes by this value, so it must agree with the tab that Enter selects in the HUD.
    tabGroupType = TabGroupType::CharacterCollection;
}

void Collection::Enter(bool) {
    Hide(collectionAllEffectPop);
    // The filters come from the settings; the order isn't stored there and lives only in the
    // window's own field.
    characterCollectionfilterType = UserSettings::characterCollectionFilterType.Value();
    skinCollectionfilterType = UserSettings::skinCollectionFilterType.Value();
    CompGUIHUD::Instance()->TabGroup()->Select_Tab(int32_t(TabGroupType::CharacterCollection), false);
    OpenTab();
}

/// Dragons that came meanwhile enter the battle.
void Collection::Exit() {
    // There may be no party on the field, so the instance is checked.
    if (const auto party = CompBattleGoodPartySpawn::Instance())
        party->Apply_EnterBattleCharacterInfo_For_ShowFromBack(true);
}

void Collection::BackWindow() {
    // A back press first closes an open panel; the window itself goes only when none was open.
    if (!OnClosePopButtonClicked()) CompGUIWindow::BackWindow();
}

void Collection::OnHudTabSelected(int32_t index) {
    // Other numbers stand for no tab of this window, and the cast below would take them unchecked.
    if (index != 0 && index != 1) return;
    tabGroupType = TabGroupType(index);
    OpenTab();
}

void Collection::OpenTab() {
    const bool showsDragons = tabGroupType == TabGroupType::CharacterCollection;
    if (showsDragons) {
        // The panel gets the current choices on each change of tab, so that it opens with them
        // later.
        compGUIPopCollectionFilter->CharacterCollectionRefresh(int32_t(characterCollectionAlignDropType));
        compGUIPopCollectionFilter->SetCharacterCollectionFilterType(characterCollectionfilterType);
    } else {
        compGUIPopCollectionFilter->SkinCollectionRefresh();
        compGUIPopCollectionFilter->SetSkinCollectionFilterType(skinCollectionfilterType);
    }
    compGUIPopCollectionFilter->Close();
    Show(evolutionElementGroup, showsDragons);
    Show(skinElementGroup, !showsDragons);
    Refresh();
}

void Collection::Refresh() {
    RefreshRedDots();
    tabGroupType == TabGroupType::CharacterCollection ? ShowDragons() : ShowLooks();
}

// What it shows

void Collection::ShowDragons() {
    const auto all = Dragons().Get_DataCharacter_List(CharacterType::Uncommon);
    // Counted over all lines before the filter, so the figure stays the same whichever filter is
    // on.
    const auto owned = std::ranges::count(all, true, &DataEvolutionSet::isHave);
    countText->text = Format("{0}/{1}", {owned, all.size()});
    std::vector<std::string> lines = CharacterCollectionToFilter(characterCollectionfilterType);
    CharacterCollectionToAlign(lines, characterCollectionAlignDropType);
    // With none left to find, the first of all stands in the land.
    if (!all.empty()) ShowDragon(lines.empty() ? all.front()->evolSetId : lines.front());
    // When the filter leaves nothing, this tells a full collection from a filter without matches.
    evolutionElementGroup->emptyText =
        Text(owned == std::ssize(all) ? StringId::Str_Caption_AllFound : StringId::Str_Caption_Empty);
    // The ids come from the list of dragons itself, so the lookup has a line for each.
    Fill(evolutionElementGroup, std::move(lines), [](CompGUIEvolutionSet& card, const std::string& id) {
        card.Set(*Dragons().Get_DataEvolutionSet(id), "", true);
    });
}

void Collection::ShowLooks() {
    std::vector<const SubTableItem_CharacterSkin*> looks;
    for (const auto& look : Tables().Get<SubTable_CharacterSkin>()) looks.push_back(&look);
    const auto isOwned = [](const SubTableItem_CharacterSkin* look) { return IsOwned(*look); };
    countText->text = Format("{0}/{1}", {std::ranges::count_if(looks, isOwned), looks.size()});
    if (skinCollectionfilterType != SkinCollectionFilterType::All) {
        const bool areWanted = skinCollectionfilterType == SkinCollectionFilterType::Active;
        // Drops each look whose ownership differs from the wanted one: for Active that is the
        // missing, otherwise the owned.
        std::erase_if(looks, [&](const auto* look) { return isOwned(look) != areWanted; });
    }
    if (!looks.empty()) ShowLook(*looks.front());
    Fill(skinElementGroup, std::move(looks),
         [](CompGUICollectionCharItem& card, const SubTableItem_CharacterSkin* look) {
             card.Set(*look, IsOwned(*look));
         });
}

void Collection::ShowDragon(std::string_view lineId) {
    const DataEvolutionSet* line = Dragons().Get_DataEvolutionSet(lineId);
    const SubTableItem_Character& row = line->Get_BestDataCharacter()->CharSubTableItem();
    const SubTableItem_CharacterSkin* look = line->SkinSubTableItem();
    // Kept for OnClickDetail, which looks the line up again.
    _lineId = lineId;
    titleText->text = row.CharacterName();
    // A missing dragon tells where to find it. An owned one gets its look's description, or
    // nothing if the line has no look.
    descriptionText->text = !line->isHave ? CompGUIDragonInfo::WhereToFind(*line)
                            : look        ? Text(look->strId_Description)
                                          : "";
    land->picture = ResourceManager::GetSprite_AttributeBg(row.mainAttributeId);
    landState->Apply(row.mainAttributeId);
    Show(detailButton);
    ShowModel(row.HighModelResourcePath(), line->isHave);
}

void Collection::ShowLook(const SubTableItem_CharacterSkin& look) {
    titleText->text = Text(look.strId_Name);
    descriptionText->text = Text(look.strId_Description);
    // The button would open the dragon shown last, as a look doesn't change _lineId.
    Hide(detailButton);
    ShowModel(look.ModelPath(), IsOwned(look));
}

/// Whom he has yet to meet is only a drawing.
void Collection::ShowModel(std::string_view path, bool isOwned) {
    model->Init(path);
    model->ShowAsDrawing(!isOwned);
}

void Collection::OnClickDetail() {
    if (const DataEvolutionSet* line = Dragons().Get_DataEvolutionSet(_lineId))
        CompGUIWindow_DragonDetailNew::Open(WindowId::DragonBookDetail, line->Get_BestDataCharacter()->characterId);
}

// Order and filter

std::vector<std::string> Collection::CharacterCollectionToFilter(CharacterCollectionFilterType type) const {
    std::vector<std::string> lines;
    for (const DataEvolutionSet* line : Dragons().Get_DataCharacter_List(CharacterType::Uncommon)) {
        // All lets everything through. For Active isHave must be true, for any other type false.
        const bool isWanted = type == CharacterCollectionFilterType::All ||
                              line->isHave == (type == CharacterCollectionFilterType::Active);
        if (isWanted) lines.push_back(line->evolSetId);
    }
    return lines;
}

void Collection::CharacterCollectionToAlign(std::vector<std::string>& lines, CharacterCollectionSortingAlignType type) {
    using enum CharacterCollectionSortingAlignType;
    if (type == NameAsec || type == NameDesc) {
        StableSort(lines, [](const std::string& id) {
            return Dragons().Get_DataEvolutionSet(id)->MajorDataCharacter()->CharSubTableItem().CharacterName();
        });
    } else {
        StableSort(lines, [](const std::string& id) { return Dragons().Get_DataEvolutionSet(id)->RarityId(); });
    }
    // Reversing must come before the last sort. With A and C owned and B missing, NameDesc goes
    // from A, B, C to C, B, A and then to C, A, B.
    if (type == NameDesc || type == StarDesc) std::ranges::reverse(lines);
    // False sorts before true, so owned lines come first, and as the sort is stable they keep the
    // order made above.
    StableSort(lines, [](const std::string& id) { return !Dragons().Get_DataEvolutionSet(id)->isHave; });
}

void Collection::OnAlign(int32_t type) {
    characterCollectionAlignDropType = CharacterCollectionSortingAlignType(type);
    Refresh();
}

void Collection::OnCharacterFilter(CharacterCollectionFilterType type) {
    characterCollectionfilterType = type;
    // Stored at once, so the next Enter starts with the same filter.
    UserSettings::characterCollectionFilterType.SetValue(type);
    Refresh();
}

void Collection::OnSkinFilter(SkinCollectionFilterType type) {
    skinCollectionfilterType = type;
    UserSettings::skinCollectionFilterType.SetValue(type);
    Refresh();
}

// Its panels

void Collection::OnFilterButtonClicked() { compGUIPopCollectionFilter->Open(); }

void Collection::OnAllEffectButtonClicked() {
    Show(collectionAllEffectPop);
    // Added up anew on each opening, since the enabled effects may have changed.
    collectionAllEffectPop->Refresh();
}

bool Collection::OnClosePopButtonClicked() {
    const std::array panels{Ref<GameObject>(collectionAllEffectPop->Object()),
                            Ref<GameObject>(compGUIPopCollectionFilter->Object())};
    // Only the first open panel is closed, so two open ones take two presses.
    const auto open = std::ranges::find_if(panels, [](const Ref<GameObject>& panel) { return panel->IsActive(); });
    // False tells BackWindow that the press is still unused.
    if (open == panels.end()) return false;
    (*open)->SetActive(false);
    RefreshRedDots();
    return true;
}
