#include <unordered_map>

#include <fmt/core.h>

#include "bench/Bench.h"
#include "engine/values/Format.h"
#include "engine/values/OrderedMap.h"

namespace {

constexpr int kCount = 2000;

template <class Map> void FillAndLookUp(const std::vector<std::string>& keys) {
    Map map;
    for (int pass = 0; pass < 5; ++pass) {
        for (const std::string& key : keys) Keep(++map[key]);
    }
}

}  // namespace

BENCH(OrderedMap) {
    std::vector<std::string> keys;
    for (int i = 0; i < kCount; ++i) keys.push_back(fmt::format("Str_Dragon_Name_{}", i * 100));
    Compare(
        {"a key added and found four times, against a map without order", 1.5, kCount},
        [&] { FillAndLookUp<OrderedMap<std::string, int>>(keys); },
        [&] { FillAndLookUp<std::unordered_map<std::string, int>>(keys); });
}

BENCH(Format) {
    Compare(
        {"a label of two numbers, against fmt", 3, kCount},
        [] {
            for (int i = 0; i < kCount; ++i) Keep(Format("Lv.{0:D2} {1:F2}%", {i, i * 0.37}));
        },
        [] {
            for (int i = 0; i < kCount; ++i) Keep(fmt::format("Lv.{:02} {:.2f}%", i, i * 0.37));
        });
}
