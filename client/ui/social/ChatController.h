#pragma once

#include "engine/Component.h"

namespace Network::Socket {
enum class NotiType;
}

/// Keeps the lines of all chat channels, and speaks to the chat server.
class ChatController : public Component {
public:
    /// Made at the first call. It may be empty while the program quits.
    static Ref<ChatController> Instance();

    /// The region of the local channel, by a country's code.
    static void SetRang(std::string_view countryCode);

    /// Joins the global, the local and the clan's channel. With 0 those of before, or those that the server chooses.
    void Join(int32_t ch, bool moveChnnel);
    /// That of the clan which the player's profile names, if any.
    void JoinClanCh();
    /// Where it is open.
    void HideChatPop();

    /// Posts a notice in the player's name, whose record comes as JSON.
    void SendNotiMessage(Network::Socket::NotiType nType, std::string notiparams);

    /// In place of all whispers. Each is the JSON of a message.
    void SetWhisperData(int32_t unreadCount, const std::vector<std::string>& messages);

    int32_t whisperCnt = 0;  // not read yet

    /// The histories that the login has brought, in the same form, until their channel is joined.
    std::vector<std::string> preGlobalData, preKrData, preClanData;
};
