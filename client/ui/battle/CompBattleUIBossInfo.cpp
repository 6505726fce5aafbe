/*
 * Runs the campaign's boss panel, which has one look for the ordinary stage, one for the fight and
 * an empty one for the announcement and the stage's end. Kills fill a gauge that unlocks the
 * challenge; a summons announces the boss, and his spawning starts the tracking and the fight
 * look. His hits then move the bars, while the time is polled in late frames. Whether a boss is
 * tracked also decides which look returns when a window closes, and whether the hint to give up
 * can show.
 */
#include "client/ui/battle/CompBattleUIBossInfo.h"

#include <algorithm>

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Scene/QVExtension.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleEvilPartySpawn.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/battles/SubTable_Chapter.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/kit/JPopBoss.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompHpGauge.h"
#include "engine/Widgets.h"

COMPONENT(CompBattleUIBossInfo);

namespace {

// The kill gauge's own unit: the boss can be called from here on, and the bar divides by it.
constexpr int32_t kFullGauge = 100;
constexpr float kHpBarSpeed = 3;
constexpr int32_t kChaptersInAWorld = 12;

// Null in any other mode, so callers check it before they use the gauge or summon.
Ref<CompBattleController_Main> MainMode() { return CompBattleController::Instance().As<CompBattleController_Main>(); }

}  // namespace

void CompBattleUIBossInfo::OnAwake() {
    UserSettings::autoChallangeBoss.OnValueChanged.Add(this, &CompBattleUIBossInfo::ChangeButtonState);
    challengeBossImg->value = 0;
    ChangeState(GameState::Stage_Normal);
    hpBarImage->SetSpeed(kHpBarSpeed);
    if (slangerHpBarImage) slangerHpBarImage->SetSpeed(kHpBarSpeed);
    BindingButton(challangeBossBtn, {this, &CompBattleUIBossInfo::OnClickAutoChallangeBoss}, {});
}

// The looks

void CompBattleUIBossInfo::ChangeState(GameState look) {
    // The enum's names are the keys of the state group, so renaming a value means renaming its
    // state as well.
    state->Apply(NameOf(look));
    // A new look starts without the hint; RefreshLostHint brings it back if its conditions hold.
    Hide(lostHint);
    // Giving up is offered only once the player has some star road gauge. The other looks leave
    // the button's flag alone.
    if (look == GameState::Stage_Boss)
        giveUpBtn->Object().SetActive(MyPlayerData().Get<SubPlayerData_GameInfo>().StarRoadGauge() > 0);
}

void CompBattleUIBossInfo::ChangeButtonState() {
    autoChallengeStateGroup->Apply(UserSettings::autoChallangeBoss.Value() ? "On" : "Off");
}

void CompBattleUIBossInfo::ShowAgain(bool isBack) {
    if (!isBack) return;
    // The look is worked out anew from the tracked boss, not remembered from before the window
    // opened.
    ChangeState(bossCompActor ? GameState::Stage_Boss : GameState::Stage_Normal);
    ChangeButtonState();
}

void CompBattleUIBossInfo::EnterLuckySlotMachine(bool isEnter) {
    if (root) root->SetActive(!isEnter);
}

void CompBattleUIBossInfo::OnClickAttribute() { counterTip->SetActive(!counterTip->IsActive()); }

// Between two bosses

void CompBattleUIBossInfo::OnInitEveryStage() {
    OnStageBeginPlay();
    ChangeState(GameState::Stage_Normal);
}

void CompBattleUIBossInfo::OnStageBeginPlay() {
    ReflashBossGauge();
    InitStageInfo();
}

void CompBattleUIBossInfo::InitStageInfo() {
    const auto stage = Battle()->GetCurrentStageTable();
    if (!stage) return;
    if (currentStageText) {
        // Chapters are numbered on through the worlds, but shown from 1 to 12 within each: chapter
        // 12 gives 11 % 12 + 1 = 12, and chapter 13 gives 12 % 12 + 1 = 1.
        const int32_t chapter = (stage->chapter - 1) % kChaptersInAWorld + 1;
        currentStageText->text = Text(stage->title, chapter, stage->stage, stage->diffcult);
    }
    gpsText->text = Text(StringId::Str_Caption_GoldRate, stage->goldPerSec);
    coin->picture = ResourceManager::GetSprite_AssetIcon(SubPlayerData_GameInfo::IncomeAsset(Battle()->worldId));
    // A chapter without a row leaves the former icons and text in place.
    if (const SubTableItem_Chapter* chapter = Tables().Get<SubTable_Chapter>().Get_Item(stage->chapter)) {
        mapAttribute->picture = ResourceManager::GetSprite_AttributeIcon(chapter->attributeId);
        counterAttribute->picture = ResourceManager::GetSprite_AttributeIcon(chapter->counterAttributeId);
        counterDescText->text = Text(chapter->counterAttributeText);
    }
    const int32_t hardEnough = Tables().Get_ConfigInt(ConfigId::StageAttributeUpDiffcultValue);
    attributeBonus->SetActive(stage->diffcult >= hardEnough);
    // Going through float rounds a double that lies a hair below a whole number up to it, so
    // 29.999999999 shows as 30, where a direct cast would give 29.
    attributeBonusText->text =
        Text(StringId::Str_UI_StageToolTip_AttributeUp,
             int32_t(float(Tables().Get_ConfigDouble(ConfigId::StageAttributeUpValue))), hardEnough);
}

void CompBattleUIBossInfo::ReflashBossGauge() {
    const auto battle = MainMode();
    if (!battle) return;
    const int32_t gauge = battle->MonsterKillGauge();
    // Without the cast this would be a whole-number division, giving 0 for each gauge below 100. A
    // gauge of 45 fills 0.45 of the bar and stays locked.
    challengeBossImg->value = float(gauge) / kFullGauge;
    challengeStateGroup->Apply(gauge >= kFullGauge ? "UnLock" : "Lock");
}

void CompBattleUIBossInfo::OnClickAutoChallangeBoss() {
    const auto battle = MainMode();
    // A tap counts only with the setting off and the gauge full, so it can't call a boss while
    // automatic challenging is on.
    if (!battle || UserSettings::autoChallangeBoss.Value() || battle->MonsterKillGauge() < kFullGauge) return;
    UserSettings::autoChallangeBoss.SetValue(true);
    battle->SummonBoss();
}

// The boss

void CompBattleUIBossInfo::ShowWhoComes() {
    // No boss has to be on the field yet, so his name and face come from the spawner. Without a
    // spawner or a boss the former ones stay.
    const auto spawner = Battle()->compBattleEvilPartySpawn;
    const PartyMember* boss = spawner ? spawner->Boss() : nullptr;
    if (!boss) return;
    bossNameText->text = boss->subTableItem->CharacterName();
    for (const auto& face : bossFaces) face->picture = ResourceManager::Get_Sprite(boss->subTableItem->iconName);
}

void CompBattleUIBossInfo::SummonBoss() {
    ShowWhoComes();
    jPopBoss->Show();
    // Stays empty through the announcement, until the boss's spawning brings the fight look.
    ChangeState(GameState::None);
}

void CompBattleUIBossInfo::OnCompActorSpawned(CompActor& actor) {
    const PartyMember& member = *actor.GetPartyMember();
    if (member.CharacterType() != CharacterType::Boss) return;
    // Tracked before the time is drawn, because that also refreshes the hint, which reads this
    // boss.
    Track(&actor);
    UpdateBossRemindTime(true);
    UpdateHPBar(member.HpNormal(), true);
    // A boss without stagger points gets no bar for them.
    if (slangerHpBarImage) slangerHpBarImage->Object().SetActive(member.staggerMaxHP > 0);
    UpdateSlangerHPBar(member.StaggerHpNormal(), true);
    ChangeState(GameState::Stage_Boss);
}

void CompBattleUIBossInfo::OnCompActorDeath(ActorUid) {
    // Any death can matter here: a monster's may have raised the kill gauge, a fighter's may have
    // left only hatchlings.
    ReflashBossGauge();
    RefreshLostHint();
}

/// Hatchlings may still beat a boss who has less of his health left than of his time.
void CompBattleUIBossInfo::RefreshLostHint() {
    // Only standing characters of the Uncommon type on the player's side count as fighters; one is
    // enough to keep the hint away.
    const bool hasFighters = std::ranges::any_of(CompActor::Enabled(), [](const CompActor* actor) {
        const PartyMember& member = *actor->GetPartyMember();
        return member.myAlly == AllyFlagsType::Good && member.CharacterType() == CharacterType::Uncommon &&
               member.IsStanding();
    });
    // Compares two shares from 0 to 1: with 0.6 of his life and 0.5 of the time left the player is
    // losing, while at 0.5 each he isn't yet.
    const bool isLosing =
        bossCompActor && bossCompActor->GetPartyMember()->HpNormal() > Battle()->RemineTimeNormalize();
    Show(lostHint, isLosing && giveUpBtn->Object().IsActive() && !hasFighters);
}

void CompBattleUIBossInfo::Track(CompActor* boss) {
    // The old boss must be let go before the field is overwritten, since the field is the way to
    // his events.
    if (bossCompActor) {
        bossCompActor->OnBeHit.RemoveAllOf(this);
        bossCompActor->OnDeath.RemoveAllOf(this);
    }
    bossCompActor = boss;
    if (!boss) return;
    boss->OnBeHit.Add(this, &CompBattleUIBossInfo::OnBossBehitted);
    boss->OnDeath.Add(this, &CompBattleUIBossInfo::OnBossDeath);
}

void CompBattleUIBossInfo::OnBossBehitted(const DamageResultInfo&) {
    const PartyMember& member = *bossCompActor->GetPartyMember();
    // The stagger bar moves at its set speed, while the life bar below jumps to its value at once.
    if (member.staggerMaxHP > 0) UpdateSlangerHPBar(member.StaggerHpNormal(), false);
    UpdateHPBar(member.HpNormal(), true);
}

void CompBattleUIBossInfo::End() {
    // With no boss tracked, a window that closes later brings back the ordinary look and not the
    // fight.
    Track(nullptr);
    Hide(jPopBoss);
    ChangeState(GameState::None);
}

void CompBattleUIBossInfo::OnStageSuccess(int32_t) { End(); }

void CompBattleUIBossInfo::OnStageFail(int32_t) {
    End();
    // OnClickAutoChallangeBoss refuses while the setting is on, so clearing it lets the player
    // call the boss by hand again.
    UserSettings::autoChallangeBoss.SetValue(false);
}

void CompBattleUIBossInfo::OnBeforeStageDespawnAll() {
    bossCompActor = nullptr;
    // Locks the challenge whatever the gauge holds, until ReflashBossGauge reads it afresh.
    challengeStateGroup->Apply("Lock");
}

/// Nobody flees from a boss who has been beaten, and still falls.
void CompBattleUIBossInfo::OnClickGiveUp() {
    if (bossCompActor && bossCompActor->AliveStatus() == AliveStatus::Disappearing) return;
    Battle()->StageFail(StageFailType::GiveUp);
}

void CompBattleUIBossInfo::Update(CompHpGauge& gauge, const Ref<Label>& text, float value, bool fixedValue) {
    // An unchanged value costs nothing, unless the caller forces a redraw, as for a new boss whose
    // bar may already stand at the same value.
    if (value == gauge.Value() && !fixedValue) return;
    fixedValue ? gauge.Set(value) : gauge.SetValue(value);
    // The text shows the target at once, even while the bar is still moving there; 0.456 reads as
    // 45.
    if (text) text->text = PercentText(int32_t(value * 100));
}

void CompBattleUIBossInfo::UpdateHPBar(float value, bool fixedValue) {
    Update(*hpBarImage, hpBarText, value, fixedValue);
}
void CompBattleUIBossInfo::UpdateSlangerHPBar(float value, bool fixedValue) {
    if (slangerHpBarImage) Update(*slangerHpBarImage, slangerHpBarText, value, fixedValue);
}

void CompBattleUIBossInfo::OnLateFrame() {
    // With the time image hidden the clock isn't polled, so it doesn't refresh the hint either.
    if (Battle() && !Battle()->stopStageTime && remindTimeImg->Object().IsActiveInHierarchy())
        UpdateBossRemindTime(false);
}

void CompBattleUIBossInfo::UpdateBossRemindTime(bool fixedUpdate) {
    remindTimeImg->fill = Battle()->RemineTimeNormalize();
    const auto seconds = int32_t(Battle()->RemainingTime());
    // The fill moves at every call, but the text and the hint wait for a new whole second: 12.9
    // and 12.1 both give 12. The hint has to follow the clock too, as the boss's share of life is
    // measured against it.
    if (std::exchange(lastUpdateTime, seconds) == seconds && !fixedUpdate) return;
    remindTimeText->text = MinutesAndSeconds(TimeSpan::FromSeconds(seconds));
    RefreshLostHint();
}
