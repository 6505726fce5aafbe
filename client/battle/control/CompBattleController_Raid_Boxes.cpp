/*
 * Plays out what the server has already decided, so chance here touches only the show and not the
 * reward. CR_BeginGame goes through the boxes: CR_Attack lets the keeper strike, starts the
 * dragon's clip and the gold, and brings him back to his place. After the last one either
 * CR_OpenFinalBox presents the final reward or CR_GetThrownOut has the dragon chase him off, and
 * then the result popup opens. Blows and openings are timed by events in the animations, with a
 * time limit in case one doesn't come.
 */
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Util/Device/Vibration.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/DOduradira/Util/Scene/QVExtension.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/control/CompBattleController_Raid.h"
#include "client/battle/control/InGameConfig.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/labels/CompInGameGUIHitDamage.h"
#include "client/ui/modes/CompGUIPop_AttackReward.h"
#include "engine/Effect.h"
#include "engine/Figure.h"

// The boxes, one after another, and what comes of waking the dragon.

namespace {

constexpr float kStepToBox = 37;                       // metres before the dragon's place
constexpr float kLongestClip = 4;                      // seconds that a missing event may hold him up
constexpr float kBombFlight = 1.2f, kBombFuse = 0.8f;  // seconds
// The grades that have a coin effect of their own, named hoard- and the number.
constexpr std::array kGrades{0, 1, 2, 3, 99};

}  // namespace

Routine CompBattleController_Raid::CR_BeginGame(ResRaidResult response) {
    // With 0 the dragon never seems to wake, so a raid that plays by itself isn't held up by it.
    m_fakeCnt = IsAutoMode() ? 0 : QVCommon::Rand(2, 5);
    const std::vector<RaidBoxInfo>& boxes = response.rewardItems;
    for (size_t i = 0; i < boxes.size(); ++i) {
        // The knock for the first box has already been given in CR_Begin, before the server was
        // asked.
        if (i > 0) co_await CR_AwaitKnock(0);
        const bool isLast = i + 1 == boxes.size();
        // Three boxes and a final reward give Between, Between, BeforeRelic; without the reward
        // the third is Last. A single box is the last one at once.
        const BoxPlace place = !isLast                ? BoxPlace::Between
                               : response.finalReward ? BoxPlace::BeforeRelic
                                                      : BoxPlace::Last;
        co_await CR_Attack(boxes[i], place, boxes.size() == 1);
    }
    if (response.finalReward)
        co_await CR_OpenFinalBox(*response.finalReward);
    else
        co_await CR_GetThrownOut();
    // Must be open before CR_StageSuccess, which waits for it to be hidden.
    m_resultPopup->Show(response);
    co_await CR_StageSuccess();
}

// One box

Routine CompBattleController_Raid::CR_Swing() {
    QVTamer& keeper = Keeper();
    // Stops short of the dragon: with the dragon at z = 60 he runs to 23.
    co_await MoveTo(keeper.Object(), {0, 0, m_goldDragonAnim->Object().Position().z - kStepToBox}, 0.2f);
    WaitForSignal hit;
    keeper.PlayQueue({"i_hammer", "i_idle"}, true, {&hit, [&hit](std::string_view) { hit.TrueSignal(); }});
    // Goes on at the blow itself and not at the end of the clip, so sound, shaking and gold fall
    // together with it.
    co_await hit.Wait(kLongestClip);
    JAudio::Instance()->PlaySFX(SoundId::hammer);
}

Routine CompBattleController_Raid::CR_StepBack() {
    CameraShake(3);
    if (m_hitFX) SpawnFx(m_hitFX, Keeper().Object().Position() + Vector3{0, 0, 12});
    // The blow comes before the clip is over; without this wait he would slide back still
    // swinging.
    co_await Until([this] { return !Keeper().IsPlaying("i_hammer"); });
    co_await MoveTo(Keeper().Object(), m_tamerPos, 0.2f);
}

Routine CompBattleController_Raid::CR_Attack(RaidBoxInfo boxInfo, BoxPlace place, bool isCri) {
    co_await CR_Swing();
    const std::string waking = PlayBox(place);
    Show(m_criticalObj, isCri && place != BoxPlace::Between);
    // Isn't awaited: the coins fall while the keeper steps back.
    StartRoutine(CR_SpillGold(boxInfo, place));
    co_await CR_StepBack();
    // The next arrow appears only after the dragon has settled again.
    co_await Until([=, this] { return !m_goldDragonAnim->IsPlaying(waking); });
    Hide(m_goldNoti);
}

/// The clip in which the dragon seems to wake, for which the next knock waits; mostly none.
std::string CompBattleController_Raid::PlayBox(BoxPlace place) {
    // The last box has clips of its own, after which the dragon stays in last_reward_idle until
    // the ending takes over.
    if (place != BoxPlace::Between) {
        m_goldDragonAnim->PlayQueue({"last_reward_start", "last_reward_idle"}, true);
        return {};
    }
    const int32_t luck = QVCommon::Rand(0, 100);
    // With pretences left, luck 50 opens plainly, 85 plays box_open_1 and 95 box_open_2. Once
    // m_fakeCnt is used up, 85 and 95 open plainly too.
    const bool seemsToWake = luck >= 80 && m_fakeCnt > 0;
    if (seemsToWake) --m_fakeCnt;
    const char* opening = !seemsToWake ? "box_open_0" : luck < 90 ? "box_open_1" : "box_open_2";
    m_goldDragonAnim->PlayQueue({opening, "box_idle"}, true);
    return seemsToWake ? opening : "";
}

/// The counter counts when the first coin has come down.
Routine CompBattleController_Raid::CR_SpillGold(RaidBoxInfo box, BoxPlace place) {
    // A box without an item holds no gold, though it may still bring gems.
    const int64_t gold = box.item ? box.item->cnt : 0;
    const Vector3 place3 = m_goldDragonRewardBone->Position();
    if (std::ranges::count(kGrades, box.grade) > 0) _goldEffect = fmt::format("hoard-{}", box.grade);
    QVVibration::Vibrate(20, 0.7f, 0.5f);
    const Playing coins = Burst(m_goldFXs, _goldEffect, place3);
    if (box.gemCnt > 0) Burst(m_gemFXs, "hoard-gems", place3);
    ShowAmount(gold);
    co_await coins.Until("first");
    // Before the final box the counter is set to the announced total instead of being added up. If
    // the boxes have come to 700 of 1000, it still ends at 1000 with a full gauge.
    m_currentGoldReward = place == BoxPlace::BeforeRelic ? m_totalGoldReward : m_currentGoldReward + BigInt(gold);
    m_currentAssetValue->SetValue(m_currentGoldReward);
    const double total = m_totalGoldReward.ToDouble();
    // A total of 0 leaves the gauge empty instead of dividing by it.
    SetValue(m_rewardGauge, total > 0 ? float(m_currentGoldReward.ToDouble() / total) : 0, 0.1f, false);
}

void CompBattleController_Raid::ShowAmount(int64_t gold) {
    const Ref<JPoolObject> number = m_damageUI ? JPool::Instance()->Spawn(m_damageUI) : nullptr;
    if (!number) return;
    const InGameConfig& config = InGameConfig::Instance();
    // x and y of each offset are the two ends of a range. The random shift keeps the amounts of
    // successive boxes from landing on the same spot.
    const Vector3 aside{QVCommon::Rand(config.damageXOffset.x, config.damageXOffset.y), 1,
                        QVCommon::Rand(config.damageYOffset.x, config.damageYOffset.y)};
    number->GetComponent<JUI_WorldToCanvasCoord>()->Init(m_goldDragonRewardBone, aside,
                                                         JInGameGUICanvas::InGameGUILayerType::InGameGUI2);
    number->GetComponent<CompInGameGUIHitDamage>()->Set_Damage(double(gold));
    // Makes it the last of its siblings, so that a new amount is drawn over the older ones.
    number->Object().SetSiblingIndex(INT32_MAX);
}

// The end

Routine CompBattleController_Raid::CR_OpenFinalBox(RaidBoxInfo box) {
    // The box from before must have finished its clip, or the arrow would point at a bone that is
    // still moving.
    co_await Until([this] { return !m_goldDragonAnim->IsPlaying("last_reward_start"); });
    // The second kind of arrow marks the final box.
    co_await CR_AwaitKnock(1);
    co_await CR_Swing();
    if (box.gemCnt > 0) Burst(m_gemFXs, "hoard-gems", m_goldDragonRewardBone->Position());
    CameraShake(15);
    QVVibration::Vibrate(20, 1, 0.8f);
    const SubTableItem_Item* item = box.item ? box.item->GetSubTableItem() : nullptr;
    const std::string clip = item && item->type == eItemType::Egg ? "superbox_open2" : "superbox_open";
    WaitForSignal opened;
    m_goldDragonAnim->Play(clip, false, {&opened, [&opened](std::string_view) { opened.TrueSignal(); }});
    // Runs beside the opening, so that the treasure doesn't wait for the keeper; the handle is
    // awaited further down, so he is back in place before this routine ends.
    const RoutineHandle back = StartRoutine(CR_StepBack());
    co_await opened.Wait(kLongestClip);

    const auto figure = m_goldDragonAnim->Object().GetComponentInChildren<Figure>();
    Layout layout = m_lastRewardTran->GetLayout();
    // Read after the opening, when the pivot has reached the place from which the reward should
    // spring.
    layout.offset = JUI_WorldToCanvasCoord::WorldToCanvsCoord(figure->Part("lastBoxPivot")->Position());
    m_lastRewardTran->SetLayout(layout);
    Show(m_lastRewardTran);
    // Grows from the zero size that PrepareFinalReward gave it, during the jump.
    ScaleTo(m_lastRewardTran, Vector3::kOne, 0.2f);
    co_await DoAnchorJump(m_lastRewardTran, {}, 200, 1, 1);
    JAudio::Instance()->PlaySFX(SoundId::steal);
    co_await Seconds(1.5);
    co_await back;
    co_await Until([this, clip] { return !m_goldDragonAnim->IsPlaying(clip); });
}

/// The dragon wakes after all.
Routine CompBattleController_Raid::CR_GetThrownOut() {
    WaitForSignal thrown;
    m_goldDragonAnim->PlayQueue(
        {QVCommon::RandRatio(50) ? "wake_up_start_1" : "wake_up_start_2", "wake_up_attack", "wake_up_idle"}, true,
        {&thrown, [&thrown](std::string_view) { thrown.TrueSignal(); }});
    co_await thrown.Wait(kLongestClip);

    GameObject& bomb = m_goldDragonBombAnim->Object();
    GameObject& keeper = Keeper().Object();
    // The bomb leaves from the dragon's fire, and is placed there before it becomes visible.
    bomb.SetPosition(m_goldDragonAnim->Object().GetComponentInChildren<Figure>()->Part("fireBone")->Position());
    bomb.SetActive(true);
    m_goldDragonBombAnim->Play("bomb_throw", true);
    const Vector3 feet = keeper.GetComponentInChildren<Figure>()->Object().Position() + keeper.Forward() * 2;
    DOJump2D(bomb, {-feet.x, feet.y, feet.z}, 15, 1, kBombFlight);
    // The fuse is shorter than the flight: after 0.8 of 1.2 seconds, two thirds of the way, the
    // bomb bursts in the air before the keeper.
    co_await Seconds(kBombFuse);
    if (m_bombFX) SpawnFx(m_bombFX, bomb.Position(), {}, {.scale = Vector3::kOne * 3});
    bomb.SetActive(false);
    CameraShake(15);
    const Ref<GameObject> body = keeper;
    // Three turns of 0.3 seconds each, not awaited, so he spins for 0.9 of the second in which he
    // is flung out to the left. The tween holds a Ref of its own to his body.
    Tween({body, [body](float share) { body->SetLocalRotation(Quaternion::Euler({0, -360 * share, 0})); }}, 0.3f,
          {.ease = Ease::Linear, .times = 3});
    co_await MoveTo(keeper, {0, 0, -100}, 1);
}
