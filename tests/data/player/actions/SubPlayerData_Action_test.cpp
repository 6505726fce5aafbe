/*
 * Runs small actions against a test player and checks what remains of them: results, serial
 * numbers, logs and the player's data. The first tests go through JAction with a user logged in
 * and look at the list of the current frame. The later ones call the player's action store
 * directly to replay a list, merge lists or keep log lines. The last two need no player and check
 * how logs fold together and how a mail title is formatted.
 */
#include "client/data/player/actions/SubPlayerData_Action.h"

#include "client/game/main/JAction.h"
#include "client/reserve/records/AssetItems.h"
#pragma push_macro("ACTION")  // ours, not GoogleMock's
#include "tests/Game.h"
#include "tests/support/HeardLog.h"
#pragma pop_macro("ACTION")

using testing::ElementsAre;
using enum ActionResultType;

namespace {

// Gives the tests two kinds of failure: an empty name is an Error, and the player's present
// nickname is a Refuse with its reason in failType. Both return before the nickname changes or a
// log is made.
struct ActionItem_TestRename : ClientActionItem {
    enum class FailType { None, SameName };
    struct Log : ActionLog {
        bool IsOverlapable(const ActionLog& later) const override { return later.actionTypeName == actionTypeName; }
    };

    explicit ActionItem_TestRename(std::string newName) : name(std::move(newName)) {}
    ActionResultType Run(PlayerData& player) override {
        if (name.empty()) return Error;
        if (name == player.nickname) return Refuse(failType, FailType::SameName);
        player.Apply_Nickname(name);
        MakeLog<Log>();
        return Success;
    }

    std::string name;
    FailType failType = {};
};
ACTION(ActionItem_TestRename, 7);

struct CheatActionItem_Test : CheatActionItem {
    ActionResultType Run(PlayerData& player) override { return player.usedCheatActionCount == 0 ? Success : Fail; }
};
ACTION(CheatActionItem_Test);

/// Numbered renames, each named after its number; a negative one is too early, and 0 has no name.
ActionList Renames(std::initializer_list<int64_t> numbers) {
    ActionList actions;
    for (const int64_t number : numbers) {
        const auto& action = actions.emplace_back(new ActionItem_TestRename(number ? std::to_string(number) : ""));
        // The nameless one takes the number after the first, so {6, 0, 8} counts 6, 7, 8 without a
        // gap and fails by its empty name alone. It therefore belongs in second place.
        action->serialNumber = number ? std::abs(number) : actions.front()->serialNumber + 1;
        // A negative number keeps its absolute value as serial number but is dated 1.5 seconds
        // before the others.
        action->actionDateTime = Utc(number < 0 ? "2025-01-15 11:59:58.5" : "2025-01-15 12:00");
    }
    return actions;
}

class ActionRunner : public GameTest {
protected:
    ActionRunner() {
        StartServices();
        LogIn();
    }
    static std::vector<std::string> NamesOfThisFrame() {
        std::vector<std::string> names;
        for (const auto& action : JAction::Instance()->ActionItemList())
            names.push_back(dynamic_cast<ActionItem_TestRename&>(*action).name);
        return names;
    }
};

}  // namespace

TEST_F(ActionRunner, ThoseThatSucceedAreKnownForOneFrame) {
    ServerTime("2025-02-01 00:00");
    ChangePlayerData().createdServerUtcOffsetMin = 540;
    ActionItem_TestRename first("Ann"), refused("Ann");
    EXPECT_TRUE(JAction::Run(first));
    EXPECT_FALSE(JAction::Run(refused));
    EXPECT_TRUE(JAction::Run(ActionItem_TestRename("Bo")));

    EXPECT_EQ(refused.failType, ActionItem_TestRename::FailType::SameName);
    EXPECT_EQ(first.ActionLocalTime(), Utc("2025-02-01 09:00"));
    EXPECT_EQ(first.actionLog->actionTypeName, "ActionItem_TestRename");
    EXPECT_THAT(NamesOfThisFrame(), ElementsAre("Ann", "Bo"));
    Step(5);
    EXPECT_THAT(NamesOfThisFrame(), ElementsAre());
    EXPECT_EQ(MyPlayerData().nickname, "Bo");
}

TEST_F(ActionRunner, AnErrorStartsTheClientAnew) {
    ActionItem_TestRename broken("");
    EXPECT_FALSE(JAction::Run(broken));
    // An Error, unlike a refusal, takes the client through the empty scene back to its start,
    // which also drops the player data that the action pointed to.
    Do("wait scene EmptyScene\nwait scene JGameStarter");
    EXPECT_TRUE(JPlayerDataManager::IsNull() && !broken.playerData);

    LogIn();
    EXPECT_TRUE(JAction::Run(ActionItem_TestRename("Ann")));
    Step();
    EXPECT_THAT(NamesOfThisFrame(), ElementsAre());
}

TEST(SubPlayerData_Action, OnlyRecordingMovesTheNumbersAndOnlySuccessCountsACheat) {
    const TestPlayer player;
    auto& store = player.Get<SubPlayerData_Action>();
    CheatActionItem_Test cheat, again;
    EXPECT_EQ(store.Run(cheat, {}), Success);
    // The first cheat raised the count to 1, so this one fails and leaves it there. Neither was
    // recorded, so the next serial number is still 1.
    EXPECT_EQ(store.Run(again, {}), Fail);
    EXPECT_EQ(player->usedCheatActionCount, 1);
    EXPECT_EQ(store.lastActionRun_UtcTime, player->createdDateTime);
    EXPECT_EQ(again.serialNumber, 1);

    // Recording makes 1 the last used number, and the rename that follows is given 2.
    cheat.Add_to_ActionItemResultList();
    ActionItem_TestRename rename("Ann");
    store.Run(rename, {});
    EXPECT_EQ(rename.actionLog->actionSerialNumber, 2);
    EXPECT_EQ(rename.GetActionNum(), 7);
    EXPECT_THROW(store.actionItemResult_List.at(0)->GetActionNum(), std::out_of_range);
}

TEST(SubPlayerData_Action, AReplayStopsAtTheFirstTrouble) {
    using Result = RunClientAction_ResultType;
    // The store has applied up to 5. So 5 is skipped and the first list starts at 6; {7, 8} lacks
    // 6; {6, 8} has a gap and is rejected before 6 runs. The last two run 6 and stop at 7, leaving
    // 8 untouched. A value of -1 means that nothing was started.
    const struct {
        ActionList actions;
        Result result;
        int64_t started, lastSuccess;
    } kCases[] = {
        {Renames({5, 6, 7}), Result::Success, 6, 7},
        {Renames({}), Result::Action_Count_is_Zero, -1, -1},
        {Renames({7, 8}), Result::CriticalError_Action_is_Missing_and_not_Sequential, -1, -1},
        {Renames({6, 8}), Result::CriticalError_Action_List_SerialNumber_is_not_Sequential, -1, -1},
        {Renames({6, -7, 8}), Result::CriticalError_Action_Time, 6, 6},
        {Renames({6, 0, 8}), Result::CriticalError_Action_Run, 6, 6},
    };
    for (const auto& c : kCases) {
        SCOPED_TRACE(NameOf(c.result));
        const TestPlayer player;
        auto& store = player.Get<SubPlayerData_Action>();
        store.lastActionSerialNumber = 5;
        store.SetIsWaitingResponse(true);

        const RunClientActionResultInfo info = store.Run_ActionList(c.actions);
        EXPECT_EQ(std::tuple(info.resultType, info.startedSerialNumber, info.lastSuccessSerialNumber),
                  std::tuple(c.result, c.started, c.lastSuccess));
        EXPECT_EQ(player->nickname, c.lastSuccess < 0 ? "Player1" : std::to_string(c.lastSuccess));
        EXPECT_EQ(info.runErrorActionMessage.starts_with("diff:1.5, "), c.result == Result::CriticalError_Action_Time);
        // Apart from an action's own Error this field stays Success, so the other failures show in
        // resultType alone.
        EXPECT_EQ(info.actionResultType, c.result == Result::CriticalError_Action_Run ? Error : Success);
        EXPECT_TRUE(store.IsWaitingResponse());
    }
}

TEST(SubPlayerData_Action, ListsAreMergedUnlessANumberIsMissing) {
    const auto merge = [](std::vector<ActionList> lists) { return SubPlayerData_Action::Merge_ActionLists(lists); };
    const ActionList late = Renames({2, 3}), early = Renames({1, 2});
    // The result is ordered by number although the later list comes first, and the 2 they share
    // appears once, here as late's item.
    EXPECT_EQ(merge({late, early}), (ActionList{early[0], late[0], late[1]}));
    EXPECT_EQ(merge({Renames({1}), Renames({3})}), std::nullopt);
    EXPECT_EQ(merge({{}, {}}), ActionList());
}

TEST(SubPlayerData_Action, KeepsFourteenDaysOfLinesAndShowsThemInWords) {
    const TestPlayer player({{"AssetMoney", Tsv("AssetId StrId_Name; Gold Str_Gold")}});
    auto& store = player.Get<SubPlayerData_Action>();
    const AssetList got = {AssetCountable::Create_Asset("Gold", 5, *player), nullptr,
                           std::make_shared<AssetExp>(Asset::FindRow("Gold", player->table))};
    const std::string line = SubPlayerData_Action::Create_ActionLogForAsset("Str_Got", got);
    // A line keeps ids instead of text, to be translated when it is shown. The null asset is left
    // out, and the experience asset gets no count.
    EXPECT_EQ(line, "[strId:Str_Got] : [strId:Str_Gold] x5, [strId:Str_Gold]");

    // Measured from the newest line, this one is exactly fourteen days old and goes; the next is a
    // second younger and stays.
    store.Apply_ActionLog({}, Utc("2025-01-01 13:05:00"), "dropped");
    store.Apply_ActionLog({}, Utc("2025-01-01 13:05:01"), line);
    store.Apply_ActionLog({}, Utc("2025-01-15 13:05:00"), "[x] [strId:]\n[strId:open");
    std::vector<std::string> shown;
    for (const auto& info : store.actionLogInfo_List)
        shown.push_back(SubPlayerData_Action::Get_ActionLogString(*player->table, info, 540));
    // 13:05 UTC plus 540 minutes is 22:05, shown on a twelve-hour clock as 10:05. The plain
    // bracket and the unclosed tag come through unchanged.
    EXPECT_THAT(shown,
                ElementsAre("[01/01 10:05] Str_Got : Str_Gold x5, Str_Gold", "[01/15 10:05] [x] ... [strId:open"));
}

TEST(ActionLog, NeighboursOfOneKindAreFolded) {
    const auto log = [](const char* kind, AssetChangeData change, std::optional<GuildChangeData> guild = {}) {
        auto made = std::make_shared<ActionItem_TestRename::Log>();
        made->actionTypeName = kind;
        made->assetChangeDataDic.Record(change.assetId, change);
        made->guildChangeData = guild;
        return made;
    };
    const GuildChangeData guild{.prevContributionExp = 10, .addedActivityScore = 1};
    // The first three are neighbours of kind a and become one. The b keeps the last a apart, which
    // leaves three logs.
    const auto folded = ActionLogExtension::Compress({log("a", {"Gold", 100, 5}), log("a", {"Gem", 9, 1}, guild),
                                                      log("a", {"Gold", 105, -2}, guild), log("b", {}), log("a", {})});
    ASSERT_EQ(folded.size(), 3u);
    const AssetChanges& changes = folded[0]->assetChangeDataDic;
    // The earliest previous count is kept and the changes add up: 5 - 2 = 3.
    EXPECT_EQ(std::pair(changes.At("Gold").prevCount, changes.At("Gold").addedCount), std::pair(100L, 3L));
    EXPECT_EQ(changes.At("Gem").CurrCount(), 10);
    EXPECT_EQ(folded[0]->guildChangeData->prevContributionExp, 20);
    EXPECT_EQ(folded[0]->guildChangeData->addedActivityScore, 2);
}

TEST(ActionLog, AMailsTitleSurvivesABrokenTranslation) {
    const auto table = LoadTables({});  // where an id is its own text
    ActionLog::Mail mail{.titleStrId = "{1} for {0}", .titleStrFormatParamStrIdArray = {"you", "Gold"}};
    EXPECT_EQ(mail.GetTitle(*table), "Gold for you");

    HeardLog log;
    mail.titleStrId = "{2}";
    // Index 2 has no parameter, so the title falls back to the raw text and one line is logged.
    EXPECT_EQ(mail.GetTitle(*table), "{2}");
    EXPECT_EQ(log.Take().size(), 1u);
}
