/*
 * Sends queued commands one after another and the others beside them, hands their answers on, and
 * turns failures into notices or windows. A queued command goes from Send through CR_SendQueue and
 * CR_SendPatiently to Deliver, one beside the queue through CR_SendAtOnce to Execute alone.
 * _isWait and _sendQueue are read together: commands left while _isWait is false mean a standstill
 * after a failed transfer. A refusal by status, in contrast, doesn't stop the queue.
 */
#include "client/net/JGameServerWeb.h"

#include <fmt/core.h>

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/system/SubTable_Error.h"
#include "client/net/ContentsPacketUtil.h"
#include "client/net/JGameServer.h"
#include "client/net/Records.h"
#include "engine/network/Http.h"
#include "engine/objects/Time.h"

COMPONENT(JGameServerWeb);

namespace {

constexpr float kWindowLifeTime = 60;  // real seconds, as the next
constexpr double kSlow = 8;
constexpr float kSlowNotice = 4;

void ShowServerDelay(Callback<> onConfirm) {
    JGameServerWeb::ShowTrouble(Text(StringId::Str_System_Server_Delay_Title),
                                Text(StringId::Str_System_Server_Delay_Content), std::move(onConfirm));
}

/// An error in one step must neither keep the answer from the others nor end the queue.
void Guarded(const JGameServerWebAync& command, auto step) {
    try {
        // Runs within this call, so the step may capture locals by reference.
        step();
    } catch (...) {
        Log::Caught("JGameServerWeb", command.Api());
    }
}

void Execute(const JGameServerWebAync& command) {
    const auto kept = JPlayerDataManager::Root();  // the login's executor replaces him
    // Null before the login, so executors that run then must do without a player.
    PlayerData* player = kept ? &ChangePlayerData() : nullptr;
    ContentsPacketUtil::Apply(command.GetPacketEnum(), player, command.Request(), *command.Response());
}

}  // namespace

void JGameServerWeb::Send(std::shared_ptr<JGameServerWebAync> command, bool wait) {
    // Whoever awaits the command gets a Fail reply at once, as no routine would ever end it.
    if (!IsRunning()) return command->End();
    if (!wait) {
        StartRoutine(CR_SendAtOnce(std::move(command)));
        return;
    }
    _sendQueue.push_back(std::move(command));
    // The command in progress stays in the queue, so a size of 1 means that nothing was under way.
    // With 2 or more, either the running routine gets to it, or the queue stands still.
    if (_sendQueue.size() == 1) {
        StartQueue();
    } else if (!_isWait && !JPop::Instance()->IsShowLabel(kTroubleLabel)) {
        OnReceiveNetworkError();  // another window has taken its place, and it is the only way out
    }
}

void JGameServerWeb::StartQueue() {
    if (!_isWait) StartRoutine(CR_SendQueue());
}

Routine JGameServerWeb::CR_SendQueue() {
    // Lives as long as the routine, so every way out of it releases the input.
    const InputHold hold(INPUT_LOCK_KEY);
    _isWait = true;
    while (!_sendQueue.empty()) {
        // A copy of the pointer, since OnDisable can empty the queue while this command is in use.
        const std::shared_ptr<JGameServerWebAync> command = _sendQueue.front();
        co_await CR_SendPatiently(command);
        if (command->Result() != HttpResult::Success) {
            // The command is left in the queue on purpose: that is what makes StandsStill true and
            // keeps later commands from starting a new run.
            _isWait = false;
            co_return OnReceiveNetworkError();
        }
        // A transfer can succeed without a readable answer. Such a command is dropped undelivered,
        // and the next one follows.
        if (command->Response()) Deliver(*command);
        // Only after the delivery: a command sent by an executor or listener then finds a queue
        // that isn't empty, and starts no second routine. Erased by value, because the queue may
        // have been emptied meanwhile.
        std::erase(_sendQueue, command);
    }
    _isWait = false;
}

/// Who waits for long is told why, unless a notice could be seen only later.
Routine JGameServerWeb::CR_SendPatiently(std::shared_ptr<JGameServerWebAync> command) {
    // Notices come after 8 seconds, 16 and so on, and each stays for 4. If something covers one,
    // its turn is skipped and the next try is 8 seconds later.
    const RoutineHandle word = StartRoutine([]() -> Routine {
        for (;;) {
            co_await RealSeconds(kSlow);
            const Ref<JPop> pop = JPop::Instance();
            if (pop->IsScreenCovered() || pop->IsPopMessageShow()) continue;
            pop->PopMessage({.message = Text(StringId::Str_System_Server_Slow), .lifeTime = kSlowNotice});
        }
    });
    co_await command->Send(_uri);
    // The loop above has no end of its own.
    word.Stop();
}

Routine JGameServerWeb::CR_SendAtOnce(std::shared_ptr<JGameServerWebAync> command) {
    _besideQueue.push_back(command);
    co_await command->Send(_uri);
    // Off the list before the executors run, so that a reset they cause doesn't end the command
    // again.
    std::erase(_besideQueue, command);
    if (command->Response()) Execute(*command);
}

// The executors come first, so that the callback and the listeners already find the player's data
// changed. InvokeListener needs no guard, as it catches the errors of each listener itself.
void JGameServerWeb::Deliver(const JGameServerWebAync& command) {
    const ResBasic& answer = *command.Response();
    Guarded(command, [&] { Execute(command); });
    Guarded(command, [&] { command.OnResponse(answer); });
    JGameServer::InvokeListener(command.GetPacketEnum(), command.Request(), answer);
    if (answer.status != 0) Guarded(command, [&] { OnReceiveNetworkError(answer.status, answer.message); });
}

void JGameServerWeb::OnReceiveNetworkError(int32_t status, const std::string& message) {
    const auto* errors = FindTable<SubTable_Error>();
    const auto* row = errors ? errors->Get_Item(status) : nullptr;
    // Also the case when the table isn't loaded. Confirming this window starts the queue again
    // instead of resetting the client; StartQueue does nothing if it is already running.
    if (!row) {
        Log::Warning(fmt::format("[JGameServerWeb] The error table has no status {}", status));
        return ShowServerDelay({this, &JGameServerWeb::StartQueue});
    }
    // Action 0 only shows a message and lets the player go on. Any other action opens the window
    // that resets the client.
    if (row->action == 0) return JPop::Instance()->PopMessageRise(static_cast<eStatus>(status), message);
    ShowTrouble(Text(StringId::Str_System_PopupTitleNotice), row->GetMessage(message), ResetDatas);
}

void JGameServerWeb::OnReceiveNetworkError() {
    Time::SetSpeed(0);                    // whatever he wins from here on is lost
    JPop::Instance()->PopMessageClose();  // which says that the game goes on trying
    ShowServerDelay(ResetDatas);
}

void JGameServerWeb::ShowTrouble(std::string title, std::string message, Callback<> onConfirm) {
    JPop::Instance()->PopWindow({.title = std::move(title),
                                 .message = std::move(message),
                                 .confirmButtonText = Text(StringId::Str_System_Confirm),
                                 .onConfirm = std::move(onConfirm),
                                 .lifeTime = kWindowLifeTime,
                                 .overPopLoading = true,
                                 .label = kTroubleLabel});
}

// The kernel drops both as soon as the scene that reads them is gone.
void JGameServerWeb::ResetDatas() { JKernel::Instance()->ResetAll(); }

void JGameServerWeb::OnDisable() {
    _isWait = false;
    // The list is emptied before its commands end, so StandsStill is false from here on and nobody
    // finds an ended command in the queue.
    for (const auto& command : std::exchange(_sendQueue, {})) command->End();
    for (const auto& command : std::exchange(_besideQueue, {})) command->End();
}
