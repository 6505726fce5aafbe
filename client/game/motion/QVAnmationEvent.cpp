/*
 * Reads clip events from a short text form and tells them while a clip plays. An AnimationEvent
 * ties a clip's name to its EventKeys; GetAnimationEvents gathers the keys of one clip, and
 * CR_UpdateAnimEvent follows the clip's time and hands the keys that are due to a listener, which
 * can ask a key for its Name or let it Perform. The keys must stand in the order of their frames,
 * since the routine looks only at the next one.
 */
#include "client/game/motion/QVAnmationEvent.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Util/Device/Vibration.h"
#include "client/DOduradira/Util/Scene/TransformExtension.h"
#include "engine/Figure.h"
#include "engine/math/Vector.h"
#include "engine/templates/ShortForm.h"

COMPONENT(QVAnmationEvent);
SHORT_FORM(QVAnmationEvent::EventKey);
SHORT_FORM(QVAnmationEvent::AnimationEvent);

// A child of `home` wins over a part of the figure with the same name. An empty name, or an
// animator that is no Figure, leads back to `home`.
static Ref<GameObject> FindBone(Animator& animator, const Ref<GameObject>& home, std::string_view name) {
    if (name.empty()) return home;
    if (const Ref<GameObject> child = home->Find(name)) return child;
    Figure* figure = animator.As<Figure>();
    return figure ? figure->Part(name) : home;
}

// The view of a Normal key points into the key's own string, so it must not outlive the key.
std::string_view QVAnmationEvent::EventKey::Name() const {
    switch (eventType) {
        case EventType::Sound: return SoundEventKey;
        case EventType::Effect: return EffectEventKey;
        case EventType::Vibration: return VibrationEventKey;
        default: return eventName;
    }
}

// Only an Effect can answer with an object; after a sound or a vibration the answer is null, as it
// is without `fx` or when the pool spawns nothing.
Ref<JPoolObject> QVAnmationEvent::EventKey::Perform(Animator& animator, const Ref<GameObject>& home) const {
    if (eventType == EventType::Sound) JAudio::Instance()->PlaySFX(soundId);
    if (eventType == EventType::Vibration) QVVibration::Vibrate(duration, power, sharpness);
    if (eventType != EventType::Effect || !fx) return nullptr;
    const Ref<JPoolObject> spawned = JPool::Instance()->Spawn(fx);
    if (!spawned) return nullptr;
    spawned->Object().SetParent(FindBone(animator, home, boneName));
    InitTransform(spawned->Object(), true);
    return spawned;
}

// `12 Effect @Spark head` gives frame 12, the effect @Spark and the bone head; `12 Vibration 40
// 0.5 0` gives duration 40, power 0.5 and sharpness 0. Fields of the other types are left as they
// were.
void QVAnmationEvent::EventKey::ReadShort(const ShortForm& written) {
    const auto [frameWord, rest] = written.CutAt(' ');
    const auto [typeWord, values] = rest.CutAt(' ');
    frame = frameWord.As<int32_t>();
    eventType = typeWord.As<EventType>();
    if (eventType == EventType::Normal) eventName = values.As<std::string>();
    if (eventType == EventType::Sound) soundId = values.As<int32_t>();
    if (eventType == EventType::Effect) {
        const auto [original, bone] = values.CutAt(' ');
        fx = original.As<Ref<JPoolObject>>();
        boneName = bone.Text();
    }
    if (eventType == EventType::Vibration) {
        const auto numbers = values.As<Vector3>();
        duration = numbers.x, power = numbers.y, sharpness = numbers.z;
    }
}

void QVAnmationEvent::AnimationEvent::ReadShort(const ShortForm& written) {
    const auto [name, keys] = written.CutAt(':');
    animation = name.Text();
    eventList.clear();
    for (const ShortForm& key : keys.Split(',')) eventList.push_back(key.As<EventKey>());
}

// Keys with a type outside the enum are dropped. Nothing is sorted here: the keys of a second
// record for the clip follow those of the first, whatever their frames.
std::vector<QVAnmationEvent::EventKey> QVAnmationEvent::GetAnimationEvents(std::string_view animationName) const {
    std::vector<EventKey> events;
    for (const AnimationEvent& record : eventList) {
        if (record.animation != animationName) continue;
        for (const EventKey& key : record.eventList) {
            if (key.eventType >= EventType::Normal && key.eventType <= EventType::Vibration) events.push_back(key);
        }
    }
    return events;
}

// The routine takes the events by value, because it sleeps between frames and its caller's list
// may be gone by then.
Routine QVAnmationEvent::CR_UpdateAnimEvent(Playing entry, std::vector<EventKey> events,
                                            Callback<const EventKey&> onEvent) {
    size_t next = 0;
    // Catches up on all keys passed since the last call, so a long frame tells several at once. A
    // key at frame 12 is due from 0.4 seconds on, and one at frame 0 at once.
    const auto tellUpTo = [&](float second) {
        while (next < events.size() && second >= events[next].Time()) onEvent(events[next++]);
    };
    while (entry) {
        tellUpTo(entry.Time());
        // With keys at 0 and 0.4 seconds both told, a time of 0.02 is less than 0.4, so the count
        // goes back to the first key, which is told in the next frame.
        if (next > 0 && entry.Time() < events[next - 1].Time()) next = 0;  // a loop has begun again
        co_await NextFrame();
    }
    if (co_await entry) tellUpTo(entry.Length());
}

// `1400.wav:1400.wav` splits at the first colon into a name of 8 characters and the path from the
// ninth index on. Without a colon the whole text is the name and the path stays empty. Both are
// views into `written`, which must outlive them.
ClipEvent::ClipEvent(std::string_view written) : name(written.substr(0, written.find(':'))) {
    if (name.size() < written.size()) audioPath = written.substr(name.size() + 1);
}
