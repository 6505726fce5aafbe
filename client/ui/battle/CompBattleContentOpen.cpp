// What the main battle's screen shows as the player comes further.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleListener.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/JGameServer.h"
#include "engine/Motion.h"

namespace {

void SetShown(const Ref<GameObject>& object, bool isShown) {
    if (object && object->IsActive() != isShown) object->SetActive(isShown);
}

}  // namespace

/// Shows the parts of its screen that belong to contents which are open, and those that the tutorial has reached.
class CompBattleContentOpen : public Component, public JGameServer::IPacketListener, public ITutorialEventListener {
public:
    struct GameContents {
        std::string id;
        Ref<GameObject> activeObj;
        FIELDS(GameContents, id, activeObj);
    };
    struct TutorialContents {
        int32_t index = 0;  // of the tutorial's step that brings it
        Ref<GameObject> activeObj;
        Ref<Animator> tween;  // plays its first clip as the object comes; may be none
        FIELDS(TutorialContents, index, activeObj, tween);
    };

    void OnStart() override {
        if (!JPlayerDataManager::IsLoadedMyPlayerData()) return;
        TakeOpenContents();
        JGameServer::Instance()->AddListener(this);
        TutorialManager::AddListener(this);
        ChangeStep(TutorialManager::GetTutorialTableIdx());
    }
    void OnDestroy() override {
        if (!JGameServer::IsNull()) JGameServer::Instance()->RemoveListener(this);
        TutorialManager::RemoveListener(this);
    }

    /// Contents only ever open, so another number of them says that something has changed.
    void OnReceive(PacketEnum, const IRequest&, const ResBasic&) override {
        if (!JPlayerDataManager::IsLoadedMyPlayerData()) return;
        const auto& progress = MyPlayerData().Get<SubPlayerData_GameInfo>();
        if (progress.GetOpenContentsList().size() != currentOpenContents.size()) TakeOpenContents();
    }
    void ChangeStep(int32_t index) override {
        for (const TutorialContents& content : tutorialContents) {
            const bool isNew = content.index <= index && content.activeObj && !content.activeObj->IsActive();
            SetShown(content.activeObj, content.index <= index);
            if (isNew && content.tween) content.tween->Play(content.tween->FirstClip());
        }
    }

private:
    void TakeOpenContents() {
        currentOpenContents = MyPlayerData().Get<SubPlayerData_GameInfo>().GetOpenContentsList();
        for (const GameContents& content : gameContents) {
            SetShown(content.activeObj, std::ranges::count(currentOpenContents, content.id) > 0);
        }
    }

    std::vector<GameContents> gameContents;
    std::vector<TutorialContents> tutorialContents;
    std::vector<std::string> currentOpenContents;
    FIELDS(CompBattleContentOpen, gameContents, tutorialContents);
};
COMPONENT(CompBattleContentOpen);

/// Draws the player's common dragons larger while he has no more than one great dragon on the field.
class CompBattleCommonDragonScaler : public BattleListener<BattleEventOrder::kFieldHelpers>,
                                     public IBattleControllerEvent_OnGetNewDragonInBattle {
public:
    void OnGetNewDragonInBattle(ActorUid uid) override {
        CompActor* actor = CompActor::Get_CompActor(uid);
        if (actor && IsOwnCommon(*actor)) Set_Scale(*actor);
    }

private:
    static bool IsOwnCommon(const CompActor& actor) {
        const PartyMember& member = *actor.GetPartyMember();
        return member.myAlly == AllyFlagsType::Good && member.CharacterType() == CharacterType::Common;
    }
    static void Set_Scale(CompActor& entered) {
        const int32_t great =
            Battle()->Get_Ally(AllyFlagsType::Good)->Get_PartyMemberCount_ByCharacterType(CharacterType::Uncommon);
        if (great < 2) return entered.Object().SetLocalScale(Vector3::kOne * (great == 0 ? 1.35f : 1.1f));
        for (CompActor* actor : CompActor::Enabled()) {
            if (IsOwnCommon(*actor)) actor->Object().SetLocalScale(Vector3::kOne);
        }
    }

    FIELDS(CompBattleCommonDragonScaler);
};
COMPONENT(CompBattleCommonDragonScaler);
