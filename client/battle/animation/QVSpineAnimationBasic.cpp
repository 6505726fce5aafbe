/*
 * Plays states on an animator, each a list of clips, and passes on what the clips report. Play
 * starts the first clip, queues the others and, if another state follows, leaves a routine waiting
 * for the last one. Binding hooks up the animator's signals, which go to the listener, the sounds
 * and the events of the custom list. The methods for looks act on the animator as a Figure and do
 * nothing if it isn't one.
 */
#include "client/battle/animation/QVSpineAnimationBasic.h"

#include "client/DOduradira/Services/JAudio.h"
#include "engine/Figure.h"

COMPONENT(QVSpineAnimationBasic);

static constexpr std::string_view kStands = "idle", kWalks = "move";

void QVSpineAnimationBasic::OnAwake() {
    // An animator that is already set goes through Binding too, since its signals still have to be
    // connected.
    Binding(animator ? animator : Object().GetComponentInChildren<Animator>(Search::AlsoInactive));
}

void QVSpineAnimationBasic::Binding(Ref<Animator> newAnimator) {
    // Otherwise the old animator would go on reporting its clips, and binding the same one twice
    // would report each of them double.
    if (animator) animator->onBegin.RemoveAllOf(this), animator->onEvent.RemoveAllOf(this);
    animator = newAnimator;
    if (!animator) return;
    animator->onBegin.Add(this, &QVSpineAnimationBasic::OnBeginAnimation);
    animator->onEvent.Add(this, &QVSpineAnimationBasic::OnClipEvent);
}

void QVSpineAnimationBasic::OnEnable() { Play(States().beginState); }

const QVAnimationStateData& QVSpineAnimationBasic::States() const {
    return stateMachinData.stateInfo.empty() ? QVAnimationStateData::Default() : stateMachinData;
}

bool QVSpineAnimationBasic::IsPlayingAnimation(std::string_view animationName) const {
    return animator && animator->Now() && animator->Clip() == animationName;
}

bool QVSpineAnimationBasic::IsHasAnimation(std::string_view animation) const {
    return animator && animator->Has(animation);
}

// Playing

void QVSpineAnimationBasic::Play(std::string_view stateName, float speed, float blendTime, float normailzeTime) {
    if (!animator || stateName.empty()) return;
    const QVAnimationStateData::StateMachine& state = States().GetState(stateName);
    // A state that comes back under another name isn't the one asked for, so the current one plays
    // on.
    if (state.name != stateName) return;
    const std::string before = std::exchange(_currentPlayStateName, state.name);
    // The former state's wait would otherwise start its follower in the middle of this one.
    _checkStateEnd.Stop();
    // The state is current from here on even without clips, but it raises no events and hands over
    // to no other.
    if (state.animation.empty()) return;

    Playing last;
    float handover = 0;
    // If the first clip loops with a loopTime of 2, the second starts 2 seconds after it began.
    // After a clip that doesn't loop, the handover is 0 and the second waits for its end.
    for (const QVAnimationStateData::AnimationClip& clip : state.animation) {
        // One that another state follows is over after its first round.
        const bool loops = clip.loop && (state.nextState.empty() || &clip != &state.animation.back());
        if (&clip == &state.animation.front()) {
            // The first clip blends with the time given to the Play before. The new time is stored
            // for the queued clips and for the start of the next state.
            last = animator->Play(SeenFor(clip.name), {.speed = animatorSpeed * speed,
                                                       .blend = std::exchange(_blendTime, blendTime),
                                                       .from = normailzeTime,
                                                       .times = loops ? kForever : 1});
        } else {
            last = AddAnimation(clip.name, speed, loops, handover);
        }
        handover = clip.loop ? clip.loopTime.Value() : 0;
    }
    onFinishState.Raise(before);
    onBeginState.Raise(_currentPlayStateName);
    // A handler of these events may have played another state. Its follower then counts, not the
    // one of this call.
    if (state.nextState.empty() || _currentPlayStateName != state.name) return;
    // With nothing playing there is no end to wait for, so the next state starts at once.
    last ? void(_checkStateEnd = StartRoutine(CR_CheckAnimationEnd(last, state.nextState))) : Play(state.nextState);
}

Playing QVSpineAnimationBasic::AddAnimation(std::string_view animation, float speed, bool looping, float delayTime) {
    if (!animator) return {};
    return animator->Queue(SeenFor(animation),
                           {.speed = speed, .blend = _blendTime, .times = looping ? kForever : 1, .after = delayTime});
}

std::string_view QVSpineAnimationBasic::SeenFor(std::string_view clip) const {
    return clip == kStands && _walks ? kWalks : clip;
}

void QVSpineAnimationBasic::SetWalking(bool walks) {
    const std::string_view before = SeenFor(kStands);
    // Only a visible idle or walking clip is exchanged now; with other clips the change shows when
    // "idle" is next asked for. The name before the change is needed to recognise the clip.
    if (std::exchange(_walks, walks) == walks || !IsPlayingAnimation(before)) return;
    // Goes straight to the animator, so the current state stays and no state events are raised.
    animator->Play(SeenFor(kStands), {.speed = animatorSpeed, .times = kForever});
}

// The name is taken by value because the routine outlives the call that started it.
Routine QVSpineAnimationBasic::CR_CheckAnimationEnd(Playing last, std::string nextState) {
    // The follower plays only if the wait reports success.
    if (co_await last) Play(nextState);
}

// Looks

Figure* QVSpineAnimationBasic::AsFigure() const { return animator ? animator->As<Figure>() : nullptr; }

void QVSpineAnimationBasic::SetAlpha(float alpha) {
    if (Figure* figure = AsFigure()) figure->color.a = alpha;
}

void QVSpineAnimationBasic::SetColor(Color color) {
    if (Figure* figure = AsFigure()) figure->color = {color.r, color.g, color.b, figure->color.a};
}

void QVSpineAnimationBasic::ChangeMaterial(std::string_view otherFigure) {
    Figure* figure = AsFigure();
    if (!figure || otherFigure.empty()) return;
    // Only the first change notes the figure: after A, B and C, the reset returns to A.
    if (_originalMat.empty()) _originalMat = figure->figure;
    figure->Show(otherFigure);
}

void QVSpineAnimationBasic::ChangeMaterial(std::string_view figure, std::string_view otherFigure) {
    if (const Figure* drawn = AsFigure(); drawn && drawn->figure == figure) ChangeMaterial(otherFigure);
}

void QVSpineAnimationBasic::ResetMaterial() {
    // The note is cleared along with the reset, so the next change can take a new one.
    if (Figure* figure = AsFigure(); figure && !_originalMat.empty()) figure->Show(std::exchange(_originalMat, {}));
}

// Events

void QVSpineAnimationBasic::OnBeginAnimation(std::string_view clip) {
    if (_listener) _listener->OnBeginAnimation(clip);
    if (!customeEventList) return;
    // The added events belong to the clip before and must not run on into this one, even if it has
    // none itself.
    _addedEvents.Stop();
    if (auto events = customeEventList->GetAnimationEvents(clip); !events.empty()) {
        _addedEvents = StartRoutine(QVAnmationEvent::CR_UpdateAnimEvent(
            animator->Now(), std::move(events), {this, &QVSpineAnimationBasic::OnReceiveAnimEvent}));
    }
}

void QVSpineAnimationBasic::OnClipEvent(std::string_view written) {
    const ClipEvent event(written);
    if (_listener) _listener->OnReceiveAnimEvent(event.name);
    // The path only decides whether there is a sound; the sound is asked for by the event's name.
    if (!event.audioPath.empty()) JAudio::Instance()->PlaySFX(event.name);
}

void QVSpineAnimationBasic::OnReceiveAnimEvent(const QVAnmationEvent::EventKey& event) {
    if (_listener) _listener->OnReceiveAnimEvent(event.Name());
    // Tested after the listener has run, since that may have bound another animator or none.
    if (animator) event.Perform(*animator, Object());
}
