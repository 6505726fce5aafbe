#pragma once

#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "engine/Component.h"

class CompGUIWindow_RuneSystem;

/// A page of the rune window, or one of the popups that lie in it.
class CompGUIRuneSystemBasic : public Component {
public:
    /// At each entry of the window, before anything else.
    void Init(CompGUIWindow_RuneSystem& window);
    /// Its object has just been shown.
    virtual void Open() {}
    /// The end of each request for runes, and the beginning of a single summon, while it is shown.
    virtual void OnRuneAction(RuneActionType /*action*/, ActionPhase /*phase*/) {}

protected:
    /// Just before a request is sent.
    void NotifyRuneRequest(RuneActionType action) const;

    Ref<CompGUIWindow_RuneSystem> manager;

    FIELDS(CompGUIRuneSystemBasic);
};
