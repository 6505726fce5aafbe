/*
 * Joins chat channels over the push socket, stores their lines and the whispers, and passes news
 * on to the chat window and the battle ticker. When the socket links, Join registers the packet
 * handlers and sends the join requests. OnJoin then picks the tab of each answer, turns the stored
 * history into lines and records the channel's name and number. Later messages enter through
 * OnMessage and OnWisper, which drop blocked senders and repeats before they store a line. _moving
 * ties a requested change of channel to the answer that completes it. Lines are stored whether or
 * not a window is shown.
 */
#include "client/ui/chat/ChatController.h"

#include <algorithm>

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/PlayerData.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/ui/chat/ChatPop.h"
#include "client/ui/chat/GTranslateV2.h"
#include "client/ui/framework/Screen.h"
#include "engine/device/Application.h"
#include "engine/device/Preferences.h"
#include "engine/formats/Json.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"

COMPONENT(ChatController);

namespace {

// Counted from the start of each routine: Join starts those for the local and the clan channel
// together, so both requests follow the global one by about a second.
constexpr float kBetweenJoins = 1;  // seconds

PerWorld<Ref<ChatController>> chatController;

bool IsBlocked(int64_t uid) { return std::ranges::count(MyPlayerData().profile.chatBlockedList, uid) > 0; }

// "ch_ko_3" is local and "ch7" is not. An empty name counts as local, too.
bool IsLocalName(std::string_view channel) { return channel.empty() || channel.find('_') != channel.npos; }

// The clan is tested first, so a number from CLAN_START_CH upwards wins over isLocal.
ChatTab TabOf(int32_t number, bool isLocal) {
    if (number >= ChatController::CLAN_START_CH) return ChatTab::Clan;
    return isLocal ? ChatTab::Local : ChatTab::Global;
}

std::shared_ptr<MessageData> SystemLine(std::string text) {
    const auto line = std::make_shared<MessageData>();
    line->isSystem = true;
    line->content.text = std::move(text);
    return line;
}

std::shared_ptr<MessageData> JoinNotice(const Network::Socket::ResJoin& answer) {
    const std::string day = ChatTime(answer.ts).ToString("yyyy-MM-dd");
    // A clan's number is CLAN_START_CH plus the clan's id, so a fixed text stands in the notice
    // instead of it.
    const bool isClan = answer.ch >= ChatController::CLAN_START_CH;
    return SystemLine(Text(StringId::Str_ToastMsgChatting_Notification, day,
                           isClan ? Text(StringId::Str_UI_Chatting_TapTitle_1) : FormatValue(answer.ch)));
}

/// That on whose ticker the chat is read.
Ref<CompBattleController> Battle() {
    // One null covers both cases, no battle and one that is not running, so callers need a single
    // test.
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    return battle && battle->IsRunning() ? battle : nullptr;
}

}  // namespace

// Values outside the range are clamped, not refused: -5 and 0 both give 1970-01-01 09:00. A line
// sent at 16:00 UTC already bears the next day's date.
DateTime ChatTime(int64_t unixMilliseconds) {
    constexpr int64_t kLast = 4'000'000'000'000;  // beyond it there is no date that anybody could have sent
    // As designed: the chat has one clock for all, nine hours ahead of UTC.
    return DateTime::FromUnixMilliseconds(std::clamp<int64_t>(unixMilliseconds, 0, kLast)).AddHours(9);
}

Ref<ChatController> ChatController::Instance() {
    // Without a JKernel nothing is made either, so the result can be null early on as well as
    // while quitting, and callers have to test it.
    if (!*chatController && !Application::IsQuitting() && JKernel::Instance()) {
        const Ref<GameObject> object = GameObject::Create("ChatController");
        *chatController = object->AddComponent<ChatController>();
        JKernel::Instance()->DontDestroyOnLoad(object);
    }
    return *chatController;
}

void ChatController::OnAwake() {
    _rang = LanguageCodeFromCountry(JMarketPlatform::CountryCode(), "en");
    // Each link asks for the channels again with 0, so after a break Join returns to the numbers
    // that it still knows.
    if (const Ref<JGameServerSocket> socket = PushChannel()) socket->OnLinked.Add(this, [this] { Join(0, false); });
}

void ChatController::SetRang(std::string_view countryCode) {
    const Ref<ChatController> chat = Instance();
    if (chat && chat->_rang.empty()) chat->_rang = LanguageCodeFromCountry(countryCode, "en");
}

void ChatController::HideChatPop() const { Hide(chatPop); }

// Channels

ChatTab ChatController::HomeTab() {
    // Before the player's data exist the answer is Global, so a value taken early may differ from
    // a later one.
    const bool isFromKorea = !JPlayerDataManager::IsNull() && MyPlayerData().createdCountry == "KR";
    return isFromKorea ? ChatTab::Local : ChatTab::Global;
}

Ref<JGameServerSocket> ChatController::PushChannel() {
    return JGameServer::IsNull() ? nullptr : JGameServer::Instance()->socket;
}

void ChatController::Join(int32_t ch, bool moveChnnel) {
    const Ref<JGameServerSocket> socket = PushChannel();
    if (!socket) return;
    socket->RegisterHandler<PacketCmd::ChatJoin>({this, &ChatController::OnJoin});
    socket->RegisterHandler<PacketCmd::ChatLeave>({this, &ChatController::OnLeave});
    socket->RegisterHandler<PacketCmd::ChatSend>({this, &ChatController::OnMessage});
    socket->RegisterHandler<PacketCmd::Whisper>({this, &ChatController::OnWisper});

    // With channels 7 and 3 known, Join(0) asks for global 7 and local 3, while Join(5) asks for 5
    // on both sides. Before the first answer 0 itself is sent. The language tells the two requests
    // apart: it is empty for the global channel.
    const bool isRejoin = ch == 0 && _isConnected;
    SendJoin(isRejoin ? GlobalCh() : ch, "");
    // The local number is read now and travels as an argument, so an answer that comes during the
    // wait does not change what is asked for.
    StartRoutine(CR_JoinSoon(isRejoin ? LocalCh() : ch, _rang));
    JoinClanCh();

    // None matches no tab that TabOf returns, so without a move the answers add no second notice
    // and leave no channel. It also drops a move that was still pending.
    _moving = moveChnnel ? HomeTab() : ChatTab::None;
    if (!chatPop) ChannelType = HomeTab();  // else the player would speak elsewhere than on the tab that he sees
}

void ChatController::JoinClanCh() {
    const int64_t clanId = MyPlayerData().profile.clanId;
    if (clanId != 0) StartRoutine(CR_JoinSoon(CLAN_START_CH + int32_t(clanId), ""));
}

void ChatController::SendJoin(int32_t ch, std::string rang) const {
    if (const Ref<JGameServerSocket> socket = PushChannel())
        socket->SendPacket(Network::Socket::Chat{{PacketCmd::ChatJoin}, ch, std::move(rang)});
}

// Both parameters are copies because the routine outlives the call that started it. A reference to
// a temporary string would dangle after the wait.
Routine ChatController::CR_JoinSoon(int32_t ch, std::string rang) {
    co_await Seconds(kBetweenJoins);
    // He may have heard meanwhile that he has left that clan.
    if (ch >= CLAN_START_CH && ch != CLAN_START_CH + int32_t(MyPlayerData().profile.clanId)) co_return;
    SendJoin(ch, rang);
}

// From any tab but the local one this moves the global channel. Nothing is left here: OnJoin
// leaves the old channel once the new one has answered, so a refused move keeps the player where
// he was.
void ChatController::MoveChannel(int32_t ch) {
    const bool isLocal = ChannelType == ChatTab::Local;
    _moving = isLocal ? ChatTab::Local : ChatTab::Global;
    SendJoin(ch, isLocal ? _rang : "");
}

void ChatController::OnJoin(const Network::Socket::ResJoin& answer) {
    const ChatTab tab = TabOf(answer.ch, !answer.rang.empty() || answer.chName.find('_') != std::string::npos);
    const bool isMoved = tab == _moving;
    // Cleared before the test for failure, so that a refused move is over as well and a later
    // answer for this tab is not taken for it.
    if (isMoved) _moving = ChatTab::None;
    if (EqualsIgnoringCase(answer.op, "join_fail")) {
        const bool isFull = answer.reason == "full";
        return Toast(
            Text(isFull ? StringId::Str_ToastMsgChatting_FullChannel : StringId::Str_ToastMsgChatting_FailEnterChannel),
            ToastLook::Fail, 3);
    }
    _isConnected = true;
    Channel& channel = Of(tab);
    // The number survives from the former clan, which is how the change shows. Dropping the own
    // lines also ends the routines that wait for them, and clearing isInitData lets the next step
    // take the new history.
    if (tab == ChatTab::Clan && channel.number != 0 && channel.number != answer.ch) {  // that of another clan
        std::erase_if(_ownLines, [](const OwnLine& own) { return own.tab == ChatTab::Clan; });
        channel.lines.clear();
        channel.isInitData = false;
    }
    // Once per channel: after a mere reconnect the flag is still set, so neither the notice nor
    // the history is added again.
    if (!channel.isInitData) {
        channel.lines.push_back(JoinNotice(answer));
        TakeHistory(tab);
    }
    // The lines of the channel before stay in the list, and this notice marks where the new one
    // begins.
    if (isMoved) channel.lines.push_back(JoinNotice(answer));
    const std::string before = std::exchange(channel.name, answer.chName);
    channel.number = answer.ch;
    if (chatPop) chatPop->SetMessage(tab);  // which names the channel, too
    if (!isMoved) return;
    // The new name is already stored, hence the copy in before. Without the comparison, a move to
    // the channel he is in would leave it again.
    if (before != answer.chName) LeaveChannel(before);
    if (chatPop) chatPop->CompleteChangeCnnnel(answer.ch);
}

void ChatController::LeaveChannel(const std::string& name) const {
    // The number comes from the name, since OnJoin has already overwritten the channel's own:
    // "ch_ko_3" gives 3.
    if (const Ref<JGameServerSocket> socket = PushChannel())
        socket->SendPacket(Network::Socket::Chat{{PacketCmd::ChatLeave}, ExtractNumberInt(name), {}, name});
}

// Built from the number, not from the stored name. Before a join it yields "ch0", which Send
// refuses for channel lines.
std::string ChatController::GetChannelName(ChatTab tab) const {
    if (tab == ChatTab::Local) return Format("ch_{0}_{1}", {_rang, LocalCh()});
    return Format("ch{0}", {tab == ChatTab::Clan ? ClanCh() : GlobalCh()});
}

int32_t ChatController::ExtractNumberInt(std::string_view input) {
    // Takes the first run of digits only: "ch12a4" gives 12. Without digits the run is empty and
    // the result is 0.
    const auto first = std::ranges::find_if(input, IsAsciiDigit),
               end = std::find_if_not(first, input.end(), IsAsciiDigit);
    int32_t number = 0;
    return ParseValue(std::string_view(first, end), number) ? number : 0;
}

// Lines

const ChatController::Lines& ChatController::LinesOf(ChatTab tab) const {
    // Static, because a reference to it is returned. The range test below keeps other tabs from
    // indexing past the three channels, which Of does not check.
    static const Lines kNone;
    if (tab == ChatTab::Whisper) return _whispers;
    return tab >= ChatTab::Global && tab <= ChatTab::Clan ? Of(tab).lines : kNone;
}

/// After a break the server says again what may have been lost.
bool ChatController::IsKnown(const Lines& lines, const ChatMessage& message) {
    // A message without a time is never held to be a repeat. Notices from SendNotiMessage have no
    // text of their own, so notiparams must be compared to tell them apart.
    return message.ts != 0 && std::ranges::any_of(lines, [&](const auto& line) {
               const ChatMessage& known = line->content;
               return known.ts == message.ts && known.uid == message.uid && known.text == message.text &&
                      known.notiparams == message.notiparams;
           });
}

void ChatController::OnMessage(const ChatMessage& message) {
    isMine = message.uid == MyPlayerData().uid;
    const bool isLocal = IsLocalName(message.ch);
    const ChatTab tab = TabOf(ExtractNumberInt(message.ch), isLocal);
    if (IsBlocked(message.uid) || IsKnown(Of(tab).lines, message)) return;
    // Comes after the test for repeats, so that an old line told again does not count as the echo
    // of a newer one with the same text.
    if (isMine) HearOwnLine(tab, message.text);
    const auto line =
        std::make_shared<MessageData>(MessageData{.isLocal = isLocal, .isMine = isMine, .content = message});
    Of(tab).lines.push_back(line);
    // Local lines reach the ticker for everyone. Those of the global and the clan channel do so
    // only for players whose home is the global tab.
    if (const auto battle = Battle(); battle && (isLocal || HomeTab() == ChatTab::Global))
        battle->Invoke_ReceiveChatMessage(*line);
    if (chatPop) chatPop->SetMessage(tab);
}

void ChatController::OnWisper(const ChatMessage& message) {
    if (IsBlocked(message.uid) || IsKnown(_whispers, message)) return;
    _whispers.push_back(std::make_shared<MessageData>(MessageData{.content = message}));
    // Count and line are both in place before the window is told, as it may read them at once.
    ++whisperCnt;
    if (chatPop) chatPop->SetWhisperMessage();
    if (const auto battle = Battle()) battle->Invoke_ReceiveWisperMessage(message.nick, message.text, !chatPop);
}

void ChatController::SetFirstChatData() const {
    const Lines& lines = LinesOf(HomeTab());
    // Only the last line is looked at. SystemLine sets no nick, so a notice at the end is not put
    // on the ticker.
    if (lines.empty() || lines.back()->content.nick.empty() || lines.back()->content.text.empty()) return;
    if (const auto battle = Battle()) battle->Invoke_ReceiveChatMessage(*lines.back());
}

/// The player's own language, or that of his region: the game also speaks English to those whose language it lacks.
std::string ChatController::LanguageToRead() const {
    const auto& setting = UserSettings::languageType;
    const std::string_view own = UserSettings::GetDeviceLanguage(setting.Value());
    // English counts as the player's own only if the setting was saved, as it may be a mere
    // default. Any other setting counts unless it comes out as "en". In all other cases, and for
    // codes not two letters long, _rang is used.
    const bool isOwn = setting.Value() == eLanguage::English ? Preferences::HasKey(setting.Key) : own != "en";
    return isOwn && own.size() == 2 ? std::string(own) : _rang;
}

void ChatController::RemindOfWhispers() const {
    if (whisperCnt == 0 || _whispers.empty()) return;
    const ChatMessage& latest = _whispers.back()->content;
    if (const auto battle = Battle()) battle->Invoke_ReceiveWisperMessage(latest.nick, latest.text, true);
}

void ChatController::Translate(std::shared_ptr<MessageData> line) {
    // The captured pointer keeps the line alive even if a login replaces the list before the
    // answer arrives.
    const auto take = [this, line](const std::string& translated) {
        line->content.translateText = translated;
        // The cached height belonged to the text before the translation, so it is dropped before
        // the window refreshes.
        line->cachedHeight = -1;
        if (chatPop) chatPop->RefreshChatVisible();
    };
    const auto giveUp = [this, line](const std::string&) {
        line->content.isTranslated = false;
        if (chatPop) chatPop->RefreshChatVisible();
        Toast(Text(StringId::Str_ToastMsgChat_NoTranslation), ToastLook::Fail);
    };
    StartRoutine(GTranslateV2::Translate(AppKey(), line->content.text, LanguageToRead(), {this, take}, {this, giveUp}));
}

// The histories

void ChatController::SetWhisperData(int32_t unreadCount, const std::vector<std::string>& messages) {
    // The count is the caller's and is not checked against the list, which can be shorter as
    // blocked senders and unreadable entries are left out. RemindOfWhispers therefore tests both.
    whisperCnt = unreadCount;
    _whispers.clear();
    for (ChatMessage& message : ReadHistory(messages))
        _whispers.push_back(std::make_shared<MessageData>(MessageData{.content = std::move(message)}));
}

void ChatController::TakeHistory(ChatTab tab) {
    // Indexed by the tab, so the order must follow ChatTab: global, local, clan.
    std::vector<std::string>* const histories[] = {&preGlobalData, &preKrData, &preClanData};
    Channel& channel = Of(tab);
    channel.isInitData = true;
    // The exchange empties the stored history, so a second call adds nothing twice.
    for (ChatMessage& message : ReadHistory(std::exchange(*histories[size_t(tab)], {}))) {
        // Must be read before the message is moved into the line.
        const bool isOwn = message.uid == MyPlayerData().uid;
        channel.lines.push_back(std::make_shared<MessageData>(
            MessageData{.isLocal = tab == ChatTab::Local, .isMine = isOwn, .content = std::move(message)}));
    }
}

/// The oldest first.
std::vector<ChatController::ChatMessage> ChatController::ReadHistory(const std::vector<std::string>& entries) {
    std::vector<ChatMessage> messages;
    // The entries come newest first, so they are walked backwards. One that can't be read is
    // skipped and does not cost the others.
    for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
        const std::string json = NormalizeJsonObjectString(*entry);
        ChatMessage message;
        if (!json.empty() && FromJson(json, message) && !IsBlocked(message.uid)) messages.push_back(std::move(message));
    }
    return messages;
}
