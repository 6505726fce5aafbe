/*
 * Checks what players may call themselves and write: names of letters that the fonts can draw,
 * banned words and links told apart from honest text, and names recognised whatever their case or
 * blanks. The first test runs without a server, the others ask one through commands or its realm.
 */
#include "localserver/people/Names.h"

#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/push/ChatGuard.h"
#include "engine/draw/text/Fonts.h"
#include "engine/values/Unicode.h"
#include "tests/localserver/PeopleTest.h"

namespace {

using testing::Contains;
using testing::Field;

TEST(Names, AreOfLettersThatTheGameDraws) {
    const std::pair<const char*, bool> cases[] = {
        {"Éowyn7", true},  {"Łukasz", true},     {"Guðrún", true},     {"Əli", true},    {"Ελένη", true},
        {"Юлия", true},    {"용기", true},       {"さくら", true},     {"ㅋㅋ용", true}, {"용Aki", true},
        {"ㅋㅋAki", true}, {"ㅇㅇDragon", true}, {"Dragonㅜㅜ", true}, {"小龍", true},   {"มังกร", true},
        {"تنين", true},    {"용ㄳ", true},       {"ሰላምታ", false},      {"𒈙𒈙", false},    {"ড্রাগন", false},
        {"𝐌𝐨𝐭𝐡", false},   {"Mothሰ", false},     {"ﲁﲁﲁ", false}};
    for (const auto& [name, isDrawn] : cases) {
        EXPECT_EQ(IsName(name), isDrawn) << name;
        // Choose works on drawn in place, and a text that comes out unchanged counts as drawable.
        // Holding both results against one flag keeps the name rule and the fonts in step.
        std::u16string drawn = ToUtf16(name);
        detail::Fonts::Current()->Choose(drawn, Face::Text);
        EXPECT_EQ(drawn == ToUtf16(name), isDrawn) << name;
    }
}

TEST_F(PeopleTest, BannedWordsAndLinksAreKnownButNotFoundInHonestOnes) {
    const Realm& realm = server->GetRealm();
    for (const char* text : {"What the FUCK?", "Hurensohn!", "개새끼"}) EXPECT_TRUE(IsBanned(realm, text)) << text;
    for (const char* text : {"see http://evil.com", "evil.com"}) {
        EXPECT_TRUE(ChatGuard::ContainsAddress(text)) << text;
        EXPECT_FALSE(IsBanned(realm, text)) << "other texts may hold it";
    }
    // These come close to a hit without being one: Tischlampe and therapist hold a rude word
    // inside, others have www or a full stop but no address.
    for (const char* text :
         {"Привет, Lena!", "Ну что… и ты?", "草www。まじ", "ウケるwww…", "(TдT)", "PvPшник", "клан№1", "10kΩ",
          "a fickle saltwater therapist", "Tischlampe im Honiggarten", "새끼 용이 보지 못한 시발점"})
        EXPECT_FALSE(IsBanned(realm, text) || ChatGuard::ContainsAddress(text)) << text;
    // U+202E reverses the writing direction, so moc is shown as com; a text with such marks isn't
    // accepted as one line.
    EXPECT_FALSE(IsOneLine("\u202emoc\u202c.\u202elive"));
}

TEST_F(PeopleTest, ANameIsFoundAndTakenHoweverItIsWritten) {
    const auto clans = Ask<ClanRank>();
    for (const ClanInfo& clan : clans->clanList) {
        std::string typed = clan.name;
        std::erase(typed, ' ');
        EXPECT_THAT(Ask<ClanSearch>({.name = typed})->clanList, Contains(Field(&ClanInfo::clanId, clan.clanId)));
    }
    EXPECT_EQ(Ask<ClanCreate>({.name = "morningwings"})->GetResult(), eStatus::AlreadyExist);
    // His own name doesn't stand in his way when the case changes, but asking again for the
    // identical spelling is refused.
    EXPECT_TRUE(Ask<ChangeNick>({.nickName = "Dragonfan"}));
    for (const eStatus status : {eStatus::Success, eStatus::AlreadyExist})
        EXPECT_EQ(Ask<ChangeNick>({.nickName = "DragonFan"})->GetResult(), status);
    Become(1002);
    EXPECT_EQ(Ask<ChangeNick>({.nickName = "dragonfan"})->GetResult(), eStatus::AlreadyExist);

    // Takes the numbered name that follows his own uid, for instance Keeper3 for uid 100'002. The
    // next newcomer must still get a Keeper name, but a different one.
    const std::string next = "Keeper" + std::to_string(MyPlayerData().uid % 100'000 + 1);
    EXPECT_TRUE(Ask<ChangeNick>({.nickName = next}));
    Become(1003);
    EXPECT_THAT(Kept().profile.nick, testing::AllOf(testing::StartsWith("Keeper"), testing::Ne(next)));
}

}  // namespace
