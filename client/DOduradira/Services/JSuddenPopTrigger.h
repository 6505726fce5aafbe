#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "engine/values/DateTime.h"
#include "engine/values/OrderedSet.h"

/// Holds back popups that arise at unforeseen moments until the screen has been quiet for a while, and then opens them
/// one at a time.
class JSuddenPopTrigger : public JCoreSingleton<JSuddenPopTrigger> {
public:
    static constexpr char EnterGameNotYet[] = "EnterGameNotYet";  // a label
    static constexpr char JSuddenPopTriggerPrefix[] = "<b><color=#0099ff>JSuddenPopTrigger </color></b>";

    /// `action` opens the popup. An id that is here already keeps its place, and waits again. An action that fails, or
    /// whose owner is gone, is dropped.
    void Add(std::string_view id, Callback<> action);
    /// Its popup has closed; until then no other opens.
    void Done(std::string_view id) { _popups.Remove(id); }
    int32_t SuddenPopAddedCount() const { return int32_t(_popups.size()); }

    /// While any label is held, the screen is not quiet.
    void Add_DisallowLabel(std::string_view label) { _disallowLabels.Add(label); }
    void Remove_DisallowLabel(std::string_view label) { _disallowLabels.Remove(label); }
    void Remove_AllDisallowLabel() { _disallowLabels.clear(); }

    void OnFrame() override;

private:
    struct SuddenPopInfo {
        DateTime time;  // the server's, when it was added
        Callback<> action;
        bool isTriggered = false;
    };

    bool IsQuiet() const;
    void TriggerFirst();

    int32_t _quietFrames = 0;
    OrderedSet<std::string> _disallowLabels;
    OrderedMap<std::string, SuddenPopInfo> _popups;  // by id

    FIELDS(JSuddenPopTrigger);
};
