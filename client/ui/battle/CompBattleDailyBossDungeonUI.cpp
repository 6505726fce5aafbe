/*
 * Draws a boss's life, name, level and remaining time over a lair fight, with variants that add
 * scores or show the life shared by a clan raid's bosses. A boss that spawns becomes the tracked
 * actor, and its hits redraw the bar until its death or the end of the stage drops it. The
 * variants override where life, title and scores come from, and also hear hits on other actors
 * through a static event. The time is polled in late frames, while the stage clock isn't stopped.
 */
#include "client/ui/battle/CompBattleDailyBossDungeonUI.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_ClanBoss.h"
#include "client/data/tables/battles/SubTable_DailyBossAttribute.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/widgets/CompHpGauge.h"
#include "engine/Widgets.h"
#include "engine/canvas/Canvas.h"

COMPONENT(CompBattleDailyBossDungeonUI);
COMPONENT(CompBattleDealBossDungeonUI);
COMPONENT(CompBattleClanRaidBossDungeonUI);
COMPONENT(CompBattleUIDailyBossStageName);

void CompBattleDailyBossDungeonUI::SetBossGauge(float value) {
    hpBarImage->Set(value);
    // The cast drops the decimals: 0.456 reads as 45, and a boss with less than a hundredth of its
    // life left reads as 0.
    hpbarText->text = PercentText(int32_t(value * 100));
}

void CompBattleDailyBossDungeonUI::UpdateBossRemindTime(bool fixedUpdate) {
    const int32_t seconds = std::max(0, int32_t(Battle()->RemainingTime()));
    // The new second is stored even when nothing is drawn. The field starts at -1, which the
    // clamped value can't equal, so the first call writes the text.
    if (std::exchange(lastUpdateTime, seconds) == seconds && !fixedUpdate) return;
    remindTimeText->text = MinutesAndSeconds(TimeSpan::FromSeconds(seconds));
}

void CompBattleDailyBossDungeonUI::OnLateFrame() {
    if (Battle() && !Battle()->stopStageTime) UpdateBossRemindTime(false);
}

void CompBattleDailyBossDungeonUI::OnCompActorSpawned(CompActor& actor) {
    const PartyMember& boss = *actor.GetPartyMember();
    if (boss.CharacterType() != CharacterType::Boss) return;
    // Has to come before SetBossGauge, since BossLife reads the tracked actor.
    Track(&actor);
    canvasGroup->alpha = 1;
    SetBossGauge(BossLife());
    bossName->text = TitleOf(boss);
    bossLv->text = LevelText(boss.level);
    if (bossFace) bossFace->picture = ResourceManager::Get_Sprite(boss.subTableItem->iconName);
    ShowScores();
}

void CompBattleDailyBossDungeonUI::SummonBoss() {
    // The summons may come before any boss is tracked; the level then stays as it was.
    if (_bossCompActor) bossLv->text = LevelText(_bossCompActor->GetPartyMember()->level);
    SetBossGauge(1);
    UpdateBossRemindTime(true);
}

void CompBattleDailyBossDungeonUI::Track(CompActor* boss) {
    // The former boss's handlers go first, so that a boss tracked twice isn't heard twice.
    if (_bossCompActor) {
        _bossCompActor->OnBeHit.RemoveAllOf(this);
        _bossCompActor->OnDeath.RemoveAllOf(this);
    }
    _bossCompActor = boss;
    if (!boss) return;
    boss->OnBeHit.Add(this, &CompBattleDailyBossDungeonUI::OnBossBehitted);
    boss->OnDeath.Add(this, &CompBattleDailyBossDungeonUI::OnBossDeath);
}

float CompBattleDailyBossDungeonUI::BossLife() const { return _bossCompActor->GetPartyMember()->HpNormal(); }

std::string CompBattleDailyBossDungeonUI::TitleOf(const PartyMember& boss) const {
    return boss.subTableItem->CharacterName();
}

// The giant

void CompBattleDealBossDungeonUI::OnAwake() {
    CompBattleDailyBossDungeonUI::OnAwake();
    // OnAnyHit is virtual, so in the clan's raid this reaches the override there.
    CompActor::OnStaticBeHit().Add(this, &CompBattleDealBossDungeonUI::OnAnyHit);
}

void CompBattleDealBossDungeonUI::ShowScores() {
    const auto* battle = Battle()->As<CompBattleController_DamageRace>();
    if (!battle) return;
    bestScoreText->text = Format("{0:n0}", {battle->BestScore});
    currentScoreText->text = Format("{0:n0}", {battle->CurrentScore()});
}

// The clan's raid

void CompBattleClanRaidBossDungeonUI::OnAnyHit(const DamageResultInfo& hit) {
    // Hits on the player's own side leave the bosses' common life as it is.
    if (!hit.behitter || hit.behitter->GetPartyMember()->myAlly == AllyFlagsType::Good) return;
    SetBossGauge(BossLife());
    ShowScores();
}

float CompBattleClanRaidBossDungeonUI::BossLife() const {
    const auto* battle = Battle()->As<CompBattleController_ClanBoss>();
    return battle ? battle->EnemyLife() : 1;
}

std::string CompBattleClanRaidBossDungeonUI::TitleOf(const PartyMember&) const {
    return Text(std::string(Battle()->GetCurrentStageTable()->title));
}

// The depth

void CompBattleUIDailyBossStageName::OnInitEveryStage() {
    // The pattern comes from the Neutral row at every stage; without that row the label keeps its
    // text.
    const auto* row = Tables().Get<SubTable_DailyBossAttribute>().Get_Item(AttributeId::Neutral);
    if (row) stageNameText->text = Format(row->StepNameFormat(), {Battle()->CurrentStageNum()});
}
