#pragma once

// What happens in a battle. A component of the battle's scene derives from BattleListener and from each event that it
// wants to hear; the controller finds it when the battle begins. Nobody subscribes.

#include <cstdint>
#include <string_view>

class CompActor;
class Routine;
enum class ActorUid : int64_t;
struct MessageData;

struct IBattleControllerEvent {
    virtual ~IBattleControllerEvent() = default;
    /// Smaller ones hear first, equal ones in the order of the scene. See BattleOrder.h.
    virtual int32_t OrderOfIBattleController() const = 0;
};

// clang-format off

// The scene
/// The controller has been created. (A component's own OnAwake is another thing.)
struct IBattleControllerEvent_OnAwake : virtual IBattleControllerEvent { virtual void OnBattleAwake() = 0; };
/// The screen has another size. 0, or what a folding device says.
struct IBattleControllerEvent_OnChangeFolderbleState : virtual IBattleControllerEvent {
    virtual void OnChangeFolderbleState(int32_t state) = 0;
};
/// The interface of the battle is shown or hidden.
struct IBattleControllerEvent_OnSetActiveUI : virtual IBattleControllerEvent {
    virtual void OnSetActiveUI(bool active) = 0;
};
/// A window covers the battle, or has closed. OnSetActiveUI comes first.
struct IBattleControllerEvent_OnWindowShowStateChanged : virtual IBattleControllerEvent {
    virtual void OnWindowShowStateChanged(bool isWindowShow) = 0;
};

// A stage begins: in this order
struct IBattleControllerEvent_OnInitFirstStage : virtual IBattleControllerEvent {
    virtual void OnInitFirstStage() = 0;
};
/// There is another ground.
struct IBattleControllerEvent_OnSceneChanged : virtual IBattleControllerEvent { virtual void OnSceneChanged() = 0; };
/// Each is awaited before the next is asked.
struct IBattleControllerEvent_OnSceneChangedAfter : virtual IBattleControllerEvent {
    virtual Routine OnSceneChangedAfter() = 0;
};
struct IBattleControllerEvent_OnSceneInitDone : virtual IBattleControllerEvent { virtual void OnSceneInitDone() = 0; };
struct IBattleControllerEvent_OnInitEveryStage : virtual IBattleControllerEvent {
    virtual void OnInitEveryStage() = 0;
};
/// The screen is still dark, and the player's party not there yet.
struct IBattleControllerEvent_OnStagePlayBeforeBeforeFadeIn : virtual IBattleControllerEvent {
    virtual void OnStagePlayBeforeBeforeFadeIn() = 0;
};
/// `changeGround` is false for the first stage.
struct IBattleControllerEvent_OnStagePlayBeforeFadeIn : virtual IBattleControllerEvent {
    virtual void OnStagePlayBeforeFadeIn(bool changeGround) = 0;
};
/// Enemies may come.
struct IBattleControllerEvent_OnStageEvilSpawnStart : virtual IBattleControllerEvent {
    virtual void OnStageEvilSpawnStart(std::string_view worldId) = 0;
};
struct IBattleControllerEvent_OnStageBeginPlay : virtual IBattleControllerEvent {
    virtual void OnStageBeginPlay() = 0;
};

// A stage ends: in this order, success and failure half a second after the stop
struct IBattleControllerEvent_OnStageStop : virtual IBattleControllerEvent { virtual void OnStageStop() = 0; };
struct IBattleControllerEvent_OnStageSuccess : virtual IBattleControllerEvent {
    virtual void OnStageSuccess(int32_t stageIndex) = 0;
};
struct IBattleControllerEvent_OnStageFail : virtual IBattleControllerEvent {
    virtual void OnStageFail(int32_t stageIndex) = 0;
};
/// Everybody is about to leave the field.
struct IBattleControllerEvent_OnBeforeStageDespawnAll : virtual IBattleControllerEvent {
    virtual void OnBeforeStageDespawnAll() = 0;
};

// Actors
struct IBattleControllerEvent_OnCompActorSpawned : virtual IBattleControllerEvent {
    virtual void OnCompActorSpawned(CompActor& actor) = 0;
};
struct IBattleControllerEvent_OnCompActorAlive : virtual IBattleControllerEvent {
    virtual void OnCompActorAlive(ActorUid actor) = 0;
};
struct IBattleControllerEvent_OnCompActorDeath : virtual IBattleControllerEvent {
    virtual void OnCompActorDeath(ActorUid actor) = 0;
};
struct IBattleControllerEvent_OnCompActorDespawn : virtual IBattleControllerEvent {
    virtual void OnCompActorDespawn(CompActor& actor) = 0;
};
/// There are more or fewer of the player's dragons.
struct IBattleControllerEvent_OnCompActorCounting : virtual IBattleControllerEvent {
    virtual void OnCompActorCounting() = 0;
};
struct IBattleControllerEvent_OnGetNewDragonInBattle : virtual IBattleControllerEvent {
    virtual void OnGetNewDragonInBattle(ActorUid actor) = 0;
};
/// It was made by a merge.
struct IBattleControllerEvent_OnCombinedDragon : virtual IBattleControllerEvent {
    virtual void OnCombinedDragon(ActorUid actor) = 0;
};
/// Its area skill has hit.
struct IBattleControllerEvent_UseDragonSkill : virtual IBattleControllerEvent {
    virtual void UseDragonSkill(ActorUid actor) = 0;
};

// The player's finger
struct IBattleControllerEvent_OnCompActorSelected : virtual IBattleControllerEvent {
    virtual void OnCompActorSelected(CompActor& actor, bool isSelected) = 0;
};
struct IBattleControllerEvent_OnCompActorOverlapedByDrag : virtual IBattleControllerEvent {
    virtual void OnCompActorOverlapedByDrag(ActorUid dragged, ActorUid other) = 0;
};
struct IBattleControllerEvent_OnCompActorHold : virtual IBattleControllerEvent {
    virtual void OnCompActorHold(ActorUid actor) = 0;
};
struct IBattleControllerEvent_OnCompActorUnHold : virtual IBattleControllerEvent {
    virtual void OnCompActorUnHold(ActorUid actor) = 0;
};

// During a stage
/// The boss was called; it comes out with its next step.
struct IBattleControllerEvent_SummonBoss : virtual IBattleControllerEvent { virtual void SummonBoss() = 0; };
struct IBattleControllerEvent_EnterLuckySlotMachine : virtual IBattleControllerEvent {
    virtual void EnterLuckySlotMachine(bool isEnter) = 0;
};
struct IBattleControllerEvent_CameraShake : virtual IBattleControllerEvent { virtual void CameraShake(float power) = 0; };
struct IBattleControllerEvent_ReflashReward : virtual IBattleControllerEvent { virtual void ReflashReward() = 0; };
struct IBattleControllerEvent_ReflashUI : virtual IBattleControllerEvent { virtual void ReflashUI() = 0; };

// Words
struct IBattleControllerEvent_OnReceiveChatMessage : virtual IBattleControllerEvent {
    virtual void ReceiveChat(const MessageData& message) = 0;
    virtual void ReceiveWhisper(std::string_view text, std::string_view nick, bool isNoti) = 0;
    virtual void ReadWisper() = 0;
};
struct IBattleControllerEvent_OnReceiveBattleMessage : virtual IBattleControllerEvent {
    virtual void RecvMessage(std::string_view message, float seconds) = 0;
};

// Nothing in the game causes these yet.
struct IBattleControllerEvent_OnAppPause : virtual IBattleControllerEvent { virtual void OnAppPause(bool onPause) = 0; };
struct IBattleControllerEvent_OnBossBattleBegin : virtual IBattleControllerEvent {
    virtual void OnBossBattleBegin() = 0;
};
struct IBattleControllerEvent_OnSpecialModeBegin : virtual IBattleControllerEvent {
    virtual void OnSpecialModeBegin() = 0;
};
struct IBattleControllerEvent_OnStageToRush : virtual IBattleControllerEvent { virtual void OnStageToRush() = 0; };
struct IBattleControllerEvent_OnStageToComeback : virtual IBattleControllerEvent {
    virtual void OnStageToComeback() = 0;
};

// clang-format on
