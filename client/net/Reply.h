#pragma once

#include "client/net/JGameServerWebAync.h"
#include "client/net/eStatus.h"

/// How a command has ended. True for status 0, and -> reads the record: without an answer a blank one that says Fail.
template <class Answer> class Reply {
public:
    explicit Reply(const JGameServerWebAync& command)
        : _record(std::static_pointer_cast<const Answer>(command.Response())), _isAnswered(_record != nullptr) {
        if (_isAnswered) return;
        const auto blank = std::make_shared<Answer>();
        blank->status = int32_t(eStatus::Fail);
        _record = blank;
    }

    explicit operator bool() const { return _record->status == 0; }
    const Answer* operator->() const { return _record.get(); }
    const Answer& operator*() const { return *_record; }
    /// Be it with a refusal.
    bool IsAnswered() const { return _isAnswered; }

private:
    std::shared_ptr<const Answer> _record;
    bool _isAnswered;
};

/// A command on its way. co_await gives its Reply, in the frame in which it ends. It goes its way also when nobody
/// waits.
template <class Answer> class PendingReply {
public:
    explicit PendingReply(std::shared_ptr<JGameServerWebAync> command) : _command(std::move(command)) {}

    const JGameServerWebAync& Command() const { return *_command; }

    bool await_ready() const { return _command->IsDone(); }
    void await_suspend(detail::RoutineFrame waiting) const { _command->WakeAtEnd(Waker(waiting)); }
    Reply<Answer> await_resume() const { return Reply<Answer>(*_command); }

private:
    std::shared_ptr<JGameServerWebAync> _command;
};
