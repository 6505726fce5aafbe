/*
 * Checks what a dragon card shows for its line: the mark for the better or worse element, the
 * awakening, the mark of the fallen and the level. A test sets the same card more than once, so
 * Set has to hide or restore what an earlier line has left behind, as well as show what is new.
 */
#include "client/ui/dragon/CompGUIEvolutionSet.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "engine/drive/Shown.h"
#include "tests/ScreenTest.h"

namespace {

struct EvolutionSetCards : ScreenTest {
    const DataEvolutionSet& Line(std::string_view id) { return *store.Get_DataEvolutionSet(id); }
    /// That fights with this element.
    const DataEvolutionSet& Great(std::string_view attribute) {
        // Read through a const view, since this search changes no line, unlike the tests that edit
        // the store.
        for (const auto& [id, line] : std::as_const(store.dataEvolSet_Dic)) {
            if (line.CharacterType() == CharacterType::Uncommon && line.SubTableItem().attribute == attribute)
                return line;
        }
        throw std::runtime_error("no such dragon");
    }
    // The first element is that of the dragon on the card and the second that of its opponent, so
    // Water against Fire gives "beats" and Tree against Fire gives "beaten".
    std::string MarkAgainst(std::string_view own, std::string_view attribute) {
        card->Set(Great(own), attribute, false);
        return IsShown("beats") ? "beats" : IsShown("beaten") ? "beaten" : "";
    }

    SubPlayerData_Character& store = ChangePlayerData().Get<SubPlayerData_Character>();
    Ref<CompGUIEvolutionSet> card = Build<CompGUIEvolutionSet>("\n  size = 108 112");
};

TEST_F(EvolutionSetCards, SayWhichElementHasTheBetterOfTheOther) {
    EXPECT_EQ(MarkAgainst("Tree", "Fire"), "beaten");
    EXPECT_EQ(MarkAgainst("Water", "Fire"), "beats");
    EXPECT_EQ(MarkAgainst("Fire", "Fire"), "");
    EXPECT_EQ(MarkAgainst("Neutral", "Fire"), "");
    EXPECT_EQ(MarkAgainst("Fire", ""), "");
}

TEST_F(EvolutionSetCards, ForgetWhatTheCardBeforeHasShown) {
    DataEvolutionSet& line = *store.Get_DataEvolutionSet("uncommon_000");
    line.awaken = 3;
    line.wasAttackCount = 1;
    card->Set(line, "", false);
    EXPECT_EQ(TextOf("awakenText"), "+3");
    EXPECT_TRUE(IsShown("deathDragonMark"));
    SavePicture("cards/dragon");
    // The second line has neither an awakening nor a wound, so both parts must go although the
    // card before needed them.
    card->Set(Line("common_00"), "", false);
    EXPECT_FALSE(IsShown("awakenText"));
    EXPECT_FALSE(IsShown("deathDragonMark"));
}

TEST_F(EvolutionSetCards, ShowWhoIsMissingAsAShapeWithoutALevel) {
    DataEvolutionSet& line = *store.Get_DataEvolutionSet("uncommon_000");
    line.isHave = false;
    line.level = 0;
    card->Set(line, "", true);
    // The image is fetched once and looked at after both calls of Set, which proves that the tint
    // is taken off the same face again.
    const Ref<Image> face = ShownAt("charIcon/iconImage")->GetComponent<Image>();
    EXPECT_EQ(face->color, CompGUICharIcon::kFaceShape);
    EXPECT_FALSE(IsShown("levelPanel/countText"));

    line.isHave = true;
    line.level = 5;
    card->Set(line, "", true);
    EXPECT_EQ(face->color, Color());
    EXPECT_EQ(TextOf("levelPanel/countText"), "5");
}

}  // namespace
