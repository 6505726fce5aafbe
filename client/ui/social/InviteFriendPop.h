#pragma once

#include "client/ui/framework/Screen.h"

class CompGUI_Item;
class CompGUIStateGroup;

/// The player's friend code, ways to send his invitation, and what it brings. Its window shows it.
class InviteFriendPop : public Component {
public:
    void Show(int32_t inviteCnt);
    /// The last step that so many reach; -1 for none.
    static int32_t MaxIndexUpTo(const std::vector<int32_t>& needs, int32_t count);

    void OnAwake() override;

private:
    void SetUI();
    void AskForLink();
    bool EnsureLink();
    void OnClickShare();
    Routine OnClickFacebookConnect();
    void OnClickClose() { Object().SetActive(false); }

    Ref<Label> codeText, currInviteCntText;
    Ref<Slider> slider;
    std::vector<Ref<CompGUIStateGroup>> pointGroup, rewardGroup;  // Active, Inactive; one of each for a step
    std::vector<Ref<Label>> needTexts;
    std::vector<Ref<CompGUI_Item>> rewards;
    Ref<Button> btnCopyFriendCode;
    bool _initInProgress = false;
    std::string _inviteURL;  // empty until the publisher has told it
    int32_t _inviteCnt = 0;

    FIELDS(InviteFriendPop, codeText, currInviteCntText, slider, pointGroup, rewardGroup, needTexts, rewards,
           btnCopyFriendCode);
    ACTIONS(InviteFriendPop, OnClickShare, OnClickFacebookConnect, OnClickClose);
};
