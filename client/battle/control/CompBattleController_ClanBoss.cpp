/*
 * Runs a raid in which two teams fight bosses split into two groups, for a score made from the
 * damage done. OnInitEveryStage builds both sides, the spawn step places them, and FightInGroup
 * keeps each member's group and that of its hittable parts alike. The bosses share one pool of
 * life, EnemyHP: OnBossHit drains it, and RaisePhase strengthens them and fills it again.
 * CR_StageEnd reports the score, saves both decks and returns to the campaign. The order in
 * party_List matters throughout: the upper team first, then the lower.
 */
#include "client/battle/control/CompBattleController_ClanBoss.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/QVFormation.h"
#include "client/battle/field/CompBattleEvilPartySpawn.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/data/player/battles/SubPlayerData_ClanRaid.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/battles/SubTable_ClanBoss.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/framework/WindowId.h"
#include "client/ui/raid/ClanRaidResult.h"

COMPONENT(CompBattleController_ClanBoss, BattleOrder::kMode);

namespace {

// Group minus 1 is the team's preset index, and also its place in party_List.
constexpr int32_t kUpperHalf = 1, kLowerHalf = 2;  // the groups, one for each team

const SubPlayerData_ClanRaid& Raid() { return MyPlayerData().Get<SubPlayerData_ClanRaid>(); }

}  // namespace

void CompBattleController_ClanBoss::OnAwake() {
    CompBattleController_DamageRace::OnAwake();
    // Set after the base's OnAwake, so this limit is the one that stays.
    stageTimeLimit = float(Tables().Get_ConfigInt(ConfigId::GuildBossMode_TimeLimit));
    Hide(result);
}

void CompBattleController_ClanBoss::Start_Stage() {
    stageIndex = Raid().StageIdx();
    Reset(Raid().BestScore());
    const auto* row = Raid().SubTableItem_Stage();
    // SummonEnemyAlly takes the first boss without asking, so a stage with no bosses must be
    // turned away here.
    if (!row || row->bossList.empty()) return Go_Campaign(WindowId::Clan);
    StartRoutine(CR_Start_Stage({JTableManager::RootTable(), row}));
}

void CompBattleController_ClanBoss::OnInitEveryStage() {
    SummonGoodAlly();
    SummonEnemyAlly();
    using Edge = FieldArea::Edge;
    const FieldArea upper = CompBattleGameCamera_SkyAndGround::AllayDragonLimmitPosition().OfGroup(kUpperHalf);
    // The view's left and right run along z, as in SpawnEvilCompActor, so the right edge goes into
    // z and the bottom edge into x.
    if (areaLineFX) areaLineFX->SetPosition({upper[Edge::Botton], -1, upper[Edge::Right]});
}

// The teams

void CompBattleController_ClanBoss::SummonGoodAlly() {
    Ally& side = *Get_Ally(AllyFlagsType::Good);
    for (const int32_t group : {kUpperHalf, kLowerHalf}) {
        const auto& dragons = MyPlayerData().Get<SubPlayerData_Character>();
        const auto party = Party::Create(*dragons.Get_DataTeamPreset(worldId, group - 1));
        for (const auto& member : party->partyMember_List) {
            member->isUser = true;
            member->groupId = group;
        }
        // The upper team goes in first. TurnBosses reads front and back by this order, and
        // CR_SaveDeck uses the index.
        side.party_List.push_back(party);
    }
    // Comes after the loop, when both parties are in the side.
    Create_Pool(side, 1, JPool::Label_MyDragon);
}

void CompBattleController_ClanBoss::SpawnGoodsCompActor() {
    const MemberList members = Get_Ally(AllyFlagsType::Good)->Get_PartyMember_List();
    // The places are used by the members' index, so members[i] stands at places[i].
    const std::vector<Vector3> places = CompBattleGoodPartySpawn::PlacesFor(members, SavedPlaces());
    for (size_t i = 0; i < members.size(); ++i) {
        const Ref<CompActor> actor = Enter(members[i], places[i]);
        if (actor) compBattleGameCamera->Set_CompDraggablePositionInScreen(*actor, places[i], true);
    }
}

/// Of both teams.
std::vector<CharacterPositionInfo> CompBattleController_ClanBoss::SavedPlaces() const {
    std::vector<CharacterPositionInfo> places;
    // Preset 0 comes before preset 1, the same order in which SummonGoodAlly adds the parties.
    for (const int32_t index : {0, 1}) {
        const auto deck = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(worldId, index);
        std::ranges::copy(deck->GetDragonPositionList(), std::back_inserter(places));
    }
    return places;
}

// The bosses

void CompBattleController_ClanBoss::SummonEnemyAlly() {
    const SubTableItem_StageData& stage = *GetCurrentStageTable();
    auto entry = EvilPartySpawnInfo::Create(stage.bossList.front().id, stage.avilityRate);
    // Without an entry there are no bosses, and the life and the formation are left untouched.
    if (!entry) return;
    int32_t count = 0;
    // The bosses alternate: the first goes to the upper half, the second to the lower, the third
    // to the upper again.
    for (const auto& boss : entry->party->partyMember_List) boss->groupId = count++ % 2 == 0 ? kUpperHalf : kLowerHalf;
    Get_Ally(AllyFlagsType::Evil)->party_List.push_back(entry->party);
    // The party has to be in the list already, since StrengthenAll finds the bosses through the
    // side and sums up their life.
    StrengthenAll();
    Create_Pool(*entry, 1, {});
    _formation = entry->partySpawnerId;
}

void CompBattleController_ClanBoss::SpawnEvilCompActor() {
    using View = CompBattleGameCamera_SkyAndGround;
    // The formation is spawned just to read its slots, in the middle between the view's left and
    // right, and is given back once the bosses stand.
    const Ref<JPoolObject> spawner =
        JPool::Instance()->Spawn(_formation, {.position = {0, 0, (View::Left() + View::Right()) * 0.5f}});
    if (!spawner) return;
    const auto& slots = spawner->GetComponent<QVFormation>()->Formations();
    for (const auto& boss : Get_Ally(AllyFlagsType::Evil)->Get_PartyMember_List()) {
        // A boss whose index lies beyond the formation's slots does not enter.
        if (boss->formationIdx < std::ssize(slots)) Enter(boss, slots[boss->formationIdx]->Position());
    }
    JPool::Instance()->Despawn(spawner->Id());
}

void CompBattleController_ClanBoss::StrengthenAll() {
    const auto* phase = Tables().Get<SubTable_ClanBoss>().Get_PhaseItem(currentPhase);
    const Ally& bosses = *Get_Ally(AllyFlagsType::Evil);
    for (const auto& boss : bosses.Get_PartyMember_List()) {
        // Phases count from 0 and levels from 1, so phase 0 gives level 1. Without a table row for
        // the phase the level still rises, but Strengthen is left out.
        boss->level = currentPhase + 1;
        if (phase) Strengthen(*boss, *phase);
    }
    // Summed up after the strengthening, so the pool is full at the new phase's maximum.
    EnemyHP = EnemyMaxHP = bosses.TotalMaxHp();
}

// All of them

void CompBattleController_ClanBoss::OnStagePlayBeforeBeforeFadeIn() {
    SpawnGoodsCompActor();
    SpawnEvilCompActor();
}

Ref<CompActor> CompBattleController_ClanBoss::Enter(const std::shared_ptr<PartyMember>& member, Vector3 place) {
    const Ref<CompActor> actor = Spawn(member, place, {}, Vector3::kOne);
    if (!actor) return nullptr;
    // Multiplies the scale the actor already has instead of replacing it, so its own size and any
    // mirroring remain.
    actor->Object().SetLocalScale(actor->Object().LocalScale() * CompActor::BASIC_SCALE());
    // Must follow the spawn: the hittable parts can be given their group only once there is an
    // actor.
    FightInGroup(*member, member->groupId);
    Invoke_OnCompActorSpawned(*actor);
    return actor;
}

void CompBattleController_ClanBoss::FightInGroup(PartyMember& member, int32_t group) const {
    member.groupId = group;
    const CompActor* actor = member.GetCompActor();
    // A member without an actor still keeps the new group, and Enter passes it on to the parts if
    // he is spawned later.
    if (!actor) return;
    for (const Ref<CompBeHittable>& target : actor->BeHittables()) target->GroupId = group;
}

void CompBattleController_ClanBoss::OnCompActorAlive(ActorUid uid) {
    CompBattleController_DamageRace::OnCompActorAlive(uid);
    CompActor* actor = CompActor::Get_CompActor(uid);
    // The single bosses are marked to take no damage, as OnBossHit takes it from the life they
    // share.
    if (actor && actor->GetPartyMember()->myAlly == AllyFlagsType::Evil) actor->ForceNoDamage = true;
}

void CompBattleController_ClanBoss::OnCompActorDeath(ActorUid uid) {
    CompBattleController_DamageRace::OnCompActorDeath(uid);
    // Deaths outside the fight, as after its end, move no bosses.
    if (IsPlayingOrPreparing()) TurnBosses();
}

/// When nobody of one team stands, all of them fight the other.
void CompBattleController_ClanBoss::TurnBosses() {
    const auto& teams = Get_Ally(AllyFlagsType::Good)->party_List;
    const bool isUpperBeaten = teams.front()->IsAllDeath();
    // Equal means that both teams still have someone standing or that both are beaten; either way
    // the groups stay as they are. If only the upper team is beaten, every boss goes to group 2.
    if (isUpperBeaten == teams.back()->IsAllDeath()) return;
    for (const auto& boss : Get_Ally(AllyFlagsType::Evil)->Get_PartyMember_List())
        FightInGroup(*boss, isUpperBeaten ? kLowerHalf : kUpperHalf);
}

// The damage

void CompBattleController_ClanBoss::BeginFight() {
    CompBattleController_DamageRace::BeginFight();
    // Set after the base's BeginFight, so the clock runs whatever that has done to it.
    stopStageTime = false;
    TurnBosses();  // other players may have hurt a whole team before
}

/// What a hit does beyond the end of a phase is lost.
void CompBattleController_ClanBoss::OnBossHit(const DamageResultInfo& hit) {
    // Counted before the life is reduced, as the remaining life is the limit. With 300 left, a hit
    // of 500 counts 300 and brings EnemyHP to -200; RaisePhase then fills it up, and the 200 are
    // not carried over.
    Count(std::min(hit.finalDamage, EnemyHP));
    EnemyHP -= hit.finalDamage;
    if (EnemyHP <= 0) RaisePhase();
}

void CompBattleController_ClanBoss::RaisePhase() {
    // Raised first, because StrengthenAll reads the phase for the level and the table row. Going
    // from phase 2 to 3 gives level 4.
    ++currentPhase;
    StrengthenAll();
    Invoke_OnSummonBoss();
}

// The maximum is 0 until bosses have been summoned, so this avoids a division by zero.
float CompBattleController_ClanBoss::EnemyLife() const { return EnemyMaxHP > 0 ? float(EnemyHP / EnemyMaxHP) : 0; }

// The base holds the damage counted so far; this turns it into the score that is both sent and
// shown.
BigInt CompBattleController_ClanBoss::CurrentScore() const {
    return SubPlayerData_ClanRaid::CalcScore(CompBattleController_DamageRace::CurrentScore());
}

// The end

void CompBattleController_ClanBoss::GiveUp() {
    AskToGiveUp({.title = Text(StringId::Str_UI_BossStage_ReturnCampaign),
                 .message = Text(StringId::Str_UI_BossStage_GiveUpMsg) + "\n" + Text(StringId::Str_ClanRaid_GiveUpMsg),
                 .button = Text(StringId::Str_UI_BossStage_GiveUpButton)},
                {this, [this] { Go_Campaign(WindowId::Clan); }});
}

Routine CompBattleController_ClanBoss::CR_StageEnd() {
    Stop_AllWeapon();
    ReleaseDragonHpBars();
    auto request = ReportStage<ReqClanBossFinishGame>();
    request.phase = currentPhase;
    request.seasonId = Raid().SeasonId();
    request.score = CurrentScore();
    // The decks are saved and the result shown only if the server accepts the report; otherwise a
    // second passes. Both ways end in the campaign.
    if (co_await Ask<PacketEnum::FinishStage>(std::move(request))) {
        // One deck after the other: the second is sent only when the first request has ended.
        for (const int32_t index : {0, 1}) co_await CR_SaveDeck(index);
        result->Show(Get_Ally(AllyFlagsType::Good)->party_List, BestScore, CurrentScore());
        co_await UntilHidden(result);
    } else {
        co_await Seconds(1);
    }
    Go_Campaign(WindowId::Clan);
}

/// With where its dragons stand now.
Routine CompBattleController_ClanBoss::CR_SaveDeck(int32_t index) {
    // The index picks both the preset and the party, which works because party_List keeps the
    // order of the presets. Places are stored in tenths as whole numbers, cut towards zero: 3.27
    // becomes 32 and -3.27 becomes -32. A member missing from the deck is passed over.
    const auto deck = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(worldId, index);
    for (const auto& member : Get_Ally(AllyFlagsType::Good)->party_List[size_t(index)]->partyMember_List) {
        const auto entry = std::ranges::find(deck->EvosetIdList(), member->EvoSetId(), &DeckSetting::id);
        if (entry == deck->EvosetIdList().end()) continue;
        (*entry)->cx = int32_t(member->position.x * 10);
        (*entry)->cz = int32_t(member->position.z * 10);
    }
    // Built after the loop, so that it carries the new places. Its answer is ignored, so a failed
    // save does not keep the result from being shown.
    ReqSaveDeck request;
    request.deckInfo = deck->ToDeckInfo(worldId);
    (void)co_await Ask<PacketEnum::SaveDeck>(std::move(request));
}
