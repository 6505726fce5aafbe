/*
 * Turns the answer to a spin into words and shows them on a banner for a while. The table row
 * named by the answer gives the text, the look and the duration, and GetResultText fills the
 * rewards into the text. Both Show methods prepare one item and end in Appear, which replaces a
 * running CR_Show with a new one. That routine alone fades the banner in and out and switches it
 * off at the end.
 */
#include "client/ui/battle/CompGUISlotResult.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "client/net/commands/SlotCommands.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/framework/Show.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

COMPONENT(CompGUISlotResult);
COMPONENT(CompGUISlotResultItem);

namespace {

constexpr int32_t kShieldRow = 10038;  // whose text counts tickets
constexpr float kBannerFade = 0.2f;

struct RewardParams {
    std::string name;
    int32_t value = 0;
};

std::string NameOfReward(const SlotReward& reward) {
    // The type decides which table the id belongs to; whatever is neither a dragon nor an egg is
    // looked up as an asset. An id that is not found gives an empty name.
    if (reward.rewardType == SlotRewardId::Dragon) {
        const auto* line = Tables().Get<SubTable_EvolutionSet>().Get_Item(reward.rewardId);
        return line && line->UnitCharItem() ? line->UnitCharItem()->CharacterName() : "";
    }
    if (reward.rewardType == SlotRewardId::DragonEgg) {
        const auto* egg = Tables().Get<SubTable_DragonEgg>().Get_Item(reward.rewardId);
        return egg ? egg->Name() : "";
    }
    const auto asset = MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(reward.rewardId);
    return asset ? asset->AssetName() : "";
}

RewardParams GetRewardParams(const SlotReward& reward) {
    // These have neither a name nor a value to tell, but their empty pair still takes its place
    // among the arguments.
    for (const std::string_view way : {SlotRewardId::LuckySlot, SlotRewardId::Raid, SlotRewardId::Attack}) {
        if (reward.rewardType == way) return {};
    }
    return {NameOfReward(reward), reward.rewardValue};
}

/// Empty for a text that asks for more than there is.
std::string Formatted(const std::string& text, std::span<const FormatArgument> arguments) {
    try {
        return ::Format(text, arguments);
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[CompGUISlotResult] {}: {}", text, error.what()));
        return "";
    }
}

}  // namespace

std::string CompGUISlotResult::GetResultText(const ResRunSlot& response, int32_t multiPle) {
    const auto* row = Tables().Get<SubTable_SlotMachineResult>().Get_Item(response.tableId);
    if (!row) return "";
    // This text gets the name of the shield and the multiple, and the rewards in the answer are
    // not used.
    if (row->id == kShieldRow) {
        const auto* shield = Tables().Get_AssetSubTableItem(AssetId::Asset_Shield);
        const std::string name = shield ? shield->AssetName() : "";
        return Formatted(row->Desc(), std::array<FormatArgument, 2>{name, multiPle});
    }
    // Without rewards the text is returned as it stands, with no formatting.
    if (response.rewards.empty()) return row->Desc();

    std::vector<RewardParams> params;
    for (const SlotReward& reward : response.rewards) {
        if (params.size() < 3) params.push_back(GetRewardParams(reward));
    }
    std::vector<FormatArgument> arguments;
    // Each reward fills two places, so the first is {0} and {1}, the second {2} and {3}, the third
    // {4} and {5}. If a raid comes before 500 of an asset, {0} is empty, {1} is 0, {2} is the
    // asset's name and {3} is 500.
    for (const auto& [name, value] : params) {
        arguments.emplace_back(name);
        arguments.emplace_back(value);
    }
    return Formatted(row->Desc(), arguments);
}

void CompGUISlotResult::Show(const ResRunSlot& response, int32_t multiPle) {
    const auto* row = Tables().Get<SubTable_SlotMachineResult>().Get_Item(response.tableId);
    if (!row) return;
    for (int32_t k = 0; k < std::ssize(items); ++k) {
        // The table counts looks from 1, so a notiType of 3 shows items[2]. The other Show takes
        // the index from 0.
        if (k == row->notiType - 1)
            items[size_t(k)]->Show(row, GetResultText(response, multiPle), multiPle);
        else
            Hide(items[size_t(k)]);
    }
    Appear(row->notiTime);
}

void CompGUISlotResult::Show(int32_t notiType, std::string desc, float duration) {
    if (notiType < 0 || notiType >= std::ssize(items)) return;
    Hide(items);
    // A multiple of 1 keeps the multiplier hidden.
    items[size_t(notiType)]->Show(nullptr, std::move(desc), 1);
    Appear(duration);
}

// Coming and going

bool CompGUISlotResult::IsSeen() const { return Object().IsActiveInHierarchy() && m_canvasGroup->alpha > 0; }

void CompGUISlotResult::Appear(float duration) {
    Object().SetActive(true);
    // The object may be active for a long time while CR_Show waits for the field, so IsSeen goes
    // by the alpha as well.
    m_canvasGroup->alpha = 0;
    // An earlier CR_Show would otherwise go on and switch the object off in the middle of the new
    // message.
    StopAllRoutines();
    if (IsRunning()) StartRoutine(CR_Show(duration));
}

/// Steps aside for a fight elsewhere and for what covers the field, and comes again afterwards unless it could be read.
Routine CompGUISlotResult::CR_Show(float duration) {
    double seen = 0;
    // Shown for 2 seconds, a banner that is covered after 0.8 has been seen for less than half, so
    // it waits and then begins its full time again. Covered after 1.2, it is done.
    do {
        co_await Until([] { return CompBattleUIMenu::IsNestInSight(); });
        co_await CR_Alpha(kBannerFade, 1);
        const double begin = Time::Real();
        co_await Until([=] { return Time::Real() >= begin + duration || !CompBattleUIMenu::IsNestInSight(); });
        // Counts only the time between the two fades.
        seen = Time::Real() - begin;
        co_await CR_Alpha(kBannerFade, 0);
    } while (seen < duration / 2);
    Object().SetActive(false);
}

Routine CompGUISlotResult::CR_Alpha(float duration, float to) {
    co_await Tween(m_canvasGroup, &CanvasGroup::alpha, to, duration, {.ease = Ease::Linear, .pace = Pace::Real});
}

void CompGUISlotResultItem::Show(const SubTableItem_SlotMachineResult* row, std::string desc, int32_t multiPle) {
    Object().SetActive(true);
    ::Show(m_multipleRoot, multiPle > 1);
    if (m_multiple) m_multiple->text = FormatValue(multiPle);
    if (m_descText) m_descText->text = std::move(desc);
    // The words are set by now, so leaving here gives up only the change of picture.
    if (!row || row->notiImage.empty()) return;
    for (const Ref<Image>& image : m_imgs) image->picture = ResourceManager::Get_Sprite(row->notiImage);
}
