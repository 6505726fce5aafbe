/*
 * Carries errors from the logging thread to the screen: OnLog stores the text under a lock, and
 * OnFrame takes it out and shows it. Of several errors within one frame only the last is shown.
 */
#include "client/DOduradira/Pop/JPopErrorLog.h"

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/Pop/JReporter.h"
#include "client/DOduradira/Pop/PopLocks.h"
#include "client/ui/framework/Show.h"
#include "engine/widgets/Label.h"

COMPONENT(JPopErrorLog);

void JPopErrorLog::OnAwake() {
    if (JKernel::DebugMode()) EnableEvent();
}

void JPopErrorLog::OnLog(LogType type, std::string_view text) {
    if (type != LogType::Error && type != LogType::Exception) return;
    const std::lock_guard guard(_lock);
    _error = text;
}

std::optional<std::string> JPopErrorLog::TakeError() {
    const std::lock_guard guard(_lock);
    return std::exchange(_error, std::nullopt);
}

void JPopErrorLog::OnFrame() {
    // TakeError has released the lock by now, so an error logged while showing can be stored
    // without a deadlock.
    if (const auto error = TakeError()) Show(*error);
}

void JPopErrorLog::Show(std::string text) {
    _wasShown = true;
    errorLogText->text = std::move(text);
    ::Show(panel);
    PopLocks{.forcesUI = true}.Set(Class().Name());
}

void JPopErrorLog::Close() {
    // Makes a repeated Close harmless, as when OnDestroy follows one, and releases the lock only
    // for an open panel.
    if (!panel || !panel->IsActive()) return;
    Hide(panel);
    PopLocks::Release(Class().Name());
}

void JPopErrorLog::ShowLog() {
    if (!_wasShown) return;
    Close();
    JReporter::Create()->Show();
    JReporter::Instance()->Add(errorLogText->text);
}

void JPopErrorLog::DisableEvent() {
    // Stops listening first, so that no new error arrives after the pending one is dropped.
    Log::RemoveListener(*this);
    TakeError();
    Close();
}
