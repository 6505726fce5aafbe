/*
 * Builds the player's party when a stage is initialised and puts its dragons on the field when
 * Spawn is called. OnInitEveryStage loads the stored places, gathers team, helpers and common
 * dragons, and gives the party to the good side. Spawn then takes from that side whoever is not
 * out yet, so it relies on the party being there. PlacesFor decides where each one goes, and the
 * camera component has the last word by keeping it inside its group's area.
 */
#include "client/battle/field/CompBattleGoodPartySpawn.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/EnterBattleCharacterInfo.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/net/records/NetDataCharacter.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompBattleGoodPartySpawn);

namespace {

PerWorld<Ref<CompBattleGoodPartySpawn>> goodPartySpawn;

const SubPlayerData_Character& Dragons() { return MyPlayerData().Get<SubPlayerData_Character>(); }

}  // namespace

CompBattleGoodPartySpawn::CompBattleGoodPartySpawn() = default;
CompBattleGoodPartySpawn::~CompBattleGoodPartySpawn() = default;

Ref<CompBattleGoodPartySpawn> CompBattleGoodPartySpawn::Instance() { return *goodPartySpawn; }
void CompBattleGoodPartySpawn::OnAwake() { *goodPartySpawn = this; }
void CompBattleGoodPartySpawn::OnBattleAwake() { _camera = GetComponent<CompBattleGameCamera>(); }

// The area

Vector3 CompBattleGoodPartySpawn::GetCenterPos() { return CompBattleGameCamera_SkyAndGround::AllyCenterPos(); }
float CompBattleGoodPartySpawn::GetBattleArea(int32_t groupId, CameraUtil::eDirection direction) {
    return CompBattleGameCamera_SkyAndGround::AllayDragonLimmitPosition().OfGroup(groupId)[direction];
}
Vector3 CompBattleGoodPartySpawn::GetRandomPos(int32_t group) {
    return CompBattleGameCamera_SkyAndGround::AllayDragonLimmitPosition().OfGroup(group).RandomPlace();
}

// The list is a copy, so the places of the actors added here don't reach the caller. Enemies take
// no room, since they are left out.
Vector3 CompBattleGoodPartySpawn::GetFreePos(int32_t group, std::vector<Vector3> taken) {
    for (const CompActor* actor : CompActor::Enabled()) {
        const PartyMember& member = *actor->GetPartyMember();
        if (member.myAlly != AllyFlagsType::Evil)
            taken.push_back(member.position);  // where it lands, if it still flies
    }
    return CompBattleGameCamera_SkyAndGround::AllayDragonLimmitPosition().OfGroup(group).FreePlace(taken);
}

// The party

void CompBattleGoodPartySpawn::OnInitEveryStage() {
    // The party of an earlier stage is kept, and so are the places in the list. ResetSpawnFlag
    // lets both be built anew.
    if (spawnOnce && _isSpawnedOnce) return;
    UpdateDeckPosition();
    _isSpawnedOnce = true;

    const std::shared_ptr<Party> party = Party::Create(*Dragons().Get_DataTeamPreset(teamPresetId));
    AddHelpers(party->partyMember_List);
    if (useCommonDragon) AddCommonDragons(party->partyMember_List);
    // Comes after the additions, so that it gets helpers and common dragons to see as well.
    LeaveOutThoseWhoWait(party->partyMember_List);
    for (const auto& member : party->partyMember_List) {
        member->isUser = true;
        if (Battle()->isTutorialMode && !member->isHelper) member->wasAttackCount = 0;
    }

    Ally& side = *Battle()->Get_Ally(AllyFlagsType::Good);
    side.party_List.push_back(party);
    // The side already holds the new party when its pool is made.
    Battle()->Create_Pool(side, 1, JPool::Label_MyDragon);
}

void CompBattleGoodPartySpawn::SetSuportDragonList(std::vector<NetDataCharacter> helpers) {
    suportDragonList = std::move(helpers);
}

void CompBattleGoodPartySpawn::AddHelpers(MemberList& members) const {
    for (const NetDataCharacter& dragon : suportDragonList) {
        const Vector3 place = GetRandomPos(kLowerHalf);
        const auto member = PartyMember::Create(dragon);
        // A helper that can't be made into a member is left out, and the others still come.
        if (!member) continue;
        member->isHelper = true;
        member->cx = int32_t(place.x);
        member->cz = int32_t(place.z);
        members.push_back(member);
    }
}

void CompBattleGoodPartySpawn::AddCommonDragons(MemberList& members) {
    for (const DataEvolutionSet* line : Dragons().Get_DataCharacter_List(CharacterType::Common)) {
        const DataCharacter* dragon = line->Get_BestDataCharacter();
        // One member for each dragon that may join, so a count of 3 adds the same dragon three
        // times. A line without a best dragon adds none.
        const int32_t count = dragon ? Dragons().GetGameIncludeEnableCount(line->evolSetId) : 0;
        for (int32_t i = 0; i < count; ++i) members.push_back(PartyMember::Create(*dragon));
    }
}

void CompBattleGoodPartySpawn::Spawn() {
    MemberList members = Battle()->Get_Ally(AllyFlagsType::Good)->Get_PartyMember_List();
    // Whoever is out already stays as it is, so this can be called again in a running stage for
    // those who joined later.
    std::erase_if(members, [](const auto& member) { return member->isSpawned; });
    const std::vector<Vector3> places = PlacesFor(members, _characterPositionInfo_List);
    for (size_t i = 0; i < members.size(); ++i) Spawn(members[i], places[i]);
}

// Works in two rounds: first all who have a stored place, then the newcomers, who can thus avoid
// every stored place that is used, even of members behind them in the list. The result has the
// order of the members.
std::vector<Vector3> CompBattleGoodPartySpawn::PlacesFor(const MemberList& members, PositionList stored) {
    std::vector<Vector3> places(members.size()), taken;
    std::vector<size_t> newcomers;
    for (size_t i = 0; i < members.size(); ++i) {
        const auto own = std::ranges::find(stored, members[i]->EvoSetId(), &CharacterPositionInfo::id);
        if (own == stored.end()) {
            newcomers.push_back(i);
            continue;
        }
        // From tenths to metres: a stored 70 becomes 7.
        places[i] = Vector3(own->x, 0, own->z) * 0.1f;
        taken.push_back(places[i]);
        // With three dragons of one id and a single entry, the first gets it and the other two
        // count as newcomers. The list is a copy, so the stored places remain.
        stored.erase(own);  // it is good for one dragon
    }
    for (const size_t i : newcomers) {
        const int32_t group = members[i]->groupId;
        // Group 0 means none, and such a dragon goes to the lower half.
        places[i] = GetFreePos(group != 0 ? group : kLowerHalf, taken);
        // Keeps the next newcomer away from this one, which is not on the field yet.
        taken.push_back(places[i]);
    }
    return places;
}

void CompBattleGoodPartySpawn::Spawn(const std::shared_ptr<PartyMember>& member, Vector3 place) {
    const Ref<CompActor> actor = Battle()->Spawn(member, place, {}, Vector3::kOne);
    if (!actor) return;
    if (_camera) _camera->Set_CompDraggablePositionInScreen(*actor, place, true);
    // Read back from the object, because the camera may have moved it to the nearest place in its
    // area. It is set before the event, so listeners find it up to date.
    member->position = actor->Object().Position();
    OnCompActorSpawned.Raise(*actor);
}
