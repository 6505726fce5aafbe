#include "client/DOduradira/Services/JSuddenPopTrigger.h"

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/net/JGameServer.h"

COMPONENT(JSuddenPopTrigger);

namespace {

constexpr int32_t kQuietFrames = 11;

bool IsGameReady() {
    return JKernel::Instance() && JKernel::Instance()->IsInitDone() && JPlayerDataManager::IsLoadedMyPlayerData() &&
           !JGameServer::IsNull() && !JPop::IsNull();
}

}  // namespace

void JSuddenPopTrigger::Add(std::string_view id, Callback<> action) {
    _popups[id] = {JTimer::Instance()->Get_UTCNow(), std::move(action)};
}

void JSuddenPopTrigger::OnFrame() {
    _quietFrames = IsQuiet() ? std::min(_quietFrames + 1, kQuietFrames) : 0;
    if (_quietFrames < kQuietFrames || _popups.empty()) return;
    for (const auto& [id, popup] : _popups) {
        if (popup.isTriggered) return;
    }
    TriggerFirst();
}

bool JSuddenPopTrigger::IsQuiet() const {
    if (!_disallowLabels.empty() || !IsGameReady() || JGameServer::Instance()->IsWait()) return false;
    const JPop& pop = *JPop::Instance();
    return !pop.IsPopWindowShow() && !pop.IsPopScreenSaverShow() && !pop.IsPopLoadingShow() && !pop.IsPopWaitingShow();
}

void JSuddenPopTrigger::TriggerFirst() {
    const std::string id = _popups.begin()->first;
    SuddenPopInfo& popup = _popups.begin()->second;
    if (!popup.action) return Done(id);
    popup.isTriggered = true;
    try {
        popup.action();
    } catch (const std::exception&) {
        Log::Caught("JSuddenPopTrigger", id);
        Done(id);
    }
}
