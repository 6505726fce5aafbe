#pragma once

#include "client/DOduradira/JPlayerDataManager.h"
#include "tests/Journey.h"

/// To the games among the events: by the banner on the battle's screen, and the list behind it.
struct GamesJourney : Journey {
    enum Row { kStatue = 1, kDuel };

    GamesJourney() : Journey("games") { Order("stage 30"); }

    void Enter() {
        EnterBattle();
        ChangePlayerData().showReviewType = eReviewType::Max;  // asked already
    }
    void OpenList() {
        Tap("eventMenu");
        Do("advance 1");
    }
    void OpenEvent(Row row) {
        OpenList();
        Tap("eventElementGroup/template[" + std::to_string(row) + "]");
        AwaitLink();
        Do("advance 1");
    }
};
