/*
 * Plays one attack from the aim to the reward. CR_Attack awaits the gauge, the throw, the server's
 * answer and the hits in turn, while the flight, the hits and their bursts run as routines of
 * their own beside it. Those side routines take an ActorRef and test it again after waiting, since
 * the dragon may have gone meanwhile. The timing constants tie them together: CR_ShowHits does not
 * await the hits but waits for as long as their bullets take.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Util/Device/Vibration.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/DOduradira/Util/Scene/QVExtension.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Attack.h"
#include "client/data/player/battles/TargetStores.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/modes/CompGUIPop_AttackReward.h"
#include "engine/Effect.h"
#include "engine/Motion.h"

// The throw, what the server makes of it, and how that looks.

namespace {

constexpr int32_t kPerfectBullets = 10, kBullets = 5, kBulletsWithGems = 3;
constexpr double kBetweenBullets = 0.15, kSeeRefusal = 1;  // seconds
constexpr float kFlight = 0.45f;

// Every state other than a perfect attack or a full shielding gets the words for an incomplete
// shield.
std::string_view WordsFor(ReasonDetail::eAttackState state) {
    switch (state) {
        case ReasonDetail::eAttackState::PerfectAttack: return StringId::Str_UI_BattleControllerAttackAll_Attacked;
        case ReasonDetail::eAttackState::AllShielded: return StringId::Str_UI_BattleControllerAttackAll_Use_Shield;
        default: return StringId::Str_UI_BattleControllerAttackAll_Shield_Incomplete;
    }
}

/// The places of some bullets among them all.
std::vector<int32_t> DrawBullets(int32_t count, int32_t all) {
    // A repeated number is drawn again, so the places all differ. The smaller of the two counts
    // bounds the loop, which could otherwise never find enough different numbers. With count 3 and
    // all 5 it gives three different places; with count 0 the list stays empty.
    std::vector<int32_t> bullets;
    while (std::ssize(bullets) < std::min(count, all)) {
        const int32_t drawn = QVCommon::Rand(0, all);
        if (std::ranges::count(bullets, drawn) == 0) bullets.push_back(drawn);
    }
    return bullets;
}

}  // namespace

Routine CompBattleController_Attack::CR_Attack(ActorRef actor) {
    SetInformation({});
    if (m_hudCenterEffParti) m_hudCenterEffParti->SetActive(false);
    Hide(m_TargetChangeButton);
    // The labels go one after another, 0.05 seconds apart, so five of them take a quarter of a
    // second before the view moves.
    for (FxRef& label : attackDetailInfoUIList) {
        label.Release();
        co_await Seconds(0.05);
    }
    Zoom(actor->Object().Position(), 0.65f, 1);
    Show(m_targetingAttackUI);
    // Who has closed the game on a throw finds it made.
    const AcornThrow made = UserSettings::acornThrow.Value();
    // Set from the saved throw before the gauge is considered. With None saved it is false, and
    // only then is the gauge awaited.
    m_isPerfectAttack = made == AcornThrow::Perfect;
    if (made == AcornThrow::None) co_await UpdateGuage();
    co_await CR_Throw(actor);

    const auto answer = co_await Ask<PacketEnum::UserAttack>(Report(*actor));
    // Any answer, a refusal too, uses up the saved throw. Without an answer the setting stays as
    // it is, so a throw saved there is found again and the gauge is skipped next time.
    if (answer.IsAnswered()) {
        UserSettings::acornThrow.SetValue(AcornThrow::None);
        Preferences::Save();
    }
    if (!answer) {
        // With no answer it is unknown whether the server took the attack, so it counts as played.
        // A clear refusal does not count.
        if (!answer.IsAnswered()) CountAsPlayed();
        co_await RealSeconds(kSeeRefusal);
        co_return co_await CR_StageFail();
    }
    CountAsPlayed();
    co_await CR_ShowHits(*answer);
    TutorialManager::ClearQuest(eTutorialQuest::Attack, 1);
    co_await Seconds(1);
    SetInformation({});
    m_rewardPop->Show(*answer);
    co_await CR_StageSuccess();
}

ReqDragonAttack CompBattleController_Attack::Report(const CompActor& chosen) const {
    ReqDragonAttack request;
    request.targetUid = Rival()->uid;
    request.isBot = Rival()->isBot;
    // The list must follow the same rule as the animation in CR_Throw: all dragons only for a
    // perfect throw that IsAllDragonAttack allows, else the chosen one.
    request.evoSetId = DragonsToHit(chosen);
    request.plunderId = Target().RevengeId();
    request.isPerfect = m_isPerfectAttack;
    request.isTutorial = TutorialManager::GetQuest() == eTutorialQuest::Attack;
    return request;
}

Routine CompBattleController_Attack::CR_Throw(ActorRef actor) {
    // A perfect throw alone plays "perfect"; "skill" needs IsAllDragonAttack as well. The same
    // flag sends the view to the middle of the team instead of to the chosen dragon.
    const bool hitsAll = m_isPerfectAttack && IsAllDragonAttack();
    Show(m_ActionFeedback);
    m_ActionFeedback->Play(hitsAll ? "skill" : m_isPerfectAttack ? "perfect" : "success");
    Hide(finger_obj, m_targetingAttackUI);
    co_await Seconds(1);
    co_await m_attackMachine->Play("attack_start");
    m_attackMachine->Play("attack_idle", {.loop = true});
    JAudio::Instance()->PlaySFX(SoundId::launch);
    // The animation's "release" event starts the flight, so acorn leaves in step with the machine.
    // The flight is started, not awaited, because this is a plain callback, and the dragon is
    // tested again since it may have gone during the wait.
    const auto letFly = [this, actor](std::string_view event) {
        if (event == "release" && acorn && actor) StartRoutine(CR_Fly(actor->Object().Position()));
    };
    co_await m_attackMachine->PlayQueue(
        {m_isPerfectAttack ? "attack_end_perfect" : "attack_end_normal", "attack_before"},
        {.onNotication = {this, letFly}});
    Hide(m_attackMachine);  // it would stay before the nest, which comes near
    Zoom(hitsAll ? MiddleOfTeam() : actor->Object().Position(), hitsAll ? 0.5f : 0.02f, 0.3f);
}

Routine CompBattleController_Attack::CR_Fly(Vector3 place) {
    Show(acorn);
    co_await DoAnchorJump(acorn->Object(), JUI_WorldToCanvasCoord::WorldToCanvsCoord(place), 200, 1, kFlight);
    Hide(acorn);
}

std::vector<std::string> CompBattleController_Attack::DragonsToHit(const CompActor& chosen) const {
    std::vector<std::string> dragons;
    if (!m_isPerfectAttack || !IsAllDragonAttack()) return {std::string(chosen.GetPartyMember()->EvoSetId())};
    // Sides are not looked at here, so this counts on the enabled actors being the rival's
    // dragons.
    for (const CompActor* actor : CompActor::Enabled()) dragons.emplace_back(actor->GetPartyMember()->EvoSetId());
    return dragons;
}

Routine CompBattleController_Attack::CR_ShowHits(ResUserAttack answer) {
    // An answer without details becomes an empty one: no hits are started, but the wait and the
    // words still follow.
    const ReasonDetail detail = answer.reasonDetail.value_or(ReasonDetail());
    const int32_t bullets = answer.isPerfect ? kPerfectBullets : kBullets;
    bool isHost = true;
    for (const ReasonAttackInfo& hit : detail.attackInfos) {
        CompActor* actor = CompActor::Find_CompActor(hit.attackedDragon);
        if (!actor) continue;
        // The exchange gives isHost to the first hit whose dragon is found and false to the rest.
        // As missing dragons are skipped before it, they cannot take the role away.
        StartRoutine(CR_Attacked(actor, hit.usingShield, bullets, detail.attackInfos.size() == 1,
                                 std::exchange(isHost, false), answer.gemBonus > 0));
    }
    // As long as the bullets started above need: 10 × 0.15 = 1.5 seconds for a perfect answer, 5 ×
    // 0.15 = 0.75 otherwise.
    co_await Seconds(bullets * kBetweenBullets);
    JAudio::Instance()->PlaySFX(SoundId::blow);
    SetInformation(Text(WordsFor(detail.GetAttackState()), Rival()->nickname));
}

Routine CompBattleController_Attack::CR_Attacked(ActorRef actor, bool isShielded, int32_t bulletCnt, bool zoomIn,
                                                 bool isHost, bool showGem) {
    const std::vector<int32_t> withGems = DrawBullets(showGem ? kBulletsWithGems : 0, bulletCnt);
    for (int32_t bullet = 0; bullet < bulletCnt; ++bullet) {
        // Tested for each bullet, as every round ends in a wait.
        if (!actor) co_return;
        const Vector3 aside = QVCommon::GetRandomDirection() * QVCommon::Rand(0.8f);
        ShowEffect(isShielded ? m_fireFailFX : m_fireSuccessFX, actor->Object(),
                   {.scale = QVCommon::Rand(0.5f, 1.8f), .offset = aside});
        // One shield is enough for the whole volley, so it comes with the first bullet only.
        if (isShielded && bullet == 0) StartRoutine(ShowShield(actor, zoomIn));
        StartRoutine(
            ShowGoldFX(actor->Object().Position(), isShielded, isHost, std::ranges::count(withGems, bullet) > 0));
        co_await Seconds(kBetweenBullets);
    }
    if (isShielded || !actor) co_return;
    PartyMember& member = *actor->GetPartyMember();
    // A shielded dragon keeps its count. Otherwise a perfect attack sets the maximum at once and a
    // normal one adds 1. The count must change before ChangeState is called.
    member.wasAttackCount = m_isPerfectAttack ? PartyMember::MaxAttackCount() : member.wasAttackCount + 1;
    actor->ChangeState();
}

Routine CompBattleController_Attack::ShowShield(ActorRef actor, bool isZoom) {
    co_await Seconds(0.2);
    if (!actor) co_return;
    ShowEffect(m_shieldFX, actor->Object());
    co_await Seconds(0.3);
    if (isZoom && actor) Zoom(actor->Object().Position(), 0.03f, 0.3f);
}

Routine CompBattleController_Attack::ShowGoldFX(Vector3 position, bool isBlock, bool isHost, bool showGem) {
    co_await Seconds(0.2);
    // Only one dragon's bullets sound, vibrate and shake the camera; with several hit at once
    // these would otherwise pile up.
    if (isHost) {
        JAudio::Instance()->PlaySFX(isBlock ? SoundId::blocked : SoundId::shield_break);
        QVVibration::Vibrate(10, 0.7f, 0.5f);
        CameraShake(QVCommon::Rand(1.f, 5.f));
    }
    Burst(m_goldEffs, isBlock ? "spill-few" : "spill-gold", position);
    if (showGem) Burst(m_gemEffs, "spill-gems", position);
}
