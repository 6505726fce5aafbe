// Above the lists of quests: when they begin anew, and one button for all rewards.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/data/player/account/SubPlayerData_PeriodicReset.h"
#include "client/data/player/goods/SubPlayerData_DailyPay.h"
#include "client/game/settings/PlayerTime.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUIRemainTime.h"
#include "client/ui/missions/TakeAll.h"

namespace {

// The button for all rewards and the object that holds it, as one field for each of the three
// headers below.
struct AllTakeInfo {
    Ref<GameObject> go;
    Ref<Button> button;
    FIELDS(AllTakeInfo, go, button);
};

}  // namespace

// Above the weekly quests: the time left until the next Sunday reset, and the button that takes
// all rewards.
class CompGUIWeeklyQuest : public Component {
public:
    // Works the end time out at each enabling, so a header opened again after a reset counts
    // towards the next one.
    void OnEnable() override {
        const auto& resets = MyPlayerData().Get<SubPlayerData_PeriodicReset>();
        if (remainTime) remainTime->endTime = ToPlayerUtcTime(resets.IsCalcNextWeeklyReset(DayOfWeek::Sunday));
        // Each enabling starts with the button's object hidden, however it was left before.
        Hide(allTakeInfo.go);
    }

private:
    void OnCompleteAll() { StartRoutine(CR_TakeAll(allTakeInfo.go)); }

    Ref<CompGUIRemainTime> remainTime;
    AllTakeInfo allTakeInfo;

    FIELDS(CompGUIWeeklyQuest, remainTime, allTakeInfo);
    ACTIONS(CompGUIWeeklyQuest, OnCompleteAll);
};
COMPONENT(CompGUIWeeklyQuest);

// The daily counterpart: the same steps, but with the next daily reset as the end time and without
// an action for taking all.
class CompGUIDailyQuest : public Component {
public:
    void OnEnable() override {
        const auto& resets = MyPlayerData().Get<SubPlayerData_PeriodicReset>();
        if (remainTime) remainTime->endTime = ToPlayerUtcTime(resets.IsCalcNextDailyReset());
        Hide(allTakeInfo.go);
    }

private:
    Ref<CompGUIRemainTime> remainTime;
    AllTakeInfo allTakeInfo;

    FIELDS(CompGUIDailyQuest, remainTime, allTakeInfo);
};
COMPONENT(CompGUIDailyQuest);

/// Above the achievements, whose button does nothing yet.
class CompGUIAchievement : public Component {
    AllTakeInfo allTakeInfo;
    FIELDS(CompGUIAchievement, allTakeInfo);
};
COMPONENT(CompGUIAchievement);

/// How many days of a daily payment are left.
class CompGUIDailyPayRemainingDays : public Component {
public:
    // Asks again in every frame, so the number drops by itself when a day runs out while the
    // screen is open. Without both the label and the state group it does nothing.
    void OnFrame() override {
        if (!remainingText || !stateGroup) return;
        const int32_t days = MyPlayerData().Get<SubPlayerData_DailyPay>().GetRemainDailyPayDayCount(
            dailyPayId, JTimer::Instance()->Get_UTCNow());
        // Only exactly 0 switches to "Off". The text is then left as it was, since the next line
        // writes it only for other numbers.
        stateGroup->Apply(days == 0 ? "Off" : "On");
        // Five days read as a plain "5", or go through the formatter where the template sets
        // useFormat.
        if (days != 0) remainingText->text = useFormat ? formatter.LocalizedFormat(days) : std::to_string(days);
    }

private:
    Ref<CompGUIStateGroup> stateGroup;  // "On", "Off"
    Ref<Label> remainingText;
    // Set in the template, so one class can serve several payments.
    std::string dailyPayId;
    bool useFormat = false;
    LocalizedFormatter formatter;

    FIELDS(CompGUIDailyPayRemainingDays, stateGroup, remainingText, dailyPayId, useFormat, formatter);
};
COMPONENT(CompGUIDailyPayRemainingDays);
