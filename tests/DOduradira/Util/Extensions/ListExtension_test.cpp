#include "client/DOduradira/Util/Extensions/ListExtension.h"

#include <gmock/gmock.h>

#include "client/DOduradira/Util/Extensions/DictionaryExtension.h"
#include "client/DOduradira/Util/Extensions/EnumHelper.h"
#include "client/DOduradira/Util/Scene/LayerType.h"
#include "client/reserve/util/HashSetExtension.h"

using testing::ElementsAre, testing::UnorderedElementsAre;

TEST(ListExtension, HandsOutEachElementOnceAndThenZero) {
    std::vector list{1, 2, 3, 4};
    EXPECT_EQ(Dequeue(list), 1);
    OrderedSet<int> seen;
    for (int i = 0; i < 200; ++i) seen.Add(SelectRandom(list));
    EXPECT_THAT(seen, UnorderedElementsAre(2, 3, 4));
    const std::vector taken{SelectRandomDequeue(list), SelectRandomDequeue(list), SelectRandomDequeue(list)};
    EXPECT_THAT(taken, UnorderedElementsAre(2, 3, 4));
    Shuffle(list, 5);
    EXPECT_THAT((std::vector{SelectRandomDequeue(list), SelectRandom(list), Dequeue(list)}), ElementsAre(0, 0, 0));
}

TEST(ListExtension, FillsTheGapWithTheLastElement) {
    const std::pair<int, std::string> cases[] = {{1, "ADC"}, {3, "ABC"}, {4, "ABCD"}, {-1, "ABCD"}};
    for (const auto& [index, left] : cases) {
        std::vector list{'A', 'B', 'C', 'D'};
        RemoveUnorderedAt(list, index);
        EXPECT_EQ(std::string(list.begin(), list.end()), left);
    }
}

TEST(ListExtension, GrowsShrinksAndInserts) {
    std::vector list{1, 2, 3};
    FillCount(list, -1);
    SetCount(list, 2);
    FillCount(list, 4);
    EXPECT_THROW(SetCount(list, -1), std::out_of_range);
    EXPECT_TRUE(ArrayUtil::InsertAfter(list, 7, [](int each) { return each == 0; }));
    EXPECT_TRUE(ArrayUtil::InsertBefore(list, 8, [](int each) { return each == 1; }));
    EXPECT_FALSE(ArrayUtil::InsertAfter(list, 9, [](int each) { return each < 0; }));
    EXPECT_THROW(ArrayUtil::Insert(list, 9, 7), std::out_of_range);
    EXPECT_THAT(list, ElementsAre(8, 1, 2, 0, 7, 0));
    Reset(list);
    EXPECT_EQ(list, std::vector(6, 0));
}

TEST(DictionaryExtension, AddsCountsInTheOrderOfTheirKeys) {
    OrderedMap<std::string, int64_t> counts;
    EXPECT_THROW(GetRandomEntry(counts), std::logic_error);
    Accumulate(counts, "gold", 5);
    Accumulate(counts, {{"gem", int64_t{1} << 40}, {"gold", -2}});
    std::vector<int64_t> values{9};
    ToList(counts, values);
    EXPECT_THAT(values, ElementsAre(9, 3, int64_t{1} << 40));

    OrderedSet<std::string> drawn;
    for (int i = 0; i < 100; ++i) drawn.Add(GetRandomEntry(counts).first);
    EXPECT_THAT(Merge({"egg", "gold"}, drawn), ElementsAre("egg", "gold", "gem"));
}

TEST(EnumHelper, ListsNegativeMembersLast) {
    const std::vector<LayerType> layers = EnumHelper::ToList<LayerType>();
    EXPECT_EQ(layers.front(), LayerType::Default);
    EXPECT_EQ(int(layers.end()[-2]), 31);
    EXPECT_EQ(layers.back(), LayerType::NONE);
    EXPECT_EQ(EnumHelper::GetDescription(LayerType::UI), "");
    EXPECT_TRUE(HasFlag(LayerType(7), LayerType(5)));
    EXPECT_FALSE(HasFlag(LayerType(6), LayerType(5)));
}
