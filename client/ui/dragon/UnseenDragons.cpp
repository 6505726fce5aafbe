/*
 * Keeps a record in the device's preferences of dragons that the player owns but hasn't been
 * shown, and shows them on his return. Keep stores known dragons; Expect, called before a request,
 * stores how many he had, and CR_Show takes the difference to what he has by then. Forget deletes
 * the record once it has served.
 */
#include "client/ui/dragon/UnseenDragons.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/results/CompGUIPop_MergeResult.h"
#include "engine/device/Preferences.h"
#include "engine/formats/Json.h"

namespace {

constexpr char kKey[] = "UnseenDragons";

struct Kept {
    int64_t uid = 0;  // of him who has them: another may sign in next
    std::vector<DragonGachaResult> dragons;
    OrderedMap<std::string, int32_t> awakenStones;
    std::optional<OrderedMap<std::string, int32_t>> before;  // what he had, while it isn't known what comes
    FIELDS(Kept, uid, dragons, awakenStones, before);
};

void Write(const Kept& kept) {
    Preferences::SetString(kKey, ToJson(kept));
    // Saved at once, since the record must outlast a sudden end of the game.
    Preferences::Save();
}

/// How many great dragons he has of each line.
OrderedMap<std::string, int32_t> DragonsHeld() {
    OrderedMap<std::string, int32_t> held;
    for (const auto& [id, line] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic) {
        // count holds only the copies beyond the first, hence the 1.
        if (line.isHave && line.RarityId() != RarityId::None) held[id] = 1 + line.count;
    }
    return held;
}

std::vector<DragonGachaResult> DragonsSince(const OrderedMap<std::string, int32_t>& before) {
    std::vector<DragonGachaResult> come;
    for (const auto& [id, count] : DragonsHeld()) {
        // One entry for each dragon gained: from 0 to 2 gives two, the first of them new; from 1
        // to 3 gives two that aren't.
        for (int32_t held = before.ValueOr(id); held < count; ++held)
            come.push_back({.evoSetId = id, .count = 1, .isNew = held == 0});
    }
    return come;
}

}  // namespace

void UnseenDragons::Keep(std::vector<DragonGachaResult> dragons, OrderedMap<std::string, int32_t> awakenStones) {
    Write({.uid = MyPlayerData().uid, .dragons = std::move(dragons), .awakenStones = std::move(awakenStones)});
}

void UnseenDragons::Expect() { Write({.uid = MyPlayerData().uid, .before = DragonsHeld()}); }

void UnseenDragons::Forget() {
    Preferences::DeleteKey(kKey);
    Preferences::Save();
}

Routine UnseenDragons::CR_Show() {
    Kept kept;
    // Another player's record is left where it is.
    if (!FromJson(Preferences::GetString(kKey), kept) || kept.uid != MyPlayerData().uid) co_return;
    if (kept.before) kept.dragons = DragonsSince(*kept.before);
    if (!kept.dragons.empty()) {
        const auto popup = ShowPopup<CompGUIPop_MergeResult>();
        if (popup) popup->Set(std::move(kept.dragons), std::move(kept.awakenStones), {}, {});
        co_await UntilHidden(popup);
    }
    // Only after the popup has closed, so that a game ended before then shows them again.
    Forget();
}
