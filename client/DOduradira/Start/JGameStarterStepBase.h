#pragma once

#include "engine/Component.h"

class JGameStarter;

enum class StepStatus { Ready, Processing, Finished, Error };
NAMES(StepStatus, Ready, Processing, Finished, Error);

/// One step of the start-up. Each run has a copy of its own, which lives as long as the title.
class JGameStarterStepBase : public Component {
public:
    void Init(Ref<JGameStarter> title);
    void Start_Step();
    StepStatus Status() const { return _status; }

protected:
    /// The step's list waits until End_Step, however this routine ends. If it throws, that is an Error.
    virtual Routine CR_Do_Step() = 0;
    void End_Step(StepStatus status = StepStatus::Finished) { _status = status; }

    void Info(std::string_view line) const;
    /// A window whose every answer resets the client; the step stays unfinished. The reason goes into the log only.
    void ShowFailure(std::string_view reason, std::string title, std::string message) const;
    /// ShowFailure for a host that does not answer.
    void ShowConnectFailure(std::string_view reason) const;

    Ref<JGameStarter> jGameStarter;

private:
    Routine CR_Guarded();

    StepStatus _status = StepStatus::Ready;

    FIELDS(JGameStarterStepBase);
};
