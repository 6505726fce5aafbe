/*
 * Counts a new score up from 0 beside the previous one. Count fills the texts, fixes the start
 * time and raises the flag; OnLateFrame then rewrites the running number until the duration is
 * over.
 */
#include "client/ui/league/ScoreResults.h"

#include "client/ui/framework/Parts.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/objects/Time.h"
#include "engine/values/Format.h"

COMPONENT(ScoreResult);
COMPONENT(CompGUIBattleScore);
COMPONENT(CompGUIBattleTotalDamageResult);

namespace {

constexpr int64_t kSteps = 1000;  // of the count

}  // namespace

void ScoreResult::Count(const BigInt& previous, const BigInt& current) {
    const BigInt change = current - previous;
    _endScore = current;
    _startedTime = Time::Game() + delay;
    _isPlaying = true;
    Write(currScoreText, "0");
    Write(prevScoreText, FormatValue(previous, "n0"));
    if (!deltaScoreText) return;
    deltaScoreText->text = Format(change.Sign() > 0 ? "(+{0:n0})" : "({0:n0})", {change});
    deltaScoreText->color = change.Sign() < 0   ? deltaScoreBelowColor
                            : change.Sign() > 0 ? deltaScoreOverColor
                                                : deltaScoreSameColor;
}

void ScoreResult::OnLateFrame() {
    const double gone = Time::Game() - _startedTime;
    if (!_isPlaying || gone <= 0) return;
    _isPlaying = gone < duration;
    // The product comes before the division, which would otherwise cut small scores to 0: at a
    // quarter of the duration 8000 * 250 / 1000 shows 2000. The last step takes the score itself,
    // so no rounding remains.
    const BigInt shown = _isPlaying ? _endScore * int64_t(gone / duration * kSteps) / kSteps : _endScore;
    Write(currScoreText, FormatValue(shown, "n0"));
}

void CompGUIBattleTotalDamageResult::Play() {
    if (rewardsGroup) rewardsGroup->Set(rewards);
    Count(prevBestScore, currentScore);
}
