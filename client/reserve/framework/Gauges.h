#pragma once

#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class Image;
class Label;

/// Tells a gauge how to fill by a share of itself, and to begin anew when that goes beyond full. In unscaled time.
class CompSlideUpDirector : public Component {
public:
    Event<float> onValueChanged;    // 0 to 1, in each frame of a play
    Event<> onUp;                   // once for each play that reaches full, even if another cuts it short
    double SpeedUpStartedTime = 0;  // when the player began to hold the button that plays it again and again

    void Play(float startValue, float addValue);
    bool IsPlaying() const { return _stage != Stage::Idle; }

    void OnFrame() override;

private:
    enum class Stage { Idle, Filling, Waiting };

    bool ReachesFull() const { return _startValue + _addValue >= 1; }
    float FillTime() const;
    void Fill();
    void End();

    float startFillTime = 0.5f, showDurationForExpMax = 0.1f;
    bool isSpeedUp = false;  // after the delay, the time of a fill goes towards endFillTime
    float endFillTime = 0.25f, fillSpeedUpDelay = 1, durationToEndFillTime = 1;

    Stage _stage = Stage::Idle;
    double _stageBegan = 0;
    float _startValue = 0, _addValue = 0;

    FIELDS(CompSlideUpDirector, startFillTime, endFillTime, fillSpeedUpDelay, durationToEndFillTime,
           showDurationForExpMax, isSpeedUp, onValueChanged, onUp);
};

/// Counts a level and its bar up over a gain of experience.
class CompGUIProgressUpDirector : public Component, public HasLayoutRole {
public:
    std::vector<int64_t> needExpArray{100, 200, 300};  // to leave level 1, 2 and so on; its length is the top level
    int32_t startLevel = 1;
    int64_t startExp = 0;  // within that level
    float duration = 1;    // game seconds

    void Play(int64_t addedExp);

    int64_t GetTotalExp(int32_t level, int64_t exp) const;
    int32_t GetLevel(int64_t totalExp) const;
    /// Within its level.
    int64_t GetExp(int64_t totalExp) const { return totalExp - GetTotalExp(GetLevel(totalExp), 0); }

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    Routine CR_Play(int64_t start, int64_t added);
    void Draw(int64_t totalExp, int64_t gained);

    Ref<Label> levelText, expText;
    LocalizedFormatter levelFormat{"Level{0}"}, expFormat{"+{0}"};
    Ref<Image> progressImage;

    FIELDS(CompGUIProgressUpDirector, levelText, levelFormat, expText, expFormat, progressImage, needExpArray,
           startLevel, startExp, duration);
};

/// Shows the first so many of its segments.
class CompGUIFixedLevelBar : public Component, public HasLayoutRole {
public:
    int32_t Count() const { return count; }
    void SetCount(int32_t newCount);
    void Refresh() const;

    LayoutRole RoleInLayout() const override { return LayoutRole::Control; }
    void OnAwake() override { Refresh(); }

private:
    int32_t count = 0;
    std::vector<Ref<GameObject>> barElement_Array;

    FIELDS(CompGUIFixedLevelBar, count, barElement_Array);
};
