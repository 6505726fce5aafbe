#include "client/net/commands/ChallengeCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/statue/PopDragonChallenge.h"
#include "tests/Journey.h"

namespace {

/// Stones against stone.
struct JourneyGamesStatue : Journey {
    JourneyGamesStatue() : Journey("games") {
        EnterBattle();
        const auto answer = Ask<PacketEnum::DragonChallengeInfo>();
        ShowPopup<PopDragonChallenge>()->SetData(*answer->dragonChallenge);
        Do("advance 0.6");
    }
};

TEST_F(JourneyGamesStatue, CracksAndPays) {
    Picture("statue_1");
    Order("next statue bounce");
    Tap("fireButton");
    Do("wait bulletParent/bulletPrefab\nadvance 0.12");
    Picture("statue_2_flight");
    Do("advance 0.25");
    Picture("statue_3_bounce");
    Do("advance 1");
    Order("next statue crack");
    Tap("fireButton");
    Do("advance 0.8");
    Picture("statue_4_crack");
    Do("wait confirmButton\nadvance 0.6");
    Picture("statue_5_prize");
    Do("click confirmButton\nadvance 1");
    Picture("statue_6_harder");
}

}  // namespace
