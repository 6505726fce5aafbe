#include "engine/World.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/layout/AutoLayout.h"
#include "engine/motion/Motion.h"
#include "engine/motion/MotionTexts.h"
#include "engine/objects/Hooks.h"
#include "engine/objects/ObjectTree.h"
#include "engine/objects/PerWorld.h"
#include "engine/objects/Scheduler.h"
#include "engine/sound/Mixer.h"
#include "engine/templates/Scene.h"
#include "engine/widgets/Caption.h"

using detail::Scheduler;

namespace {

bool isThereOne = false;

void PauseSound(bool isPaused) {
    if (Mixer* mixer = Mixer::Current()) mixer->SetPaused(isPaused);
}

}  // namespace

World::World() {
    if (std::exchange(isThereOne, true)) throw std::logic_error("there is a World already");
}

World::~World() {
    ObjectTree::EndAll();
    Scene::Reset();
    AutoLayout::captionSource = nullptr;
    translateId = nullptr;
    detail::Motion::StopAll();
    detail::MotionTexts::Forget();
    detail::ResetInput();
    Scheduler::Reset();
    PauseSound(false);
    detail::clocks = {};
    ++detail::endedWorlds;
    isThereOne = false;
}

void World::Step(double seconds) {
    if (std::exchange(_isInFrame, true)) throw std::logic_error("a frame can't begin within a frame");
    detail::clocks.BeginFrame(seconds);
    Scheduler::BeginFrame();
    Canvases::CoverScreen();
    detail::BeginInputFrame();

    Hooks::Start();
    Hooks::Frame();
    Scheduler::ResumeDue();
    detail::Motion::StepAll();

    Hooks::Start();
    Hooks::LateFrame();
    Scheduler::ResumeWoken();

    Hooks::Resize();
    if (Canvases::Arrange()) Hooks::Resize();
    Canvases::Draw();

    Scheduler::ResumeAtEndOfFrame();
    ObjectTree::EndDoomed();
    Scene::SwitchIfAsked();
    Scheduler::ResumeWoken();
    ObjectTree::FreeEnded();
    _isInFrame = false;
}

void World::SetPaused(bool isPaused) {
    PauseSound(isPaused);
    if (std::exchange(_isPaused, isPaused) != isPaused) Hooks::Pause(isPaused);
}

void World::PassRealTime(double seconds) { detail::clocks.real += seconds; }
