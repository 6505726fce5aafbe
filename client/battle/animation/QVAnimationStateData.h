#pragma once

#include "client/battle/actors/MinMaxRandom.h"

class ShortForm;

/// Which clips each state of a fighter plays, and which state follows. A template writes the states as
///
///     stateInfo = idle: idle loop | skill: skill_appear, skill_idle loop 2, skill_disappear > idle
struct QVAnimationStateData {
    struct AnimationClip {
        std::string name;
        bool loop = false;
        MinMaxRandom loopTime;  // seconds

        FIELDS(AnimationClip, name, loop, loopTime);
    };

    struct StateMachine {
        std::string name;
        std::vector<AnimationClip> animation;
        std::string nextState;  // may be empty

        bool IsHave(std::string_view clip) const;
        void ReadShort(const ShortForm& written);
        FIELDS(StateMachine, name, animation, nextState);
    };

    std::string beginState;
    std::vector<StateMachine> stateInfo;

    static const QVAnimationStateData& Default();
    static QVAnimationStateData CreateDefault();
    void SetDefault() { *this = CreateDefault(); }

    /// The first of that name, else one whose name is empty.
    const StateMachine& GetState(std::string_view name) const;
    std::vector<std::string> GetStateList() const;

    FIELDS(QVAnimationStateData, beginState, stateInfo);
};
