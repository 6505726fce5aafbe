#pragma once

#include "client/ui/duel/TamerBattleState.h"

class Animator;
class CompGUIStateGroup;
class Gauge;
class Image;
class JShow3DPrefab;
class Label;
class QVAnimationUI;
class TamerBattleUserProfile;

enum class TamerBattleActionType { Idle, GetEnergy, Attack, Defend, SpecialAttack, Damaged, Die };
NAMES(TamerBattleActionType, Idle, GetEnergy, Attack, Defend, SpecialAttack, Damaged, Die);
enum class TamerBattleEffectType {
    None,
    Cancel,
    Shield,
    EnergyToDamage,
    ShieldToDamage,
    ChargingEnergy,
    SkillToDamage
};

/// The duel itself. In each round both keepers secretly pick an action; the server settles it, and this shows it.
///
/// The server's word that a round is settled may come late, twice or never. It counts once for each action sent, and
/// what stays away is asked for.
class TamerBattleGame : public Component {
public:
    std::shared_ptr<BackLock> backLock;

    void SetData(ResTamerBattleInfo resData, OnTamerBattleState onChangeState, const TamerBattlePacket& packet);
    void OnClickAction(TamerBattleActionType type);
    void OnClickGiveUp();

    void OnEnable() override;
    void OnDisable() override;
    void OnPause(bool isPaused) override;

private:
    static constexpr float playTime = 5;  // seconds of a round

    using Action = TamerBattleActionType;
    using Effect = TamerBattleEffectType;
    /// One for each keeper, the player's first.
    template <class T> using Pair = std::vector<Ref<T>>;

    int32_t SpecialCost() const;
    int32_t MaxHp() const;

    // Before the first round
    void ShowKeeper(bool isMy, int32_t outfitId);
    Routine WaitMatchingUI();
    void StartGame();

    // A round's countdown
    Routine UpdateTimer();
    void ShowTime(bool isPulsing);
    Routine SendAction(Action type);
    Routine GamePing();
    void SetBtnSelect(Action type, bool isNone);

    // What the server says
    void OnAction(const Network::Socket::BasePacket& packet);
    void OnLeaveResult(const Network::Socket::ResTamerBattleLeaveResult& packet);
    void FetchRound();
    Routine SendGetOnAction();
    void EndWithoutMatch();
    Routine CR_AskToGiveUp();
    Routine CR_GiveUp();

    // A round's result
    Routine TamerAction(TamerBattleActionInfo info);
    Routine TamerActionAnim(Action source, Action target, bool isMy);
    Routine BeginNextRound();
    Routine EndGame(Action mine, Action others);
    void OnHit(Action source, Action target, bool isMy);
    void OnSpecialHit(Action source, Action target, bool isMy);
    void PlayEffect(Effect type, bool isMyPos = true);
    Routine CR_Shake(bool isMy);
    void ShowHpOfResult();
    bool IsFirst() const;

    void SetHP(bool isMy, int32_t count);
    void SetEnergy(bool isMy, int32_t count);
    void SetRound(int32_t round);
    void StopGameCortoutine();

    Ref<QVAnimationUI> Character(bool isMy) const;

    Ref<Animator> matchInfo;
    Ref<TamerBattleUserProfile> myProfile, enemyProfile, inGameMyProfile, inGameEnemyProfile;
    Ref<Image> myThumb, enemyThumb;
    Ref<GameObject> gameinfo;
    Ref<Label> txtRound, txtTime, txtMyHp, txtEnemyHp;
    Ref<Gauge> myHpGauge, enemyHpGauge;
    std::vector<Ref<Image>> imgMyEnergy, imgEnemyEnergy;
    Ref<JShow3DPrefab> myCharacterPos, enemyCharacerPos;
    Ref<CompGUIStateGroup> getEnergyState, attackState, defendState, specialAttackState;
    Ref<GameObject> turnStartObj, goEnemyWait, effCancel;
    Pair<GameObject> shieldEffects, engergyEffects, shieldToToHitEffects, energyToHitEffects, specialHitEffects;

    float getEnergyAnimTime = 2, defendAnimTime = 2, specialAttackAnimTime = 5, actionShakeTime = 1;  // real seconds
    Vector3 vecMyCharacerScale = Vector3::kOne, vecEnemyCharacerScale{-1, 1, 1};

    int32_t curHp = 0, curEnergy = 0, curRound = 0;
    std::string matchId;
    ResTamerBattleInfo resTamerBattleInfo;
    Network::Socket::ResTamerBattleJoin enemyProfileData;
    bool isStart = false;
    bool isInput = false;        // this round's action has been sent
    bool _awaitsResult = false;  // and what came of it has not been asked for
    bool _isOver = false;        // nothing that comes now belongs to this game
    float curPlayTime = 0;       // seconds left in the round; falls below zero
    Action actionType = Action::GetEnergy;
    TamerBattleActionInfo resActionInfo;
    OnTamerBattleState _onChangeState;
    RoutineHandle _timer, _intro, _result, _ping;

    FIELDS(TamerBattleGame, matchInfo, myProfile, enemyProfile, inGameMyProfile, inGameEnemyProfile, myThumb,
           enemyThumb, gameinfo, txtRound, txtTime, txtMyHp, txtEnemyHp, myHpGauge, enemyHpGauge, imgMyEnergy,
           imgEnemyEnergy, myCharacterPos, enemyCharacerPos, getEnergyState, attackState, defendState,
           specialAttackState, turnStartObj, goEnemyWait, effCancel, shieldEffects, engergyEffects,
           shieldToToHitEffects, energyToHitEffects, specialHitEffects, getEnergyAnimTime, defendAnimTime,
           specialAttackAnimTime, actionShakeTime, vecMyCharacerScale, vecEnemyCharacerScale);
    ACTIONS(TamerBattleGame, OnClickAction, OnClickGiveUp);
};
