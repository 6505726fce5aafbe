#include "client/ui/dragon/CompGUIPopDeckSetting.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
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
    std::vector<std::string> confirmed;
    Ref<CompGUIPopDeckSetting> editor = ShowPopup<CompGUIPopDeckSetting>();
};

TEST_F(DeckSettings, FillATeamAndSaveItWhenTheServerHasIt) {
    Do("click buttonAutoSetting");
    Do("click deckItemList[0]");
    SavePicture("dragons/deck-gap");
    Do("click itemPrototype[8]");
    SavePictures("dragons/deck");
    const std::string ninth = ShownAt("itemPrototype[8]")->GetComponentInChildren<CompGUIEvolutionSet>()->evolSetId;
    Do("click buttonComfirm");
    const auto sent = server.Sent<PacketEnum::SaveDeck>();
    ASSERT_EQ(sent.deckInfo.deckSetting->size(), 6);
    EXPECT_EQ(sent.deckInfo.deckSetting->back().id, ninth);
    EXPECT_EQ(confirmed.size(), 0);
    server.Answer();
    EXPECT_EQ(confirmed.size(), 6);
}

TEST_F(DeckSettings, TellInRedThatAMuchStrongerTeamSitsAtHome) {
    const auto colour = [] { return ShownAt("teamPowerText")->GetComponent<Label>()->color; };
    Do("click buttonAutoSetting");
    const Color usual = colour();
    Do("click deckItemList[0]");
    EXPECT_EQ(colour(), usual);
    Do("click deckItemList[1]\nclick deckItemList[2]");
    SavePicture("dragons/deck-weak");
    EXPECT_GT(colour().r, 2 * colour().b);
    Do("click buttonAutoSetting");
    EXPECT_EQ(colour(), usual);
}

TEST_F(DeckSettings, ExplainTheTeamsOfTheCampaign) {
    EXPECT_FALSE(IsShown("btnDeckHelpInfo"));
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
