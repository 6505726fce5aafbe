#include "client/ui/battle/CompBattleDailyBossDungeonUI.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_DealBoss.h"
#include "client/data/tables/battles/SubTable_DailyBossAttribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/widgets/Gauges.h"
#include "engine/Widgets.h"

COMPONENT(CompBattleDailyBossDungeonUI);
COMPONENT(CompBattleDealBossDungeonUI);
COMPONENT(CompBattleUIDailyBossStageName);

void CompBattleDailyBossDungeonUI::SetBossGauge(float value) {
    hpBarImage->Set(value);
    hpbarText->text = std::to_string(static_cast<int32_t>(value * 100)) + "%";
}

void CompBattleDailyBossDungeonUI::UpdateBossRemindTime(bool fixedUpdate) {
    const int32_t seconds = std::max(0, static_cast<int32_t>(Battle()->RemainingTime()));
    if (std::exchange(lastUpdateTime, seconds) == seconds && !fixedUpdate) return;
    remindTimeText->text = Format("{0:D2}:{1:D2}", {seconds / 60 % 60, seconds % 60});
}

void CompBattleDailyBossDungeonUI::OnLateFrame() {
    if (Battle() && !Battle()->stopStageTime) UpdateBossRemindTime(false);
}

void CompBattleDailyBossDungeonUI::OnCompActorSpawned(CompActor& actor) {
    const PartyMember& boss = *actor.GetPartyMember();
    if (boss.CharacterType() != CharacterType::Boss) return;
    Track(&actor);
    SetBossGauge(boss.HpNormal());
    bossName->text = boss.subTableItem->CharacterName();
    bossLv->text = Format("LV.{0}", {boss.level});
    if (bossFace) bossFace->picture = ResourceManager::Get_Sprite(boss.subTableItem->iconName);
    ShowScores();
}

void CompBattleDailyBossDungeonUI::SummonBoss() {
    if (_bossCompActor) bossLv->text = Format("LV.{0}", {_bossCompActor->GetPartyMember()->level});
    SetBossGauge(1);
    UpdateBossRemindTime(true);
}

void CompBattleDailyBossDungeonUI::Track(CompActor* boss) {
    if (_bossCompActor) {
        _bossCompActor->OnBeHit.RemoveAllOf(this);
        _bossCompActor->OnDeath.RemoveAllOf(this);
    }
    _bossCompActor = boss;
    if (!boss) return;
    boss->OnBeHit.Add(this, &CompBattleDailyBossDungeonUI::OnBossBehitted);
    boss->OnDeath.Add(this, &CompBattleDailyBossDungeonUI::OnBossDeath);
}

void CompBattleDailyBossDungeonUI::OnBossBehitted(const DamageResultInfo&) {
    SetBossGauge(_bossCompActor->GetPartyMember()->HpNormal());
}

void CompBattleDealBossDungeonUI::OnBossBehitted(const DamageResultInfo& hit) {
    CompBattleDailyBossDungeonUI::OnBossBehitted(hit);
    ShowScores();
}

void CompBattleDealBossDungeonUI::ShowScores() {
    const auto* battle = Battle()->As<CompBattleController_DealBoss>();
    if (!battle) return;
    bestScoreText->text = Format("{0:n0}", {battle->BestScore});
    currentScoreText->text = Format("{0:n0}", {battle->CurrentScore()});
}

void CompBattleUIDailyBossStageName::OnInitEveryStage() {
    const auto* row = Tables().Get<SubTable_DailyBossAttribute>().Get_Item(AttributeId::Neutral);
    if (row) stageNameText->text = Format(row->StepNameFormat(), {Battle()->CurrentStageNum()});
}
