#pragma once

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/events/SubTable_EventList.h"
#include "tests/Journey.h"

/// To the events: by the banner on the battle's screen, and the list behind it.
struct EventsJourney : Journey {
    /// By their ids in the table.
    enum Row { kHunt = 1, kStatue, kDuel, kCalendar, kFestival = 6, kPatrons, kFairPass = 10 };

    explicit EventsJourney(std::string pictures) : Journey(std::move(pictures)) { Order("stage 30"); }

    void Enter() {
        EnterBattle();
        ChangePlayerData().showReviewType = eReviewType::Max;  // asked already
    }
    void OpenList() {
        Tap("eventMenu");
        Do("advance 1");
    }
    void ChooseEvent(Row row) {
        const auto open = SubPlayerData_Event::CalcOpenEventList();
        const auto place = std::ranges::find(open, row, [](const auto& event) { return event.tableItem->id; });
        ASSERT_NE(place, open.end());
        TapAndWait("eventElementGroup/template[" + std::to_string(place - open.begin()) + "]");
    }
    void OpenEvent(Row row) {
        OpenList();
        ChooseEvent(row);
    }
    void HasDone(std::initializer_list<Deed> deeds, int64_t times) {
        server->GetRealm().ChangeAll([=](Account& account) {
            for (const Deed deed : deeds) account.Did(deed, times);
        });
    }
    /// The one that stands open, whose missions are done: buys its silver track and a step, and takes all prizes.
    void ClimbEventPass() {
        const auto gems = [this] { return Kept().Count(AssetId::Asset_Gem).ToInt64(); };
        Tap("buy[0]");
        AgreeToPay();
        AwaitLink();
        Do("advance 1");
        AwaitLink();
        TapAndWait("collect");
        Do("expect no itemPrototype[0]/track[0]/dot\nexpect no itemPrototype[0]/track[1]/dot");
        Do("expect nextOpeningText.text ~ 2\nexpect nextOpeningText.text ~ 50");

        const int64_t before = gems();
        Tap("itemPrototype[1]/track[0]");
        Do("advance 0.5");
        TapAndWait("PopBuyWithAsset/buy");
        EXPECT_EQ(gems(), before - 50);
        Do("expect itemPrototype[1]/track[0]/dot\nexpect itemPrototype[1]/track[1]/dot");
        Do("expect nextOpeningText.text ~ 3");
        Picture("event-pass-bought");

        Tap("tab[1]");
        Do("advance 0.5\nexpect no nextOpeningText");
        TapAndWait("itemPrototype[0]/buttonReceive");
        Do("expect no itemPrototype[0]/buttonReceive\nexpect itemPrototype[1]/buttonReceive");
        TapAndWait("collect");
        Do("expect no itemPrototype[1]/buttonReceive");
    }
};
