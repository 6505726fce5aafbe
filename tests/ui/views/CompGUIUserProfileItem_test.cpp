/*
 * Checks a player's badge: the name and the three pictures it derives from a profile, and the
 * player card that a tap opens. A tap first asks the server for the profile, and the card opens
 * only after a good answer. Several tests give one badge different players in turn, because
 * nothing of the one before may remain.
 */
#include "client/ui/views/CompGUIUserProfileItem.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/player/PlayerData.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/ui/social/PlayerCardData.h"
#include "tests/ScreenTest.h"
#include "tests/support/HeardLog.h"

namespace {

using Badge = CompGUIUserProfileItem;

constexpr char kDefaultFace[] = "face/dragon-neutral-hatchling", kNobody[] = "icon/people ui/frame_none flag/world";

struct PlayerBadge : ScreenTest {
    static std::string PicturesOf(const Badge& badge) {
        const PlayerCardData card = badge.Card();
        return card.thumbSpr + " " + card.frameSpr + " " + card.conturySpr;
    }
    static bool IsAsking() { return JGameServer::Instance()->IsWait(); }

    const Profile ada{.uid = 7, .currProfileId = 60101, .currFrameId = 62001, .country = "kr", .nick = "Ada"};
};

TEST_F(PlayerBadge, ShowsItsPlayerAndNothingOfTheOneBefore) {
    const auto badge = Build<Badge>();
    badge->SetData("", ada);
    EXPECT_EQ(TextOf("txtNick"), "Ada");
    EXPECT_EQ(PicturesOf(*badge), "face/dragon-fire-pip-young ui/frame_rare flag/kr");

    // The given name wins over the nick in the profile, and its tag is shown as text. Ids without
    // a picture fall back to the defaults, and a country that is no plain code gets the world
    // flag.
    badge->SetData("<b>Bo", Profile{.currProfileId = 5, .currFrameId = 5, .country = "/../*", .nick = "old"});
    EXPECT_EQ(TextOf("txtNick"), "<b>Bo");
    Do("expect txtNick.hasMarkup = false");
    EXPECT_EQ(PicturesOf(*badge), std::string(kDefaultFace) + " ui/frame_none flag/world");

    // Puts a photo profile on the badge first, so that the empty one after it has a facebook mark
    // to clear.
    badge->SetData("", Profile{.currProfileId = Badge::FACEBOOK_PROFILE, .currFrameId = 62001, .country = "DE"});
    badge->SetData("", {});
    EXPECT_EQ(TextOf("txtNick"), "");
    EXPECT_EQ(PicturesOf(*badge), kNobody);
    EXPECT_FALSE(IsShown("facebook"));
}

TEST_F(PlayerBadge, APhotoThatCanNotBeHadGivesWayToTheDefaultPortrait) {
    // The player's own missing photo gives the default face, and so does another player's photo
    // that can't be fetched. Another player without any address gets the plain people icon.
    const std::tuple<int64_t, std::string, std::string> kCases[] = {
        {MyPlayerData().uid, "", kDefaultFace},
        {MyPlayerData().uid + 1, "http://photo.test/gone", kDefaultFace},
        {MyPlayerData().uid + 1, "", "icon/people"},
    };
    const auto badge = Build<Badge>();
    const HeardLog log;  // which says that nobody knows the photo's host
    for (const auto& [uid, address, portrait] : kCases) {
        badge->SetData("", Profile{.uid = uid, .currProfileId = Badge::FACEBOOK_PROFILE, .profileUrl = address});
        EXPECT_EQ(badge->Card().thumbSpr, portrait);
        EXPECT_TRUE(IsShown("facebook"));
    }
}

TEST_F(PlayerBadge, ATapOpensTheCardOnceTheServerHasToldOfThePlayer) {
    PutTemplate("PopPlayerCard", "PopPlayerCard : CompGUIPop");
    const auto badge = Build<Badge>("\n  size = 100 100\n  isRanking = true");
    badge->SetData("", ada, "Arena");
    EXPECT_TRUE(badge->Card().isRanking);
    EXPECT_EQ(badge->Card().worldid, "Arena");
    // The status 780 spoils an answer even though it carries a profile, and the empty answer has
    // none. The good one comes last because nothing closes the card after it. Each tap has to send
    // a new request, so a bad answer must not leave the badge blocked.
    const std::pair<std::string, bool> kAnswers[] = {
        {R"({"status":780,"profileInfo":{"uid":7}})", false}, {"{}", false}, {R"({"profileInfo":{"uid":7}})", true}};
    for (const auto& [answer, isOpened] : kAnswers) {
        Tap("btnShowPlayerCard");
        EXPECT_EQ(server.Sent<PacketEnum::ProfileInfo>().targetUid, 7);
        server.Answer(answer);
        Advance(3);
        EXPECT_EQ(JPop::Instance()->IsOpenPopup(JPopupEnum::PlayerCard), isOpened) << answer;
    }
}

TEST_F(PlayerBadge, ATapAsksNothingOfNobodyOfABotOrWhereItIsIgnored) {
    const auto badge = Build<Badge>(), deaf = Build<Badge>("\n  ignoreTouch = true");
    badge->OnShowPlayerCard();
    badge->SetData("", ada, "Campaign", true);
    badge->OnShowPlayerCard();
    deaf->SetData("", ada);
    deaf->OnShowPlayerCard();
    Step();
    EXPECT_FALSE(IsAsking());

    // The same badge does ask once its player is no longer a bot. So the silence above is not the
    // fixture's doing, and SetData clears the bot mark.
    badge->SetData("", ada);
    badge->OnShowPlayerCard();
    Step();
    EXPECT_TRUE(IsAsking());
}

TEST_F(PlayerBadge, NamesARankOnlyFromTheFirst) {
    for (const auto& [rank, text] :
         {std::pair{0, "[RANK - ]"}, {-1, "[RANK - ]"}, {1, "[RANK 1]"}, {1200, "[RANK 1200]"}}) {
        PlayerCardData card;
        // Ranks count from one, so zero and below are shown as no rank.
        card.Take({.ranking = rank});
        EXPECT_EQ(card.rankStr, text);
    }
}

}  // namespace
