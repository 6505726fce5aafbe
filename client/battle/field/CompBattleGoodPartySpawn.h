#pragma once

#include "client/battle/control/BattleListener.h"
#include "client/battle/field/FieldArea.h"
#include "client/net/Reply.h"

class CompBattleGameCamera;
class DataTeamPreset;
class PartyMember;
struct CharacterPositionInfo;
struct DeckSetting;
struct EnterBattleCharacterInfo;
struct NetDataCharacter;
struct ResSaveDeck;

/// Puts the player's party on the field, each dragon where it stood last, and keeps those places in the preferences and
/// with the team on the server.
class CompBattleGoodPartySpawn : public BattleListener<BattleEventOrder::kField>,
                                 public IBattleControllerEvent_OnAwake,
                                 public IBattleControllerEvent_OnInitEveryStage,
                                 public IBattleControllerEvent_OnStagePlayBeforeBeforeFadeIn,
                                 public IBattleControllerEvent_OnBeforeStageDespawnAll,
                                 public IBattleControllerEvent_OnWindowShowStateChanged {
public:
    static constexpr char PLAYERPREB_LOCAK_KEY[] = "LOCAL_DECK_SETTING_{0}_{1}";
    static constexpr int32_t kLowerHalf = -1;  // the group of all who have none

    using MemberList = std::vector<std::shared_ptr<PartyMember>>;
    using PositionList = std::vector<CharacterPositionInfo>;  // in tenths of a metre

    CompBattleGoodPartySpawn();
    ~CompBattleGoodPartySpawn() override;

    /// Empty outside a battle.
    static Ref<CompBattleGoodPartySpawn> Instance();

    // Where its dragons may stand; see FieldArea for the groups.
    static Vector3 GetCenterPos();
    static float GetBattleArea(int32_t groupId, CameraUtil::eDirection direction);
    static Vector3 GetRandomPos(int32_t group);
    /// A random one, too, that leaves room to those who stand there, and to those places.
    static Vector3 GetFreePos(int32_t group, std::vector<Vector3> taken = {});
    /// For a team that comes at once: each where it is stored, and beside them those who have no place yet.
    static std::vector<Vector3> PlacesFor(const MemberList& members, PositionList stored);

    /// A spawner that builds its party only once builds it again.
    void ResetSpawnFlag() { _isSpawnedOnce = false; }

    /// Those whom friends have lent, from the next stage on.
    void SetSuportDragonList(std::vector<NetDataCharacter> helpers);

    /// A stage begins, and the field is empty: the party, and the dragons that have come in the meantime.
    void SpawnGoodAlly();
    void Spawn();

    // Dragons that were obtained while a window covered the battle enter when it closes.
    void Add_EnterBattleCharacterInfo_For_ShowFromBack(std::span<const EnterBattleCharacterInfo> obtained);
    void Apply_EnterBattleCharacterInfo_For_ShowFromBack(bool popGetCharacter);

    /// Where they stand now, or stood last.
    const PositionList& Save_GoodAllyCharacterPosition();
    /// None unless it goes to the server.
    std::optional<PendingReply<ResSaveDeck>> RequestSaveDeck(bool toServer, Callback<> onComplete = {});
    /// Waits for the answer.
    Routine SaveCurrentDeck(bool toServer);

    /// Null when there is none, or the id is empty.
    static const CharacterPositionInfo* TryGetPositionById(const PositionList& positions, std::string_view id);
    /// For one of these entries of a team.
    static bool HasPositionChanged(const PositionList& previous, const PositionList& current,
                                   std::span<const DeckSetting> deckSettings);

    std::string teamPresetId;  // the world whose team it is

    Event<CompActor&> OnCompActorSpawned;

    void OnBattleAwake() override;
    void OnInitEveryStage() override;
    void OnStagePlayBeforeBeforeFadeIn() override {}
    void OnBeforeStageDespawnAll() override { Save_GoodAllyCharacterPosition(); }
    void OnWindowShowStateChanged(bool isWindowShow) override;
    void OnAwake() override;

private:
    void AddHelpers(MemberList& members) const;
    static void AddCommonDragons(MemberList& members);
    void LeaveOutThoseWhoWait(MemberList& members);
    void Spawn(const std::shared_ptr<PartyMember>& member, Vector3 place);

    static std::shared_ptr<const DataTeamPreset> CurrentPreset();
    std::string KeyOf(const DataTeamPreset& preset) const;
    void UpdateDeckPosition();

    bool useCommonDragon = true;
    bool spawnOnce = false;
    std::vector<NetDataCharacter> suportDragonList;

    Ref<CompBattleGameCamera> _camera;
    PositionList _characterPositionInfo_List;
    std::vector<EnterBattleCharacterInfo> enterBattleCharacterInfo_List_for_ShowFromBack;
    bool _isSpawnedOnce = false;

    FIELDS(CompBattleGoodPartySpawn, useCommonDragon, spawnOnce, teamPresetId, suportDragonList);
};
