#include "client/ui/views/CompGUIViewContentUnlockState.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"

COMPONENT(CompGUIViewContentUnlockState);

bool CompGUIViewContentUnlockState::IsContentOpen() const {
    return MyPlayerData().Get<SubPlayerData_GameInfo>().IsOpenContent(contentId);
}

void CompGUIViewContentUnlockState::OnEnable() {
    MyPlayerData().Get<SubPlayerData_GameInfo>().OnChangedUserInfo.Add(
        Ref<CompGUIViewContentUnlockState>(*this, _hearing), [this] { Refresh(); });
    CompGUIView::OnEnable();
}

void CompGUIViewContentUnlockState::OnDisable() {
    _hearing.End();
    CompGUIView::OnDisable();
}
