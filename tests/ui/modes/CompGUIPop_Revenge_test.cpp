/*
 * Fills the player's log with three plunders and checks which of them the revenge popup lists, and
 * in what state. The fixture writes log and friends into the player data before a test builds the
 * popup, because Init draws on that data. A second test feeds egg ids straight to the function
 * that turns them into text constants.
 */
#include "client/ui/modes/CompGUIPop_Revenge.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/records/FriendInfo.h"
#include "tests/ScreenTest.h"

namespace {

struct Revenge : ScreenTest {
    Revenge() {
        // The entries share attacker and age, and differ in reason, detail and whether they were
        // paid back. 26 hours count as one whole day, hence "1d ago".
        const auto log = [](std::string id, std::string nick, eReason reason, ReasonDetail detail, bool revenged) {
            return PlunderLog{.id = std::move(id),
                              .attackerUid = 7,
                              .attackerNickname = std::move(nick),
                              .reason = std::string(NameOf(reason)),
                              .reasonDetail = ToJson(detail),
                              .createdDateTime = JTimer::Instance()->Get_UTCNow().AddHours(-26),
                              .revenged = revenged};
        };
        auto& progress = ChangePlayerData().Get<SubPlayerData_GameInfo>();
        // Two attacks and one raid. The popup is built for attacks, so "b" is left out and two
        // items remain.
        progress.Apply_PlunderInfo(
            {log("a", "Wren <b>", eReason::Attacked, {.attackInfos = {{"x", true}, {"y"}}}, false),
             log("b", "Juniper", eReason::Raid, {.stolenGold = 1200}, false),
             log("c", "Oskar", eReason::Attacked, {.attackInfos = {{"x"}}}, true)});
        progress.Apply_FriendList({{.nickName = "Marigold", .uid = 8}, {.nickName = "Bram", .uid = 9}});
    }
};

TEST_F(Revenge, ListsWhoHasAttackedAndSearchesFriends) {
    const auto popup = Build<CompGUIPop_Revenge>("\n  m_PopType = Attack");
    popup->Object().SetActive(true);
    popup->Init();
    Do("advance 0.6");
    SavePictures("modes/revenge");
    ASSERT_EQ(popup->Items().size(), 2);
    EXPECT_EQ(TextOf("item_revenge[0]/m_NicknameText"), "Wren <b>");
    EXPECT_EQ(TextOf("item_revenge[0]/m_TimeText"), "1d ago");
    EXPECT_TRUE(IsShown("item_revenge[0]/m_Button"));
    // Entry "c" is already paid back, so words take the place of the button.
    EXPECT_FALSE(IsShown("item_revenge[1]/m_Button"));
    EXPECT_EQ(TextOf("item_revenge[1]/m_RevengedText"), "Paid back!");
}

TEST_F(Revenge, NamesTheEggThatWasStolen) {
    // Case doesn't matter, but the form does: prefix, known element and number, with nothing after
    // it. Whatever departs from that gives an empty name, not a guess.
    for (const auto& [id, name] : {std::pair{"dragon_egg_fire_01", "Str_Egg_Fire_01"},
                                   {"Dragon_Egg_WATER_02", "Str_Egg_Water_02"},
                                   {"dragon_egg_fire", ""},
                                   {"dragon_egg_fire_01_x", ""},
                                   {"egg_fire_01", ""},
                                   {"", ""},
                                   {"dragon_egg_moon_01", ""}}) {
        EXPECT_EQ(CompGUIPop_RevengeItem::GetEggConstant(id), name) << id;
    }
}

}  // namespace
