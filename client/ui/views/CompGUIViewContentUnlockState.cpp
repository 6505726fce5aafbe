/*
 * Switches between a locked and an open look by asking the player's game info about contentId, at
 * enabling and at each change of the user info.
 */
#include "client/ui/views/CompGUIViewContentUnlockState.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"

COMPONENT(CompGUIViewContentUnlockState);

bool CompGUIViewContentUnlockState::IsContentOpen() const {
    return MyPlayerData().Get<SubPlayerData_GameInfo>().IsOpenContent(contentId);
}

// The base call adds the view to the running ones and draws the first state.
void CompGUIViewContentUnlockState::OnEnable() {
    Listen(MyPlayerData().Get<SubPlayerData_GameInfo>().OnChangedUserInfo, &CompGUIViewContentUnlockState::Refresh);
    CompGUIView::OnEnable();
}
