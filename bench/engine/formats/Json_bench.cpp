#include "engine/formats/Json.h"

#include <stdexcept>

#include "bench/Bench.h"
#include "bench/support/BareJson.h"
#include "engine/values/BigInt.h"
#include "engine/values/OrderedMap.h"

namespace {

struct Dragon {
    int64_t uid = 0;
    int tableId = 0, level = 0, star = 0;
    std::string state;
    bool isLocked = false;
    double hpRate = 0;
    std::vector<int> skillLevels;
    FIELDS(Dragon, uid, tableId, level, star, state, isLocked, hpRate, skillLevels);
};

struct Asset {
    std::string assetType;
    int id = 0;
    BigInt count;
    FIELDS(Asset, assetType, id, count);
};

struct RichPlayer {
    std::vector<Dragon> dragons;
    std::vector<Asset> assets;
    OrderedMap<int, int64_t> achievements;
    FIELDS(RichPlayer, dragons, assets, achievements);
};

RichPlayer MakeRichPlayer() {
    RichPlayer player;
    for (int i = 0; i < 600; ++i) {
        player.dragons.push_back(
            {7'000'000'000 + i, 1000 + i, i % 200, i % 6, "Default", i % 3 == 0, i / 640.0, {i % 9, 2, 1}});
    }
    for (int i = 0; i < 200; ++i) player.assets.push_back({"DragonFragment", 3000 + i, BigInt(i * 1'234'567)});
    for (int i = 0; i < 100; ++i) player.achievements[i] = i * 997;
    return player;
}

}  // namespace

BENCH(Json) {
    const std::string text = ToJson(MakeRichPlayer());
    const auto read = [&] {
        RichPlayer player;
        if (const ReadResult result = FromJson(text, player); !result) throw std::logic_error(result.error);
    };
    Compare({"read a rich player's answer", 2}, read, VisitingEveryValue(text));
}
