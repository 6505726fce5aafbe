/*
 * Plays clips singly or in a queue and carries out their events. Both ways go through Begin, which
 * starts the clip and, beside it, a routine for the added events. The clip's own events and the
 * added ones meet in OnReceiveAnimEvent, which tells the listener and then performs the event.
 * StopAnimation clears the way for a new clip or queue: it ends both routines, gives the effects
 * back and raises a counter by which StartInto notices that it has been overtaken.
 */
#include "client/game/motion/QVAnimationUI.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "engine/Effect.h"
#include "engine/Figure.h"
#include "engine/content/Content.h"

COMPONENT(QVAnimationUI);

namespace {

constexpr float kBlendTime = 0.1f;
constexpr int32_t kAsTheClipSays = 0;

constexpr int32_t TimesOf(bool loop) { return loop ? kForever : 1; }

/// False if the content lacks it.
bool PutOnSkin(Animator& animator, const std::string& skin) {
    Figure* figure = animator.As<Figure>();
    // For a skin "hero" this asks for figures/hero/figure.txt, or for clips/hero.txt if the
    // animator is no Figure. It asks before it switches, so a failure changes nothing.
    if (!Content::Has(figure ? "figures/" + skin + "/figure.txt" : "clips/" + skin + ".txt")) return false;
    figure ? figure->Show(skin) : animator.UseClips(skin);
    return true;
}

}  // namespace

void QVAnimationUI::Initialize() {
    if (_isInitialized) return;
    if (!animator) animator = Object().GetComponentInChildren<Animator>(Search::AlsoInactive);
    // The flag stays unset, so the next GetAnimator tries again.
    if (!animator) return;
    animator->pace = Pace::Real;
    animator->onEvent.Add(this, &QVAnimationUI::OnClipEvent);
    _isInitialized = true;
}

void QVAnimationUI::OnEnable() {
    if (playOnEnable) Play();
}

Ref<Animator> QVAnimationUI::GetAnimator() {
    Initialize();
    return animator;
}

// True also means that `animator` is set and initialized, on which the callers rely.
bool QVAnimationUI::Has(std::string_view animationName) { return GetAnimator() && animator->Has(animationName); }

float QVAnimationUI::GetAnimDuration(std::string_view animationName) {
    return Has(animationName) ? animator->Length(animationName) : 0;
}

Playing QVAnimationUI::Now() const { return animator ? animator->Now() : Playing(); }

bool QVAnimationUI::IsPlaying(std::string_view animationName) const {
    return IsPlaying() && animator->Clip() == animationName;
}

// Playing

Playing QVAnimationUI::Play(std::string_view animationName, AnimationOptions options) {
    if (!Has(animationName)) return {};
    // After the check, so a missing clip doesn't cut short what is playing.
    StopAnimation();
    _onNotication = std::move(options.onNotication);
    return Begin(animationName, TimesOf(options.loop), options.normalizeTime, options.blendTime);
}

Playing QVAnimationUI::Play(AnimationNoti onNotication) {
    StopAnimation();
    if (!GetAnimator()) return {};
    if (!animator->start.empty()) return Begin(animator->start, kAsTheClipSays, 0, kBlendTime);
    return Play(animator->FirstClip(), {.onNotication = std::move(onNotication)});
}

RoutineHandle QVAnimationUI::PlayQueue(std::vector<std::string> animationNames, AnimationQueueOptions options) {
    _onNotication = options.onNotication;
    StopAnimation();
    if (!IsRunning()) {
        // No routine is started here, but the caller still hears that the queue is over.
        options.onFinished();
        return {};
    }
    return StartInto(_queue, CR_PlayQueue(std::move(animationNames), std::move(options)));
}

Routine QVAnimationUI::CR_PlayQueue(std::vector<std::string> names, AnimationQueueOptions options) {
    for (int32_t i = 0; i < std::ssize(names); ++i) {
        const bool isLast = i + 1 == std::ssize(names);
        Begin(names[i], TimesOf(options.loop && isLast), 0, kBlendTime);
        options.onBegin(i);
        // A missing clip, or one that onBegin has replaced, costs one frame here and is then
        // passed over.
        if (!IsPlaying(names[i])) co_await NextFrame();
        if (IsPlaying(names[i])) co_await Now();
        if (!IsPlaying()) co_await _addedEvents;  // has yet to tell those of the last frame
    }
    // Cleared first: if onFinished starts something new, StopAnimation would otherwise stop this
    // very routine through the handle.
    _queue = {};
    options.onFinished();
}

Playing QVAnimationUI::Begin(std::string_view animationName, int32_t times, float from, float nextBlend) {
    if (!Has(animationName)) return {};
    // A clip's blend time counts for the change after it: after a Play with 0.3 the next clip
    // blends in over 0.3 seconds, whatever its own options say. A missing clip has returned above
    // and leaves the value as it was.
    const float blend = std::exchange(_blendTime, nextBlend);
    const Playing entry =
        animator->Play(animationName, {.speed = _animationSpeed, .blend = blend, .from = from, .times = times});

    // These belong to the previous clip and would otherwise go on beside those of the new one.
    _addedEvents.Stop();
    if (!entry || !addEventList || !IsRunning()) return entry;
    if (auto events = addEventList->GetAnimationEvents(animationName); !events.empty()) {
        StartInto(_addedEvents, QVAnmationEvent::CR_UpdateAnimEvent(entry, std::move(events),
                                                                    {this, &QVAnimationUI::OnReceiveAnimEvent}));
    }
    return entry;
}

/// A routine takes its first step before it has a handle, and a listener may stop or replace it even then.
RoutineHandle QVAnimationUI::StartInto(RoutineHandle& kept, Routine routine) {
    const uint32_t stopsBefore = _stopCount;
    const RoutineHandle started = StartRoutine(std::move(routine));
    // A changed count means that StopAnimation has run during the first step. `kept` may by then
    // hold a newer routine, so it isn't overwritten, and this one is ended.
    if (_stopCount == stopsBefore) return kept = started;
    started.Stop();
    return {};
}

void QVAnimationUI::StopAnimation() {
    ++_stopCount;
    _queue.Stop();
    _addedEvents.Stop();
    // The member is emptied before the first Despawn, so the loop runs over a list of its own that
    // no call from here can change.
    for (const Ref<JPoolObject>& effect : std::exchange(_managedEffects, {})) {
        if (effect && !JPool::IsNull()) JPool::Instance()->Despawn(effect->Id());
    }
}

void QVAnimationUI::Stop() {
    if (GetAnimator()) animator->Stop();
}

// Looks

void QVAnimationUI::SetAnimationSpeed(float animationSpeed) {
    _animationSpeed = animationSpeed;
    // For the present clip. Begin reads the field for later ones, and OnReceiveAnimEvent for the
    // effects.
    Now().SetSpeed(animationSpeed);
}

void QVAnimationUI::SetColor(Color color) {
    if (Figure* figure = GetAnimator() ? animator->As<Figure>() : nullptr) figure->color = color;
}

void QVAnimationUI::ChangeSkin(std::string_view skinName, std::string_view animationName) {
    // The skin that is already on ends it here too, without starting the named clip.
    if (skinName == _currentSkin || !GetAnimator() || !PutOnSkin(*animator, std::string(skinName))) return;
    // Only after success, so a skin that the content lacks can be asked for again.
    _currentSkin = skinName;
    SetAnimationSpeed(1);
    // Play replaces the listener, so the present one is handed on.
    Play(animationName, {.onNotication = _onNotication});
}

// Events

void QVAnimationUI::OnClipEvent(std::string_view written) {
    const ClipEvent event(written);
    // Gives the clip's own events the form of the added ones, so that an override hears both.
    OnReceiveAnimEvent({.eventName = std::string(event.name)});
    if (!event.audioPath.empty()) JAudio::Instance()->PlaySFX(event.name);
}

void QVAnimationUI::OnReceiveAnimEvent(const QVAnmationEvent::EventKey& event) {
    _onNotication(event.Name());
    const Ref<JPoolObject> spawned = event.Perform(*animator, Object());
    if (!spawned) return;
    if (const Ref<Effect> particles = spawned->GetComponent<Effect>()) {
        particles->speed = _animationSpeed;
        if (particles->playsOnEnable) particles->Play();  // anew, by the clock of the canvas on which it now lies
    }
    // One with a lifetime isn't kept, so StopAnimation doesn't take it back.
    if (!spawned->hasLifeTime) _managedEffects.push_back(spawned->Lend(*spawned));
}
