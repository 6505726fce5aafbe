#include "client/ui/collection/CompGUIWindow_Collection.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/actions/Actions_Player.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/main/JAction.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/dragon/ListSelectors.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "engine/values/StableSort.h"

COMPONENT(ComGUIPopCollectionAllEffect);
COMPONENT(CompGUIWindow_Collection);

namespace {

using Collection = CompGUIWindow_Collection;

const SubPlayerData_Character& Dragons() { return MyPlayerData().Get<SubPlayerData_Character>(); }

void RefreshRedDots() {
    ActionItem_Noti_Refresh refresh;
    JAction::Run(refresh);
}

}  // namespace

void ComGUIPopCollectionAllEffect::Refresh() {
    OrderedMap<std::string, int32_t> effects;
    for (const DataHoldEffect* effect : Dragons().CachedEnabledDataHoldEffect_List()) ++effects[effect->Get_StrDesc()];
    std::string lines;
    for (const auto& [effect, times] : effects)
        lines += Format("{0}{1} ×{2}", {lines.empty() ? "" : "\n", effect, times});
    evolutionStatText->text = lines.empty() ? Text("Str_UI_Word_NoneEffect") : lines;
}

void Collection::OnAwake() {
    CompGUIWindow::OnAwake();
    compGUIPopCollectionFilter->onCharacterAlign.Add(this, &Collection::OnAlign);
    compGUIPopCollectionFilter->onCharacterFilter.Add(this, &Collection::OnCharacterFilter);
    compGUIPopCollectionFilter->onSkinFilter.Add(this, &Collection::OnSkinFilter);
    compGUIPopCollectionFilter->Close();
}

void Collection::OnEnable() {
    CompGUIWindow::OnEnable();
    tabGroupType = TabGroupType::CharacterCollection;
}

void Collection::Enter(bool) {
    Hide(evolutionCollectionPop, skinCollectionPop, collectionAllEffectPop);
    characterCollectionfilterType = UserSettings::characterCollectionFilterType.Value();
    skinCollectionfilterType = UserSettings::skinCollectionFilterType.Value();
    CompGUIHUD::Instance()->TabGroup()->Select_Tab(int32_t(TabGroupType::CharacterCollection), false);
    OpenTab();
}

/// Dragons that came meanwhile enter the battle.
void Collection::Exit() {
    if (const auto party = CompBattleGoodPartySpawn::Instance())
        party->Apply_EnterBattleCharacterInfo_For_ShowFromBack(true);
}

void Collection::BackWindow() {
    if (!OnClosePopButtonClicked()) CompGUIWindow::BackWindow();
}

void Collection::OnHudTabSelected(int32_t index) {
    if (index != 0 && index != 1) return;
    tabGroupType = TabGroupType(index);
    OpenTab();
}

void Collection::OpenTab() {
    const bool showsDragons = tabGroupType == TabGroupType::CharacterCollection;
    if (showsDragons) {
        compGUIPopCollectionFilter->CharacterCollectionRefresh();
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
    std::vector<std::string> lines = CharacterCollectionToFilter(characterCollectionfilterType);
    CharacterCollectionToAlign(lines, characterCollectionAlignDropType);
    Fill(evolutionElementGroup, std::move(lines), [](CompGUIEvolutionSet& card, const std::string& id) {
        card.Set(*Dragons().Get_DataEvolutionSet(id), "", true);
    });
}

// Order and filter

std::vector<std::string> Collection::CharacterCollectionToFilter(CharacterCollectionFilterType type) const {
    std::vector<std::string> lines;
    for (const DataEvolutionSet* line : Dragons().Get_DataCharacter_List(CharacterType::Uncommon)) {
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
        StableSort(lines, [](const std::string& id) { return Dragons().Get_DataEvolutionSet(id)->evolution; });
    }
    if (type == NameDesc || type == StarDesc) std::ranges::reverse(lines);
}

void Collection::OnAlign(int32_t type) {
    characterCollectionAlignDropType = CharacterCollectionSortingAlignType(type);
    Refresh();
}

void Collection::OnCharacterFilter(CharacterCollectionFilterType type) {
    characterCollectionfilterType = type;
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
    collectionAllEffectPop->Refresh();
}

bool Collection::OnClosePopButtonClicked() {
    const std::array panels{evolutionCollectionPop, skinCollectionPop,
                            Ref<GameObject>(collectionAllEffectPop->Object()),
                            Ref<GameObject>(compGUIPopCollectionFilter->Object())};
    const auto open = std::ranges::find_if(panels, [](const Ref<GameObject>& panel) { return panel->IsActive(); });
    if (open == panels.end()) return false;
    (*open)->SetActive(false);
    RefreshRedDots();
    return true;
}
