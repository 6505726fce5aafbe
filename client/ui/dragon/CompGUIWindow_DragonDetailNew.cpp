/*
 * Shows one dragon with its model, figures and tabbed pages, and lets the player turn to others in
 * a list. Open stores the dragon through Init before the window changes, and Enter then draws it
 * through Refresh. Selecting a tab hands the dragon to that page, and the page reports back
 * through OnPageRefresh. Growth plays a clip whose events swap the model, open the result and end
 * the lock on the back key. Nearly everything reads dataCharacter, so Init has to come before
 * drawing.
 */
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/FingersOff.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/Game/StringUtil.h"
#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/ui/collection/DetailPopups.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/framework/widgets/PointerRelays.h"
#include "client/ui/results/CompGUIPopDragonMateryResult.h"
#include "client/ui/treasures/CompGUIDragonTreasure.h"
#include "client/ui/views/ISet.h"
#include "engine/Motion.h"
#include "engine/values/Random.h"

COMPONENT(CompGUIWindow_DragonDetailNew);

namespace {

constexpr float kSecondsOfPose = 5;
constexpr int32_t kStarsToAskForReview = 4;
constexpr char kGrowth[] = "DragonGrowth";

using Detail = CompGUIWindow_DragonDetailNew;

// Treats the enum as a set of bits, of which one in common is enough.
bool Has(Detail::eRefresh flags, Detail::eRefresh part) { return (int32_t(flags) & int32_t(part)) != 0; }

bool IsGrown(const DataEvolutionSet& line) { return line.evolution >= DataEvolutionSet::DRAGON_MAX_EVOLUTION; }

/// Grown dragons awaken where the others evolve.
DragonDock PageOf(const DataCharacter& dragon, DragonDock dock) {
    // Either of the two becomes the one that fits, so turning from a grown dragon's Awaken page to
    // a young dragon lands on Evolution.
    if (dock == DragonDock::Awaken || dock == DragonDock::Evolution)
        dock = IsGrown(*dragon.DataEvolSet()) ? DragonDock::Awaken : DragonDock::Evolution;
    return Detail::GetValidDockType(&dragon, dock);
}

// Other types give an empty word, on which ShowKind hides the label.
std::string WordForType(DragonType type) {
    return type == DragonType::Fantasy ? Text(StringId::Str_DragonType_Unique)
           : type == DragonType::Rare  ? Text(StringId::Str_DragonType_Special)
                                       : "";
}

}  // namespace

void Detail::OnAwake() {
    Hide(detailObj, popDragonStory, popEvolutionPreview);
    // Connected once here and not in Enter, which runs on each visit and would add the handlers
    // again.
    animator->onEvent.Add(this, &Detail::OnAnimationEventEvoSet);
    for (const Ref<CompGUIDragonDetailBasic>& page : subItem) page->OnRefresh.Add(this, &Detail::OnPageRefresh);
}

void Detail::Open(WindowId id, std::string_view characterId, InitData data) {
    const auto windows = CompGUIWindowManager::Instance();
    const auto detail = windows->Get_Window<CompGUIWindow_DragonDetailNew>(id);
    if (!detail) return;
    // Read before Change_Window, while the current window is still the one the player came from.
    data.experienceHistoryWindowId = windows->CurrentWindowId();
    // Must come before Change_Window, as Enter goes back at once if it finds no dragon.
    detail->Init(std::move(data), characterId);
    windows->Change_Window(id);
}

// Stores the dragon and sets the arrows, but draws nothing else; Refresh has to follow, as it does
// in Enter and ChangePage. Without a list to turn through, both arrows are hidden.
void Detail::Init(InitData data, std::string_view id) {
    initdata = std::move(data);
    characterId = id;
    dataCharacter = MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter(characterId);
    Show(leftBtn, !initdata.detailDragonList.empty());
    Show(rightBtn, !initdata.detailDragonList.empty());
}

void Detail::EnterBeforeActive(bool) { CloseTreasureDetailPanel(); }

/// It may have been loaded anew on the way back to it, and then knows no dragon.
void Detail::Enter(bool) {
    if (dataCharacter) return Refresh(false);
    // Goes back on the next frame instead of changing windows from inside Enter.
    StartRoutine([]() -> Routine {
        co_await NextFrame();
        CompGUIWindowManager::Instance()->Back_Window();
    });
}

// Leaving in the middle of a growth clip must undo what PlayGrowth set, or the HUD would keep its
// hide tag. With the lock cleared, CR_EndGrowth no longer calls OnGrowthEnded either.
void Detail::Exit() {
    lockBackKey = false;
    CompGUIHUD::Instance()->RemoveHideTag(kGrowth);
}

// Each press closes one layer: the stats, then the preview, the story, other closable panels, the
// treasure detail, and at last the window. During growth it does nothing.
void Detail::BackWindow() {
    if (lockBackKey) return;
    if (popStats->Object().IsActive()) return popStats->Close();
    for (const Ref<GameObject>& panel : {popEvolutionPreview, popDragonStory}) {
        if (panel->IsActive()) return panel->SetActive(false);
    }
    // The closed panel may have been the detail panel, which covers the place of the recovery
    // button, so that is worked out again.
    if (CompGUICloseOnBackButton::CloseTopIn(Object())) return UpdateRecoverState(true);
    if (!CloseTreasureDetailPanel()) CompGUIWindow::BackWindow();
}

void Detail::Refresh(bool isChangeDragon) {
    // Turning to another dragon leaves the detail panel as it was, open or closed.
    if (!isChangeDragon) Hide(detailObj);
    Hide(popStats, popDragonStory, popEvolutionPreview);
    lockBackKey = false;
    Set(eRefresh::All);
    // The page asked for may not fit this dragon, so it is corrected before its tab is looked up.
    initdata.scrollToDockType = PageOf(*dataCharacter, initdata.scrollToDockType);
    SetRedDots();
    ShowWhatItOffers();
    // TabOf gives -1 for a page the window lacks, and the first tab is taken instead.
    dragonDetailTab->Select_Tab(std::max(TabOf(initdata.scrollToDockType), 0));
    UpdateRecoverState(true);
}

// The dragon

const DataEvolutionSet& Detail::Line() const { return *dataCharacter->DataEvolSet(); }
// Common dragons go without grade, class, skin name, helper button and the growth tabs.
bool Detail::IsGreat() const { return dataCharacter->CharSubTableItem().characterType != CharacterType::Common; }

// Redraws just the parts asked for. During growth this lets the figures change at once while the
// model and the star wait for the clip.
void Detail::Set(eRefresh refreshFlag) {
    const SubTableItem_Character& row = dataCharacter->CharSubTableItem();
    if (Has(refreshFlag, eRefresh::Default)) {
        ShowName();
        ShowKind();
        ShowStats();
    }
    if (Has(refreshFlag, eRefresh::Evolution)) {
        dragonBasicInfo.starImage->picture = ResourceManager::Get_Sprite(row.BigStarSpriteName());
    }
    if (Has(refreshFlag, eRefresh::Model)) {
        jShow3DPrefab->Init(row.HighModelResourcePath());
        // Restarts the wait, so a new model stands for five seconds before its next pose.
        checkTime = kSecondsOfPose;
    }
}

void Detail::ShowName() {
    const DataEvolutionSet& line = Line();
    const std::string name = dataCharacter->CharSubTableItem().CharacterName();
    // An awaken of 3 puts a green +3 before the name; 0 leaves the plain name.
    dragonBasicInfo.name->text =
        line.awaken > 0 ? Format("<color=#00FF00>+{0}</color> {1}", {line.awaken, name}) : name;
    Show(dragonBasicInfo.dragonTreasureRoot, dataCharacter->TreasureLV() > 0);
    dragonBasicInfo.dragonTreasureText->text = Format("+{0}", {dataCharacter->TreasureLV()});
    const SubTableItem_CharacterSkin* skin = line.SkinSubTableItem();
    const std::string skinName = IsGreat() && skin ? Text(skin->strId_Name) : "";
    dragonBasicInfo.subName->text = skinName != name ? skinName : "";  // the first one is named after its dragon
    dragonBasicInfo.level->text =
        Format("{0}<size=80><color=#767676>/{1}</color></size>", {line.Level(), line.MaxLevel()});
}

void Detail::ShowKind() {
    const SubTableItem_Character& row = dataCharacter->CharSubTableItem();
    const std::string type = WordForType(Line().SubTableItem().dragonType);
    dragonBasicInfo.dragonTypeText->text = type;
    Show(dragonBasicInfo.dragonTypeText, !type.empty());

    if (const SubTableItem_Attribute* element = row.MainAttributeSubTableItem) {
        dragonBasicInfo.attributeText->text = element->AttributeName1();
        dragonBasicInfo.attributeImg->picture = ResourceManager::GetSprite_AttributeIcon(row.mainAttributeId);
        dragonBasicInfo.attributeBG->picture = ResourceManager::GetSprite_AttributeBg(row.mainAttributeId);
        dragonBasicInfo.attributeState->Apply(row.mainAttributeId);
    }
    Show(dragonBasicInfo.gradeRoot, IsGreat());
    dragonBasicInfo.gradeImg->picture = ResourceManager::GetSprite_RarityIcon(row.rarityId);
    dragonBasicInfo.gradeText->text = row.RaritySubTableItem ? row.RaritySubTableItem->StrName() : "";
    Show(dragonBasicInfo.classRoot, IsGreat());
    dragonBasicInfo.classImg->picture = ResourceManager::GetSprite_CharacterClassIcon(row.characterClass);
    dragonBasicInfo.classText->text = StringUtil::GetCharacterClass(row.characterClass);
}

void Detail::ShowStats() {
    const Stat stat = CompCharStatManager::Get_FinalStat(*dataCharacter, DataCharacter::kOwnAwaken);
    dragonBasicInfo.power->SetValue(int64_t(stat.Get_PowerAmount(Tables())));
    const float speed = stat.GetAttackSpeed();
    const bool isFastest = Tables().Get_ConfigDouble(ConfigId::DragonMaxAttackSpeed) <= speed;
    // The order must match that of the labels in detailStats, which are filled by index. Critical
    // chance and damage are fractions, so 0.25 is passed on as 25. A speed at or above the
    // configured maximum is marked (MAX).
    const std::array values{CompGUINumberSimplyManager::ApplyNumberSimply(stat.Attack),
                            FormatValue(stat.GetDefence(), "F2"),
                            CompGUINumberSimplyManager::ApplyNumberSimply(stat.MaxHp),
                            PercentText(stat.CriticalChance * 100, "F2"),
                            PercentText(stat.CriticalDamage * 100, "F2"),
                            Format(isFastest ? "{0:F2}(MAX)" : "{0:F2}", {speed})};
    for (size_t i = 0; i < detailStats.size() && i < values.size(); ++i) detailStats[i]->text = values[i];
}

// The count is used as an index, which points just past the stars already there: with 3 stars,
// index 3 is the fourth position. A count out of range takes the last position.
void Detail::PlaceNewStar(int32_t starCount) {
    if (starPosTrans.empty()) return;
    const bool isThere = starCount >= 0 && starCount < std::ssize(starPosTrans);
    newStarTran->SetPosition((isThere ? starPosTrans[size_t(starCount)] : starPosTrans.back())->Position());
}

void Detail::OnFrame() {
    // Without a dragon or a loaded model the countdown stands still.
    if (!dataCharacter || !jShow3DPrefab->MainGo()) return;
    // Poses are drawn from a shuffled copy that is refilled when it runs out, so each entry has
    // its turn before the next shuffle.
    if (animationPlayQueue.empty()) {
        Random::Shared().Shuffle(animationQue);
        animationPlayQueue = animationQue;
    }
    if (checkTime <= 0) {
        checkTime = kSecondsOfPose;
        jShow3DPrefab->Play_Animation(animationPlayQueue.front());
        animationPlayQueue.erase(animationPlayQueue.begin());
        // Also brings the recovery button up to date with each pose, since health and gold can
        // change while the window is open. Passing false rewrites the texts just when they differ.
        UpdateRecoverState(false);
    }
    // Unscaled time keeps the poses going at the same pace when the game's time scale changes.
    checkTime -= Time::UnscaledDelta();
}

void Detail::OnClickDetail() {
    Show(detailObj, !detailObj->IsActive());
    // The recovery button gives way to the open panel and may return when it closes.
    UpdateRecoverState(true);
}

void Detail::OnClickStats() {
    popStats->Set(dataCharacter->characterId);
    Show(popStats);
}

void Detail::OnClickStory() {
    popDragonStory->SetActive(true);
    Bind<const DataEvolutionSet*>(*popDragonStory, &Line());
}

void Detail::OnClickPreview() {
    popEvolutionPreview->SetActive(true);
    Bind<const DataEvolutionSet*>(*popEvolutionPreview, &Line());
}

// Its pages

bool Detail::IsTreasureDockTarget(const DataCharacter* dragon) {
    // No dragon counts as no, so GetValidDockType sends a null dragon from Treasure to Info.
    if (!dragon) return false;
    const RarityId rarity = dragon->CharSubTableItem().rarityId;
    return rarity == RarityId::Legendary || rarity == RarityId::Chronicle;
}

DragonDock Detail::GetValidDockType(const DataCharacter* dragon, DockType dock) {
    return dock == DockType::Treasure && !IsTreasureDockTarget(dragon) ? DockType::Info : dock;
}

Ref<CompGUIDragonTreasure> Detail::GetTreasureTabItem() const {
    for (const Ref<CompGUIDragonDetailBasic>& page : subItem) {
        if (const auto treasure = page.As<CompGUIDragonTreasure>()) return treasure;
    }
    return nullptr;
}

// True when a panel was there to close. BackWindow then treats the press as used and stays in the
// window.
bool Detail::CloseTreasureDetailPanel() {
    const auto treasure = GetTreasureTabItem();
    return treasure && treasure->CloseDetailPanel();
}

// The position in subItem doubles as the tab index, here and in OnSelectTab, so pages and tabs
// must be kept in the same order. Gives -1 when no page has this type.
int32_t Detail::TabOf(DockType dock) const {
    const auto page = std::ranges::find(subItem, dock, [](const auto& item) { return item->DockType(); });
    return page != subItem.end() ? int32_t(page - subItem.begin()) : -1;
}

void Detail::ShowTab(DockType dock, bool isShown) { dragonDetailTab->ShowTab(TabOf(dock), isShown); }

void Detail::ShowWhatItOffers() {
    const bool isGreat = IsGreat();
    Show(helperBtn, isGreat);
    UpdateHelperButton();
    ShowTab(DockType::Enchant, isGreat);
    // Treasure needs the right rarity as well.
    ShowTab(DockType::Treasure, isGreat && IsTreasureDockTarget(dataCharacter.Get()));
    // Of Evolution and Awaken a great dragon shows exactly one, depending on whether it is fully
    // grown.
    ShowTab(DockType::Evolution, isGreat && !IsGrown(Line()));
    ShowTab(DockType::Awaken, isGreat && IsGrown(Line()));
    Show(dragonEvolutionPreViewBtn, isGreat);
    Show(dragonStoryBtn, isGreat && Line().isHave);
    if (isGreat) PlaceNewStar(dataCharacter->CharSubTableItem().starCount);
}

/// A tab is shown when it is asked for, so this comes before the choice of those that are.
void Detail::SetRedDots() {
    const std::string& line = Line().evolSetId;
    // Looks among inactive children too, because a dot may be hidden at the time. A button without
    // a dot is passed over.
    const auto light = [](const Component& button, std::string id) {
        if (const auto dot = button.Object().GetComponentInChildren<JNoti>(Search::AlsoInactive))
            dot->SetNotiId(std::move(id));
    };
    const auto lightTab = [&](DockType dock, std::string id) {
        if (TabOf(dock) >= 0) light(*dragonDetailTab->Get_TabButton(TabOf(dock)), std::move(id));
    };
    lightTab(DockType::Evolution, NotiInfoId::GetDragonEvoNoti(line));
    lightTab(DockType::Awaken, NotiInfoId::GetDragonAwakeNoti(line));
    light(*dragonStoryBtn, NotiInfoId::GetDragonStoryNoti(line));
}

void Detail::OnSelectTab(int32_t index) {
    // A selection can't be drawn before Init has found the dragon.
    if (!dataCharacter || index < 0 || index >= std::ssize(subItem)) return;
    // Remembered so that ChangePage can stay on the same page and OnPageRefresh can draw it again.
    currentDock = subItem[size_t(index)]->DockType();
    // The pages are hidden together first, so that the previous one doesn't stay behind the new.
    Hide(subItem);
    EnterDock();
}

void Detail::EnterDock() {
    if (TabOf(currentDock) >= 0) subItem[size_t(TabOf(currentDock))]->Enter(*dataCharacter);
}

// Called when a page reports a change. Awakening and evolution play their clip, and mastery gains
// follow once the result popup closes; other pages show those gains at once.
void Detail::OnPageRefresh(DockType dock, std::string_view lineId) {
    if (dock == DockType::Awaken) {
        PlayGrowth("Awaken", SoundId::awaken);
    } else if (dock == DockType::Evolution) {
        // Must run before dataCharacter is replaced: the old star count gives the position right
        // after the old stars, where the new one appears.
        PlaceNewStar(dataCharacter->CharSubTableItem().starCount);
        const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(lineId);
        if (line) dataCharacter = line->Get_BestDataCharacter();
        // The evolved dragon is another character, so the id has to follow it.
        characterId = dataCharacter->characterId;
        PlayGrowth("Evolution", SoundId::evolve);
    } else {
        ShowDragonMasteryLevelUp();
    }
    // The page and the figures show the new state at once, while the model waits for the clip's
    // "model" event and the star for its end.
    EnterDock();
    Set(eRefresh::Default);
}

// Other dragons

void Detail::ChangePage(int32_t step) {
    const auto& list = initdata.detailDragonList;
    if (list.empty()) return;
    const auto shown = std::ranges::find(list, Line().evolSetId, [](const auto& line) { return line->evolSetId; });
    const int32_t count = int32_t(list.size());
    // Wraps at both ends. In a list of four, stepping on from 3 gives 4 and so 0, and stepping
    // back from 0 gives -1 and so 3. If the shown line isn't in the list, the search counts as -1:
    // forward leads to the first, back to the last.
    const int32_t next = (shown != list.end() ? int32_t(shown - list.begin()) : -1) + step;
    const Ref<const DataEvolutionSet>& line = list[size_t(next < 0 ? count - 1 : next < count ? next : 0)];
    const DataCharacter* target = line->Get_BestDataCharacter();
    if (!target) return;
    // A copy, because Init moves its argument into initdata, which still has to hold the list.
    InitData data = initdata;
    // Keeps the player on the page he was on, unless the next dragon doesn't have it.
    data.scrollToDockType = PageOf(*target, currentDock);
    Init(std::move(data), target->characterId);
    Refresh(true);
}

// Its growth

void Detail::PlayGrowth(std::string_view clip, int32_t sound) {
    // The hide tag and the lock belong together: OnGrowthEnded removes both, or Exit if the player
    // leaves first.
    CompGUIHUD::Instance()->AddHideTag(kGrowth);
    lockBackKey = true;
    JAudio::Instance()->PlaySFX(sound);
    StartRoutine(CR_EndGrowth(animator->Play(clip)));
}

/// What was paid for is seen before he pays again, or turns to another dragon.
Routine Detail::CR_EndGrowth(Playing effect) {
    // Lives as long as the routine, and so covers the whole clip.
    const FingersOff fingersOff(kGrowth);
    co_await effect;
    // An event in the clip may have ended the growth already and cleared the lock. This catches a
    // clip that finished without one, and keeps the ending from running twice.
    if (lockBackKey) OnGrowthEnded();
}

// The clip sets the order of these steps. An event with a name not listed here counts as the end
// of the growth.
void Detail::OnAnimationEventEvoSet(std::string_view e) {
    if (e == "awaken") return ShowResult(JPopupEnum::AwakenResult);
    if (e == "evolution") return ShowResult(JPopupEnum::EvolutionResult);
    if (e != "model") return OnGrowthEnded();
    JAudio::Instance()->PlaySFX(SoundId::reveal);
    Set(eRefresh::Model);
}

void Detail::OnGrowthEnded() {
    Set(eRefresh::Evolution);
    // The evolution just played may have been the last, in which case its tab gives way to Awaken
    // and the player is moved there.
    if (IsGrown(Line())) {
        ShowTab(DockType::Evolution, false);
        ShowTab(DockType::Awaken, true);
        dragonDetailTab->Select_Tab(TabOf(DockType::Awaken));
    }
    lockBackKey = false;
    CompGUIHUD::Instance()->RemoveHideTag(kGrowth);
    // Just noted in the player data; nothing is opened from here.
    if (Line().evolution >= kStarsToAskForReview && UserSettings::IsOpenEnableReviewPopup(eReviewType::Evolution_4Star))
        ChangePlayerData().showReviewType = eReviewType::Evolution_4Star;
}

void Detail::ShowResult(JPopupEnum popup) {
    const Ref<CompGUIPop> result = JPop::Instance()->ShowPopup(popup);
    if (!result) return;
    Bind<const DataCharacter*>(result->Object(), dataCharacter.Get());
    // Mastery gains wait for the result to close, so that the two don't cover each other.
    result->OnClose.Add(this, &Detail::ShowDragonMasteryLevelUp);
}

void Detail::ShowDragonMasteryLevelUp() { StartRoutine(CompGUIPopDragonMateryResult::CR_ShowChange()); }

// Its health, and the player's helper

void Detail::UpdateRecoverState(bool immediate) {
    // OnFrame leads here too, so the tables or the player data may be gone by then.
    if (JTableManager::IsNull() || JPlayerDataManager::IsNull()) return;
    const bool isOffered = Line().IsDeathState() && !detailObj->IsActive();  // they have the same place
    Show(recoveryRoot, isOffered);
    if (!isOffered) return;
    // A dragon that has used up its attacks, say 3 of 3, is priced as knocked out.
    const bool isKnockedOut = Line().wasAttackCount >= Line().MaxAttackCount();
    const int64_t cost = DataTeamPreset::GetRecoveryCost(MyPlayerData(), isKnockedOut);
    // The exchange stands first so that the new cost is stored even when immediate is set. An
    // unchanged cost, such as 500 after 500, is rewritten just when immediate asks for it.
    if (std::exchange(recoveryCostValue, cost) != cost || immediate)
        recoveryCostText->text = CompGUINumberSimplyManager::ApplyNumberSimply(cost);
    const bool isEnough = ChangePlayerData().Get<SubPlayerData_GameInfo>().AffordsWithIncome(cost);
    const eRecoverState state = isEnough ? eRecoverState::Enough : eRecoverState::NotEnough;
    if (std::exchange(recoveryState, state) != state || immediate)
        recoveryCostState->Apply(isEnough ? "Enough" : "NotEnough");
}

Routine Detail::OnClickedRecoveryButton() {
    // Checked against the cost last worked out by UpdateRecoverState, which is the one on the
    // button, before the server is asked.
    if (!ChangePlayerData().Get<SubPlayerData_GameInfo>().AffordsWithIncome(recoveryCostValue)) {
        Toast(Text(StringId::Str_UI_DragonDetail_Recovery_No_Gold), ToastLook::Fail);
        co_return;
    }
    // If the request fails, the button stays and no success is announced.
    if (!co_await Ask<PacketEnum::DragonHeal>({.evoSetIds = {Line().evolSetId}})) co_return;
    Toast(Text(StringId::Str_UI_DragonDetail_Recovery_Success), ToastLook::Success);
    Hide(recoveryRoot);
}

Routine Detail::SendChangeHelperDragon() {
    // The helper can't be taken away here, just replaced by choosing another dragon.
    if (Line().IsHelperDragon()) {
        Toast(Text(StringId::Str_ToastMsgHelper_CantUnregister));
        co_return;
    }
    if (!co_await Ask<PacketEnum::ChangeHelperDragon>({.evoSetId = Line().evolSetId})) co_return;
    Toast(Text(StringId::Str_ToastMsg_HelperDragonModify));
    // Redrawn after the server has agreed, so the button doesn't show a choice that was refused.
    UpdateHelperButton();
}

void Detail::UpdateHelperButton() { helperBtn->Apply(Line().IsHelperDragon() ? "Select" : "Deselect"); }
