#include "client/ui/social/CompGUIPop_ActivityLog.h"

#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "client/ui/social/CompGUIPopUserInfo.h"
#include "engine/drive/Shown.h"
#include "tests/ScreenTest.h"

namespace {

// As long as one may be.
const std::string kLongComment =
    "Thank <b>you</b>! My dragons say that your gold is the shiniest that they have ever slept on, and that they will "
    "come again on Sunday, early";

struct ActivityLog : ScreenTest {
    static PlunderLog Log(std::string nick, eReason reason, double hoursAgo, ReasonDetail detail = {}) {
        return {.attackerNickname = std::move(nick),
                .reason = std::string(NameOf(reason)),
                .reasonDetail = ToJson(detail),
                .createdDateTime = JTimer::Instance()->Get_UTCNow().AddHours(-hoursAgo)};
    }
};

TEST_F(ActivityLog, TellsTheNewestFirstAndHowLongAgo) {
    const auto popup = ShowPopup<CompGUIPop_ActivityLog>();
    const DragonEggInfo egg{.id = "1", .tableId = "dragon_egg_fire_03", .count = 2};
    popup->Set({Log("Oskar", eReason::Attacked, 25.1), Log("Juniper", eReason::Raid, -2),
                Log("Wren <b>", eReason::Raid, 0.99, {.comment = kLongComment, .stolenEgg = egg, .stolenGold = 1200})});
    Step(40);
    SavePictures("social/activity-log");
    EXPECT_EQ(TextOf("itemPrototype[0]/m_TimeText"), "1m ago") << "one from the future";
    EXPECT_EQ(TextOf("itemPrototype[1]/m_TimeText"), "59m ago");
    EXPECT_EQ(TextOf("itemPrototype[2]/m_TimeText"), "1d ago");
    EXPECT_EQ(TextOf("commentText"), '"' + kLongComment + '"');
    popup->Set({});
    Step();
    EXPECT_EQ(TextOf("itemPrototype[0]/m_NicknameText"), "Juniper");
}

TEST_F(ActivityLog, AnotherPlayersTeamAndTheDragonsThatHeHasBorrowed) {
    NetDataPVPDeck deck;
    deck.userBasic = NetDataUserBasic{.starLoadPoint = 1234};
    for (const char* id : {"uncommon_000", "uncommon_001", "none such"}) {
        NetDataCharacter dragon;
        dragon.characterId = id;
        deck.netDataTeamPreset.netDataCharacter_List.push_back(dragon);
    }
    const auto popup = ShowPopup<CompGUIPopUserInfo>();
    popup->Set({.userName = "Juniper", .rank = 1234567, .score = 9000}, deck, std::vector<HelperFriendInfo>());
    Step(40);
    SavePicture("social/user-info");
    EXPECT_EQ(TextOf("rankText"), "1,234,567");
    EXPECT_EQ(TextOf("valueText"), "9,000");
    EXPECT_FALSE(IsShown("helperRoot"));

    const std::vector<HelperFriendInfo> lent(
        3, {.nickName = "Maple", .helperDragon = NetDataCharacter{.characterId = "uncommon_002", .level = 12}});
    popup->Set({.userName = "Juniper", .rank = 1234567, .score = 9000}, deck, lent);
    Step();
    SavePicture("social/user-info-helpers");
    EXPECT_EQ(ShownAt("helperIcons[2]/card")->GetComponent<CompGUICharIcon>()->charId, "dragon_uncommon_002_0");

    popup->Set({.userName = "Juniper"}, deck);
    Step();
    EXPECT_EQ(TextOf("rankText"), "-");
    EXPECT_FALSE(IsShown("scoreRoot"));
}

}  // namespace
