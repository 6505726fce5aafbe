/*
 * Shows the next step of a dragon's treasure beside the present one, with costs and odds, and asks
 * the server to take it. Show() keeps the dragon and the caller's callback, and RefreshPopup()
 * draws the rest from the level. OnAwake() must have noted the label colours before costs are
 * first drawn. OnClickUpgrade() checks level and funds again, waits for the answer, then hands it
 * with the callback to the result popup and closes. That popup runs the callback for good and bad
 * results alike.
 */
#include "client/ui/treasures/CompGUIPopTreasureUpgrade.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/TreasureRules.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/TreasureCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/treasures/DragonTreasureEffectView.h"
#include "client/ui/treasures/TreasureSteps.h"
#include "engine/Motion.h"

COMPONENT(CompGUIPopTreasureUpgrade);
COMPONENT(CompGUIPopTreasureUpgradeResult);

namespace {

using Upgrade = CompGUIPopTreasureUpgrade;

constexpr Color kLacking{1, 96 / 255.f, 96 / 255.f};
// Probabilities count hundredths of a percent: 10,000 is 100%, and 1,250 reads as 12.5.
constexpr int32_t kCertain = 10'000;

std::string Percent(int32_t probability) { return FormatValue(float(probability) / 100, "#,0.##"); }

std::string PictureOf(const UpgradeCostInfo& cost, GameObject& user) {
    const auto* item = Tables().Get<SubTable_Item>().Get_Item(cost.itemId);
    if (!item || item->icon.empty()) return "";
    // A sprite of that name comes first; the texture is loaded where there is none.
    return ResourceManager::Get_HasSprite(item->icon) ? ResourceManager::Get_Sprite(item->icon)
                                                      : JResources::LoadTexture(item->icon, user);
}

}  // namespace

void Upgrade::OnAwake() {
    CompGUIPop::OnAwake();
    // RefreshCostSlots() overwrites them with kLacking and needs these to go back.
    _costColors[0] = upgradeItemText0->color;
    _costColors[1] = upgradeItemText1->color;
}

void Upgrade::Show(const DataCharacter& dragon, Callback<> onRefresh) {
    dataCharacter = dragon;
    _onRefresh = std::move(onRefresh);
    isUpgradePending = false;
    RefreshPopup();
}

void Upgrade::RefreshPopup() {
    const int32_t level = dataCharacter->TreasureLV();
    const auto rows = GetOrderedRows(*dataCharacter);
    const auto* next = FindStepRow(rows, level + 1);
    currentView->SetLevel(rows, level);
    nextView->Set(next);
    RefreshCostSlots(next);
    RefreshUpgradePercent(next);
    const bool canPay = TryGetLackingUpgradeAssetId(MyPlayerData(), next).empty();
    // Just the look tells of missing funds: the button can still be pressed, and OnClickUpgrade()
    // answers with a toast.
    treasureUpgradeButton->look = canPay ? "button_honey" : "button_off";
    RefreshUpgradeButtonState();
}

void Upgrade::RefreshCostSlots(const SubTableItem_TreasureEffect* nextRow) {
    // No costs hide both slots; beyond two, a cost finds no slot here.
    const auto costs = TryGetUpgradeCostInfos(nextRow).value_or(std::vector<UpgradeCostInfo>());
    const std::array images{upgradeItemImage0, upgradeItemImage1};
    const std::array labels{upgradeItemText0, upgradeItemText1};
    // The :: is needed because the member Show() hides the free function of that name.
    for (size_t i = 0; i < images.size(); ++i) {
        ::Show(images[i], i < costs.size());
        ::Show(labels[i], i < costs.size());
        if (i >= costs.size()) continue;
        const BigInt owned = GetOwnedUpgradeCostCount(MyPlayerData(), costs[i]);
        images[i]->picture = PictureOf(costs[i], Object());
        labels[i]->text = Format("{0:N0}/{1:N0}", {owned, costs[i].count});
        labels[i]->color = owned < BigInt(costs[i].count) ? kLacking : _costColors[i];
    }
}

/// Each failure has made it likelier.
void Upgrade::RefreshUpgradePercent(const SubTableItem_TreasureEffect* nextRow) {
    const int32_t bonus = std::max(dataCharacter->DataEvolSet()->treasureUpgradeAddProbability, 0);
    const int32_t base = nextRow ? std::max(nextRow->upgradeProbability, 0) : 0;
    // The sum is capped but its parts are not: 3,000 and 500 read 35%(30+5), while 9,800 and 500
    // read 100%(98+5).
    const std::string total = Percent(std::clamp(bonus + base, 0, kCertain));
    upgradePercentText->text =
        nextRow && bonus > 0 ? total + "%(" + Percent(base) + "+" + Percent(bonus) + ")" : total + "%";
}

void Upgrade::RefreshUpgradeButtonState() {
    treasureUpgradeButton->interactable = !isUpgradePending && dataCharacter->TreasureLV() < MaxTreasureLevel;
}

Routine Upgrade::OnClickUpgrade() {
    if (isUpgradePending || !dataCharacter || dataCharacter->TreasureLV() >= MaxTreasureLevel) co_return;
    const auto* next = FindStepRow(GetOrderedRows(*dataCharacter), dataCharacter->TreasureLV() + 1);
    if (!TryGetLackingUpgradeAssetId(MyPlayerData(), next).empty())
        co_return Toast(Text(StringId::Str_ErrorString_NOT_ENOUGH), ToastLook::Fail);
    // Set before the wait, so that a second press meanwhile ends at the first check.
    isUpgradePending = true;
    RefreshUpgradeButtonState();
    const auto answer = co_await Ask<PacketEnum::DragonTreasureUpgrade>(
        {.evoSetId = std::string(dataCharacter->CharSubTableItem().evolutionSetId)});
    // Before the checks on the answer, so that a failed request leaves the button usable and the
    // popup open.
    isUpgradePending = false;
    RefreshUpgradeButtonState();
    if (!answer || !answer->dragonTreasureUpgrade) co_return;
    const auto result = ShowPopup<CompGUIPopTreasureUpgradeResult>();
    if (!result) co_return;
    result->SetData(*answer->dragonTreasureUpgrade, _onRefresh);
    Close();
}

void CompGUIPopTreasureUpgradeResult::SetData(const DragonTreasureUpgradeResultDto& result,
                                              const Callback<>& applyUiAction) {
    const auto* treasure = Tables().Get<SubTable_Item>().Get_Item(TryGetTreasureItemId(Tables(), result.evoSetId));
    treasureIcon->picture = treasure ? JResources::LoadTexture(treasure->icon, Object()) : "";
    ::Show(good_obj, result.isSuccess);
    ::Show(bad_obj, !result.isSuccess);
    JAudio::Instance()->PlaySFX(result.isSuccess ? SoundId::reveal : SoundId::lucky_miss);
    animator->Play(result.isSuccess ? "Anim_NewyearResult_Good" : "Anim_NewyearResult_Bad");
    // Runs at once for both outcomes, not waiting for the clip to end.
    applyUiAction();
}
