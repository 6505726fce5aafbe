// The latest line of the chat, on the main screen.

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/Text.h"
#include "client/battle/control/BattleListener.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/chat/MessageData.h"
#include "client/ui/framework/Show.h"
#include "engine/Widgets.h"

namespace {

/// What it shows is a notice, a player's message or a whisper to the player.
class CompBattleUIChatting : public BattleListener<BattleEventOrder::kChat>,
                             public IBattleControllerEvent_OnReceiveChatMessage {
public:
    void OnAwake() override {
        chatMessageText->text = Text(StringId::Str_PopupChatting_Title);  // until somebody speaks
        chatNickText->text = "";
        Hide(chatDriectText);
    }
    void OnEnable() override {
        Hide(chatDriectText);
        const auto chat = ChatController::Instance();
        // Whispers are counted by the chat controller, so the mark is right again after this was
        // switched off. Without a controller it stays hidden.
        Show(chatNoti, chat && chat->whisperCnt > 0);
    }

    void ReceiveChat(const MessageData& message) override {
        // A notice brings its own text and has no sender, so it goes out under the system's
        // caption with an empty nick. A player's message has no caption, which hides that label.
        const bool isNotice = message.content.notiType != Network::Socket::NotiType::None;
        ShowLine(isNotice ? StringId::Str_PopChat_SystemMsg : "", isNotice ? "" : message.content.nick,
                 isNotice ? message.content.GetNotiText() : message.content.text);
    }
    void ReceiveWhisper(std::string_view text, std::string_view nick, bool isNoti) override {
        ShowLine(StringId::Str_UI_Chatting_TabTitle_Whisper, nick, text);
        // The whisper's line is shown in either case; the flag only decides about the mark, and
        // false takes away an earlier one.
        Show(chatNoti, isNoti);
    }
    void ReadWisper() override { Hide(chatNoti); }

private:
    void ShowLine(std::string_view channel, std::string_view nick, std::string_view text) {
        // An empty channel or nick hides its label, so nothing of the previous line is left
        // standing beside the new one. The channel is a text id and gets translated, while nick
        // and text are written as they come.
        Show(chatDriectText, !channel.empty());
        if (!channel.empty()) chatDriectText->text = Text(channel);
        Show(chatNickText, !nick.empty());
        chatNickText->text = nick;
        chatMessageText->text = text;
    }

    Ref<Label> chatMessageText, chatNickText, chatDriectText;
    Ref<GameObject> chatNoti;  // a whisper waits to be read
    FIELDS(CompBattleUIChatting, chatMessageText, chatNickText, chatDriectText, chatNoti);
};
COMPONENT(CompBattleUIChatting);

}  // namespace
