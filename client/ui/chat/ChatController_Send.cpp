// What may be said, and how it is sent.

#include <algorithm>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/system/BadWordFilter.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/chat/ChatPop.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/social/RichTextConvert.h"
#include "engine/device/Clock.h"
#include "engine/device/Outside.h"
#include "engine/device/Secrets.h"
#include "engine/values/Regex.h"
#include "engine/values/Strings.h"

namespace {

constexpr double kSecondsToHear = 5;

/// Seconds between two messages. What the table doesn't say is one.
int32_t CooldownOf(ChatTab tab) {
    // Only the local tab has its own value; the clan's tab uses the global one. Fractions are cut
    // off: 1.5 becomes 1, and 0.5 becomes no wait at all.
    const auto seconds = Tables().TryGet_ConfigLongFloat(tab == ChatTab::Local ? ConfigId::LocalChattingCoolDown
                                                                               : ConfigId::GlobalChattingCoolDown);
    return int32_t(seconds.value_or(1));
}

std::string FaultOfName(std::string_view name) {
    static const Regex kWhiteSpace(R"(\s)");
    if (name.empty()) return Text(StringId::Str_Profile_EnterSpaces);
    return kWhiteSpace.IsMatch(name) ? Text(StringId::Str_Profile_SpacingIsNot) : "";
}

std::string FaultOfText(std::string_view text, bool isName, int32_t minLen, int32_t maxLen) {
    // Matches whatever is no letter, mark, decimal digit or white space, so a name with "_" or "-"
    // is refused.
    static const Regex kSign(R"([^\p{L}\p{M}\p{Nd}\s])");
    if (isName) {
        if (std::string fault = FaultOfName(text); !fault.empty()) return fault;
    }
    // Bytes, not letters: in UTF-8 a Hangul syllable takes three, so a limit of 12 admits four of
    // them. The std::cmp functions compare the unsigned size with signed limits without converting
    // a negative one to a huge number.
    if (std::cmp_less(text.size(), minLen) || std::cmp_greater(text.size(), maxLen))
        return Text(StringId::Str_Profile_LimitByte, maxLen);
    if (isName && kSign.IsMatch(text)) return Text(StringId::Str_ToastMsg_CannotSpecialCharacter);
    const BadWordFilter& filter = BadWordFilter::Instance();
    if (filter.ContainsBadWord(text)) return Text(StringId::Str_Profile_ForbiddenWords1, text);
    if (filter.ContainsHiddenBadWord(text)) return Text(StringId::Str_Profile_ForbiddenWords2);
    return RichTextConvert::IsCleanMessage(text) ? "" : Text(StringId::Str_ToastMsg_CannotSpecialCharacter);
}

}  // namespace

const std::string& ChatController::AppKey() {
    return Outside<Secrets>().Get(DOduradiraConfig::isEditor() ? "translationDevelopmentKey" : "translationKey");
}

bool ChatController::CheckBadWord(std::string_view content, bool isName, int32_t minLen, int32_t maxLen) {
    std::string fault = FaultOfText(content, isName, minLen, maxLen);
    if (fault.empty()) return true;
    Toast(std::move(fault));
    return false;
}

std::string ChatController::FaultOf(const std::string& message, PacketCmd cmd, const Side& side) {
    // chatBlockedAt is the end of the block. What remains is added to the local clock, so the
    // player reads the end in his own time: with 90 minutes left at 14:10 he sees 15:40.
    const TimeSpan blocked =
        DateTime::FromUnixMilliseconds(MyPlayerData().chatBlockedAt) - JTimer::Instance()->Get_UTCNow();
    if (blocked > TimeSpan())
        return Text(StringId::Str_ToastMsgChat_ChatBlocked, (Clock::LocalNow() + blocked).ToString("yyyy-MM-dd HH:mm"));
    const double wait = side.nextAllowedSendAt - Time::Unscaled();
    // Whispers ignore the wait, but not the tests around it.
    if (cmd != PacketCmd::Whisper && wait > 0) return Text(StringId::Str_Chat_LimitTime, float(wait));
    if (message.size() > ChatMessage::kMostBytes) return Text(StringId::Str_Chat_LimitByte);
    if (ChatGuard::ContainsUrl(message)) return Text(StringId::Str_Chat_CantSendUrl);
    return side.guard.IsDuplicate(message, int32_t(message.size())) ? Text(StringId::Str_Chat_LimitSameMsg) : "";
}

void ChatController::SendChatMessage(std::string_view typed, PacketCmd cmd, int64_t targetUid) {
    const std::string message(typed);
    Side& side = SideOf(ChannelType);
    if (std::string fault = FaultOf(message, cmd, side); !fault.empty()) return Toast(std::move(fault));
    const BadWordFilter& filter = BadWordFilter::Instance();
    // Plain bad words are starred out and the rest is still sent, while a hidden one stops the
    // whole message.
    const std::string masked = filter.MaskBadWords(message, '*');
    if (filter.ContainsHiddenBadWord(masked)) return Toast(Text(StringId::Str_Profile_ForbiddenWords2));

    ChatMessage packet = Signed(cmd, ChannelType);
    packet.text = RichTextConvert::RemoveRichTextTags(masked, true);
    packet.targetUid = targetUid;
    // Copied before the packet is moved away. HearOwnLine compares this form with the echo, not
    // what was typed.
    const std::string said = packet.text;
    if (IsBlank(said)) return;  // it was nothing but tags
    const bool isSent = Send(std::move(packet));
    // No echo is awaited for a whisper, so success means only that the socket took it. Whispers
    // start no cooldown and leave no own line.
    if (cmd == PacketCmd::Whisper)
        return Toast(Text(isSent ? StringId::Str_Chat_SuccessSend : StringId::Str_Chat_RequireConnect));
    // A line that was not sent starts no cooldown, so it can be tried again at once.
    if (isSent) {
        BeginCooldown(ChannelType);
        side.guard.MarkSent(said, int32_t(message.size()));
    }
    // An earlier lost line with the same text gives way to this attempt, or it would be handed
    // back a second time.
    std::erase_if(_ownLines,
                  [&](const OwnLine& line) { return line.isLost && line.tab == ChannelType && line.typed == message; });
    _ownLines.push_back({++_lastOwnLine, ChannelType, message, said});
    StartRoutine(CR_AwaitOwnLine(_ownLines.back(), isSent ? kSecondsToHear : 0));
}

/// The channel tells each line to all, also to who has said it. On a silent or a lost line nobody hears it, and he may
/// say it again.
Routine ChatController::CR_AwaitOwnLine(OwnLine line, double seconds) {
    // Searched anew by number each time: other lines come and go during the waits, which would
    // invalidate an iterator, and texts may repeat.
    const auto find = [&] { return std::ranges::find(_ownLines, line.number, &OwnLine::number); };
    co_await NextFrame();  // whoever sends empties his field
    // The line vanishes from the list when HearOwnLine gets its echo or when the clan changes.
    // Either ends the routine without a toast.
    if (co_await UntilOrTimeOut([&] { return find() == _ownLines.end(); }, seconds)) co_return;
    Toast(Text(StringId::Str_Chat_RequireConnect));
    ChatGuard& guard = SideOf(line.tab).guard;
    // Reset only while the guard would still refuse this very line, so that a different message
    // sent since keeps its mark.
    if (guard.IsDuplicate(line.said, int32_t(line.typed.size()))) guard.Reset();
    // No wait lies between the time-out and this step, so the line is still in the list. A
    // co_await put in between would call for a new test of find().
    find()->isLost = true;
    if (chatPop) chatPop->GiveBack();
}

std::string ChatController::TakeUnsaid() {
    // Finds the oldest first, since lines are appended. The mark makes the next call go on to the
    // next lost line.
    const auto line = std::ranges::find_if(
        _ownLines, [this](const OwnLine& own) { return own.tab == ChannelType && own.isLost && !own.isGivenBack; });
    if (line == _ownLines.end()) return "";
    line->isGivenBack = true;
    return line->typed;
}

bool ChatController::PutBackUnsaid(std::string_view typed) {
    // The text must match exactly. A line that he has changed keeps its mark and is not offered
    // again.
    const auto line = std::ranges::find_if(
        _ownLines, [&](const OwnLine& own) { return own.tab == ChannelType && own.isGivenBack && own.typed == typed; });
    if (line == _ownLines.end()) return false;
    line->isGivenBack = false;
    return true;
}

/// A slow line may bring it after all, and then he need not say it again.
void ChatController::HearOwnLine(ChatTab tab, const std::string& said) {
    // With several equal lines the oldest is taken, so each echo settles one of them.
    const auto found =
        std::ranges::find_if(_ownLines, [&](const OwnLine& own) { return own.tab == tab && own.said == said; });
    if (found == _ownLines.end()) return;
    // Moved out first, because erasing invalidates the iterator and the typed text is still needed
    // below.
    const OwnLine line = std::move(*found);
    _ownLines.erase(found);
    if (line.isLost && tab == ChannelType && chatPop) chatPop->TakeBack(line.typed);
}

void ChatController::SendNotiMessage(NotiType nType, std::string notiparams) {
    // Goes to the home tab, whichever tab is open. It does not pass through FaultOf, but it starts
    // that side's cooldown, so the player's next line there has to wait. No own line is kept, so
    // nobody is told of a loss.
    const ChatTab tab = HomeTab();
    ChatMessage packet = Signed(PacketCmd::ChatSend, tab);
    packet.notiType = nType;
    packet.notiparams = std::move(notiparams);
    if (!Send(std::move(packet))) return;  // the player has not asked for it
    BeginCooldown(tab);
    SideOf(tab).guard.MarkSent("", 0);
}

ChatController::ChatMessage ChatController::Signed(PacketCmd cmd, ChatTab tab) const {
    const PlayerData& player = MyPlayerData();
    const Profile& profile = player.profile;
    const auto& progress = player.Get<SubPlayerData_GameInfo>();
    // Neither uid, time nor text is filled in here. Callers add the text or the notice and, for a
    // whisper, its target.
    ChatMessage message;
    message.cmd = cmd;
    message.ch = GetChannelName(tab);
    message.nick = profile.nick;
    message.rank = progress.GetRanking();
    message.starRoad = progress.TotalStarGauge();
    message.country = profile.country;
    message.profileUrl = profile.profileUrl;
    message.currFrameId = profile.currFrameId;
    message.currProfileId = profile.currProfileId;
    message.clanName = profile.clanInfo ? profile.clanInfo->name : "";
    return message;
}

bool ChatController::HasLine() {
    const Ref<JGameServerSocket> socket = PushChannel();
    return socket && socket->IsOpen();
}

/// False when nobody would hear it.
bool ChatController::Send(ChatMessage message) const {
    // Only channel lines need a channel; a whisper passes even with "ch0". True means handed to
    // the socket, not heard.
    const bool hasNoChannel = message.cmd == PacketCmd::ChatSend && ExtractNumberInt(message.ch) == 0;
    if (!HasLine() || hasNoChannel) return false;
    PushChannel()->SendPacket(std::move(message));
    return true;
}

// Unscaled time runs on when the game is paused or sped up. The global and the clan tab share one
// side, so a line on either holds up the other.
void ChatController::BeginCooldown(ChatTab tab) { SideOf(tab).nextAllowedSendAt = Time::Unscaled() + CooldownOf(tab); }
