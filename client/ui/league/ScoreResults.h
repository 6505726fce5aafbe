#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "engine/Component.h"
#include "engine/math/Color.h"
#include "engine/values/BigInt.h"

class CompGUI_ItemGroup;
class Label;

/// A new score beside the one before: it counts up from 0 in game time, and the difference says by its colour whether
/// it is better. Any of the three texts may be missing.
class ScoreResult : public Component {
public:
    void OnLateFrame() override;

protected:
    void Count(const BigInt& previous, const BigInt& current);

private:
    Ref<Label> currScoreText, prevScoreText, deltaScoreText;
    Color deltaScoreBelowColor, deltaScoreSameColor, deltaScoreOverColor;
    float delay = 0, duration = 1;  // seconds

    bool _isPlaying = false;
    double _startedTime = 0;
    BigInt _endScore;

    FIELDS(ScoreResult, currScoreText, prevScoreText, deltaScoreText, deltaScoreBelowColor, deltaScoreSameColor,
           deltaScoreOverColor, delay, duration);
};

/// After a match of the league.
class CompGUIBattleScore : public ScoreResult {
public:
    void Play(int64_t previous, int64_t current) { Count(previous, current); }

    FIELDS(CompGUIBattleScore);
};

/// After a fight for damage, with what that has brought.
class CompGUIBattleTotalDamageResult : public ScoreResult {
public:
    BigInt prevBestScore, currentScore;
    std::vector<ItemInfo> rewards;

    void Play();

private:
    Ref<CompGUI_ItemGroup> rewardsGroup;

    FIELDS(CompGUIBattleTotalDamageResult, rewardsGroup);
};
