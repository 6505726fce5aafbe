/*
 * Expands lines that each cover a range of steps into one list with a goal for every step.
 */
#include "client/data/tables/events/SubTable_AchievementGrowthItem.h"

/// A slip of the hand must not eat the memory.
static constexpr int32_t kMostSteps = 10'000;

static int32_t ParseStep(std::string_view cell) {
    const int32_t step = ParseInt(cell);
    if (step < -kMostSteps || step >= kMostSteps) throw std::length_error("there are too many steps");
    return step;
}

TABLE(SubTable_AchievementGrowthItem, .repeated = Repeated::Merge,
      .columns = {{"ToStepIndex", "toStepIndex", As<ParseStep>}});

// Starting from -1 makes step 0 count: a first line up to step 2 adds 3 entries.
void SubTableItem_AchievementGrowthItem::OnRead() { AddSteps(-1, termsId); }

void SubTableItem_AchievementGrowthItem::Merge(const SubTableItem_AchievementGrowthItem& later) {
    // The exchange installs the new end and passes on the old one, both before AddSteps compares
    // them. Going from 2 to 5 adds 3 entries and makes maxStepIndex 6.
    AddSteps(std::exchange(toStepIndex, later.toStepIndex), later.termsId);
}

void SubTableItem_AchievementGrowthItem::AddSteps(int32_t lastStepBefore, std::string_view stepsTermsId) {
    if (toStepIndex <= lastStepBefore) return;
    termsIdList.insert(termsIdList.end(), toStepIndex - lastStepBefore, stepsTermsId);
    maxStepIndex = toStepIndex + 1;
}
