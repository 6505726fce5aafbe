#pragma once

#include "client/ui/framework/states/GUIState.h"
#include "client/ui/views/CompGUIView.h"

/// Shows whether a content is open to the player, and follows that.
class CompGUIViewContentUnlockState : public CompGUIView {
public:
    std::string contentId;

    bool IsContentOpen() const;
    void Refresh() override { (IsContentOpen() ? unlockState : lockState).Apply(); }

    void OnEnable() override;

private:
    GUIState lockState, unlockState;

    FIELDS(CompGUIViewContentUnlockState, contentId, lockState, unlockState);
};
