#include "client/ui/dragon/NewDragons.h"

#include <gtest/gtest.h>

#include "engine/formats/Json.h"

TEST(NewDragons, AreCombinedByLineInTheOrderOfTheirComing) {
    const std::vector<DragonGachaResult> granted{{"ember", 1, true, false}, {"brook", 4}, {"ember", 2, false, true}};
    const std::vector<DragonGachaResult> combined{{"ember", 3, true, true}, {"brook", 4}};
    EXPECT_EQ(ToJson(CombineByEvolutionSet(granted)), ToJson(combined));
}
