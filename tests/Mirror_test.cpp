#include "tests/Mirror.h"

#include "client/net/commands/MailCommands.h"
#include "tests/OnlineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct MirrorTest : OnlineTest {
    MirrorTest() { QuickStart(); }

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
        account.user.gameInfo.reviewCount = 2;   // the next answer tells it
        account.decks.front().deckName = "Ash";  // only those that concern decks do
    });
    EXPECT_THAT(LookAfterAnAnswer(), IsEmpty());
    EXPECT_THAT(LookAfterAnAnswer(),
                ElementsAre(HasSubstr("_presets/Campaign/0/name: he has \"\", and a new login brings \"Ash\"")));
    EXPECT_THAT(LookAfterAnAnswer(), IsEmpty());
}

}  // namespace
