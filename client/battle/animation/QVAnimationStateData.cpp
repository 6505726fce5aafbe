/*
 * Reads, looks up and supplies the table of a fighter's animation states. ReadShort turns one
 * written state into its clips and its following state, GetState finds a state by name, and
 * CreateDefault builds the table that Default shares.
 */
#include "client/battle/animation/QVAnimationStateData.h"

#include <algorithm>

#include "engine/templates/ShortForm.h"

SHORT_FORM(QVAnimationStateData::StateMachine);

bool QVAnimationStateData::StateMachine::IsHave(std::string_view clip) const {
    return std::ranges::count(animation, clip, &AnimationClip::name) > 0;
}

void QVAnimationStateData::StateMachine::ReadShort(const ShortForm& written) {
    // In "skill: skill_idle loop 2 > idle" the name is "skill", the clip text "skill_idle loop 2"
    // and the next state "idle".
    const auto [stateName, rest] = written.CutAt(':');
    const auto [clips, next] = rest.CutAt('>');
    name = stateName.Text();
    nextState = next.Text();
    // Reading into a state that already has clips replaces them.
    animation.clear();
    for (const ShortForm& clip : clips.Split(',')) {
        const auto [clipName, loop] = clip.CutAt(' ');
        // From "loop 2" this takes the word "loop" and the seconds "2". Without seconds, loopTime
        // keeps its default.
        const auto [word, seconds] = loop.CutAt(' ');
        if (!word.Text().empty() && word.Text() != "loop") loop.Fail("write \"loop\" or nothing behind a clip");
        animation.push_back({.name = std::string(clipName.Text()), .loop = !word.Text().empty()});
        if (!seconds.Text().empty()) animation.back().loopTime = seconds.As<MinMaxRandom>();
    }
}

const QVAnimationStateData& QVAnimationStateData::Default() {
    // Built at the first call and then shared, so it is constant; whoever wants to change a table
    // takes a copy from CreateDefault.
    static const QVAnimationStateData shared = CreateDefault();
    return shared;
}

QVAnimationStateData QVAnimationStateData::CreateDefault() {
    return {.beginState = "idle",
            .stateInfo = {
                {"idle", {{.name = "idle", .loop = true}}},
                {"run", {{.name = "idle", .loop = true}}},  // As designed: the model finds out whether it walks
                {"attack", {{"attack"}}, "idle"},
                {"skill", {{"skill_appear"}, {"skill_idle"}, {"skill_disappear"}}, "idle"},
                {"groggy", {{.name = "groggy", .loop = true}}},
                {"pose", {{"pose_1"}}, "idle"},
            }};
}

const QVAnimationStateData::StateMachine& QVAnimationStateData::GetState(std::string_view name) const {
    // An unknown name gives this empty state, so callers must expect a state without clips. A
    // found state is a reference into stateInfo and lasts only until that list changes.
    static const StateMachine none;
    const auto found = std::ranges::find(stateInfo, name, &StateMachine::name);
    return found == stateInfo.end() ? none : *found;
}

std::vector<std::string> QVAnimationStateData::GetStateList() const {
    std::vector<std::string> names;
    for (const StateMachine& state : stateInfo) names.push_back(state.name);
    return names;
}
