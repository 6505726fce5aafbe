/*
 * Handles what the server pushes about attacks, raids and the clan. News of an attack or raid is
 * only a signal: the logs are then fetched, their attackers are entered in the player's data, and
 * the last log may be shown. Joining a clan writes its id at once and fetches the rest, after
 * which the clan's skills are asked for. A kick stops that fetch and clears the clan from the
 * player's data.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/Device/Vibration.h"
#include "client/DOduradira/Util/Game/StringUtil.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/game/main/CompGameMain.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/clan/ClanHead.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"

using Network::Socket::ClanEvent;
using Network::Socket::Plunder;

namespace {

constexpr float kPlunderToastSeconds = 5;

/// None for news without an attacker, or without a reason's exact name or a number.
std::optional<eReason> ReasonOf(const auto& news) {
    eReason reason = eReason::None;
    // The reason is used only after ParseValue has filled it. With an attackerUid of 0 even a
    // valid reason gives none.
    return news.attackerUid >= 1 && ParseValue(news.reason, reason) ? std::optional(reason) : std::nullopt;
}

void MarkAttackedDragons(const PlunderLog& log) {
    if (!log.attackerProfile) return;
    for (const ReasonAttackInfo& attack : log.GetReasonDetailInfo().attackInfos) {
        if (attack.attackedDragon.empty()) continue;
        // A new copy for each dragon, as the log keeps its own profile. Attacks on "a", "" and "b"
        // give two updates, with evoSetId "a" and "b".
        Profile attacker = *log.attackerProfile;
        attacker.evoSetId = attack.attackedDragon;
        ChangePlayerData().Get<SubPlayerData_Character>().UpdateAttackerProfile({attacker});
    }
}

/// With all that has opened over it.
void CloseClanWindow() {
    const Ref<CompGUIWindowManager> windows = CompGUIWindowManager::Instance();
    if (windows->CurrentWindowId() != WindowId::Clan) return;
    JPop::Instance()->ClosePopupAll();
    windows->Close_Window();
}

}  // namespace

// OnStart calls this before it connects the socket, so that an early push does not find its
// handler missing. Attacks and raids share one handler, which tells them apart by cmd.
void CompGameMain::RegisterPushHandlers() {
    JGameServerSocket& socket = *JGameServer::Instance()->socket;
    socket.RegisterHandler<PacketCmd::PlunderAttack>({this, &CompGameMain::OnPlunder});
    socket.RegisterHandler<PacketCmd::PlunderRaid>({this, &CompGameMain::OnPlunder});
    socket.RegisterHandler<PacketCmd::ClanJoin>({this, &CompGameMain::OnClanJoin});
    socket.RegisterHandler<PacketCmd::ClanKick>({this, &CompGameMain::OnClanKick});
}

// Attacks and raids

void CompGameMain::OnPlunder(const Plunder& push) {
    if (ReasonOf(push)) StartRoutine(CR_PlunderLog(push.cmd == PacketCmd::PlunderRaid));
}

Routine CompGameMain::CR_PlunderLog(bool evenIfRefused) {
    if (JPlayerDataManager::IsNull()) co_return;
    const auto answer = co_await Ask<PacketEnum::PlunderInfo>();
    if (answer || evenIfRefused) OnProcessPlunderLog(*answer);
}

void CompGameMain::OnProcessPlunderLog(const ResPlunderInfo& answer) {
    if (answer.plunderLogs.empty()) return;
    // Older logs count here too: of three logs all three are gone through, while the last alone
    // can give a message.
    for (const PlunderLog& log : answer.plunderLogs) MarkAttackedDragons(log);

    const PlunderLog& newest = answer.plunderLogs.back();
    const std::optional<eReason> reason = ReasonOf(newest);
    if (!reason) return;
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (battle && reason == eReason::Attacked) battle->ProcessDragonAttacked(newest.GetReasonDetailInfo());
    // Without a running stage there is neither vibration nor message.
    if (CompBattleController::IsStagePlaying()) ProcessMessageReason(*reason, newest);
}

void CompGameMain::ProcessMessageReason(eReason reason, const PlunderLog& log) {
    // This comes before the check, so reasons that get no message are still felt.
    QVVibration::Vibrate(20, 0.5f, 0.5f);
    if (reason != eReason::Attacked && reason != eReason::Raid) return;

    const ReasonDetail detail = log.GetReasonDetailInfo();
    const std::string& name = log.attackerNickname;
    // The name Ann with the comment Hi gives Ann : "Hi", and without a comment just Ann. The title
    // of a raid uses the name alone.
    const std::string attacker = name + (detail.comment.empty() ? "" : " : \"" + detail.comment + '"');
    // The message gets its own copy of the log, since it stays for 5 seconds and the answer ends
    // with its routine.
    JPop::Instance()->PopMessage(
        {.message = StringUtil::GetPlunderPublicLog(reason, detail, 0),
         .title = reason == eReason::Raid ? Text(StringId::Str_ToastMsgRaid_Title, name) : attacker,
         .sizeType = JPopMessage::SizeType::Social,
         .lifeTime = kPlunderToastSeconds,
         .plunderLog = std::make_shared<PlunderLog>(log)});
}

// The clan

/// What has happened while he was away is told as soon as he is back, behind the loading screen.
Routine CompGameMain::CR_ToastInSight(std::string text) {
    // The text is taken by value, as a reference to the caller's temporary would not outlast this
    // wait.
    co_await Until([] { return !JPop::Instance()->IsPopLoadingShow(); });
    Toast(text);
}

void CompGameMain::OnClanJoin(const ClanEvent& push) {
    if (JPlayerDataManager::IsNull()) return;
    CloseClanWindow();
    ChangePlayerData().profile.clanId = push.clanId;
    if (const Ref<ChatController> chat = ChatController::Instance()) chat->JoinClanCh();
    StartRoutine(CR_ToastInSight(Text(StringId::Str_ToastMsg_Clan_JoinClan)));
    StartRoutine(CR_LoadClan(push.clanId));
}

Routine CompGameMain::CR_LoadClan(int64_t clanId) {
    const auto answer = co_await Ask<PacketEnum::ClanMainInfo>({.id = clanId});
    // Without a clan in the answer, the id from the push is all that the player has of it, and no
    // skills are asked for.
    if (!answer || !answer->clan) co_return;
    JGameServer::Instance()->Send<PacketEnum::ClanGetSkillInfo>({.id = EnterClan(*answer).clanId});
}

void CompGameMain::OnClanKick() {
    if (JPlayerDataManager::IsNull()) return;
    StopRoutines("CR_LoadClan");  // whose answer would take the player back in
    CloseClanWindow();
    if (const Ref<ChatController> chat = ChatController::Instance()) chat->HideChatPop();
    PlayerData& player = ChangePlayerData();
    player.profile.clanInfo = nullptr;
    // CR_BeginDay reads this id anew at each try, and so sends 0 from now on.
    player.profile.clanId = 0;
    StartRoutine(CR_ToastInSight(Text(StringId::Str_ToastMsg_Clan_ExpulsionClan)));
    player.Get<SubPlayerData_ClanSkill>().Reset_ClanSkillInfo();
}
