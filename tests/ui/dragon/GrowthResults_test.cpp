/*
 * Shows the result of an awakening for levels 1 to 8 and checks that the value before and the gain
 * add up to the value after, in the numbers as they are printed.
 */
#include "client/ui/dragon/GrowthResults.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "tests/ScreenTest.h"

struct GrowthResults : ScreenTest {
    int32_t Number(std::string_view label) {
        std::string text = TextOf(label);
        // Turns "1,234" into 1234 and "+56" into 56, which stoi would otherwise cut short at the
        // comma.
        std::erase_if(text, [](char c) { return c == ',' || c == '+'; });
        return std::stoi(text);
    }
};

TEST_F(GrowthResults, AddUpAsTheyAreSeen) {
    DataEvolutionSet& line = *ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet("uncommon_000");
    line.level = 1;  // small enough for whole numbers
    const auto popup = Build<CompGUIPopAwakenResult>();
    for (line.awaken = 1; line.awaken <= 8; ++line.awaken) {
        popup->Set(line.Get_DataCharacter(0));
        EXPECT_EQ(Number("attack/before") + Number("attack/gain"), Number("attack/after")) << line.awaken;
    }
}
