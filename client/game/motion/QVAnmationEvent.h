#pragma once

#include "engine/Component.h"
#include "engine/motion/Playing.h"

class Animator;
class JPoolObject;
class ShortForm;

/// Adds events to clips, at frames of which a second has 30. It is a template of its own, which players name as
/// `addEventList = @SlotEvents`; there each clip has its keys, in the order of their frames:
///
///     eventList = spin: 0 Sound 1400, 12 Effect @Spark head, 12 Vibration 40 0.5 0 | stop: 9 Normal slot_noti
class QVAnmationEvent : public Component {
public:
    static constexpr char EffectEventKey[] = "custom_effect", SoundEventKey[] = "custom_sound",
                          VibrationEventKey[] = "custom_vibration", SlotResultEventKey[] = "slot_noti";

    enum class EventType { Normal, Sound, Effect, Vibration };

    struct EventKey {
        EventType eventType = EventType::Normal;
        int32_t frame = 0;
        std::string eventName;  // Normal
        int32_t soundId = 0;    // Sound
        Ref<JPoolObject> fx;    // Effect
        std::string boneName;
        float duration = 0, power = 0, sharpness = 0;  // Vibration

        /// What a listener hears.
        std::string_view Name() const;
        float Time() const { return float(frame) / 30; }
        /// Sounds, vibrates, or spawns its effect, and answers that. The effect lies below the object or part of the
        /// figure that the bone names, else below `home`.
        Ref<JPoolObject> Perform(Animator& animator, const Ref<GameObject>& home) const;

        void ReadShort(const ShortForm& written);
        FIELDS(EventKey, eventType, frame, eventName, soundId, fx, boneName, duration, power, sharpness);
    };

    struct AnimationEvent {
        std::string animation;
        std::vector<EventKey> eventList;

        void ReadShort(const ShortForm& written);
        FIELDS(AnimationEvent, animation, eventList);
    };

    std::vector<AnimationEvent> eventList;

    /// Of all records for this clip, one after the other.
    std::vector<EventKey> GetAnimationEvents(std::string_view animationName) const;

    /// Tells the events as a clip passes them, once a frame, and again in each round of a loop. A clip that comes to
    /// its own end tells all within its length, however long the last frame was.
    static Routine CR_UpdateAnimEvent(Playing entry, std::vector<EventKey> events, Callback<const EventKey&> onEvent);

    FIELDS(QVAnmationEvent, eventList);
};
NAMES(QVAnmationEvent::EventType, Normal, Sound, Effect, Vibration);

/// An event of a clip's own text. `event 0.3 1400.wav:1400.wav` has an audio path. Only things in the world play that;
/// all others play the sound of the event's name.
struct ClipEvent {
    explicit ClipEvent(std::string_view written);

    std::string_view name, audioPath;
};
