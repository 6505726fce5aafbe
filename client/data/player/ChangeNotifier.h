#pragma once

#include "engine/base/Event.h"
#include "engine/base/Names.h"

/// A second base for a store whose changes can be told as one.
class ChangeNotifier {
public:
    /// Raises OnChanged now, or when the outermost update ends.
    void NotifyChanged();

    /// All changes within are told once, at its end, also when it throws. Updates nest.
    void InOneUpdate(const auto& change) {
        BeginUpdate();
        try {
            change();
        } catch (...) {
            EndUpdate();
            throw;
        }
        EndUpdate();
    }
    void BeginUpdate() { ++_suspendNotifyCount; }
    void EndUpdate();

    Event<> OnChanged;

private:
    int32_t _suspendNotifyCount = 0;
    bool _hasPendingNotify = false;
};

/// The two ends of a request: the screen tells the first, the executor the second, after OnChanged.
enum class ActionPhase { BeforeSend, AfterReceive };
NAMES(ActionPhase, BeforeSend, AfterReceive);

/// Tells which of a store's requests has reached which end: `ActionEvent<ClanSkillActionType> OnClanSkillAction;`
template <class ActionType> class ActionEvent : public Event<ActionType, ActionPhase> {
public:
    /// Unlike Raise it passes over `None`.
    void Notify(ActionType type, ActionPhase phase) const {
        if (type != ActionType::None) this->Raise(type, phase);
    }
};
