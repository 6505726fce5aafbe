/*
 * Runs gauges that fill up over time and start again at each level. The first director only
 * reports bar values from 0 to 1 through events, and rests for a while when the bar gets full. The
 * second counts experience up in a routine, working on one running total from which level and bar
 * are derived for each frame. The last shows as many pieces as its count says.
 */
#include "client/reserve/framework/Gauges.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "client/ui/framework/Show.h"
#include "engine/math/Scalars.h"
#include "engine/values/Numbers.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompSlideUpDirector);
COMPONENT(CompGUIProgressUpDirector);
COMPONENT(CompGUIFixedLevelBar);

void CompSlideUpDirector::Play(float startValue, float addValue) {
    // A fill that is cut short before its end still owes its onUp, so it is raised now, before the
    // new values replace those of the old fill.
    if (std::exchange(_stage, Stage::Idle) == Stage::Filling && ReachesFull()) onUp.Raise();
    _startValue = startValue;
    _addValue = addValue;
    _stage = Stage::Filling;
    _stageBegan = Time::Unscaled();
}

void CompSlideUpDirector::OnFrame() {
    if (_stage == Stage::Filling) {
        Fill();
    } else if (_stage == Stage::Waiting) {
        // The full bar was reported once when the wait began; during the wait it is told as empty.
        Time::Unscaled() > _stageBegan + showDurationForExpMax ? End() : onValueChanged.Raise(0);
    }
}

float CompSlideUpDirector::FillTime() const {
    const auto held = float(Time::Unscaled() - SpeedUpStartedTime);
    if (!isSpeedUp || held <= fillSpeedUpDelay) return startFillTime;
    // The time held counts from the start, not from the end of the delay: with a
    // durationToEndFillTime of 2, a hold of 1 second is halfway between both times.
    return Lerp(startFillTime, endFillTime, held / durationToEndFillTime);
}

void CompSlideUpDirector::Fill() {
    const float share = float(Time::Unscaled() - _stageBegan) / FillTime();
    // The whole part is cut off, so the bar wraps: 0.75 + 0.5 * 0.75 = 1.125 shows as 0.125.
    if (share <= 1) return onValueChanged.Raise(std::fmod(_startValue + _addValue * share, 1.f));
    if (!ReachesFull()) return End();
    // The stage is set before the events, so a Play called by a listener isn't overwritten.
    _stage = Stage::Waiting;
    _stageBegan = Time::Unscaled();
    onValueChanged.Raise(1);
    onUp.Raise();
}

void CompSlideUpDirector::End() {
    _stage = Stage::Idle;
    onValueChanged.Raise(std::fmod(_startValue + _addValue, 1.f));
}

int64_t CompGUIProgressUpDirector::GetTotalExp(int32_t level, int64_t exp) const {
    // With needs of 100, 200 and 300, level 3 with 50 gives 100 + 200 + 50 = 350. Levels below 1
    // add nothing, and those past the table add all of it.
    const auto passed = std::clamp<ptrdiff_t>(level - 1, 0, std::ssize(needExpArray));
    return std::accumulate(needExpArray.begin(), needExpArray.begin() + passed, exp);
}

int32_t CompGUIProgressUpDirector::GetLevel(int64_t totalExp) const {
    int32_t level = 1;
    // Undoes that sum: 350 loses 100, then 200, and stops at level 3. The size of the table is the
    // highest level, and an empty table gives 1.
    for (; level < std::ssize(needExpArray) && totalExp >= needExpArray[level - 1]; ++level)
        totalExp -= needExpArray[level - 1];
    return level;
}

void CompGUIProgressUpDirector::Play(int64_t addedExp) {
    // Two routines at once would write to the same labels in turn.
    StopAllRoutines();
    StartRoutine(CR_Play(GetTotalExp(startLevel, startExp), addedExp));
}

Routine CompGUIProgressUpDirector::CR_Play(int64_t start, int64_t added) {
    const double began = Time::Game();
    for (float share = 0; share < 1;) {
        // A duration of zero goes to the end at once and avoids the division.
        share = duration > 0 ? float(Time::Game() - began) / duration : 1;
        const int64_t shown = Saturate<int32_t>(Lerp(float(start), float(start + added), share));
        Draw(shown, shown - start);
        co_await NextFrame();
    }
    // Floats hold whole numbers exactly only up to 16777216, so the last draw uses the integers
    // themselves.
    Draw(start + added, added);
}

void CompGUIProgressUpDirector::Draw(int64_t totalExp, int64_t gained) {
    const int32_t level = GetLevel(totalExp);
    // GetLevel stays between 1 and the table's size, which keeps this index valid. An empty table
    // needs 0 and shows a full bar.
    const int64_t needed = needExpArray.empty() ? 0 : needExpArray[level - 1];
    levelText->text = levelFormat.LocalizedFormat(level);
    expText->text = expFormat.LocalizedFormat(gained);
    progressImage->fill = needed > 0 ? Clamp01(float(GetExp(totalExp)) / float(needed)) : 1;
}

void CompGUIFixedLevelBar::SetCount(int32_t newCount) {
    if (std::exchange(count, newCount) != newCount) Refresh();
}

void CompGUIFixedLevelBar::Refresh() const {
    // A count of 2 shows pieces 0 and 1. Zero or less hides all, and a count past the end shows
    // all.
    for (int32_t i = 0; i < std::ssize(barElement_Array); ++i) Show(barElement_Array[i], i < count);
}
