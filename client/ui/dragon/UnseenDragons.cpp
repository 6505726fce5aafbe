#include "client/ui/dragon/UnseenDragons.h"

#include "client/DOduradira/JPlayerDataManager.h"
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
    FIELDS(Kept, uid, dragons, awakenStones);
};

}  // namespace

void UnseenDragons::Keep(std::vector<DragonGachaResult> dragons, OrderedMap<std::string, int32_t> awakenStones) {
    Preferences::SetString(kKey, ToJson(Kept{MyPlayerData().uid, std::move(dragons), std::move(awakenStones)}));
    Preferences::Save();
}

void UnseenDragons::Forget() {
    Preferences::DeleteKey(kKey);
    Preferences::Save();
}

Routine UnseenDragons::CR_Show() {
    Kept kept;
    if (!FromJson(Preferences::GetString(kKey), kept) || kept.uid != MyPlayerData().uid || kept.dragons.empty())
        co_return;
    const auto popup = ShowPopup<CompGUIPop_MergeResult>();
    if (popup) popup->Set(std::move(kept.dragons), std::move(kept.awakenStones), {}, {});
    co_await UntilHidden(popup);
    Forget();
}
