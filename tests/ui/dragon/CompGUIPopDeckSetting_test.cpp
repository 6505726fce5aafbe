/*
 * Drives the popup in which the player puts a team together: filling it automatically, swapping a
 * dragon, saving, renaming, and the colour that warns of a weak team. The constructor opens it for
 * one boss with a callback that keeps the confirmed ids. Saving runs from the click through a
 * request to the server's answer, and the callback comes last. Later calls of Set reuse the same
 * popup for other modes.
 */
#include "client/ui/dragon/CompGUIPopDeckSetting.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "engine/drive/Shown.h"
#include "engine/widgets/Label.h"
#include "tests/ScreenTest.h"

namespace {

struct DeckSettings : ScreenTest {
    DeckSettings() {
        editor->Set({.modeId = ModeId::DealBoss, .teamPresetId = "DealBoss"},
                    {editor, [this](const DataTeamPreset& team) { confirmed = team.GetEvoSetIdList(); }});
        Step(30);
    }
    static bool IsPowerRed() {
        // Red is judged by proportion: white has red 1 against twice blue 2 and fails, while pure
        // red has 1 against 0 and passes.
        const Color colour = ShownAt("teamPowerText")->GetComponent<Label>()->color;
        return colour.r > 2 * colour.b;
    }
    std::vector<std::string> confirmed;
    Ref<CompGUIPopDeckSetting> editor = ShowPopup<CompGUIPopDeckSetting>();
};

TEST_F(DeckSettings, FillATeamAndSaveItWhenTheServerHasIt) {
    Do("click buttonAutoSetting");
    Do("click deckItemList[0]");
    SavePicture("dragons/deck-gap");
    Do("click itemPrototype[8]");
    SavePictures("dragons/deck");
    // Places count from 0, so this is the ninth card. Its id is kept before the confirming click,
    // to compare it with what is sent.
    const std::string ninth = ShownAt("itemPrototype[8]")->GetComponentInChildren<CompGUIEvolutionSet>()->evolSetId;
    Do("click buttonComfirm");
    const auto sent = server.Sent<PacketEnum::SaveDeck>();
    ASSERT_EQ(sent.deckInfo.deckSetting->size(), 6);
    // The newcomer is sent last, although it was the first place that had been emptied.
    EXPECT_EQ(sent.deckInfo.deckSetting->back().id, ninth);
    // The click alone must not confirm anything, for the server could still refuse. The six ids
    // arrive with its answer.
    EXPECT_EQ(confirmed.size(), 0);
    server.Answer();
    EXPECT_EQ(confirmed.size(), 6);
}

TEST_F(DeckSettings, TellInRedThatAMuchStrongerTeamSitsAtHome) {
    // A team that lacks one dragon keeps its colour. The next clicks weaken it further until it
    // turns red, and the automatic choice makes up for it.
    Do("click buttonAutoSetting\nclick deckItemList[5]");
    EXPECT_FALSE(IsPowerRed());
    Do("click deckItemList[0]\nclick deckItemList[0]");
    SavePicture("dragons/deck-weak");
    EXPECT_TRUE(IsPowerRed());
    Do("click buttonAutoSetting");
    EXPECT_FALSE(IsPowerRed());
}

TEST_F(DeckSettings, AskNoMoreOfATeamThanTheBattleOrThoseWhoAreFree) {
    Do("click buttonAutoSetting\nclick buttonComfirm");
    server.Answer();
    // The ids confirmed a moment ago are barred here, so the server's answer has to come first or
    // the list would be empty. A team of those who remain must not be measured against the barred
    // ones.
    editor->Set({.modeId = ModeId::ClanBoss, .teamPresetId = "ClanBoss", .unusableEvolSetIds = confirmed}, {});
    Do("click buttonAutoSetting");
    EXPECT_FALSE(IsPowerRed()) << "the best are in the other team";
    // A suggested power of 1 is met by the team and 2147483647 is not, so the colour here follows
    // the demand of the battle.
    for (const int64_t suggested : {1, INT32_MAX}) {
        editor->Set({.modeId = ModeId::DailyBoss, .teamPresetId = "DailyBoss_Fire", .suggestedPower = suggested}, {});
        EXPECT_EQ(IsPowerRed(), suggested > 1);
    }
}

TEST_F(DeckSettings, NeverCallTheirOwnChoiceAgainstAnElementWeak) {
    for (const char* element : {"Neutral", "Fire", "Water", "Tree"}) {
        // The opponent's element influences whom the automatic choice takes, and the warning has
        // to measure by the same standard, or it would scold the popup's own pick.
        editor->Set({.modeId = ModeId::DealBoss, .teamPresetId = "DealBoss", .attributeId = element}, {});
        Do("click buttonAutoSetting");
        EXPECT_FALSE(IsPowerRed()) << element;
    }
}

TEST_F(DeckSettings, ExplainTheTeamsOfTheCampaign) {
    EXPECT_FALSE(IsShown("btnDeckHelpInfo"));
    // The default data stands for the campaign, which has the help button that the boss of the
    // constructor lacks.
    editor->Set({}, {});
    Tap("btnDeckHelpInfo");
    SavePicture("dragons/deck-help");
    Tap("btnDeckHelpInfo");
    EXPECT_FALSE(IsShown("tipPanel"));
}

TEST_F(DeckSettings, RenameATeam) {
    Do("click btnHalidomShortCut");
    Step(30);
    SavePictures("dragons/deck-name");
    Do("click confirmDeckNameButton");
    EXPECT_EQ(server.Sent<PacketEnum::ChangeDeckName>().worldId, "DealBoss");
    server.Answer();
    EXPECT_FALSE(IsShown("confirmDeckNameButton"));
}

}  // namespace
