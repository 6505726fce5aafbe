/*
 * Checks the mirror by changing accounts on the server, letting the client hear further answers,
 * and asking which fields still differ from a new login. The first test follows one difference
 * from first sight to silence. The parameterised ones put a rich player through one event each,
 * after which two answers must have brought the client up to date.
 */
#include "tests/Mirror.h"

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/RuneCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/OnlineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct MirrorTest : OnlineTest {
    explicit MirrorTest(NewPlayer newPlayer = NewPlayer::Beginner) : OnlineTest(newPlayer) { QuickStart(); }

    // The clock stands still during Ask, so the step of 0.1 gives each answer a time of its own;
    // the mirror goes by that time to look once per answer.
    auto LookAfterAnAnswer() {
        Do("advance 0.1");
        Ask<PacketEnum::MailInfo>();
        return mirror.Look(server->GetRealm());
    }

    Mirror mirror;
};

TEST_F(MirrorTest, NamesWhatTheAnswersHaveLeftOut) {
    EXPECT_THAT(LookAfterAnAnswer(), IsEmpty());
    EXPECT_THAT(LookAfterAnAnswer(), IsEmpty());

    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        account.user.gameInfo.reviewCount = 2;                 // the next answer tells it
        account.runes.runeSummonInfo.value().summonCount = 7;  // only those that concern runes do
    });
    // The answer before this look brings reviewCount. summonCount is seen for the first time and
    // held back, as the next answer might still mend it; the second look tells it, and the third
    // is silent because that path has been told.
    EXPECT_THAT(LookAfterAnAnswer(), IsEmpty());
    EXPECT_THAT(LookAfterAnAnswer(),
                ElementsAre(HasSubstr("runeSummonInfo/summonCount: he has 0, and a new login brings 7")));
    EXPECT_THAT(LookAfterAnAnswer(), IsEmpty());
}

/// What happens to a far player, and what he would not hear of if the answers left it out.
struct Told : MirrorTest, testing::WithParamInterface<std::pair<const char*, void (Told::*)()>> {
    Told() : MirrorTest(NewPlayer::Rich) {}

    void LeadAClan() { clan = Ask<PacketEnum::ClanCreate>({.name = "Toastwings"})->clan->clanId; }
    void SkillsOfANewDay() {
        // Comes first, as it fills in the clan id that the later requests carry.
        LeadAClan();
        EXPECT_TRUE(Ask<PacketEnum::ClanLevelUpSkill>({.id = clan}));
        Order("advance 86400");
        Ask<PacketEnum::DailyChanged>({.clanId = clan});
        Ask<PacketEnum::PollingStatus>();
        Do("advance 75");
    }
    void AnExpulsionOfWhichNoPushTells() {
        Order("admit");
        Ask<PacketEnum::ClanGetSkillInfo>({.id = 1});
        // Without skills to lose, the expulsion would change nothing here and the case would prove
        // nothing.
        EXPECT_THAT(MyPlayerData().Get<SubPlayerData_ClanSkill>().AppliedSkills(), testing::Not(IsEmpty()));
        Order("expel");
    }
    void PointsOfTheClan() {
        LeadAClan();
        Order("give 10021 500");
    }
    void SymbolsOfTheHunt() { EXPECT_TRUE(Ask<PacketEnum::RunSlot>({.ticketIdx = 0})); }
    void NewRunes() { EXPECT_TRUE(Ask<PacketEnum::RuneSummon>({.itemId = 10'026, .summonCount = 3})); }
    void ChipsOfRuinsOfOtherDepth() {
        server->GetRealm().ChangeAll([](Account& account) {
            account.user.gameInfo.clearStagesInfo[WorldId::AncientRuin_Water] = 1;
            account.user.gameInfo.clearStagesInfo[WorldId::AncientRuin_Tree] = 50;
        });
        Ask<PacketEnum::MailInfo>();
        Do("advance 600");
    }
    void ReturnAfterALongTime() {
        Order("advance 1300000");
        LogInAgain();
    }

    void TheEndOfHisFirstWeek() {
        // A week is 604,800 seconds: the login comes 800 short of it, and the last advance ends
        // 400 past it, so that login cannot have brought what changes then.
        Order("advance 604000");
        LogInAgain();
        Order("advance 1200");
    }

    int64_t clan = 0;
};

TEST_P(Told, AtOnceLikeWithANewLogin) {
    (this->*GetParam().second)();
    // The result is dropped: the mirror is fresh and just notes what differs. What the second look
    // still finds, neither answer has mended.
    LookAfterAnAnswer();
    EXPECT_THAT(LookAfterAnAnswer(), IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(
    Answers, Told,
    testing::Values(std::pair("SkillsOfANewDay", &Told::SkillsOfANewDay),
                    std::pair("AnExpulsionOfWhichNoPushTells", &Told::AnExpulsionOfWhichNoPushTells),
                    std::pair("PointsOfTheClan", &Told::PointsOfTheClan),
                    std::pair("SymbolsOfTheHunt", &Told::SymbolsOfTheHunt), std::pair("NewRunes", &Told::NewRunes),
                    std::pair("ChipsOfRuinsOfOtherDepth", &Told::ChipsOfRuinsOfOtherDepth),
                    std::pair("ReturnAfterALongTime", &Told::ReturnAfterALongTime),
                    std::pair("TheEndOfHisFirstWeek", &Told::TheEndOfHisFirstWeek)),
    [](const auto& one) { return std::string(one.param.first); });

}  // namespace
