/*
 * Starts clips on an animator and passes their events on. Both forms of Play end in PlayQueue,
 * which gives the first playable clip to the animator at once and the others to its queue. The
 * events come back through the handler that Init adds, which calls the latest listener and plays
 * the event's sound.
 */
#include "client/game/motion/QVAnimation.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/game/motion/QVAnmationEvent.h"
#include "engine/Figure.h"

COMPONENT(QVAnimation);

namespace {

constexpr int32_t kSortingOrder = 10;

}  // namespace

void QVAnimation::Init() {
    if (_isInitialized) return;
    if (!animator) animator = Object().GetComponentInChildren<Animator>(Search::AlsoInactive);
    // The flag stays unset, so the next PlayQueue looks again. Once it is set, the handler isn't
    // added a second time.
    if (!animator) return;
    animator->onEvent.Add(this, &QVAnimation::OnReceiveAnimEvent);
    if (Figure* figure = animator->As<Figure>()) figure->order = kSortingOrder;
    _isInitialized = true;
}

void QVAnimation::OnEnable() {
    if (playOnEnable) Play();
}

Playing QVAnimation::Play(std::string_view animationName, bool loop, Callback<std::string_view> onNotication) {
    return PlayQueue({std::string(animationName)}, loop, std::move(onNotication));
}

Playing QVAnimation::Play(Callback<std::string_view> onNotication) {
    return PlayQueue(beginAnimetion, beginAnimLooping, std::move(onNotication));
}

Playing QVAnimation::PlayQueue(const std::vector<std::string>& animationNames, bool loop,
                               Callback<std::string_view> onNotication) {
    Init();
    Playing last;
    for (const std::string& name : animationNames) {
        if (!animator || !animator->Has(name)) continue;
        // Compared by address, not by text: in {a, b, a} only the last a loops. If the animator
        // lacks the last one, none does.
        const ClipLook look{.blend = 0, .times = loop && &name == &animationNames.back() ? kForever : 1};
        last = last ? animator->Queue(name, look) : animator->Play(name, look);
        // Set only for a clip that the animator has, so a list without any leaves the former
        // listener in place.
        _onNotication = onNotication;
    }
    return last;
}

bool QVAnimation::IsPlaying(std::string_view animationName) const {
    return animator && animator->Now() && animator->Clip() == animationName;
}

void QVAnimation::OnReceiveAnimEvent(std::string_view written) {
    const ClipEvent event(written);
    _onNotication(event.name);
    if (!event.audioPath.empty()) JAudio::Instance()->PlaySFX(event.audioPath);
}
