/*
 * Keeps a player's place in the tutorial as one pair, a lesson and the last step finished in it,
 * and derives the rest from that pair and the table. StepsLeft turns the pair into a list, which
 * the report of a finished step, the question what is taught and the staging of results all
 * search. FinishStep and FinishLessons move the pair, while the count of staged results lies apart
 * in a ledger.
 */
#include "localserver/account/Lesson.h"

#include <algorithm>

#include "client/net/commands/StageCommands.h"
#include "localserver/realm/Answers.h"

namespace {

constexpr int32_t kFromLessonToLesson = 100;  // between their ids

/// The quests that he can't have done without a command of theirs.
constexpr eTutorialQuest kCounted[] = {
    Deed::Spin,    Deed::CommonMerge,       Deed::UnCommonMerge,       Deed::StageClear,
    Deed::EggOpen, Deed::DailyDungeonClear, Deed::DealBossDungeonClear};

struct LessonLedger {
    OrderedMap<int32_t, int32_t> staged;  // by a step's id, how many results it has given
    FIELDS(LessonLedger, staged);
};
LEDGER(LessonLedger);

bool HasEarned(const Account& account, const SubTableItem_Tutorial& step) {
    return std::ranges::count(kCounted, step.quest) == 0 || account.HasDone(step.quest);
}

/// The client reports the last step of a lesson twice, and goes on whatever it hears. Each step pays once.
eStatus FinishStep(Account& account, const ReqTutorialComplete& request, ResTutorial& answer) {
    const auto steps = StepsLeft(account);
    const auto done = std::ranges::find_if(steps, [&](const SubTableItem_Tutorial* step) {
        return step->tutorialId == request.tutorialIdx && step->tutorialStep == request.tutorialStep;
    });
    if (done == steps.end()) return eStatus::Success;
    // Progress moves before the reward is weighed, so a step whose quest isn't done is passed too,
    // but pays nothing. Earlier steps that were never reported are no longer left either.
    account.user.gameInfo.tutorialIdx = request.tutorialIdx;
    account.user.gameInfo.tutorialStep = request.tutorialStep;
    if ((*done)->rewardId == 0 || !HasEarned(account, **done)) return eStatus::Success;
    account.Grant((*done)->rewardId, (*done)->rewardValue);
    answer.reward = {(*done)->rewardId, (*done)->rewardValue};
    return eStatus::Success;
}
ANSWERS(TutorialComplete, FinishStep);

}  // namespace

std::vector<const SubTableItem_Tutorial*> StepsLeft(const Account& account) {
    const GameInfo& progress = account.user.gameInfo;
    const auto& lessons = account.Tables().Get<SubTable_Tutorial>();
    std::vector<const SubTableItem_Tutorial*> steps;
    for (const SubTableItem_Tutorial* step : lessons.Get_Item(progress.tutorialIdx)) {
        if (step->tutorialStep > progress.tutorialStep) steps.push_back(step);
    }
    std::ranges::copy(lessons.Get_Item(progress.tutorialIdx + kFromLessonToLesson), std::back_inserter(steps));
    return steps;
}

void FinishLessons(Account& account) {
    GameInfo& progress = account.user.gameInfo;
    for (const auto& [lesson, steps] : account.Tables().Get<SubTable_Tutorial>().Groups()) {
        // One lesson beyond the last: with lessons up to 500 the index becomes 600, and StepsLeft
        // finds rows for neither 600 nor 700.
        progress.tutorialIdx = std::max(progress.tutorialIdx, lesson + kFromLessonToLesson);
    }
    progress.tutorialStep = 0;
}

bool IsTaught(const Account& account, eTutorialQuest quest) {
    return !account.HasDone(quest) && std::ranges::count(StepsLeft(account), quest, &SubTableItem_Tutorial::quest) > 0;
}

bool TakeStaged(Account& account, eTutorialQuest quest, int32_t result) {
    for (const SubTableItem_Tutorial* step : StepsLeft(account)) {
        if (step->quest != quest || std::ranges::count(step->actionValue, result) == 0) continue;
        // He may close the game before the last, and come back.
        const auto most = 2 * int32_t(step->actionValue.size());
        int32_t& given = account.Of<LessonLedger>().staged[step->id];
        // A used-up step is passed over, since a later one may stage the same result.
        if (given >= most) continue;
        // A step with three results may give six in all, so one broken off after two can run again
        // in full. The last result closes it at once, by setting the count to its limit.
        given = result == step->actionValue.back() ? most : given + 1;
        return true;
    }
    return false;
}
