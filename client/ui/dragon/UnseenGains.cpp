/*
 * Remembers across a restart what a paid request may bring, and shows it later. Expect stores a
 * snapshot of great dragons, treasures, runes and two assets before the request; if nothing has
 * deleted it since, CR_Show takes a second snapshot and shows the differences, dragons first and
 * then items. Keep stores dragons that are known already and need no comparison. Both write to one
 * preferences key, so a later record replaces an earlier one.
 */
#include "client/ui/dragon/UnseenGains.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/results/CompGUIPop_MergeResult.h"
#include "engine/device/Preferences.h"
#include "engine/formats/Json.h"

namespace {

constexpr char kKey[] = "UnseenDragons";

/// What he had, while it isn't known what comes.
struct Held {
    OrderedMap<std::string, int32_t> dragons;  // great ones, of each line
    OrderedMap<int32_t, int64_t> items;
    FIELDS(Held, dragons, items);
};

struct Kept {
    int64_t uid = 0;  // of him who has them: another may sign in next
    std::vector<DragonGachaResult> dragons;
    OrderedMap<std::string, int32_t> awakenStones;
    // Set by Expect alone; when present, CR_Show replaces dragons by what it works out.
    std::optional<Held> held;
    FIELDS(Kept, uid, dragons, awakenStones, held);
};

void Write(const Kept& kept) {
    Preferences::SetString(kKey, ToJson(kept));
    Preferences::Save();
}

// Treasures, runes and assets go into one map, so their item ids mustn't overlap: a later one
// would overwrite the earlier.
Held HeldNow() {
    Held held;
    for (const auto& [id, line] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic) {
        if (line.isHave && line.RarityId() != RarityId::None) held.dragons[id] = 1 + line.count;
    }
    for (const ItemInfo& treasure : MyPlayerData().Get<SubPlayerData_DragonTreasure>().GetAll())
        held.items[treasure.itemId] = treasure.cnt;
    // As with dragons, count leaves out the first, so a rune without copies is stored as 1.
    for (const RuneItemDto& rune : MyPlayerData().Get<SubPlayerData_RuneInfo>().RuneList())
        held.items[rune.id] = 1 + rune.count;
    for (const char* asset : {AssetId::Asset_TreasureShard, AssetId::Asset_TreasureEssence}) {
        // An asset without a table row has no item id to be stored under and is skipped.
        if (const auto* row = Tables().Get<SubTable_AssetMoney>().Get_Item(asset))
            held.items[row->itemId] = MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(asset);
    }
    return held;
}

std::vector<DragonGachaResult> DragonsSince(const Held& before, const Held& now) {
    std::vector<DragonGachaResult> come;
    for (const auto& [id, count] : now.dragons) {
        // A line that was missing before counts as 0: with 2 now, two entries come, and only the
        // first is new.
        for (int32_t held = before.dragons.ValueOr(id); held < count; ++held)
            come.push_back({.evoSetId = id, .count = 1, .isNew = held == 0});
    }
    return come;
}

std::vector<ItemInfo> ItemsSince(const Held& before, const Held& now) {
    std::vector<ItemInfo> come;
    for (const auto& [id, count] : now.items) {
        // Only increases count: 5 before and 8 now gives 3, while something that has become less
        // is passed over.
        if (const int64_t more = count - before.items.ValueOr(id); more > 0) come.push_back({id, more});
    }
    return come;
}

}  // namespace

void UnseenGains::Keep(std::vector<DragonGachaResult> dragons, OrderedMap<std::string, int32_t> awakenStones) {
    Write({.uid = MyPlayerData().uid, .dragons = std::move(dragons), .awakenStones = std::move(awakenStones)});
}

void UnseenGains::Expect() { Write({.uid = MyPlayerData().uid, .held = HeldNow()}); }

void UnseenGains::Forget() {
    Preferences::DeleteKey(kKey);
    Preferences::Save();
}

Routine UnseenGains::CR_Show() {
    Kept kept;
    if (!FromJson(Preferences::GetString(kKey), kept) || kept.uid != MyPlayerData().uid) co_return;
    std::vector<ItemInfo> items;
    if (kept.held) {
        // Both comparisons use the same snapshot, taken before the windows open.
        const Held now = HeldNow();
        kept.dragons = DragonsSince(*kept.held, now);
        items = ItemsSince(*kept.held, now);
    }
    if (!kept.dragons.empty()) {
        const auto popup = ShowPopup<CompGUIPop_MergeResult>();
        if (popup) popup->Set(std::move(kept.dragons), std::move(kept.awakenStones), {}, {});
        co_await UntilHidden(popup);
    }
    if (!items.empty()) {
        const auto view = CompGUIWindowManager::PopGetReward(
            {.title = Text(StringId::Str_Word_GetReward), .rewards = std::move(items)});
        co_await UntilHidden(view);
    }
    // The record goes last, after both windows have closed; until then an ended game shows it all
    // again.
    Forget();
}
