// What a battle says and sounds like at its turning points.

#include "client/DOduradira/Services/JAudio.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleListener.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Show.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"

namespace {

// Seconds that the banner takes to open, and the same again to close.
constexpr float kUnfold = 0.3f;

/// Messages on a banner, one after another. While a window covers the battle they wait, and who was cut short begins
/// anew.
class CompgBattleMessage : public BattleListener<BattleEventOrder::kMessages>,
                           public IBattleControllerEvent_OnReceiveBattleMessage {
public:
    // Only queues the message; CR_ShowQueue shows it when its turn comes. The text is copied
    // because a string_view does not own what it points to.
    void RecvMessage(std::string_view message, float duration) override {
        messageQueue.push_back({std::string(message), duration});
    }

    void OnAwake() override { Hide(messagePanel); }
    void OnEnable() override {
        // The banner may have been left partly open when the routine was cut short, so it is
        // hidden before a new one starts.
        Hide(messagePanel);
        StartRoutine(CR_ShowQueue());
    }

private:
    struct MessageInfo {
        std::string message;
        float duration;  // seconds
    };

    Routine CR_ShowQueue() {
        while (true) {
            co_await Until([this] { return !messageQueue.empty(); });
            // A copy, not a reference: messages may arrive during the waits below, and a push_back
            // can move the vector's elements.
            const MessageInfo next = messageQueue.front();
            Show(messagePanel);
            // Starts from nothing, so that the unfolding begins at zero whatever scale the panel
            // had.
            messagePanel->SetLocalScale({});
            messageText->text = next.message;
            co_await ScaleTo(messagePanel, Vector3::kOne, kUnfold);
            // The duration counts only the time fully open. A message of 2 seconds holds the
            // banner for 0.3 + 2 + 0.3 = 2.6 seconds.
            co_await Seconds(next.duration);
            co_await ScaleTo(messagePanel, {}, kUnfold);
            Hide(messagePanel);
            // Removed only after it has been shown to the end. A message that was interrupted is
            // thus still at the front when OnEnable starts the routine again.
            messageQueue.erase(messageQueue.begin());
        }
    }

    Ref<GameObject> messagePanel;
    Ref<Label> messageText;
    std::vector<MessageInfo> messageQueue;
    FIELDS(CompgBattleMessage, messagePanel, messageText);
};
COMPONENT(CompgBattleMessage);

/// Each sound is an id; 0 is none.
class CompBattleSoundEvent : public BattleListener<BattleEventOrder::kInterface>,
                             public IBattleControllerEvent_OnCompActorAlive,
                             public IBattleControllerEvent_OnCompActorDeath,
                             public IBattleControllerEvent_OnStageSuccess,
                             public IBattleControllerEvent_OnStageFail {
public:
    void OnCompActorAlive(ActorUid actor) override {
        // The event comes for other actors too, so the type of each is looked up and only a boss
        // is heard.
        if (IsBoss(actor)) Play(appearingBossSfx);
    }
    void OnCompActorDeath(ActorUid actor) override {
        if (IsBoss(actor)) Play(bosDieSfx);
    }
    void OnStageSuccess(int32_t) override { Play(stageClearSfx); }
    void OnStageFail(int32_t) override { Play(stageFailedSfx); }

private:
    static bool IsBoss(ActorUid uid) {
        // An id that finds no actor counts as no boss. The death sound therefore depends on the
        // actor still being found when its death is told.
        const CompActor* actor = CompActor::Get_CompActor(uid);
        return actor && actor->GetPartyMember()->CharacterType() == CharacterType::Boss;
    }
    static void Play(int32_t sound) {
        // Negative ids are silent as well, and the audio service is not asked for at all without a
        // sound to play.
        if (sound > 0) JAudio::Instance()->PlaySFX(sound);
    }

    int32_t appearingBossSfx = 0, bosDieSfx = 0, stageClearSfx = 0, stageFailedSfx = 0;
    FIELDS(CompBattleSoundEvent, appearingBossSfx, bosDieSfx, stageClearSfx, stageFailedSfx);
};
COMPONENT(CompBattleSoundEvent);

}  // namespace
