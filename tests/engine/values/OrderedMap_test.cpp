/*
 * Checks the hash map and set that keep their entries in a visible order: which place a new key
 * takes, that entries don't move in memory, how well hashes spread, and how the map works as a
 * described field. The random test runs a std::map beside it as a model.
 */
#include "engine/values/OrderedMap.h"

#include <bit>
#include <map>
#include <random>
#include <set>

#include <gmock/gmock.h>

#include "engine/base/CopyValue.h"
#include "engine/values/OrderedSet.h"

namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(OrderedMap, NewKeysTakeThePlaceFreedLastUntilItIsEmpty) {
    OrderedSet<std::string> keys{"d", "c", "b", "a"};
    EXPECT_FALSE(keys.Add("c"));
    keys.Remove("d");
    keys.Remove("b");
    for (const char* key : {"x", "y", "z"}) keys.Add(key);
    // Removing d and then b frees places 0 and 2. x takes 2, y takes 0, and z goes to the end.
    EXPECT_THAT(keys, ElementsAre("y", "c", "x", "a", "z"));

    // Each key is removed while the loop stands on it. Once the set is empty the freed places are
    // forgotten, otherwise 2 would come before 1.
    for (const std::string& key : keys) keys.Remove(key);
    for (const char* key : {"1", "2"}) keys.Add(key);
    EXPECT_THAT(keys, ElementsAre("1", "2"));
}

TEST(OrderedMap, EntriesStayWhereTheyAreThroughRandomChanges) {
    OrderedMap<int, int> map;
    std::map<int, int*> addresses;
    std::minstd_rand random;
    for (int step = 0; step < 20'000; ++step) {
        // Multiples of 1024 share their low bits, which is hard on a table that picks slots by
        // them.
        const int key = int(random() % 700) * 1024;
        ASSERT_EQ(map.Find(key), addresses.contains(key) ? addresses[key] : nullptr);
        if (random() % 3 == 0) {
            ASSERT_EQ(map.Remove(key), addresses.erase(key) == 1);
        } else {
            // For a known key emplace keeps the first address, so a later Find would reveal an
            // entry that moved.
            addresses.emplace(key, &map[key]);
        }
    }
    EXPECT_EQ(std::distance(map.begin(), map.end()), std::ssize(addresses));
    // 1 is no multiple of 1024, so it was never added.
    EXPECT_THROW(map.At(1), std::out_of_range);
}

TEST(OrderedMap, WhoChoosesItsKeysCantMakeThemShareAHash) {
    // std::hash takes each word for the other one when a text holds another pair of them.
    const std::string words[] = {"Dragon00", "Dr\xa4M\xd4\x88\x88\xa1"};
    constexpr uint64_t kStep = 0xf1de83e19937733d;  // times the golden ratio's bits: 1
    std::set<size_t> known;
    std::set<uint32_t> ofTexts, ofNumbers;
    for (uint32_t i = 0; i < 1024; ++i) {
        // The first word evens out the count, so each text holds the second word an even number of
        // times.
        std::string text = words[std::popcount(i) % 2];
        for (int bit = 0; bit < 10; ++bit) text += words[i >> bit & 1];
        known.insert(std::hash<std::string>()(text));
        ofTexts.insert(detail::HashOf(text));
        ofNumbers.insert(detail::HashOf(i * kStep ^ i * kStep >> 32));
    }
    // This confirms the premise: the 1024 texts really share one std::hash. The limits below allow
    // for a few chance collisions.
    EXPECT_EQ(known.size(), 1);
    EXPECT_GT(ofTexts.size(), 1000);
    EXPECT_GT(ofNumbers.size(), 1000);
}

TEST(OrderedMap, IsADescribedField) {
    using Map = OrderedMap<int32_t, std::string>;
    Map from{{7, "seven"}}, to{{1, "gone"}};
    *static_cast<std::string*>(kType<Map>.entry(&from, "-2")) = "minus two";
    // The key is read from text, and one that is no number gives null instead of an entry.
    EXPECT_EQ(kType<Map>.entry(&from, "two"), nullptr);

    CopyValue(kType<Map>, &to, &from);
    // Copying drops what the target held and keeps the order of the source.
    EXPECT_THAT(to, ElementsAre(Pair(7, "seven"), Pair(-2, "minus two")));
    EXPECT_EQ(Map(to), from);
}

}  // namespace
