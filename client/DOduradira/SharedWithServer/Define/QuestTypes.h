#pragma once

#include <string>

#include "engine/base/Fields.h"

enum class QuestType { Tutorial, Achievement, DailyQuest, WeeklyQuest, Recapture };
NAMES(QuestType, Tutorial, Achievement, DailyQuest, WeeklyQuest, Recapture);

enum class QuestCountingType { Accumulate, Temporary };
NAMES(QuestCountingType, Accumulate, Temporary);

enum class TermsCountingType { Accumulate, Temporary };
NAMES(TermsCountingType, Accumulate, Temporary);

/// A goal, and how much of it is needed.
struct TermsConfig {
    int64_t initNeedCount = 0;
    std::string needCountExpression, descStrId;
    FIELDS(TermsConfig, initNeedCount, needCountExpression, descStrId);
};

/// One thing that counts towards a goal.
struct TermsElementConfig {
    std::string triggerId;
    TermsCountingType countingType = {};
    int64_t initNeedCount = 0;
    std::string needCountExpression;
    FIELDS(TermsElementConfig, triggerId, countingType, initNeedCount, needCountExpression);
};
