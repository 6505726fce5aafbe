#pragma once

#include "client/DOduradira/JPlayerDataManager.h"
#include "tests/Journey.h"

/// To the events: by the banner on the battle's screen, and the list behind it.
struct EventsJourney : Journey {
    enum Row { kHunt, kStatue, kDuel, kCalendar, kFestival, kPatrons, kFairPass };

    explicit EventsJourney(std::string pictures) : Journey(std::move(pictures)) { Order("stage 30"); }

    void Enter() {
        EnterBattle();
        ChangePlayerData().showReviewType = eReviewType::Max;  // asked already
    }
    void OpenList() {
        Tap("eventMenu");
        Do("advance 1");
    }
    void ChooseEvent(Row row) { TapAndWait("eventElementGroup/template[" + std::to_string(row) + "]"); }
    void OpenEvent(Row row) {
        OpenList();
        ChooseEvent(row);
    }
};
