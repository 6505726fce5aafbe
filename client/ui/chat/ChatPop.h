#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/chat/MessageData.h"
#include "client/ui/framework/Screen.h"

class CompGUIStateGroup;
class CompGUITabGroup;
class VirtualizedChat;

/// The window of the chat: a tab for each channel and one for whispers. The lines are the ChatController's, which tells
/// it what is new.
class ChatPop : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::ChatPop;
    using TabType = ChatTab;

    static constexpr int32_t CHANNEL_MIN = 1, CHANNEL_MAX = Network::Socket::Chat::kLastChannel;
    static int32_t ClampChannel(int32_t ch) { return std::clamp(ch, CHANNEL_MIN, CHANNEL_MAX); }
    /// A text that is no number gives the first channel, and false.
    static bool TryParseChannel(std::string_view text, int32_t& ch);

    // From the ChatController

    /// That channel has another line.
    void SetMessage(TabType chatMessageType);
    void SetWhisperMessage();
    void CompleteChangeCnnnel(int32_t ch);

    // From the lines

    /// Only one line at a time shows what can be done with it.
    void OnClickMessage(Ref<GameObject> panel);
    void RefreshChatVisible();
    /// The tab's next line that nobody has heard, unless he writes something else by now. Never while he sends: the
    /// same key press would send it, too.
    void GiveBack();
    /// It has been heard late. What he has changed in it stays.
    void TakeBack(std::string_view said);

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnSelectTab(int32_t index);
    void PutBack();
    void PutOnTab(const Ref<GameObject>& mark, TabType tab) const;
    void ShowWhisperCount();
    void ShowInput();
    void LockClanTab();
    void ApplyChannelLabel();
    static bool CheckLoginState();
    Routine ReadWhisper();
    void OnClickSend();
    void OnEndEditMobile(bool isCancelled);
    void OnClickChangeChnnelPop();
    Routine OnClickBlockList();
    void OnClickLinkAccount();

    TabType tabType = TabType::None;
    Ref<CompGUITabGroup> tabGroup;
    Ref<InputField> messageInputField;
    Ref<VirtualizedChat> chat, whisper;
    Ref<Label> currChnnelName, whisperCnt;
    Ref<GameObject> inputGroup, ClanLockObj, whisperNotiObj, chatLockGroup, chatUnLockGroup, whisperEmpty, manners;
    Ref<GameObject> channelButton, whisperHelp;  // whispers have no channel
    Ref<CompGUIStateGroup> channelState;

    Ref<GameObject> _preMessageObj;
    bool _isAskingForBlockList = false;

    FIELDS(ChatPop, tabGroup, messageInputField, chat, whisper, currChnnelName, whisperCnt, inputGroup, ClanLockObj,
           whisperNotiObj, chatLockGroup, chatUnLockGroup, whisperEmpty, manners, channelButton, whisperHelp,
           channelState);
    ACTIONS(ChatPop, OnSelectTab, OnClickSend, OnClickChangeChnnelPop, OnClickBlockList, OnClickLinkAccount);
};
