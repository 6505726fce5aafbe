/*
 * Runs the chat window: it switches between the channel tabs, which share one list, and the
 * whispers, which have their own. While it is enabled, it is registered as the ChatController's
 * chatPop; the controller brings it news that way, and the rows reach it to close panels and
 * refresh. OnSelectTab is the centre, and OnEnable goes through it to build up the window. Text
 * that was typed but not sent is handed to the controller by PutBack before a tab is left or the
 * window closes, and GiveBack fetches it for the next tab.
 */
#include "client/ui/chat/ChatPop.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/PlayerData.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/chat/PopBlockedlist.h"
#include "client/ui/chat/PopChannelChange.h"
#include "client/ui/chat/VirtualizedChat.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "engine/values/Strings.h"

COMPONENT(ChatPop);

namespace {

bool IsInClan() { return MyPlayerData().profile.clanId > 0; }

}  // namespace

bool ChatPop::TryParseChannel(std::string_view text, int32_t& ch) {
    int64_t number = 0;
    const bool isNumber = ParseValue(Trim(text), number);
    // Clamped while still 64 bits wide, since a large number cut down to 32 bits first could land
    // on some other channel. "0" gives channel 1 and true, "abc" gives channel 1 and false.
    ch = isNumber ? int32_t(std::clamp<int64_t>(number, CHANNEL_MIN, CHANNEL_MAX)) : CHANNEL_MIN;
    return isNumber;
}

// Its life

void ChatPop::OnAwake() {
    CompGUIPop::OnAwake();
    messageInputField->lines = Lines::One;
    // They stand on their tabs, which the strip makes itself.
    PutOnTab(ClanLockObj, TabType::Clan);
    PutOnTab(whisperNotiObj, TabType::Whisper);
    // Submitting and ending may both come for one text. The first sends it and empties the field,
    // and the second then finds nothing to send.
    messageInputField->onSubmit.Add(this, &ChatPop::OnClickSend);
    messageInputField->onEnd.Add(this, &ChatPop::OnEndEditMobile);
}

void ChatPop::OnEnable() {
    CompGUIPop::OnEnable();
    // Registered before the tab is chosen, so that whatever the choice sets off in the controller
    // already finds the window.
    ChatController::Instance()->chatPop = this;
    const TabType home = ChatController::HomeTab();
    // Opens the tab that was last shown, unless there was none or it is the clan's and the player
    // has left his clan.
    const TabType wanted = tabType == TabType::None || (tabType == TabType::Clan && !IsInClan()) ? home : tabType;
    // OnSelectTab stops early for the tab that is already shown. Without this reset, reopening the
    // window on the same tab would skip building it up.
    tabType = TabType::None;
    tabGroup->Select_Tab(int32_t(wanted));
    Show(tabGroup->Get_TabButton(int32_t(TabType::Local)), home == TabType::Local);
    JPop::Instance()->ShowInputKeyBoardPop(messageInputField, Network::Socket::ChatMessage::kMostBytes);
}

void ChatPop::OnDisable() {
    CompGUIPop::OnDisable();
    // Another window may have registered since, and its entry must not be wiped. The controller
    // itself may be gone by now.
    if (const Ref<ChatController> controller = ChatController::Instance(); controller && controller->chatPop == this) {
        // The field's text is saved while the window is still registered; after this the player
        // would lose what he had begun to write.
        PutBack();
        controller->chatPop = nullptr;
        controller->RemindOfWhispers();
    }
    // Asked before Instance() is used, because the popups may be torn down before this window is.
    if (JPop::IsNull()) return;
    JPop::Instance()->CloseInputKeyBoardPop();
    JPop::Instance()->ClosePopup(JPopupEnum::PopBlockedlist);
    JPop::Instance()->ClosePopup(JPopupEnum::PopChannelChange);
}

// Tabs

void ChatPop::PutOnTab(const Ref<GameObject>& mark, TabType tab) const {
    if (mark) mark->SetParent(tabGroup->Get_TabButton(int32_t(tab))->Object());
}

void ChatPop::OnSelectTab(int32_t index) {
    const Ref<ChatController> controller = ChatController::Instance();
    const auto chosen = TabType(index);
    // These two come before the early return, so the lock and the count are brought up to date
    // even when the same tab is tapped again.
    LockClanTab();
    ShowWhisperCount();
    if (chosen == tabType) return;
    // The order matters: the old text goes back while ChannelType still names the old tab, and
    // GiveBack asks once it names the new one. Otherwise a line could turn up in the wrong
    // channel.
    PutBack();
    tabType = controller->ChannelType = chosen;
    GiveBack();
    const bool isWhisper = chosen == TabType::Whisper;
    Show(manners, !isWhisper);
    Show(channelButton, !isWhisper);
    Apply(channelState, chosen == TabType::Clan ? "One" : "Many");
    Show(whisperHelp, isWhisper);
    // Showing one lays it out, and hiding the other spares it the wrong lines.
    Hide(chat, whisper);
    Show(isWhisper ? whisper : chat);
    Show(inputGroup, !isWhisper);
    ShowInput();
    // Read after ChannelType has changed, so that the lines asked for are those of the new tab.
    Show(whisperEmpty, isWhisper && controller->data().empty());
    ApplyChannelLabel();
    if (isWhisper) StartRoutine(ReadWhisper());
}

void ChatPop::ShowInput() {
    const bool mayWrite = CheckLoginState();
    Show(chatUnLockGroup, mayWrite);
    Show(chatLockGroup, !mayWrite);
}

void ChatPop::OnClickLinkAccount() {
    const auto onLinked = [this](bool isLinked) {
        // The input is looked at again after a failure, too; ShowInput goes by the login itself,
        // not by isLinked.
        Toast(Text(isLinked ? StringId::Str_Setting_SuccessConnect : StringId::Str_Setting_FailConnect));
        ShowInput();
    };
    JMarketPlatform::Instance()->OrlixConnectGoogle({this, onLinked});
}

/// Choosing one tab lets all others be touched again.
void ChatPop::LockClanTab() {
    Show(ClanLockObj, !IsInClan());
    if (!IsInClan()) tabGroup->Get_TabButton(int32_t(TabType::Clan))->SetButtonLock(true);
}

void ChatPop::ShowWhisperCount() {
    const int32_t unread = ChatController::Instance()->whisperCnt;
    // Asks the strip for its index, because tabType still holds the old tab when OnSelectTab calls
    // this.
    Show(whisperNotiObj, unread > 0 && tabGroup->TabIndex() != int32_t(TabType::Whisper));
    Write(whisperCnt, FormatValue(unread));
}

void ChatPop::ApplyChannelLabel() {
    const Ref<ChatController> controller = ChatController::Instance();
    const auto& clan = MyPlayerData().profile.clanInfo;
    // On the whisper tab, and on the clan's while there is no clan data, none of these applies and
    // the label keeps its words.
    if (tabType == TabType::Clan && clan) Write(currChnnelName, clan->name);
    if (tabType == TabType::Global) Write(currChnnelName, Format("CH {0}", {controller->GlobalCh()}));
    if (tabType == TabType::Local)
        Write(currChnnelName, Format("CH {0} {1}", {controller->Rang(), controller->LocalCh()}));
}

/// Guests can't be held to what they say.
bool ChatPop::CheckLoginState() {
    return DOduradiraConfig::isEditor() || JMarketPlatform::IsGoogleLogIned() || JMarketPlatform::IsGameCenterLogIned();
}

// News

void ChatPop::SetMessage(TabType chatMessageType) {
    // Lines for other tabs are left out here; the list is laid out anew when their tab is chosen.
    if (chatMessageType != tabType || !chat) return;
    chat->AddMessage(ChatController::Instance()->isMine);
    ApplyChannelLabel();
}

void ChatPop::SetWhisperMessage() {
    if (tabType == TabType::Whisper) {
        Hide(whisperEmpty);
        if (whisper) whisper->AddMessage(true);
        // Marked as read at once, since the whispers are open. The count below stays hidden on
        // this tab.
        StartRoutine(ReadWhisper());  // he sees it come
    }
    ShowWhisperCount();
}

void ChatPop::CompleteChangeCnnnel(int32_t ch) {
    const int32_t shown = ClampChannel(ch);
    const std::string& language = ChatController::Instance()->Rang();
    Write(currChnnelName,
          tabType == TabType::Global ? Format("CH {0}", {shown}) : Format("CH {0} {1}", {language, shown}));
    JPop::Instance()->ClosePopup(JPopupEnum::PopChannelChange);
}

Routine ChatPop::ReadWhisper() {
    // The count is cleared only once the server has agreed. After a failure it stays, and the next
    // whisper or visit to the tab tries again.
    if (!co_await Ask<PacketEnum::ReadWhisper>()) co_return;
    ChatController::Instance()->whisperCnt = 0;
    if (const Ref<CompBattleController> battle = CompBattleController::Instance()) battle->Invoke_ReadWisper();
}

// What the player does

void ChatPop::OnClickSend() {
    const std::string typed(Trim(messageInputField->text));
    if (typed.empty()) return;
    ChatController::Instance()->SendChatMessage(typed, PacketCmd::ChatSend, 0);
    messageInputField->Set("");  // As designed: also when it was refused
}

void ChatPop::GiveBack() {
    // Takes nothing out of the controller while the field has text, so neither that text nor the
    // waiting line is lost.
    if (messageInputField->text.empty()) messageInputField->Set(ChatController::Instance()->TakeUnsaid());
}

void ChatPop::PutBack() {
    // The field is emptied only if the controller has taken the text; otherwise it stays for the
    // player to see.
    if (ChatController::Instance()->PutBackUnsaid(messageInputField->text)) messageInputField->Set("");
}

void ChatPop::TakeBack(std::string_view said) {
    if (messageInputField->text == said) messageInputField->Set("");
}

/// The keyboard of a telephone ends what it has written, and so sends it.
void ChatPop::OnEndEditMobile(bool isCancelled) {
    if (!isCancelled) OnClickSend();
}

// Remembers the new panel and hides the one before. For a second tap on the same line both are the
// same, so the caller shows its panel after this.
void ChatPop::OnClickMessage(Ref<GameObject> panel) { Hide(std::exchange(_preMessageObj, panel)); }

void ChatPop::RefreshChatVisible() {
    if (const auto& shown = tabType == TabType::Whisper ? whisper : chat) shown->RefreshVisible();
}

void ChatPop::OnClickChangeChnnelPop() {
    // The clan has a single channel, so there is nothing to choose, and a second tap doesn't open
    // the window twice.
    if (tabType == TabType::Clan || JPop::Instance()->IsOpenPopup(JPopupEnum::PopChannelChange)) return;
    if (const auto pop = ShowPopup<PopChannelChange>()) pop->Set(tabType);
}

/// The button closes the list, too.
Routine ChatPop::OnClickBlockList() {
    if (JPop::Instance()->IsOpenPopup(JPopupEnum::PopBlockedlist))
        co_return JPop::Instance()->ClosePopup(JPopupEnum::PopBlockedlist);
    // Further taps while the answer is on its way are dropped, or each would open the list again.
    if (std::exchange(_isAskingForBlockList, true)) co_return;
    const auto answer = co_await Ask<PacketEnum::ChatGetBlockList>();
    // Cleared before the answer is looked at, so that a failed request doesn't leave the button
    // dead.
    _isAskingForBlockList = false;
    if (!answer) co_return;
    const auto pop = ShowPopup<PopBlockedlist>();
    if (!pop) co_return;
    pop->Init(answer->members);
    Object().SetSiblingIndex(INT32_MAX);  // so that the list's veil lies on the battle only
}
