/*
 * Lets the player type a channel number or step it by one, and moves him there when he confirms.
 * Every step reads the field, clamps the number and writes it back, so the text itself is the only
 * store of the choice.
 */
#include "client/ui/chat/PopChannelChange.h"

#include "client/ui/chat/ChatController.h"
#include "client/ui/chat/ChatPop.h"

COMPONENT(PopChannelChange);

static constexpr int32_t kMostBytesOfNumber = 20;

void PopChannelChange::OnStart() {
    CompGUIPop::OnStart();
    inputFieldChannel->onEnd.Add(this, [this](bool) { ShowNumber(GetSelectedChannelOrFallback()); });
    btnMinus->onClick.Add(this, &PopChannelChange::OnClickMinusChnnel);
    btnPlus->onClick.Add(this, &PopChannelChange::OnClickPlusChnnel);
    btnConfirm->onClick.Add(this, &PopChannelChange::OnClickConfirmChnnel);
}

void PopChannelChange::Open() {
    JPop::Instance()->ShowInputKeyBoardPop(inputFieldChannel, kMostBytesOfNumber);
    _hasInputBar = true;
}

void PopChannelChange::OnDisable() {
    CompGUIPop::OnDisable();
    // Clearing the flag makes a second disable close nothing, and the bar is left alone when JPop
    // is already gone.
    if (std::exchange(_hasInputBar, false) && !JPop::IsNull()) JPop::Instance()->CloseInputKeyBoardPop();
}

void PopChannelChange::Set(ChatTab chatType) {
    const Ref<ChatController> chat = ChatController::Instance();
    // Any tab but Local gets the global channel.
    _curChannel = chatType == ChatTab::Local ? chat->LocalCh() : chat->GlobalCh();
    ShowNumber(_curChannel);
}

int32_t PopChannelChange::GetSelectedChannelOrFallback() const {
    int32_t ch = 0;
    // With unreadable text and a present channel of 5, plus shows 6 if the clamp allows it.
    return ChatPop::TryParseChannel(inputFieldChannel->text, ch) ? ch : ChatPop::ClampChannel(_curChannel);
}

void PopChannelChange::ShowNumber(int32_t ch) const {
    inputFieldChannel->text = FormatValue(ChatPop::ClampChannel(ch));
}

void PopChannelChange::OnClickConfirmChnnel() {
    const int32_t wanted = GetSelectedChannelOrFallback();
    // Confirming the present channel only closes the popup.
    if (wanted != _curChannel) ChatController::Instance()->MoveChannel(wanted);
    Close();
}
