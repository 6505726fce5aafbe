#pragma once

#include "client/battle/actors/ActorRef.h"
#include "client/battle/control/BattleListener.h"

class CanvasGroup;
class CompHpGauge;
class Image;
class Label;
class PartyMember;
struct DamageResultInfo;

/// Over the fight in a lair: its guardian's life, and the time that is left.
class CompBattleDailyBossDungeonUI : public BattleListener<BattleEventOrder::kInterface>,
                                     public IBattleControllerEvent_OnCompActorSpawned,
                                     public IBattleControllerEvent_OnStageFail,
                                     public IBattleControllerEvent_OnStageSuccess,
                                     public IBattleControllerEvent_OnBeforeStageDespawnAll,
                                     public IBattleControllerEvent_SummonBoss {
public:
    /// From 0 to 1.
    void SetBossGauge(float value);
    void UpdateBossRemindTime(bool fixedUpdate);

    void OnCompActorSpawned(CompActor& actor) override;
    void OnStageFail(int32_t) override { Track(nullptr); }
    void OnStageSuccess(int32_t) override { Track(nullptr); }
    void OnBeforeStageDespawnAll() override { Track(nullptr); }
    void SummonBoss() override;

    void OnAwake() override { SetBossGauge(1); }
    void OnLateFrame() override;

protected:
    virtual void OnBossBehitted(const DamageResultInfo&) { SetBossGauge(BossLife()); }
    /// When a boss has come.
    virtual void ShowScores() {}
    /// From 0 to 1.
    virtual float BossLife() const;
    virtual std::string TitleOf(const PartyMember& boss) const;

private:
    /// Null for none. What is seen of the last one stays.
    void Track(CompActor* boss);
    void OnBossDeath(ActorUid) { Track(nullptr); }

    Ref<CanvasGroup> canvasGroup;  // all of it, which nobody sees before there is a boss
    Ref<CompHpGauge> hpBarImage;
    Ref<Label> hpbarText, bossLv, bossName, remindTimeText;
    Ref<Image> bossFace;
    ActorRef _bossCompActor;
    int32_t lastUpdateTime = -1;  // seconds

    FIELDS(CompBattleDailyBossDungeonUI, canvasGroup, hpBarImage, hpbarText, bossLv, bossName, remindTimeText,
           bossFace);
};

/// The boss's bar over the fight with the giant, with its score beside the best one.
class CompBattleDealBossDungeonUI : public CompBattleDailyBossDungeonUI,
                                    public IBattleControllerEvent_OnInitFirstStage {
public:
    void OnInitFirstStage() override { ShowScores(); }
    void OnAwake() override;

protected:
    /// When the battle has counted it, as it hasn't yet where only the boss tells of a hit.
    virtual void OnAnyHit(const DamageResultInfo&) { ShowScores(); }
    void ShowScores() override;

private:
    Ref<Label> bestScoreText, currentScoreText;

    FIELDS(CompBattleDealBossDungeonUI, bestScoreText, currentScoreText);
};

/// The bar over the clan's raid, whose bosses share one life and one name.
class CompBattleClanRaidBossDungeonUI : public CompBattleDealBossDungeonUI {
    void OnAnyHit(const DamageResultInfo& hit) override;
    void OnBossBehitted(const DamageResultInfo&) override {}  // it hears of all of them
    float BossLife() const override;
    std::string TitleOf(const PartyMember& boss) const override;

    FIELDS(CompBattleClanRaidBossDungeonUI);
};

/// How deep in the lair the fight is.
class CompBattleUIDailyBossStageName : public BattleListener<BattleEventOrder::kInterface>,
                                       public IBattleControllerEvent_OnInitEveryStage {
public:
    void OnInitEveryStage() override;

private:
    Ref<Label> stageNameText;

    FIELDS(CompBattleUIDailyBossStageName, stageNameText);
};
