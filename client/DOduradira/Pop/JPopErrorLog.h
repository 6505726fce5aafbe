#pragma once

#include <mutex>

#include "engine/Component.h"

class Label;

/// For developers: shows the latest error of the log over everything. In a player's build it hears nothing.
class JPopErrorLog : public Component, private LogListener {
public:
    /// It has been opened at least once.
    bool IsPopErrorLogShow() const { return _wasShown; }
    void Show(std::string text);
    void Close();
    /// Gives way to the viewer.
    void ShowLog();

    /// Begins to hear the log, as it does by itself in a debug build.
    void EnableEvent() { Log::AddListener(*this); }
    void DisableEvent();

    void OnAwake() override;
    void OnFrame() override;
    void OnDestroy() override { DisableEvent(); }

private:
    void OnLog(LogType type, std::string_view text) override;
    std::optional<std::string> TakeError();

    Ref<Label> errorLogText;
    Ref<GameObject> panel;
    bool _wasShown = false;

    std::mutex _lock;
    std::optional<std::string> _error;  // from any thread, until the next frame

    FIELDS(JPopErrorLog, errorLogText, panel);
    ACTIONS(JPopErrorLog, Close, ShowLog);
};
