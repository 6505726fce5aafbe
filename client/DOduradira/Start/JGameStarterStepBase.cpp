/*
 * Runs one step and keeps its status, which the title's list watches. Init binds the copy to the
 * title, Start_Step sets it going, and the step itself reports its end through End_Step. The
 * failure helpers only inform the player and leave the status as it is.
 */
#include "client/DOduradira/Start/JGameStarterStepBase.h"

#include <fmt/core.h>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Start/JGameStarter.h"
#include "client/DOduradira/Text.h"
#include "client/net/JGameServerWeb.h"

COMPONENT(JGameStarterStepBase);

// Must come before Start_Step, since Info goes through the title given here.
void JGameStarterStepBase::Init(Ref<JGameStarter> title) {
    jGameStarter = title;
    _status = StepStatus::Ready;
}

void JGameStarterStepBase::Start_Step() {
    // Set before the routine starts; the other way round it could overwrite the result of a step
    // that ends at once.
    _status = StepStatus::Processing;
    StartRoutine(CR_Guarded());
}

Routine JGameStarterStepBase::CR_Guarded() {
    try {
        // A plain return changes no status, so a step that returns without End_Step stays in
        // Processing.
        co_await CR_Do_Step();
    } catch (const std::exception&) {
        Log::Caught(Class().Name());
        End_Step(StepStatus::Error);
    }
}

void JGameStarterStepBase::Info(std::string_view line) const { jGameStarter->Info(line); }

void JGameStarterStepBase::ShowConnectFailure(std::string_view reason) const {
    ShowFailure(reason, Text(StringId::Str_System_Server_Delay_Title), Text(StringId::Str_System_Server_Delay_Content));
}

void JGameStarterStepBase::ShowFailure(std::string_view reason, std::string title, std::string message) const {
    Log::Warning(fmt::format("[{}] {}", Class().Name(), reason));
    JPop::Instance()->PopWaitingClose();
    JGameServerWeb::ShowTrouble(std::move(title), std::move(message), JGameServerWeb::ResetDatas);
}
