/*
 * Runs callbacks after a delay or at the end of an animation. Schedule takes an object from a pool
 * into callObjList, OnFrame asks each one there whether it has ended, and Release returns it to
 * its pool before its callback runs. Entries that end or are stopped become null and are erased
 * only at the end of OnFrame, so indices hold while callbacks start, stop or dispose of calls.
 */
#include "client/DOduradira/Util/Scene/DelayedCall.h"

#include "engine/motion/Animator.h"
#include "engine/templates/Scene.h"

COMPONENT(DelayedCall);

void DelayedCallObject::Stop() { DelayedCall::Stop(this); }

void WaitForAnimationComplete::SetAnim(Ref<Animator> animator) {
    _animator = animator;
    // Forgets the clip, so a name must be given after this, as WaitComplete does.
    _clip.reset();
    _lastTime = 0;
}

bool WaitForAnimationComplete::IsEnd() {
    if (!_animator) return true;
    if (!_clip) _clip = _animator->Clip();
    const Playing playing = _animator->Now();
    // Time that runs backwards means a new round: 0.9 at the last look and 0.1 now.
    const bool hasLooped = playing.Time() < _lastTime;
    _lastTime = playing.Time();
    // With a clip that was named, the wait also ends at the first look if the animator is playing
    // another.
    return !playing || hasLooped || _animator->Clip() != *_clip;
}

DelayedCall& DelayedCall::Instance() {
    static Ref<DelayedCall> instance;
    // Also true once the kept object has been destroyed, and then a new one is made.
    if (!instance) {
        instance = GameObject::Create("DelayedCall")->AddComponent<DelayedCall>();
        Scene::Keep(instance->Object());
    }
    return *instance;
}

template <class T> T& DelayedCall::Schedule(Calls& pool, float seconds, Callback<> callback) {
    if (pool.empty()) pool.push_back(std::make_unique<T>());
    DelayedCallObject& call = *callObjList.emplace_back(std::move(pool.back()));
    pool.pop_back();
    call._elapsedTime = 0;
    call._targetTime = seconds;
    call.OnEnd = std::move(callback);
    return static_cast<T&>(call);
}

void DelayedCall::Release(std::unique_ptr<DelayedCallObject>& call) {
    call->BeginNextLife();
    call->OnEnd = nullptr;
    // Each pool must hold its own type only, as Schedule casts what it takes from there without a
    // check.
    Calls& pool = dynamic_cast<WaitForAnimationComplete*>(call.get()) ? waitAnimationPool : objectPool;
    pool.push_back(std::move(call));
}

Ref<DelayedCallObject> DelayedCall::Call(float seconds, Callback<> callback) {
    DelayedCall& runner = Instance();
    return runner.Schedule<DelayedCallObject>(runner.objectPool, seconds, std::move(callback));
}

Ref<WaitForAnimationComplete> DelayedCall::WaitComplete(Ref<Animator> animator, Callback<> callback) {
    DelayedCall& runner = Instance();
    auto& wait = runner.Schedule<WaitForAnimationComplete>(runner.waitAnimationPool, 0, std::move(callback));
    wait.SetAnim(animator);
    return wait;
}

Ref<WaitForAnimationComplete> DelayedCall::WaitComplete(Ref<Animator> animator, std::string_view animationName,
                                                        Callback<> callback) {
    const Ref<WaitForAnimationComplete> wait = WaitComplete(animator, std::move(callback));
    wait->SetClip(animationName);
    return wait;
}

void DelayedCall::Stop(Ref<DelayedCallObject> call) {
    if (!call) return;
    DelayedCall& runner = Instance();
    for (auto& running : runner.callObjList) {
        if (running.get() == call.Get()) return runner.Release(running);
    }
}

void DelayedCall::Dispose() {
    DelayedCall& runner = Instance();
    for (auto& call : runner.callObjList) call.reset();
    runner.objectPool.clear();
    runner.waitAnimationPool.clear();
}

void DelayedCall::OnFrame() {
    for (size_t i = 0; i < callObjList.size(); ++i) {  // callbacks may add to it
        DelayedCallObject* call = callObjList[i].get();
        if (!call) continue;
        // Checked before the time is added: a delay of 0 sees 0 > 0 in its first frame, gains that
        // frame's time, and is called in the next.
        if (!call->IsEnd()) {
            call->_elapsedTime += Time::Delta();
            continue;
        }
        // Moved out first, because Release clears it and the callback may at once reuse this
        // object for a new call.
        const Callback<> onEnd = std::move(call->OnEnd);
        Release(callObjList[i]);
        try {
            onEnd();
        } catch (...) {
            Log::Caught("DelayedCall");
        }
    }
    std::erase(callObjList, nullptr);
}
