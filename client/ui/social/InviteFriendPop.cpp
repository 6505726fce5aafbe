/*
 * Shows how far the player's invitations have come along the steps of a table, and shares his
 * invitation link. Show stores the count, draws everything and asks the publisher for the link,
 * which arrives later in _inviteURL. Both ways of sharing pass EnsureLink first, so they go on
 * only with a link; the social network must also have been initialized.
 */
#include "client/ui/social/InviteFriendPop.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/Scene/QVExtension.h"
#include "client/data/player/PlayerData.h"
#include "client/data/tables/people/SubTable_Invite.h"
#include "client/game/main/CompGameMain.h"
#include "client/platform/publisher/SocialNetwork.h"
#include "client/platform/publisher/sdk/Promotion.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Device.h"
#include "engine/device/Outside.h"

COMPONENT(InviteFriendPop);

static constexpr char kPause[] = "SocialNetwork";

void InviteFriendPop::OnAwake() {
    btnCopyFriendCode->onClick.Clear();
    btnCopyFriendCode->onClick.Add(this, [] {
        Clipboard::SetText(MyPlayerData().friendCode);
        Toast(Text(StringId::Str_UI_Friend_CopyFriendCode), ToastLook::Info, 3);
    });
}

void InviteFriendPop::Show(int32_t inviteCnt) {
    Object().SetActive(true);
    _inviteCnt = inviteCnt;
    SetUI();
    AskForLink();
}

void InviteFriendPop::AskForLink() {
    const auto keepLink = [this](const ResultAPI& result, const AppInvitationData& invitation) {
        // A failed request leaves an earlier link in place.
        if (result.isSuccess()) _inviteURL = invitation.inviteCommonLink;
    };
    Promotion::getAppInvitationData({this, keepLink});
}

/// Without one there is nothing to share. His next tap may find it.
bool InviteFriendPop::EnsureLink() {
    if (!_inviteURL.empty()) return true;
    Toast(Text(StringId::Str_ToastMsgFriend_Fail), ToastLook::Fail);
    AskForLink();
    return false;
}

void InviteFriendPop::SetUI() {
    auto steps = Tables().Get<SubTable_Invite>().SortedBy(&SubTableItem_Invite::id);
    // The layout sets the limit: steps beyond its point groups are dropped, and places beyond the
    // steps stay inactive, with no reward.
    steps.resize(std::min(steps.size(), pointGroup.size()));

    std::vector<int32_t> needs;
    for (const SubTableItem_Invite* step : steps) needs.push_back(step->needInviteCount);
    const int32_t reached = MaxIndexUpTo(needs, _inviteCnt);
    for (size_t i = 0; i < pointGroup.size(); ++i) {
        // The cast matters: reached is -1 before the first step, and compared as unsigned it would
        // make each place active.
        const char* const state = int32_t(i) <= reached ? "Active" : "Inactive";
        Apply(pointGroup[i], state);
        Apply(rewardGroup[i], state);
        ::Show(rewards[i], i < steps.size());
        if (i >= steps.size()) continue;
        rewards[i]->Set(ItemInfo{steps[i]->itemid, steps[i]->itemCount});
        Write(needTexts[i], std::to_string(needs[i]));
    }
    // A tenth for each invitation and half a tenth more, so 3 give 0.35. Zero is set apart, or the
    // bar would start at 0.05.
    SetValue(slider, _inviteCnt == 0 ? 0 : float(_inviteCnt) / 10 + 0.05f, 0.1f, false);
    Write(currInviteCntText, std::to_string(_inviteCnt));
    Write(codeText, MyPlayerData().friendCode);
}

int32_t InviteFriendPop::MaxIndexUpTo(const std::vector<int32_t>& needs, int32_t count) {
    // The needs must ascend for this search. With needs 1, 3, 5 and a count of 3 it stops at index
    // 2, and one less is 1, the step that needs 3.
    return int32_t(std::ranges::upper_bound(needs, count) - needs.begin()) - 1;
}

/// A device without a sheet of programs to choose from puts what is shared there.
static void TellIfCopied(std::string_view link) {
    if (Clipboard::Text() == link) Toast(Text(StringId::Str_Caption_LinkCopied), ToastLook::Info, 3);
}

void InviteFriendPop::OnClickShare() {
    if (!EnsureLink()) return;
    Device::Share(Text(StringId::Str_UI_InviteShare_Desc1), _inviteURL);
    TellIfCopied(_inviteURL);
}

/// While a screen of the network covers the game, that stands still.
Routine InviteFriendPop::OnClickFacebookConnect() {
    SocialNetwork& network = Outside<SocialNetwork>();
    // The flag keeps a second tap from starting another Init during the wait below.
    if (!EnsureLink() || _initInProgress) co_return;
    if (!network.IsInitialized()) {
        _initInProgress = true;
        // It uses nothing of this window. Pausing and resuming must name the same label, or the
        // game would stay paused.
        const auto onHide = [](bool isGameShown) {
            const auto main = CompGameMain::Instance();
            if (!main) return;
            isGameShown ? main->Remove_And_Check_PauseGameLabel(kPause) : main->Add_And_Check_PauseGameLabel(kPause);
        };
        network.Init({this, [this] { _initInProgress = false; }}, onHide);
        co_await Until([this] { return !_initInProgress; });
    }
    network.ActivateApp();
    network.ShareLink(_inviteURL, Text(StringId::Str_UI_InviteShare_Title), Text(StringId::Str_UI_InviteShare_Desc),
                      {});
    TellIfCopied(_inviteURL);
}
