/*
 * Checks attacks and raids through portals, which certain rows of the slot machine open, and the
 * logs they leave with the victim. A spin opens the portal, a Find command looks through it, and
 * the attack or raid uses it up. The tests change between two accounts: one does the wrong, then
 * LogInAgain returns to the first, who reads his log and takes revenge.
 */
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "tests/localserver/PeopleTest.h"

namespace {

using testing::Contains;
using testing::Field;
using testing::SizeIs;

TEST_F(PeopleTest, APortalAllowsOneAttackWhichItsVictimMayAvengeOnceThroughHisOwn) {
    const int64_t victim = MyPlayerData().uid;
    BecomeFriend(1002);
    Ask<FindAttackTarget>({.targetUid = victim});
    // No spin has opened a portal yet, so looking for the victim beforehand does not help.
    EXPECT_EQ(Ask<UserAttack>({.targetUid = victim, .evoSetId = {"uncommon_000"}})->GetResult(),
              eStatus::InvalidTarget);
    Ask<ChangeComment>({.type = 1, .content = "Boo!"});
    Order("next slot 10030");
    Ask<RunSlot>({.ticketIdx = 1});
    const auto beyondPortal = [this] { return Ask<FindAttackTarget>()->targetUser->userBasic->uid; };
    const int64_t stranger = beyondPortal();
    // Ten looks through one portal show the same stranger; another target comes only by naming
    // him, as the next line does.
    for (int look = 0; look < 9; ++look) EXPECT_EQ(beyondPortal(), stranger) << "he looks for whom he likes";
    EXPECT_THAT(Ask<FindAttackTarget>({.targetUid = victim})->targetUser->Get_NetDataCharacterList(), SizeIs(1));
    const auto attack = Ask<UserAttack>({.targetUid = victim, .evoSetId = {"uncommon_000"}, .isPerfect = true});
    // The spin with ticketIdx 1 staked 2 tickets, and the victim's dragon is later found with a
    // wasAttackCount of 2.
    EXPECT_EQ(std::pair(attack->ticketCnt, attack->goldReward), std::pair(2, int64_t{9000}));
    EXPECT_THAT(Ask<FindAttackTarget>({.targetUid = victim})->targetUser->attackerProfileList,
                Contains(Field(&Profile::evoSetId, "uncommon_000")));
    // Renamed after the attack on purpose: the victim's log must show the present name, not the
    // one from the time of the attack.
    ASSERT_TRUE(Ask<ChangeNick>({.nickName = "Barnabella"}));

    LogInAgain();
    EXPECT_EQ(Kept().dragons.At("uncommon_000").wasAttackCount, 2);
    const PlunderLog log = Ask<PlunderInfo>()->plunderLogs.at(0);
    EXPECT_EQ(log.GetReasonDetailInfo().comment, "Boo!");
    for (const PlunderLog& told : {log, Ask<PlunderList>({.filter = "Attacked", .range = 7})->logList->at(0)})
        EXPECT_EQ(told.attackerNickname + told.attackerProfile->nick, "BarnabellaBarnabella");
    // Each round opens a new portal, so the second refusal comes from the log entry, which has
    // been avenged already, and not from a lack of portals.
    for (const eStatus status : {eStatus::Success, eStatus::InvalidTarget}) {
        Order("next slot 10031");
        Ask<RunSlot>();
        Ask<FindRaidTarget>({.targetUid = log.attackerUid});
        EXPECT_EQ(Ask<RaidResult>({.targetUid = log.attackerUid, .plunderId = log.id})->GetResult(), status);
    }
}

TEST_F(PeopleTest, AWrongLeadsToWhoHasDoneItOnceAlsoWhenTheClientDoesNotNameIt) {
    OpenContent(ContentId::Social);
    // Declarators are initialized from left to right, so the victim's uid is read before Become
    // changes the player.
    const int64_t victim = MyPlayerData().uid, robber = Become(1002);
    OpenContent(ContentId::Social);
    LogInAgain();
    ASSERT_EQ(MyPlayerData().uid, victim);
    Changes([=](Account& account) { account.plunderLogs.push_back({.id = "1", .attackerUid = robber}); });
    for (const eStatus status : {eStatus::Success, eStatus::InvalidTarget}) {
        Order("next slot 10031");
        Ask<RunSlot>();
        Ask<FindRaidTarget>({.targetUid = robber});
        // Without a plunderId the server has to find the wrong by the robber's uid. It finds the
        // entry once; after that nothing is left to avenge.
        EXPECT_EQ(Ask<RaidResult>({.targetUid = robber})->GetResult(), status);
    }
    EXPECT_TRUE(server->GetRealm().Find(robber)->plunderLogs.back().GetReasonDetailInfo().revenge);
}

}  // namespace
