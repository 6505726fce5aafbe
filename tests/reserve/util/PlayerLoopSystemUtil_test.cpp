/*
 * Edits a small tree of systems and checks the order by its printed outline.
 */
#include "client/reserve/util/PlayerLoopSystemUtil.h"

#include <gmock/gmock.h>

using Loop = PlayerLoopSystemUtil;

TEST(PlayerLoopSystemUtil, InsertsAtTheShallowestMatchButAddsAndFindsDepthFirst) {
    // With char both under int and at the top, the two searches part: bool lands after the top
    // one, while long and short go into the one under int.
    PlayerLoopSystem root{.subSystemList = {{&typeid(int), {{&typeid(char)}}}, {&typeid(char)}}};
    EXPECT_TRUE(Loop::InsertAfter(root, {&typeid(bool)}, typeid(char)));
    EXPECT_TRUE(Loop::AddToPlayerLoop({}, typeid(long), root, typeid(char), Loop::AddMode::End));
    EXPECT_TRUE(Loop::AddToPlayerLoop({}, typeid(short), root, typeid(char), Loop::AddMode::Beginning));
    EXPECT_TRUE(Loop::InsertBefore(root, {&typeid(float)}, typeid(long)));
    EXPECT_FALSE(Loop::InsertAfter(root, {}, typeid(double)));

    std::string outline;
    Loop::RecursivePlayerLoopPrint(root, outline, 0);
    EXPECT_EQ(outline, "ROOT NODE\n\tint\n\t\tchar\n\t\t\tshort\n\t\t\tfloat\n\t\t\tlong\n\tchar\n\tbool\n");
    EXPECT_TRUE(Loop::Find<long>(root).parent->Is(typeid(int)));
    EXPECT_EQ(Loop::Find<bool>(root).index, 2);
    // The start of the search is itself the match here; it has no place in a parent's list, hence
    // -1.
    EXPECT_EQ(Loop::Find<int>(root.subSystemList[0]).index, -1);
    EXPECT_FALSE(Loop::Find<double>(root));
}
