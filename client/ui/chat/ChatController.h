#pragma once

#include <array>

#include "client/net/push/ChatGuard.h"
#include "client/ui/chat/MessageData.h"
#include "engine/Component.h"
#include "engine/values/DateTime.h"

class ChatPop;
class JGameServerSocket;

/// The chat's times are those of Korea, wherever it is read.
DateTime ChatTime(int64_t unixMilliseconds);

/// The chat without its screens: it sits in three channels, keeps their lines and the whispers, and knows what may be
/// said. It lives until the next reset, and is made anew when somebody asks for it.
class ChatController : public Component {
public:
    using NotiType = Network::Socket::NotiType;
    using ChatMessage = Network::Socket::ChatMessage;
    /// Screens hold single lines beyond the list, which a login replaces.
    using Lines = std::vector<std::shared_ptr<MessageData>>;

    static constexpr int32_t CLAN_START_CH = Network::Socket::Chat::kFirstClanChannel;

    /// Made at the first call. It may be empty while the program quits.
    static Ref<ChatController> Instance();

    // Channels
    /// Players from Korea meet in their local channel, all others in the global one.
    static ChatTab HomeTab();

    /// The language of the local channels: "ko".
    const std::string& Rang() const { return _rang; }
    /// By a country's code. Only the first counts.
    static void SetRang(std::string_view countryCode);
    /// A two-letter code of the language that most people there speak.
    static std::string LanguageCodeFromCountry(std::string_view countryCode, std::string_view fallback);
    /// "ko-KR"
    static std::string LocaleTagFromCountry(std::string_view countryCode, std::string_view fallback);
    /// Of a code with two or three letters; empty for any other.
    static std::string ToIso2Country(std::string_view code);

    /// Joins the global, the local and the clan's channel. With 0 those of before, or those that the server chooses.
    void Join(int32_t ch, bool moveChnnel);
    /// That of the clan which the player's profile names, if any.
    void JoinClanCh();
    /// In place of the present tab's.
    void MoveChannel(int32_t ch);

    int32_t GlobalCh() const { return Of(ChatTab::Global).number; }
    int32_t LocalCh() const { return Of(ChatTab::Local).number; }
    int32_t ClanCh() const { return Of(ChatTab::Clan).number; }
    /// As the server knows it: "ch7", "ch_ko_3". That of whispers is the global one.
    std::string GetChannelName(ChatTab tab) const;
    /// The first number in it; 0 when there is none, or one that no channel has.
    static int32_t ExtractNumberInt(std::string_view input);

    // Lines

    /// Of the tab that the player looks at.
    const Lines& data() const { return LinesOf(ChannelType); }
    const Lines& LinesOf(ChatTab tab) const;
    /// In place of all whispers. Each is the JSON of a message, the newest first.
    void SetWhisperData(int32_t unreadCount, const std::vector<std::string>& messages);
    /// The histories that the login has brought, in the same form, until their channel is joined.
    std::vector<std::string> preGlobalData, preKrData, preClanData;

    /// Without what wraps it; empty when that can be no object.
    static std::string NormalizeJsonObjectString(std::string_view entry);
    /// Also when it was wrapped as a text several times.
    static bool TryToChatMessage(std::string_view entry, ChatMessage& message);

    /// Shows the latest line on the battle's ticker.
    void SetFirstChatData() const;
    /// Shows the latest whisper there, unless all are read.
    void RemindOfWhispers() const;

    // Sending. Each refusal is a toast.
    void SendChatMessage(std::string_view message, PacketCmd cmd, int64_t targetUid);
    /// Without a line nobody hears him.
    static bool HasLine();
    /// What he has typed on this tab, and nobody has heard, each line once. Empty when there is none.
    std::string TakeUnsaid();
    /// False for what is no such line. One that he has not changed waits on its tab until he is back there.
    bool PutBackUnsaid(std::string_view typed);
    /// Posts a notice in the player's name, whose record comes as JSON.
    void SendNotiMessage(NotiType nType, std::string notiparams);
    /// Whether others may read this name or text, whose length counts in bytes.
    static bool CheckBadWord(std::string_view content, bool isName, int32_t minLen, int32_t maxLen);

    /// Into the player's language. Who shows the line by then shows it anew.
    void Translate(std::shared_ptr<MessageData> line);
    /// Of the service that translates. A secret: never log it.
    static const std::string& AppKey();
    /// "05H 12M", and never below zero.
    static std::string FormatHHMMFromUnixMs(int64_t endUnixMsUtc);

    // The window

    /// Hides it where it is open.
    void HideChatPop() const;

    Ref<ChatPop> chatPop;                   // while it is shown
    ChatTab ChannelType = ChatTab::Global;  // its tab, which is also where the player speaks
    int32_t whisperCnt = 0;                 // not read yet
    bool isMine = false;                    // the latest line of a channel was the player's own

    void OnAwake() override;

private:
    struct Channel {
        int32_t number = 0;  // 0: not joined yet
        std::string name;
        Lines lines;
        bool isInitData = false;  // its history has become lines
    };
    /// The local channel has limits of its own; all others share theirs.
    struct Side {
        double nextAllowedSendAt = 0;  // unscaled time
        ChatGuard guard;
    };

    /// He has sent it, but has not heard it yet.
    struct OwnLine {
        int32_t number;
        ChatTab tab;
        std::string typed, said;  // without what nobody may say
        bool isLost = false, isGivenBack = false;
    };

    const Channel& Of(ChatTab tab) const { return _channels[size_t(tab)]; }
    Channel& Of(ChatTab tab) { return _channels[size_t(tab)]; }
    Side& SideOf(ChatTab tab) { return tab == ChatTab::Local ? _localSide : _globalSide; }

    /// Its code.
    std::string LanguageToRead() const;
    /// Null without a connection.
    static Ref<JGameServerSocket> PushChannel();
    void SendJoin(int32_t ch, std::string rang) const;
    Routine CR_JoinSoon(int32_t ch, std::string rang);
    void OnJoin(const Network::Socket::ResJoin& answer);
    void LeaveChannel(const std::string& name) const;
    void TakeHistory(ChatTab tab);
    static std::vector<ChatMessage> ReadHistory(const std::vector<std::string>& entries);
    void OnLeave() { _moving = ChatTab::None; }
    void OnMessage(const ChatMessage& message);
    void OnWisper(const ChatMessage& message);

    /// Why this can't be said now; empty when it can.
    static std::string FaultOf(const std::string& message, PacketCmd cmd, const Side& side);
    bool Send(ChatMessage message) const;
    ChatMessage Signed(PacketCmd cmd, ChatTab tab) const;
    void BeginCooldown(ChatTab tab);
    Routine CR_AwaitOwnLine(OwnLine line, double seconds);
    static bool IsKnown(const Lines& lines, const ChatMessage& message);
    void HearOwnLine(ChatTab tab, const std::string& said);

    std::array<Channel, 3> _channels;  // by their tab
    Lines _whispers;
    std::string _rang;
    ChatTab _moving = ChatTab::None;  // whose next join answer completes a move
    bool _isConnected = false;        // some channel has been joined
    Side _localSide, _globalSide;
    std::vector<OwnLine> _ownLines;
    int32_t _lastOwnLine = 0;

    FIELDS(ChatController);
};
