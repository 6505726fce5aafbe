#pragma once

#include <any>

#include "client/DOduradira/JCoreSingleton.h"

struct StepInfo;
/// Shared, since a step may report its end after its sequence has been stopped.
using StepRunDelegate = Callback<std::shared_ptr<StepInfo>>;

struct StepInfo {
    int32_t stepIndex = 0;  // of its group
    bool isCompeleted = false;
    StepRunDelegate stepRunDelegate;
    std::vector<std::any> passthroughObjectParams;

    void Complete() { isCompeleted = true; }
};

/// Plays one sequence of groups. The steps of a group start together, and the next group in the frame after all of them
/// have completed. Groups that have no steps are passed over.
class JStepController : public JCoreSingleton<JStepController> {
public:
    /// As a new last group, whose index it gives.
    int32_t Add(StepRunDelegate runDelegate, std::vector<std::any> params = {});
    void Add(int32_t stepIndex, StepRunDelegate runDelegate, std::vector<std::any> params = {});

    /// Nothing while it plays, or has no groups. After `onPlayDone` the sequence is forgotten.
    void Play(Callback<> onPlayDone = {});
    bool IsPlaying() const { return _isPlaying; }
    /// Completes that group, and starts the one after the current one.
    void Skip(int32_t stepIndex);
    /// Its steps count as completed, and never run.
    void Remove(int32_t stepIndex);
    void StopAll();

    /// A step that only Skip or Remove ends.
    static void DummyStep(std::shared_ptr<StepInfo>) {}

    void OnFrame() override;

private:
    using Group = std::vector<std::shared_ptr<StepInfo>>;

    bool Has(int32_t index) const { return index >= 0 && index < std::ssize(_groups); }
    void StartGroup(int32_t index);

    std::vector<Group> _groups;
    int32_t _currentStepIndex = 0;
    bool _isPlaying = false;
    Callback<> _onPlayDone;

    FIELDS(JStepController);
};
