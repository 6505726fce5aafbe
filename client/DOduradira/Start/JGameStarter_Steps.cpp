/*
 * Runs a list of start-up steps group by group: within a group each step starts one frame after
 * the previous one, and the next group waits until all earlier steps have ended. A step's failure
 * becomes an exception.
 */
#include <algorithm>

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Start/JGameStarter.h"

namespace {

// A step that ends in frame 100 counts from frame 101 on, so a following group never begins in the
// frame in which the last step ended.
bool HasEndedBeforeThisFrame(const JGameStarter::StartStepInfo& entry) {
    return entry.isEnded && entry.endFrame < Time::Frame();
}

}  // namespace

Routine JGameStarter::CR_Guarded(Routine work) {
    try {
        co_await work;
    } catch (const std::exception& error) {
        ::Log::Caught("JGameStarter");
        // The waiting window goes first, then the crash is shown with the error's text.
        JPop::Instance()->PopWaitingClose();
        JKernel::Instance()->GameCrash(error.what());
    }
}

Routine JGameStarter::CR_RunStepInfo_List(Steps JGameStarter::* list) {
    Steps& steps = this->*list;
    const auto endOfAllBefore = [&](Steps::iterator end) {
        return Until([&steps, end] { return std::all_of(steps.begin(), end, HasEndedBeforeThisFrame); });
    };
    for (auto entry = steps.begin(); entry != steps.end(); ++entry) {
        // Compared with the neighbour before it, so equal ids must stand together: with 1, 1, 2
        // the third waits for the first two, and with 1, 2, 1 the last opens a group of its own.
        const bool beginsGroup = entry != steps.begin() && entry->stepGroupId != std::prev(entry)->stepGroupId;
        if (beginsGroup) co_await endOfAllBefore(entry);
        StartGuarded(CR_RunStepInfo({*entry, *this}));
        co_await NextFrame();
    }
    co_await endOfAllBefore(steps.end());
}

Routine JGameStarter::CR_RunStepInfo(Ref<StartStepInfo> entry) {
    const auto step =
        Instantiate(entry->jGameStarterStepBase->Object(), Object())->GetComponent<JGameStarterStepBase>();
    const std::string name(step->Class().Name());
    Info(name);
    step->Init(this);
    step->Start_Step();
    co_await Until([&] { return step->Status() != StepStatus::Processing; });
    // Thrown before the entry is marked as ended, so a failed step never lets the next group
    // begin.
    if (step->Status() == StepStatus::Error) throw std::runtime_error(name + " has failed");
    entry->isEnded = true;
    entry->endFrame = Time::Frame();
}
