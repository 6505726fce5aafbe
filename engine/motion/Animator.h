#pragma once

#include "engine/motion/Playing.h"
#include "engine/objects/Component.h"

namespace detail {
struct Clip;
struct ClipText;
class ClipRun;
class PosedObjects;
struct Posing;
struct Weight;
}  // namespace detail

struct ClipLook {
    float speed = 1;
    float blend = 0.1f;  // seconds in which it takes over from what was seen before
    float from = 0;      // begins at this share of its length
    int32_t times = 0;   // 0: as the clip says; or kForever
    float after = 0;     // in a queue: so many seconds after the one before began; 0: at the end of its round
};

/// Plays clips on its object, which they call `root`, and on the nearest objects of other names below it. A clip that
/// nobody has made takes 0.3 seconds, changes nothing that is seen, and ends. When it stops to run, all that it plays
/// ends, its parameters are off and its objects back at rest.
class Animator : public Component {
public:
    Animator();
    ~Animator() override;

    std::string clips;  // the text: clips/NAME.txt in the content
    std::string start;  // plays whenever this begins to run, unless something else has been asked for
    float speed = 1;
    Pace pace = Pace::ByPlace;

    // Both are told when the frame moves the clips, in the order of their times, and never from within Play.
    Event<std::string_view> onEvent;  // the event's name
    Event<std::string_view> onBegin;  // the clip's

    /// Now, in place of all that was asked for before. Empty while it does not run; so is Queue's.
    Playing Play(std::string_view clip, ClipLook look = {});
    /// After all that was asked for before.
    Playing Queue(std::string_view clip, ClipLook look = {});
    /// Ends all that was asked for, and keeps the pose.
    void Stop();
    /// A parameter: a number, or a flag, which is 1 or 0. Plays what `when` says when that begins or ceases to hold;
    /// while it does not run, as soon as it does. With only one clip there it is a trigger, which the clip uses up: it
    /// plays each time.
    void Set(std::string_view parameter, float value = 1);
    /// What `when` asks for holds: 1 or more, unless it says another least value.
    bool IsSet(std::string_view parameter) const;

    /// That plays now, or stands at its end.
    std::string_view Clip() const;
    Playing Now() const { return _now; }
    bool Has(std::string_view clip) const;
    float Length(std::string_view clip) const;
    /// Of its text, as that is written; empty without any.
    std::string FirstClip() const;
    /// Another text. What plays goes on at the same share of its length.
    void UseClips(std::string_view otherClips);

    void OnEnable() override;
    void OnDisable() override;

protected:
    /// A text that adds to `clips` or replaces them, and the class of `weight` lines that counts.
    struct Extras {
        const detail::ClipText* text = nullptr;
        std::string_view weight;
    };
    virtual Extras OwnExtras() const { return {}; }
    /// Goes on at the same share of what plays, after the extras have become others.
    void FindClipsAnew();

    /// Whenever the pose may have changed.
    virtual void ShowPose();
    detail::Posing SeenPose() const;

private:
    friend class detail::ClipRun;
    class Handover;

    std::shared_ptr<const detail::Clip> Find(std::string_view clip) const;
    detail::Weight FindWeight() const;
    void Begin(Playing run);
    void KeepSeenGoing();
    void AwaitQueue();
    void BeginQueued();
    void DropQueue();
    bool IsAwaitedAtRoundEnd(const detail::ClipRun& run) const;
    void OnOver(detail::ClipRun& run);

    Playing _now;
    Playing _seen;                                // the same, or a mute one that goes on behind a missing clip
    std::shared_ptr<const detail::Clip> _before;  // the clip from which that takes over
    float _secondBefore = 0;                      // where that one stood
    std::vector<Playing> _queue;
    Playing _handover;  // to the first of the queue, if that has an `after`
    double _beganAt = 0;
    std::vector<std::pair<std::string, float>> _set;  // the parameters that are, with their values
    std::unique_ptr<detail::PosedObjects> _objects;

    FIELDS(Animator, clips, start, speed, pace, onEvent, onBegin);
};
