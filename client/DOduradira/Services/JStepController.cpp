#include "client/DOduradira/Services/JStepController.h"

#include <algorithm>

COMPONENT(JStepController);

int32_t JStepController::Add(StepRunDelegate runDelegate, std::vector<std::any> params) {
    const auto index = int32_t(_groups.size());
    Add(index, std::move(runDelegate), std::move(params));
    return index;
}

void JStepController::Add(int32_t stepIndex, StepRunDelegate runDelegate, std::vector<std::any> params) {
    if (stepIndex >= std::ssize(_groups)) _groups.resize(stepIndex + 1);
    _groups.at(stepIndex).push_back(std::make_shared<StepInfo>(stepIndex, false, runDelegate, std::move(params)));
}

void JStepController::Play(Callback<> onPlayDone) {
    if (_isPlaying || _groups.empty()) return;
    _onPlayDone = std::move(onPlayDone);
    StartGroup(0);
    _isPlaying = true;
}

void JStepController::Skip(int32_t stepIndex) {
    if (!_isPlaying || !Has(stepIndex)) return;
    for (const auto& step : _groups[stepIndex]) step->Complete();
    if (Has(_currentStepIndex + 1)) StartGroup(_currentStepIndex + 1);
}

void JStepController::Remove(int32_t stepIndex) {
    if (!Has(stepIndex)) return;
    for (const auto& step : _groups[stepIndex]) *step = {.stepIndex = stepIndex, .isCompeleted = true};
}

void JStepController::StopAll() {
    _onPlayDone = nullptr;
    _isPlaying = false;
    _groups.clear();
    _currentStepIndex = 0;
}

void JStepController::OnFrame() {
    if (!_isPlaying) return;
    if (Has(_currentStepIndex) && !std::ranges::all_of(_groups[_currentStepIndex], &StepInfo::isCompeleted)) return;

    int32_t next = _currentStepIndex + 1;
    while (Has(next + 1) && _groups[next].empty()) ++next;
    if (Has(next)) return StartGroup(next);
    std::exchange(_onPlayDone, nullptr)();
    StopAll();
}

// A step may add to its group, or stop all.
void JStepController::StartGroup(int32_t index) {
    _currentStepIndex = index;
    for (size_t i = 0; Has(index) && i < _groups[index].size(); ++i) {
        const std::shared_ptr<StepInfo> step = _groups[index][i];
        step->stepRunDelegate(step);
    }
}
