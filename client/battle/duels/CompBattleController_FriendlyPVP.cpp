/*
 * Runs a practice duel in which the player's teams meet a single opposing party round by round.
 * Start_Stage leads through the base's CR_Start_Stage, whose events build the parties and pools
 * first and then start CR_NextRound. The two team indexes carry the match: they pick the parties
 * to spawn, give the round's number and the points shown, and go up when a party has fallen.
 * OnCompActorDeath decides between another round and the end, which reaches CR_End through
 * StageSuccess or StageFail.
 */
#include "client/battle/duels/CompBattleController_FriendlyPVP.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/SoundId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/duels/DuelField.h"
#include "client/data/player/actions/Actions_Battle.h"
#include "client/data/player/battles/SubPlayerData_FriendlyPVP.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/battles/SubTable_Formation.h"
#include "client/game/main/JAction.h"
#include "client/platform/publisher/JAnalytics.h"
#include "client/ui/battle/CompBattleUIPartyHpBar.h"
#include "client/ui/battle/CompDamageMeter.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/framework/WindowId.h"
#include "client/ui/league/DuelPanels.h"
#include "client/ui/results/CompGUIPartyMemberDamageRanking.h"
#include "engine/Motion.h"
#include "engine/math/QuaternionMath.h"
#include "engine/values/Format.h"

COMPONENT(CompBattleController_FriendlyPVP, BattleOrder::kMode);

namespace {

using Side = AllyFlagsType;

std::shared_ptr<const DataTeamPreset> TeamOf(const std::string& presetId) {
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(presetId);
}

// The level stays at its default here; Action_End fills it in for the rival.
DataBattleRecord::Player PlayerOf(const Ally& ally, int64_t uid, std::string name) {
    DataBattleRecord::Player player{.uid = uid, .nickName = std::move(name)};
    player.battlePower = int64_t(ally.PowerAmount());
    ally.ForEachMember(
        [&](const PartyMember& member) { player.characters.push_back({member.characterId, member.level}); });
    return player;
}

}  // namespace

void CompBattleController_FriendlyPVP::OnAwake() {
    CompBattleController::OnAwake();
    stageTimeLimit = float(Tables().Get_ConfigInt(ConfigId::CampaignMode_TimeLimit));
    _evilNetDataPVPDeck = MyPlayerData().Get<SubPlayerData_FriendlyPVP>().opponentNetDataPVPDeck;
    // Without a deck or its user part an empty user stands in, so the labels are written in either
    // case.
    const NetDataUserBasic rival =
        _evilNetDataPVPDeck && _evilNetDataPVPDeck->userBasic ? *_evilNetDataPVPDeck->userBasic : NetDataUserBasic();
    for (const auto& label : goodPlayerNameTextArray) label->text = MyPlayerData().nickname;
    for (const auto& label : evilPlayerNameTextArray) label->text = rival.nickname;
}

// The rounds

void CompBattleController_FriendlyPVP::Start_Stage() {
    // The later steps read the deck and the first party without asking again, so a match lacking
    // either must not start.
    if (!_evilNetDataPVPDeck || _teamPresetId_List.empty()) return Go_Campaign(WindowId::Empty);
    StartRoutine(CR_Start_Stage(DuelField::MakeStage(SoundId::practice)));
}

void CompBattleController_FriendlyPVP::OnInitEveryStage() {
    const auto join = [this](const std::shared_ptr<Party>& party, Side own, Side enemy) {
        for (const auto& member : party->partyMember_List) {
            member->myAlly = own;
            member->enemyAlly = enemy;
            member->isUser = own == Side::Good;
            member->currentStat.Merge(revisionStat);
        }
        Get_Ally(own)->party_List.push_back(party);
    };
    // party_List keeps the order of the presets, so _goodTeamPresetIndex fits both lists. With
    // three presets the player has parties 0 to 2, while the opponent has just party 0.
    for (const std::string& id : _teamPresetId_List) join(Party::Create(*TeamOf(id)), Side::Good, Side::Evil);
    join(Party::Create(_evilNetDataPVPDeck->netDataTeamPreset), Side::Evil, Side::Good);
    // The pools are made from the sides, so their parties have to be in first.
    for (const Side side : {Side::Good, Side::Evil}) Create_Pool(*Get_Ally(side), 1, NameOf(side));
}

Routine CompBattleController_FriendlyPVP::CR_NextRound() {
    DuelField::Clear();
    // RoundNum is 1 as long as neither index has gone up, so the opening notice belongs to the
    // first round. With one own team fallen it is 1 + 0 + 1 = 2.
    if (RoundNum() == 1) {
        Show(startInfoGo);
        co_await Seconds(firstStartDelay);
        Show(startInfoGo, false);
    }
    Refresh_Point();
    SpawnParty(Side::Good, _goodTeamPresetIndex);
    SpawnParty(Side::Evil, _evilTeamPresetIndex);
    SetHpBar();
    Show(roundInfoGo);
    Write(roundNameText, Text(StringId::Str_UI_BattleControllerLegnedaryBoss_StepTitle, RoundNum()));
    Write(roundNumText, FormatValue(RoundNum()));
    if (damageMeter) {
        damageMeter->Set(GetCompActorList(Side::Good, CharacterType::Uncommon));
        damageMeter->Refresh();
    }
    co_await Seconds(roundStartDelay);
    Show(roundInfoGo, false);
    // CR_Start_Stage has held the stage's time, and it runs from here, together with the weapons,
    // after the delays are over.
    stopStageTime = false;
    for (const Side side : {Side::Good, Side::Evil}) Play_AllWeapon(side);
    co_await Seconds(aiDelay);
}

void CompBattleController_FriendlyPVP::SpawnParty(Side side, int32_t index) {
    const MemberList members = Get_Ally(side)->party_List[size_t(index)]->partyMember_List;
    const bool isGood = side == Side::Good;
    const auto& formations = Tables().Get<SubTable_Formation>();
    // The opponent's own formation is tried first. The player's side, or an id that is not in the
    // table, gets the first formation for its number of dragons.
    const auto* row = isGood ? nullptr : formations.Get_Item(_evilNetDataPVPDeck->netDataTeamPreset.formationId);
    if (!row) row = formations.Get_FirstItem(int32_t(members.size()));
    const Vector3 middle{0, 0, isGood ? goodFormationPosZ : evilFormationPosZ};
    const auto places =
        DuelField::PlacesOf(row ? std::string(row->resourceId) : "", middle,
                            isGood ? Quaternion() : Quaternion::Euler({0, 180, 0}), members.size(), Object());
    for (size_t i = 0; i < members.size(); ++i) {
        // Everybody enters from behind the own line: the player's dragons from a lower z, the
        // opponent's from a higher one.
        const Vector3 from =
            places[i].position + Vector3{0, 0, isGood ? -DuelField::kEntersFrom : DuelField::kEntersFrom};
        DuelField::Bring(*this, members[i], places[i], from, spawnDuration);
    }
}

void CompBattleController_FriendlyPVP::SetHpBar() {
    const auto bar = GetComponent<CompBattleUIPartyHpBar>();
    if (!bar) return;
    bar->goodParty = Get_Ally(Side::Good)->party_List[size_t(_goodTeamPresetIndex)];
    bar->evilParty = Get_Ally(Side::Evil)->party_List[size_t(_evilTeamPresetIndex)];
}

void CompBattleController_FriendlyPVP::Refresh_Point() const {
    DuelField::ShowPoints(goodPointGoArray, _goodTeamPresetIndex);
    DuelField::ShowPoints(evilPointGoArray, _evilTeamPresetIndex);
}

/// A fallen team counts once, also when both fall in one frame. Whose last team falls has lost.
void CompBattleController_FriendlyPVP::OnCompActorDeath(ActorUid uid) {
    const CompActor* actor = CompActor::Get_CompActor(uid);
    if (!actor || !IsPlayingOrPreparing()) return;
    const Side side = actor->GetPartyMember()->myAlly;
    // A reference, so that the increment below changes the index of the fallen side.
    int32_t& index = side == Side::Good ? _goodTeamPresetIndex : _evilTeamPresetIndex;
    const auto& parties = Get_Ally(side)->party_List;
    if (!parties[size_t(index)]->IsAllDeath()) return;
    // With three presets, the fall at index 2 gives 2 + 1 = 3 and the match is lost; at index 1
    // another round follows. The opponent's single party ends it at once, as 0 + 1 = 1.
    if (index + 1 == std::ssize(parties))
        return side == Side::Good ? StageFail(StageFailType::AllDead) : StageSuccess();
    ++index;
    // A round may still be in its delays when the next team falls; left running, it would play on
    // beside the new one.
    StopRoutines("CR_NextRound");
    StartRoutine(CR_NextRound());
}

// The end

Routine CompBattleController_FriendlyPVP::CR_End(bool isWin) {
    Refresh_Point();
    DuelField::Clear();
    // Done before the wait for the result, so the match is recorded however long that window stays
    // open.
    Action_End(isWin);
    resultNames->goodPlayerNameText->text = MyPlayerData().nickname;
    resultNames->evilPlayerNameText->text =
        _evilNetDataPVPDeck->userBasic ? _evilNetDataPVPDeck->userBasic->nickname : "";
    resultDamage->partyMember_List = Get_Ally(Side::Good)->Get_PartyMember_List();
    resultDamage->Show(isWin ? "Win" : "Lose");
    (isWin ? resultNames->evilPlayerNameAnimator : resultNames->goodPlayerNameAnimator)->Play("Lose");
    co_await UntilHidden(resultDamage);
    Go_Campaign(WindowId::Empty);
}

void CompBattleController_FriendlyPVP::Action_End(bool isWin) {
    const NetDataUserBasic rival = _evilNetDataPVPDeck->userBasic.value_or(NetDataUserBasic());
    ActionItem_FriendlyPVP_End action;
    DataBattleRecord& record = action.dataBattleRecord;
    record.goodPlayer = PlayerOf(*Get_Ally(Side::Good), MyPlayerData().uid, MyPlayerData().nickname);
    record.evilPlayer = PlayerOf(*Get_Ally(Side::Evil), rival.uid, rival.nickname);
    record.evilPlayer.level = rival.starLoadPoint;
    record.isWin = isWin;
    record.elapsedTime = stageElapsedTime;
    record.utcTime = JTimer::Instance()->Get_UTCNow();
    // The last figure is the rival's power minus the player's, so it is above zero against a
    // stronger opponent: 1200 - 1000 = 200.
    JAnalytics::Instance()->FriendlyPVP(isWin, stageElapsedTime,
                                        record.evilPlayer.battlePower - record.goodPlayer.battlePower);
    JAction::Run(action);
}

void CompBattleController_FriendlyPVP::GiveUp() { AskToGoBack(WindowId::Empty); }
