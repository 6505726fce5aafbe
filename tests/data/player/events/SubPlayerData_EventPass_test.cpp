/*
 * Checks the store of event passes, which joins three server answers: the list of active passes,
 * the details of a single pass, and lists of pass ids with a red dot. The tests apply these in
 * different orders and check which source wins, what a newer answer drops and what it keeps.
 * Progress updates and the choice of reward steps are covered too.
 */
#include "client/data/player/events/SubPlayerData_EventPass.h"

#include "client/data/tables/events/SubTable_EventPassReward.h"
#include "tests/Game.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

class EventPasses : public testing::Test {
protected:
    using RedDot = SubPlayerData_EventPass::RedDot;

    /// The first letters of its lit dots: mission, pass, normal, 1, 2, any.
    std::string Lit(int64_t passId) const {
        const RedDot dot = store.GetRedDot(passId);
        // A bool used as the count gives one letter or none, so lit pass, normal and any dots read
        // "pna".
        return std::string(dot.mission, 'm') + std::string(dot.pass, 'p') + std::string(dot.normalPass, 'n') +
               std::string(dot.premiumPass1, '1') + std::string(dot.premiumPass2, '2') + std::string(dot.any, 'a');
    }
    std::vector<int32_t> Steps(int64_t passId) const {
        std::vector<int32_t> ids;
        for (const auto* row : store.GetRewardRows(passId)) ids.push_back(row->id);
        return ids;
    }

    TestPlayer player{{{"EventPassInfo", Tsv("Id Group; 5 1; 7 1; 8 0")},
                       {"EventPassReward", Tsv("Id Group; 30 1; 20 2; 10 1; 40 0")}}};
    SubPlayerData_EventPass& store = player.Get<SubPlayerData_EventPass>();
    Heard<> changed{store.OnChanged};
};

}  // namespace

TEST_F(EventPasses, ANewListDropsTheDetailsOfOthersButNotTheirRedDots) {
    store.Apply_MultiPassInfo({.passInfo = {.id = 5}});
    store.Apply_MultiPassInfo({.passInfo = {.id = 7}});
    store.Apply_MultiPassRedDotInfo({.mission = {7}});
    // Details alone do not make a pass active; only the list does.
    EXPECT_FALSE(store.HasAnyActivePass());

    // Two of the four entries remain, and pass 5 is answered from its later one, with group 2.
    store.Apply_MultiPassList({{.id = 0}, {.id = 5, .group = 1}, {.id = -1}, {.id = 5, .group = 2}});
    EXPECT_EQ(store.ActivePassList().size(), 2u);
    EXPECT_EQ(store.GetPass(5)->group, 2);
    EXPECT_TRUE(store.GetPassDetail(5));
    EXPECT_FALSE(store.GetPassDetail(7) || store.GetPass(7));
    EXPECT_EQ(Lit(7), "ma");
    // Pass 7 still has its dot but has left the list, so it no longer counts here.
    EXPECT_FALSE(store.HasAnyActivePassRedDot());
    EXPECT_EQ(changed.times, 3);
}

TEST_F(EventPasses, RedDotsComeFromTheEntryThenTheDetailThenOnlyFromTheLists) {
    store.Apply_MultiPassList(
        {{.id = 5, .redDot = {.pass = true, .any = true}}, {.id = 7, .redDot = {.mission = true}}});
    EXPECT_EQ(Lit(5), "");
    EXPECT_TRUE(store.HasAnyActivePassRedDot());

    store.Apply_MultiPassInfo({.passInfo = {.id = 7, .group = 3}});
    // The detail came without a dot of its own and takes over the mission dot of the list entry.
    EXPECT_EQ(Lit(7), "ma");
    EXPECT_EQ(store.ActivePassList()[1].group, 3);
    store.Apply_MultiPassInfo({.passInfo = {.id = 7}, .redDot = RedDot{.normalPass = true}});
    EXPECT_EQ(Lit(7), "pna");

    store.Apply_MultiPassRedDotInfo({.mission = {5}, .premiumPass1 = {5}});
    // The second answer replaces the first as a whole, so the mission and premium 1 dots of pass 5
    // go out. From here the id lists alone decide, and the dot from the detail of pass 7 is gone
    // as well.
    store.Apply_MultiPassRedDotInfo({.premiumPass2 = {5, 0}});
    EXPECT_EQ(Lit(5), "p2a");
    EXPECT_EQ(Lit(7) + Lit(0), "");
}

TEST_F(EventPasses, ProgressKeepsWhatItDoesNotName) {
    store.Apply_MultiPassList({{.id = 5}});
    store.Apply_MultiPassInfo(
        {.passInfo = {.id = 5}, .normalPass = {1}, .premiumPass_1 = {2}, .premiumPass_2 = {3}, .daily = {{10}, {11}}});
    // A missing list keeps the stored one, while an empty list clears it. Missions merge by id: 11
    // is updated in its place, 12 is appended and 10 stays.
    store.Apply_MultiPassProgress(5, 70, {{4, 4}}, std::nullopt, std::vector<int32_t>(), {{{12, 0, 1}, {11, 0, 2}}},
                                  RedDot{.premiumPass1 = true});
    const MultiEventPassDetailDto& detail = *store.GetPassDetail(5);
    EXPECT_EQ(detail.point, 70);
    EXPECT_THAT(std::tie(detail.normalPass, detail.premiumPass_1, detail.premiumPass_2),
                FieldsAre(ElementsAre(4, 4), ElementsAre(2), IsEmpty()));
    EXPECT_THAT(detail.daily, ElementsAre(FieldsAre(10, 0, 0, 0), FieldsAre(11, 0, 2, 0), FieldsAre(12, 0, 1, 0)));
    EXPECT_TRUE(store.GetPass(5)->redDot.any && store.ActivePassList()[0].redDot.any);

    // Pass 5 keeps its dot, since none was sent. Pass 9 gains a detail without becoming active,
    // and id 0 is ignored.
    for (const int64_t id : {5, 9, 0}) store.Apply_MultiPassProgress(id, 80, {}, {}, {}, {}, {});
    EXPECT_EQ(Lit(5), "p1a");
    EXPECT_EQ(store.GetPassDetail(9)->passInfo.id, 9);
    EXPECT_FALSE(store.GetPass(9) || store.GetPassDetail(0));
}

TEST_F(EventPasses, AnAnswerWithoutAPassOnlyEndsItsRequest) {
    Heard action(store.OnEventPassAction);
    store.Apply_MultiPassInfoOrNotify(MultiEventPassDetailDto(), EventPassActionType::Info);
    EXPECT_EQ(changed.times, 0);
    EXPECT_THAT(action.carried, ElementsAre(FieldsAre(EventPassActionType::Info, ActionPhase::AfterReceive)));
}

TEST_F(EventPasses, StepsFollowTheServersGroupBeforeTheTables) {
    store.Apply_MultiPassList({{.id = 5, .group = 2}});
    EXPECT_THAT(Steps(5), ElementsAre(20));
    EXPECT_THAT(Steps(7), ElementsAre(10, 30));
    EXPECT_THAT(Steps(8), IsEmpty());
    // Cut to 32 bits this id would be 7 and wrongly find that pass's steps.
    EXPECT_THAT(Steps((int64_t{1} << 32) + 7), IsEmpty());
}
