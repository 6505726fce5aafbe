// What the player is told when the ground has changed, and once after each login.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/battle/control/BattleHold.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccumPaymentCommands.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/battle/UserPackages.h"
#include "client/ui/dragon/TeamPower.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/results/CompGUIJPop_OfflineReward.h"
#include "client/ui/results/CompGUIPop_ChapterChange.h"
#include "client/ui/social/CompGUIPop_ActivityLog.h"

namespace {

constexpr int32_t kDaysOfLog = 7;
constexpr int32_t kStarsBeforeOffers = 10;
constexpr float kSecondsToRead = 4;

auto UntilClosed(JPopupEnum popup) { return UntilHidden(JPop::Instance()->GetOpenPopup(popup)); }

/// These notices are enough to begin with. The question how he likes it all waits for the next stage, and isn't asked
/// of one who has just lost. No offer that he earns meanwhile waits.
Routine CR_KeepQuestionBack() {
    const BattleHold hold("Notices", BattleHold::kSpecialPackageUI);
    const auto hasOffer = [] { return MyPlayerData().showJumpingPackage || MyPlayerData().showRunePackage; };
    const auto hasLost = [] { return CompBattleController::Instance()->stageFailType != StageFailType::None; };
    for (const bool isPlaying : {true, false, true}) {
        co_await Until(
            [=] { return (CompBattleController::IsStagePlaying() == isPlaying && !hasLost()) || hasOffer(); });
    }
}

}  // namespace

/// The stage waits for those that the player has to read. Who leaves before the last sees them again.
Routine CompBattleController_Main::CR_ChangeGround(bool isFirst) {
    if (!isFirst) {
        co_await CR_ShowChapter();
        co_return;
    }
    if (!MyPlayerData().Get<SubPlayerData_Attendance>().IsFirstLogin()) {
        co_await UnseenGains::CR_Show();  // he may have left before he saw them
        co_return;
    }
    StartRoutine(CR_KeepQuestionBack());
    co_await CR_ShowOfflineReward();
    co_await UnseenGains::CR_Show();
    co_await CR_GetPlunderHistory();
    co_await ClanGetSkillInfo();
    co_await CR_ShowAttendance();
    if (Progress().TotalStarGauge() > kStarsBeforeOffers) {
        if (UserPackages::HasAnyLeft(eHotTime::EventPackage)) UserPackages::ShowEvent();
        co_await NextFrame();
        if (UserPackages::HasAnyLeft(eHotTime::NewUserPackage)) UserPackages::Show(UserType::New);
        co_await NextFrame();
        if (UserPackages::HasAnyLeft(eHotTime::ReturUserPackage)) UserPackages::Show(UserType::Return);
        co_await NextFrame();
    }
    co_await CheckPayEvent();
    ChangePlayerData().Get<SubPlayerData_Attendance>().SetLogin();
}

Routine CompBattleController_Main::CR_ShowChapter() {
    if (!chapterChange) co_return;
    chapterChange->Init(stageIndex);
    co_await chapterChange->Play();
    Hide(chapterChange);
    const SharedStage stage = GetCurrentStageTable();
    const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(worldId);
    if (stage && IsMuchWeaker(*team, modeId, stage->attributeId))
        Toast(Text(StringId::Str_Caption_AdviceTeam), ToastLook::Info, kSecondsToRead);
    co_await Seconds(1);
}

/// After a short absence there is nothing to see, and the player has it all the same.
Routine CompBattleController_Main::CR_ShowOfflineReward() {
    if (!Progress().HasOffLineReward()) co_return;
    const TimeSpan away = Progress().GetLastLoginGapTime();
    std::vector<ItemInfo> rewards = ChangePlayerData().Get<SubPlayerData_GameInfo>().UpdateOfflineRewards();
    if (away.TotalSeconds() <= Tables().Get_ConfigInt(ConfigId::OfflineRewardPopupActiveTime)) co_return;
    if (const auto popup = ShowPopup<CompGUIJPop_OfflineReward>()) popup->Show(away, std::move(rewards));
    co_await UntilClosed(JPopupEnum::OfflineReward);
}

Routine CompBattleController_Main::CR_GetPlunderHistory() {
    ReqPlunder request;
    request.filter = NameOf(eReason::ActivityLog);
    request.range = kDaysOfLog;
    const auto history = co_await Ask<PacketEnum::PlunderList>(std::move(request));
    if (history && history->logList && !history->logList->empty()) {
        if (const auto popup = ShowPopup<CompGUIPop_ActivityLog>()) popup->Set(*history->logList);
    }
    co_await UntilClosed(JPopupEnum::PlunderLog);
}

Routine CompBattleController_Main::ClanGetSkillInfo() {
    ReqClanGetSkillInfo request;
    request.id = MyPlayerData().profile.clanId;
    if (request.id > 0)
        co_await Ask<PacketEnum::ClanGetSkillInfo>(std::move(request));
    else
        ChangePlayerData().Get<SubPlayerData_ClanSkill>().Reset_ClanSkillInfo();
}

Routine CompBattleController_Main::CR_ShowAttendance() {
    const auto* calendar =
        MyPlayerData().Get<SubPlayerData_Attendance>().GetAttendanceInfo(SubPlayerData_Attendance::MAIN_ATTENDANCE_ID);
    const auto menu = GetComponent<CompBattleUIMenu>();
    if (!menu || !calendar || !calendar->CanReward() || !Progress().IsOpenContent(ContentId::Attendance)) co_return;
    menu->ShowAttendance(false);
    co_await UntilClosed(JPopupEnum::Attendance);
}

/// Whoever has paid may have reached a gift for patrons, of which a dot tells.
void CompBattleController_Main::OnReceive(PacketEnum packet, const IRequest&, const ResBasic& answer) {
    if (packet == PacketEnum::Iap && answer.GetResult() == eStatus::Success) StartRoutine(CheckPayEvent());
}

Routine CompBattleController_Main::CheckPayEvent() {
    if (!MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(EventItemType::PAY)) co_return;
    co_await Ask<PacketEnum::AccumPaymentInfo>();  // input is held until the answer, so the stage waits, too
}
