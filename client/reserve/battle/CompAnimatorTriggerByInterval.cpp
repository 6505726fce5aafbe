#include "engine/Component.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Time.h"

/// Sets triggers of an animator by the clock.
class CompAnimatorTriggerByInterval : public Component {
public:
    struct Motion {
        float delay = 0;     // seconds until the first time
        float interval = 0;  // from then on, if it loops
        bool isLoop = true;
        std::string animTriggerId;

        bool isPlay = false;  // it has been set before
        float nextDelay = 0;

        FIELDS(Motion, delay, interval, isLoop, animTriggerId);
    };

    Ref<Animator> animator;
    std::vector<Motion> motionArray;

    void OnEnable() override {
        _timer = 0;
        for (Motion& motion : motionArray) motion.isPlay = false, motion.nextDelay = motion.delay;
    }

    void OnFrame() override {
        _timer += Time::Delta();
        for (Motion& motion : motionArray) {
            if (_timer < motion.nextDelay || (motion.isPlay && !motion.isLoop)) continue;
            motion.isPlay = true;
            motion.nextDelay += motion.interval;
            if (animator && !motion.animTriggerId.empty()) animator->Set(motion.animTriggerId);
        }
    }

private:
    float _timer = 0;  // seconds since it was enabled

    FIELDS(CompAnimatorTriggerByInterval, animator, motionArray);
};

COMPONENT(CompAnimatorTriggerByInterval);
