/*
 * Runs a raid up to the moment when the first box is struck. OnAwake sets up screen and buttons,
 * Start_Stage builds the cave, and OnStagePlayBeforeBeforeFadeIn starts CR_Begin, which loads the
 * dragon, plays the intro, awaits a knock and asks the server. A good answer goes on to
 * CR_BeginGame. Taps and the auto mode both reach the routines through tourchSignal, and
 * m_openLock decides whether a knock counts at the moment. Without a rival the raid turns straight
 * back through CR_StageFail.
 */
#include "client/battle/control/CompBattleController_Raid.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Services/SoundId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompGroundFieldCamera.h"
#include "client/battle/field/CompSkyFieldCamera.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/battles/TargetStores.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/modes/CompGUIPop_AttackReward.h"
#include "client/ui/modes/CompGUIPop_Revenge.h"
#include "engine/Effect.h"
#include "engine/Figure.h"
#include "engine/view/Camera.h"

COMPONENT(CompBattleController_Raid, BattleOrder::kMode);

namespace {

constexpr float kMetresHigh = 30;  // of the cave that are seen
constexpr float kTamerSize = 1.8f, kModelSize = 3, kBodySize = 0.75f;
constexpr int32_t kBeforeBoxes = 11;  // which his hammer strikes
constexpr Vector3 kFromMiddleToFloor{5.4f, 0, 0};
// Indexed by the grade of the final reward less one, see PrepareFinalReward.
constexpr std::array FINAL_REWARD_IMG{"raid_treasure_0", "raid_treasure_1", "raid_treasure_2"};

const SubPlayerData_RaidInfo& Hoard() { return MyPlayerData().Get<SubPlayerData_RaidInfo>(); }

Ref<QVAnimation> MakeModel(const Ref<GameObject>& original, Vector3 place) {
    const Ref<GameObject> model = Instantiate(original, place, {});
    model->SetLocalScale(Vector3::kOne * kModelSize);
    return model->GetComponent<QVAnimation>();
}

}  // namespace

CompBattleController_Plunder::Ways CompBattleController_Raid::AutoWays() const {
    return {ClanSkillEffectType::AutoRaid, UserSettings::useRaidAutoMode, StringId::Str_ToastMsg_AutoRaid_Activated,
            StringId::Str_ToastMsg_AutoRaid_Deactivated};
}
const TargetStore& CompBattleController_Raid::Target() const { return Hoard(); }
const NetDataUserBasic* CompBattleController_Raid::Rival() const { return Hoard().Get(); }

void CompBattleController_Raid::OnAwake() {
    CompBattleController_Plunder::OnAwake();
    SeeClosely();
    // All of these start hidden and are shown by the routine that needs them, for instance
    // m_rewardRoot by CR_Intro and m_hitButton by CR_AwaitKnock.
    Hide(m_resultPopup, m_usingMultiPleTicket, m_arrowTran, m_rewardRoot, m_lastRewardTran, m_criticalObj, m_goldNoti,
         m_revengePop, m_RaidStartButton, m_hitButton, m_goldFXs, m_gemFXs);
    m_RevengeText->text = Text(StringId::Str_UI_PopRevenge_Title);
    m_RevengeButton->onClick.Add(this, [this] { OpenTargets(m_revengePop); });
    // Another target can't be chosen in the tutorial, nor when the raid plays by itself.
    Show(m_RevengeButton, !Hoard().IsTutorial() && !IsAutoMode());
    m_RaidStartText->text = Text(StringId::Str_UI_PopRevenge_Raid_Start);
    m_RaidStartButton->onClick.Add(this, [this] {
        if (_inited) Hide(m_RaidStartButton, m_RevengeButton);
    });
    m_hitButton->onClick.Add(this, &CompBattleController_Raid::Knock);
    SetArrowType(0);
}

void CompBattleController_Raid::SeeClosely() {
    const CompSkyFieldCamera& sky = *View().SkyFieldCamera();
    for (const Ref<Camera>& camera : {sky.mainCamera, sky.inGameGUICamera, sky.inGameGUI2Camera}) {
        // An orthographic size is half the height of the view, so 30 metres become 15. All three
        // cameras get the same size, or what they draw would no longer lie together.
        camera->orthographicSize = kMetresHigh / 2;
    }
    // Comes after the sizes are set, so that the refresh works with the new ones.
    View().RefreshViewPort();
}

void CompBattleController_Raid::OnDestroy() {
    // LoadGoldDragonModel instantiated these two, so this controller has to destroy them. They are
    // still null if the raid ended before that, as it does without a rival.
    for (const auto& model : {m_goldDragonAnim, m_goldDragonBombAnim}) {
        if (model) Destroy(model->Object());
    }
    CompBattleController_Plunder::OnDestroy();
}

// The keeper

const DataGoddessCloth* CompBattleController_Raid::GetTamerCloth(AllyFlagsType) const {
    // The side doesn't matter: the player's own dressed cloth is used for whichever is asked.
    return MyPlayerData().Get<SubPlayerData_GoddessCloth>().DressedDataCloth();
}

/// Both wait hidden.
void CompBattleController_Raid::LoadTamer() {
    CompBattleController_Plunder::LoadTamer();
    const float middle = CompBattleGameCamera_SkyAndGround::AllayDragonLimmitPosition().Center().x;
    float away = -10;
    for (const Ref<QVTamer>& tamer : Tamers()) {
        tamer->StopMove();
        // The exchange gives the first tamer z = -10 and leaves -40 behind for each one after him.
        // The first is the Keeper, whom CR_Intro later brings to the door.
        tamer->Object().SetLocalPosition({middle, 0, std::exchange(away, -40)});
        tamer->Object().SetLocalScale(Vector3::kOne * kTamerSize);
        if (const auto body = tamer->Object().GetComponentInChildren<Figure>()) {
            body->Object().SetLocalPosition(kFromMiddleToFloor);
            body->Object().SetLocalScale(Vector3::kOne * kBodySize);
            body->order = kBeforeBoxes;
        }
        tamer->Object().SetActive(false);
    }
}

// The stage

void CompBattleController_Raid::Start_Stage() {
    stageIndex = 0;
    // The stage data is made by hand with just a map and its music.
    const auto cave = std::make_shared<SubTableItem_StageData>();
    cave->map = "BG_Raid";
    cave->bgmIdx = SoundId::raid;
    StartRoutine(Rival() ? CR_Start_Stage(cave) : CR_StageFail());
}

void CompBattleController_Raid::OnBattleAwake() {
    for (const auto& original : {m_damageUI, m_bombFX, m_portalFX, m_hitFX}) {
        // One instance each is made beforehand, so that the first use needn't create it in the
        // middle of the raid. Prefabs that aren't set are passed over, as the places that spawn
        // them check again.
        if (original) JPool::Instance()->Create_Pool(original, 1);
    }
}

void CompBattleController_Raid::OnInitEveryStage() {
    ShowRival(StringId::Str_UI_BattleControllerRaid_UserName);
    m_rewardGauge->value = 0;
    // The amount is written out with separators, so 1234567 reads 1,234,567 rather than being
    // shortened.
    m_currentAssetValue->TextSetting = {.useSimpleNum = false, .format = "{0:N0}"};
    m_currentAssetValue->SetText(BigInt(), true);
}

void CompBattleController_Raid::OnStagePlayBeforeBeforeFadeIn() {
    _inited = true;
    // Has to be set before CR_Begin, which zooms to it and walks the keeper there; CR_StepBack
    // returns him to it after each box. On this field z runs from left to right, so he stands 10
    // from the left edge.
    m_tamerPos = {0, -3, CompBattleGameCamera_SkyAndGround::Left() + 10};
    StartRoutine(CR_Begin());
    if (IsAutoMode()) StartRoutine(CR_AutoClick());
}

void CompBattleController_Raid::OnStageBeginPlay() {
    if (const auto ground = View().GroundFieldCamera()) ground->Set_Speed(0);
    if (m_beinAnimator) m_beinAnimator->Play("begin");
}

// Knocking

void CompBattleController_Raid::Knock() {
    // A knock that comes while the lock is on is dropped and not kept, so hasty taps don't open
    // the next box in advance.
    if (!m_openLock) tourchSignal.TrueSignal();
}
void CompBattleController_Raid::OnClickRewardButton(int32_t) {
    // In auto mode CR_AutoClick does the knocking.
    if (!IsAutoMode()) Knock();
}

Routine CompBattleController_Raid::CR_AutoClick() {
    for (;; co_await NextFrame()) {
        // The continue still passes through NextFrame, so waiting for the lock to open doesn't
        // stall the game.
        if (m_openLock) continue;
        // Leaves the arrow on screen for a moment before the knock.
        co_await Seconds(0.2);
        tourchSignal.TrueSignal();
    }
}

void CompBattleController_Raid::SetArrowType(size_t index) { ShowOnly(m_arrowTypes, index); }

/// The arrow points at the box meanwhile.
Routine CompBattleController_Raid::CR_AwaitKnock(size_t arrow) {
    // Everything is in place before the lock opens, and the lock closes again as soon as the
    // signal has come. One call thus takes one knock, and those during the blow are ignored by
    // Knock.
    SetArrowType(arrow);
    Layout layout = m_arrowTran->GetLayout();
    // The bone's place on the field is turned into canvas units, then raised by 50 so that the
    // arrow doesn't cover the box.
    layout.offset = JUI_WorldToCanvasCoord::WorldToCanvsCoord(m_goldDragonRewardBone->Position()) + Vector2{0, 50};
    m_arrowTran->SetLayout(layout);
    Show(m_arrowTran);
    Show(m_hitButton);
    m_openLock = false;
    co_await tourchSignal.Wait();
    m_openLock = true;
    Hide(m_arrowTran);
}

// Into the cave

void CompBattleController_Raid::LoadGoldDragonModel() {
    using Camera = CompBattleGameCamera_SkyAndGround;
    m_goldDragonAnim = MakeModel(m_goldDragonPrefab, {Camera::Bottom(), 0, Camera::Right()});
    // Arrow, coins and amounts all take their place from this bone, so it must be found before the
    // first CR_AwaitKnock.
    m_goldDragonRewardBone = m_goldDragonAnim->Object().GetComponentInChildren<Figure>()->Part("boxPivot");
    // Its place doesn't matter yet: CR_GetThrownOut moves it to the dragon's fire before showing
    // it.
    m_goldDragonBombAnim = MakeModel(m_goldDragonBombPrefab, {});
    Hide(m_goldDragonAnim, m_goldDragonBombAnim);
}

Routine CompBattleController_Raid::CR_Begin() {
    LoadGoldDragonModel();
    co_await CR_Intro();
    Hide(m_criticalObj);
    co_await CR_AwaitKnock(0);
    // The request below names this rival, so from the first knock on he can't be exchanged for
    // another.
    Hide(m_RevengeButton);

    const bool isLesson = TutorialManager::GetQuest() == eTutorialQuest::Raid;
    ReqRaidResult request;
    request.targetUid = Rival()->uid;
    request.isBot = Rival()->isBot;
    request.plunderId = Target().RevengeId();
    request.tutorialIdx = isLesson ? TutorialManager::GetActionIdx(true) : 0;
    const auto answer = co_await Ask<PacketEnum::RaidResult>(std::move(request));
    if (!answer) {
        // Without a readable answer the server may have paid all the same, so the portal counts as
        // used. A refusal that did arrive leaves it open. Either way the raid ends here, before
        // any box is opened.
        if (!answer.IsAnswered()) CountAsPlayed();
        co_return co_await CR_StageFail();
    }
    CountAsPlayed();
    if (isLesson) {
        TutorialManager::SetNextStepPause(true);
        TutorialManager::ClearQuest(eTutorialQuest::Raid, 1);
    }
    if (answer->finalReward) PrepareFinalReward(*answer->finalReward);
    co_await CR_BeginGame(*answer);
}

void CompBattleController_Raid::PrepareFinalReward(const RaidBoxInfo& reward) {
    // Starts at no size, since CR_OpenFinalBox lets it grow to full size once the box is open.
    m_lastRewardTran->SetLocalScale({});
    // A reward without an item isn't an egg and gets a treasure picture.
    const SubTableItem_Item* item = reward.item ? reward.item->GetSubTableItem() : nullptr;
    const bool isEgg = item && item->type == eItemType::Egg;
    Show(m_lastRewardEggImg, isEgg);
    Show(m_lastRewardImg, !isEgg);
    if (isEgg) m_lastRewardEggImg->ShowNamed(JResources::LoadTexture(item->icon, Object()));
    // Grades 1 to 3 pick pictures 0 to 2. Others are clamped: grade 0 gives -1 and so picture 0,
    // grade 7 gives 6 and so picture 2.
    const auto look = size_t(std::clamp<int32_t>(reward.grade - 1, 0, std::ssize(FINAL_REWARD_IMG) - 1));
    m_lastRewardImg->picture = ResourceManager::Get_Sprite(FINAL_REWARD_IMG[look]);
}

Routine CompBattleController_Raid::CR_Intro() {
    using View = CompBattleGameCamera_SkyAndGround;
    // The alias View hides the method of the same name in here, which is why the method is called
    // through this.
    const Vector3 middle = View::Center();
    Show(m_goldDragonAnim);
    m_goldDragonAnim->Play("box_idle", true);
    // Looks at the spot where the keeper will stop, before he has come through the door.
    this->View().SetZoom(m_tamerPos, 0.15f, 0.01f);
    co_await Seconds(0.5);
    const Vector3 door{0, 0, View::Left() + 5};
    if (m_portalFX) SpawnFx(m_portalFX, door);
    co_await Seconds(0.8);
    Keeper().Object().SetLocalPosition(door);
    Keeper().Object().SetActive(true);
    Keeper().PlayQueue({"i_idle"}, true);
    co_await Seconds(0.5);
    // From the door, 5 from the left edge, to his resting place at 10.
    co_await MoveTo(Keeper().Object(), m_tamerPos, 0.5f);
    co_await Seconds(1);
    // Swings over to the dragon's side, at the right edge, while the total is counted; afterwards
    // the view returns to the middle.
    this->View().SetZoom({0, 0, View::Right() - 20}, 0.1f, 1);
    co_await Seconds(2);
    Show(m_rewardRoot);
    co_await CR_CountTotal();
    this->View().SetZoom(middle, 0.5f, 0.3f);
    co_await Seconds(0.4);
}

/// What a single ticket would bring, and then so many times that.
Routine CompBattleController_Raid::CR_CountTotal() {
    // At least 1, as the total is divided by it. With 3 tickets and 30000 gold the label counts up
    // to 10000, then x3 appears and it goes on to 30000.
    const int32_t tickets = std::max(Hoard().TicketCnt(), 1);
    m_totalGoldReward = Hoard().RewardGold();
    const BigInt perTicket = m_totalGoldReward / tickets;
    m_usingTicketCnt->text = Format("x{0}", {tickets});
    const auto count = [this](const BigInt& from, const BigInt& to) {
        // from and to are references, one of them to a temporary. The capture copies their values
        // and the label's Ref, so the tween can go on drawing after this call has returned.
        const auto show = [=, text = m_totalAssetValue](float share) {
            // BigInt takes no fraction, so the share is counted in thousandths: 0.5 adds 500/1000
            // of the difference, and 1 lands exactly on the target.
            const BigInt now = from + (to - from) * int64_t(share * 1000) / 1000;
            text->text = Format("{0:N0}", {now});
        };
        return Tween({m_totalAssetValue, show}, 0.3f);
    };
    co_await count(BigInt(), perTicket);
    // A single ticket has nothing to multiply, so the first count has already reached the total.
    if (tickets == 1) co_return;
    Show(m_usingMultiPleTicket);
    co_await Seconds(1);
    // Isn't awaited, so the label swells while it counts.
    ScaleTo(m_totalAssetValue->Object(), Vector3::kOne * 3, 0.2f, {.times = 2, .swings = true});
    co_await count(perTicket, m_totalGoldReward);
    co_await Seconds(0.1);
}
