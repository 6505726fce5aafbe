/*
 * Fights a duel between two decks, one party a side, in a single round. OnAwake takes both decks
 * from SubPlayerData_RankingPVP, OnInitEveryStage turns them into parties with balanced stats, and
 * CR_NextRound brings them in and lets the weapons go. stateType says how far this has come: the
 * clock, the buffs and the check for an end work in InBattle, which the round sets last. isFinish
 * is then raised by CheckAndGoNextRound or by Surrender, and keeps the other from ending the same
 * fight again.
 */
#include "client/battle/duels/CompBattleController_PVP.h"

#include <cmath>

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_league.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/conditions/ConditionObject.h"
#include "client/battle/duels/DuelField.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/ui/battle/CompBattleUIPartyHpBar.h"
#include "client/ui/battle/CompDamageMeter.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/framework/WindowId.h"
#include "client/ui/league/DuelPanels.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/objects/Time.h"
#include "engine/values/Format.h"

COMPONENT(CompBattleController_PVP, BattleOrder::kMode);

namespace {

using View = CompBattleGameCamera_SkyAndGround;
using Side = AllyFlagsType;

constexpr float kBuffInterval = 5;
constexpr float kDeckUnit = 35;      // of a team's plan, for a metre of the field
constexpr float kTamerFromEdge = 3;  // metres
constexpr char kBotsFormation[] = "Formation6_0";

double StrengthOf(const Party& party) {
    double strength = 0;
    for (const auto& member : party.partyMember_List) strength += double(member->powerAmount) + member->maxHp;
    return strength;
}

/// By how much the weaker of two sides grows.
float Handicap(double one, double other) {
    // A side without strength gives no ratio to go by, so nothing is scaled. Otherwise the square
    // root softens the gap: 400 against 100 gives 2 and not 4.
    if (one <= 0 || other <= 0) return 1;
    return std::sqrt(float(std::max(one, other) / std::min(one, other)));
}

}  // namespace

void CompBattleController_PVP::OnAwake() {
    CompBattleController::OnAwake();
    stageTimeLimit = float(Tables().Get_ConfigInt(ConfigId::RankingPVPMode_TimeLimit));
    buffTime = kBuffInterval;
    JPool::Instance()->Create_Pool(ResourceManager::GetPoolName_GUIInGameDragonDetail(), 1, {}, Label());

    const auto& match = MyPlayerData().Get<SubPlayerData_RankingPVP>();
    goodAllyInfo.netDataPVPDeck = match.goodNetDataPVPDeck;
    evilAllyInfo.netDataPVPDeck = match.evilNetDataPVPDeck;
    // The names and grades below read both decks unchecked; Start_Stage goes back to the campaign
    // if one is missing.
    if (!goodAllyInfo.netDataPVPDeck || !evilAllyInfo.netDataPVPDeck) return;
    // wasAttackCount is cleared for the player's dragons in the tutorial alone; OnInitEveryStage
    // clears the opponent's in every match.
    if (match.isTutorial) {
        for (auto& dragon : goodAllyInfo.netDataPVPDeck->netDataTeamPreset.netDataCharacter_List)
            dragon.wasAttackCount = 0;
    }
    startInfo->Init(*goodAllyInfo.netDataPVPDeck, *evilAllyInfo.netDataPVPDeck);
    Refresh_PlayerNameAndRank();
}

void CompBattleController_PVP::Refresh_PlayerNameAndRank() const {
    for (const AllyInfo* side : {&goodAllyInfo, &evilAllyInfo}) {
        const NetDataUserBasic user = side->netDataPVPDeck->userBasic.value_or(NetDataUserBasic());
        Write(side->playerName, user.nickname);
        if (side->profileItem) side->profileItem->SetData(user.nickname, user.profile, WorldId::Campaign, user.isBot);
        Apply(side->gradeStateGroup,
              Tables().Get<SubTable_RankingPVPLeague>().GetGradeName(side->netDataPVPDeck->rankingScore));
    }
}

void CompBattleController_PVP::Refresh_Point() const {
    for (const AllyInfo* side : {&goodAllyInfo, &evilAllyInfo})
        DuelField::ShowPoints(side->pointGoArray, side->teamPresetIndex);
}

// Both teams

/// Without two teams there is nothing to fight.
void CompBattleController_PVP::Start_Stage() {
    stateType = StateType::ReadyStage;
    const auto isThere = [](const AllyInfo& side) {
        return side.netDataPVPDeck && !side.netDataPVPDeck->Get_NetDataCharacterList().empty();
    };
    // OnInitEveryStage and the spawning rely on this check: from there on the decks are read
    // without asking.
    if (!isThere(goodAllyInfo) || !isThere(evilAllyInfo)) return Go_Campaign(WindowId::Empty);
    StartRoutine(CR_Start_Stage(DuelField::MakeStage(SoundId::duel)));
}

void CompBattleController_PVP::OnInitEveryStage() {
    const auto good = Party::Create(goodAllyInfo.netDataPVPDeck->netDataTeamPreset);
    const auto evil = Party::Create(evilAllyInfo.netDataPVPDeck->netDataTeamPreset);
    for (const auto& member : evil->partyMember_List) member->wasAttackCount = 0;

    const double rate = Tables().TryGet_ConfigLongFloat(ConfigId::DragonLeagueDamageRate).value_or(1);
    // Measured before join changes any stats, since the figures of both sides decide who is helped
    // and by how much.
    const double goodStrength = StrengthOf(*good), evilStrength = StrengthOf(*evil);
    const float handicap = Handicap(goodStrength, evilStrength);
    const auto join = [&](const std::shared_ptr<Party>& party, Side own, Side enemy, bool isWeaker) {
        for (const auto& member : party->partyMember_List) {
            Stat stat = member->basicStat;
            stat.Attack *= rate;
            // With equal strength both comparisons are false and neither side grows. At 900
            // against 400 the second side gets a handicap of 1.5, on top of an attack already
            // scaled by the rate.
            if (isWeaker) stat.Merge(handicap);
            member->SetBasicStat(stat);
            member->myAlly = own;
            member->enemyAlly = enemy;
            member->isUser = false;
        }
        Get_Ally(own)->party_List.push_back(party);
        Create_Pool(*Get_Ally(own), 1, NameOf(own));
    };
    join(good, Side::Good, Side::Evil, goodStrength < evilStrength);
    join(evil, Side::Evil, Side::Good, evilStrength < goodStrength);
}

const Party& CompBattleController_PVP::PartyOf(Side side) { return *Get_Ally(side)->party_List.front(); }

// Health left as a share of the party's maximum, never below 0: 300 of 1200 gives 0.25, and a
// party without any maximum gives 0 instead of a division by zero.
double CompBattleController_PVP::HpRatio(Side side) {
    const Party& party = PartyOf(side);
    return party.TotalMaxHp() > 0 ? std::max(party.TotalHp() / party.TotalMaxHp(), 0.0) : 0;
}

/// Players have placed their dragons themselves. Bots keep a formation.
void CompBattleController_PVP::SpawnParty(Side side) {
    const AllyInfo& info = Get_AllyInfo(side);
    const bool isGood = side == Side::Good,
               isBot = info.netDataPVPDeck->userBasic && info.netDataPVPDeck->userBasic->isBot;
    const float towardsEnemy = isGood ? 1 : -1;
    const MemberList members = PartyOf(side).partyMember_List;
    std::vector<DuelField::Place> places(members.size());
    if (isBot) {
        const std::string& own = info.netDataPVPDeck->userBasic->fomation;
        places = DuelField::PlacesOf(own.empty() ? kBotsFormation : own, {0, 0, info.formationPosZ}, {}, members.size(),
                                     Object());
    }
    for (size_t i = 0; i < members.size(); ++i) {
        DuelField::Place& place = places[i];
        if (!isBot) {
            // The plan's cx becomes depth towards the enemy, and cz becomes the sideways place
            // with its sign turned. For cx 70 and cz 35, a good dragon stands at x -1 and 2 metres
            // above formationPosZ in z; an evil one stands at the same x and 2 metres below its
            // own.
            place.position = {float(members[i]->cz) / -kDeckUnit, 0,
                              info.formationPosZ + towardsEnemy * float(members[i]->cx) / kDeckUnit};
        }
        const Vector3 from = place.position - Vector3{0, 0, towardsEnemy * DuelField::kEntersFrom};
        DuelField::Bring(*this, members[i], place, from, spawnDuration);
    }
}

// The fight

Routine CompBattleController_PVP::CR_NextRound() {
    // A second call during the opening, or one after the end, does nothing; it would otherwise
    // spawn the teams again.
    if (stateType == StateType::ReadyRound || stateType == StateType::Ending) co_return;
    JPop::Instance()->PopWaitingClose(false);
    stateType = StateType::ReadyRound;
    // Conditions stand still during the opening. The end of this routine releases them, and so
    // does EndFight for a round that was stopped on the way.
    CompActor::SetBlockUpdateCondition(true);
    DuelField::Clear();
    Stop_AllWeapon();
    Show(startInfo);
    JAudio::Instance()->PlaySFX(SoundId::banner);
    co_await Seconds(firstStartDelay);
    Show(startInfo, false);

    Refresh_Point();
    SpawnParty(Side::Good);
    SpawnParty(Side::Evil);
    SetHpBar();
    WatchDamage();
    co_await Seconds(roundStartDelay);
    // Walks a copy, because BeginGame and Play_Weapon may add or remove enabled actors, which
    // would upset a walk over the live collection.
    for (CompActor* actor : std::vector<CompActor*>(CompActor::Enabled().begin(), CompActor::Enabled().end())) {
        actor->BeginGame();
        if (actor->IsAlive()) actor->Play_Weapon();
    }
    CompActor::SetBlockUpdateCondition(false);
    JAudio::Instance()->PlaySFX(SoundId::countdown_go);
    stateType = StateType::InBattle;
}

void CompBattleController_PVP::SetHpBar() {
    if (const auto bar = GetComponent<CompBattleUIPartyHpBar>()) {
        bar->goodParty = Get_Ally(Side::Good)->party_List.front();
        bar->evilParty = Get_Ally(Side::Evil)->party_List.front();
    }
    for (CompActor* actor : CompActor::Enabled()) SetDragonHpBars(*actor);
}

void CompBattleController_PVP::WatchDamage() {
    for (const auto& [meter, side] : {std::pair(damageMeter, Side::Good), {enemyDamageMeter, Side::Evil}}) {
        if (!meter) continue;
        meter->Clear();
        meter->Set(GetCompActorList(side, CharacterType::Uncommon));
        meter->Refresh();
    }
}

void CompBattleController_PVP::OnCompActorAlive(ActorUid uid) {
    CompActor* actor = CompActor::Get_CompActor(uid);
    // Those who come in with the round get their bars and weapons from CR_NextRound; this serves
    // whoever comes to life during play.
    if (!actor || !IsPlaying()) return;
    SetDragonHpBars(*actor);
    actor->Play_Weapon();
}

void CompBattleController_PVP::OnFrame() {
    if (stateType != StateType::InBattle || isFinish) return;
    for (const Side side : {Side::Good, Side::Evil})
        Write(Get_AllyInfo(side).hpRatioText, PercentText(float(HpRatio(side)) * 100, "F1"));
    stageElapsedTime += Time::Delta();
    // Deaths already lead to this check. The regular one also finds an end that no death
    // announces, and the time limit is tested on every frame of the fight.
    if (stageElapsedTime >= stageTimeLimit || checkNextRoundInterval.IsOnTime(float(Time::Game())))
        CheckAndGoNextRound();
    buffTime -= Time::Delta();
    if (buffTime <= 0) BuffAll();
}

void CompBattleController_PVP::BuffAll() {
    // Restarted even without a gameBuff, so that OnFrame doesn't come back here on each frame.
    buffTime = kBuffInterval;
    if (!gameBuff) return;
    for (CompActor* actor : CompActor::Enabled()) actor->AddCondition(ActorRef(actor), *gameBuff);
}

void CompBattleController_PVP::OnCompActorDeath(ActorUid) {
    if (IsPlayingOrPreparing()) CheckAndGoNextRound();
}

void CompBattleController_PVP::CheckAndGoNextRound() {
    if (stateType != StateType::InBattle || isFinish) return;
    const auto isDown = [](Side side) {
        return std::ranges::none_of(CompActor::Enabled(), [side](const CompActor* actor) {
            // A dragon waiting for its revival still holds its side in the fight.
            return actor->GetPartyMember()->myAlly == side &&
                   (actor->GetPartyMember()->IsStanding() || actor->AliveStatus() == AliveStatus::ReviveReady);
        });
    };
    const bool isLost = isDown(Side::Good), isWon = isDown(Side::Evil);
    const bool isTimeOver = stageElapsedTime >= stageTimeLimit;
    isFinish = isLost || isWon || isTimeOver;
    if (!isFinish) return;
    // Both sides down in the same check counts as a win, as isWon is asked first. When the time is
    // over, the larger share of health wins and a tie goes to the player: 0.4 against 0.4 is a
    // win, 0.3 against 0.4 a defeat.
    if (isWon || (!isLost && HpRatio(Side::Good) >= HpRatio(Side::Evil))) return StageSuccess();
    StageFail(isLost ? StageFailType::AllDead : StageFailType::TimeOver);
}

// Its end

std::string CompBattleController_PVP::GiveUpMessage() const { return Text(StringId::Str_Popup_PVPPractice_Desc); }

void CompBattleController_PVP::GiveUp() {
    if (isFinish || stateType == StateType::Ending) return;
    AskToGiveUp({.title = Text(StringId::Str_UI_RankingPvp_GiveUpMsgTitle),
                 .message = GiveUpMessage(),
                 .button = Text(StringId::Str_UI_RankingPvp_GiveUpButton)},
                {this, &CompBattleController_PVP::Surrender});
}

void CompBattleController_PVP::Surrender() {
    // Comes before the check, so the game runs on even if the fight ended while the question was
    // open.
    PauseGame(false);
    if (isFinish) return;
    isFinish = true;
    StopRoutines("CR_NextRound");
    Show(startInfo, false);
    Stop_AllWeapon();
    for (CompActor* actor : CompActor::Enabled()) actor->ForceNoDamage = true;
    // Goes straight to CR_StageFail, past StageFail with its delay and its events; stopping the
    // weapons and the damage is therefore done here.
    StartRoutine(CR_StageFail());
}

void CompBattleController_PVP::EndFight() {
    stateType = StateType::Ending;
    CompActor::SetBlockUpdateCondition(false);
    DuelField::Clear();
    ReleaseDragonHpBars();
}

Routine CompBattleController_PVP::CR_ShowResult(Ref<GameObject> result) const {
    co_await RealSeconds(requestFinishDelayFromBattleEnd);
    co_await UntilHidden(result);
}

// The keepers

const DataGoddessCloth* CompBattleController_PVP::GetTamerCloth(Side side) const {
    if (side == Side::Good) return CompBattleController::GetTamerCloth(side);
    // The opponent's cloth is found through the equipTamer in his deck; the result is null if the
    // deck or its user part is absent.
    const auto& deck = evilAllyInfo.netDataPVPDeck;
    return deck && deck->userBasic
               ? MyPlayerData().Get<SubPlayerData_GoddessCloth>().Get_DataCloth(deck->userBasic->equipTamer)
               : nullptr;
}

void CompBattleController_PVP::LoadTamer() {
    // The base has to come first, as the tamers placed below are its work.
    CompBattleController::LoadTamer();
    const float x = View::AllayDragonLimmitPosition().Center().x;
    // The edges named Left and Right lie along z here. With -10 and 10 the tamers stand at z -7
    // and 7, and the second one is flipped.
    const std::array places{View::Left() + kTamerFromEdge, View::Right() - kTamerFromEdge};
    for (size_t i = 0; i < places.size(); ++i) {
        QVTamer& tamer = *Tamers()[i];
        tamer.StopMove();
        tamer.Object().SetPosition({x, 0, places[i]});
        tamer.SetFlip(i == 1);
    }
}
