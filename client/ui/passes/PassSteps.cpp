#include "client/ui/passes/PassSteps.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/net/commands/PassCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/shop/Thanks.h"

PassState StateAt(std::span<const int32_t> states, int32_t step) {
    return step >= 0 && step < std::ssize(states) ? PassState(states[size_t(step)]) : PassState::LOCK;
}

int32_t FirstClosed(std::span<const int32_t> states) {
    return int32_t(std::ranges::find(states, int32_t(PassState::LOCK)) - states.begin());
}

bool HasOpen(std::span<const int32_t> states) { return std::ranges::count(states, int32_t(PassState::UNLOCK)) > 0; }

void Take(std::vector<int32_t>& states, int32_t step) {
    if (StateAt(states, step) == PassState::UNLOCK) states[size_t(step)] = int32_t(PassState::RECEIVE);
}

void TakeAll(std::vector<int32_t>& states) {
    std::ranges::replace(states, int32_t(PassState::UNLOCK), int32_t(PassState::RECEIVE));
}

bool BringsPost(std::span<const int32_t> states, std::span<const ItemInfo> rewards, int32_t step) {
    for (int32_t i = 0; i < std::ssize(rewards); ++i) {
        const bool isTaken = StateAt(states, i) == PassState::UNLOCK && (i == step || step == kAllOfPass);
        if (isTaken && ComesByPost(rewards[size_t(i)])) return true;
    }
    return false;
}

ItemInfo PrizeOf(int32_t itemId, int64_t count) { return {itemId, ItemInfo{itemId, count}.Worth()}; }

PopBuyWithAsset::Question OpeningOf(int32_t step, std::string_view asset, const BigInt& price) {
    return {.cost = AssetCountable::Create_Asset(asset, price, MyPlayerData()),
            .title = FormatValue(step + 1),
            .desc = Text(StringId::Str_UI_DragonPass_StepUnlockDesc0, step + 1),
            .subDesc = Text(StringId::Str_UI_DragonPass_StepUnlockDesc1, step + 1)};
}

void PassToast(std::string_view stringId, float seconds) { Toast(Text(stringId), ToastLook::Info, seconds); }
