/*
 * Lets the player choose how many runes to summon at once, paid for with gems or tickets. Show
 * keeps the summoning popup, the asset and the price of one summon; a click checks count and
 * funds, then asks the server. The answer goes back to that popup, which shows the result.
 */
#include "client/ui/runes/PopBuyWithRuneTicket.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RuneCommands.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/runes/CompGUIPopRuneSummon.h"
#include "client/ui/runes/Runes.h"
#include "client/ui/shop/CountChooser.h"

COMPONENT(PopBuyWithRuneTicket);

void PopBuyWithRuneTicket::Show(Ref<CompGUIPopRuneSummon> parentSummon, std::string_view assetId, int32_t min,
                                int32_t max) {
    Object().SetActive(true);
    _parentSummon = parentSummon;
    _assetId = assetId;
    // Anything but gems is a ticket, and one summon takes one of them.
    _costPerSummon = assetId == AssetId::Asset_Gem ? parentSummon->GemCost() : 1;
    _maxAmount = std::max(min, max);
    itemImg->picture = ResourceManager::GetSprite_AssetIcon(assetId);
    chooser->Begin(min, max, min);
}

void PopBuyWithRuneTicket::Refresh() {
    ShowCost(_costPerSummon);
    // The limit was raised to the least in Show: for 1 and 0 it reads 1.
    limitCurrText->text = Format("{0}/{1}", {chooser->Count(), _maxAmount});
}

void PopBuyWithRuneTicket::OnClickBuy() {
    const int32_t count = chooser->Count();
    if (count < 1) return Toast(Text(StringId::Str_Common_RequireCount));
    // Multiplied as BigInt, so that a high price times a high count can't overflow.
    if (!MyPlayerData().Get<SubPlayerData_Asset>().IsEnoughAsset(_assetId, BigInt(_costPerSummon) * count))
        return SayNotEnough(_assetId);
    const bool isByGems = _assetId == AssetId::Asset_Gem;
    StartRoutine(
        CR_Summon(isByGems ? CompGUIPopRuneSummon::kAssetGemId : CompGUIPopRuneSummon::AssetRuneSummonTicketId, count));
}

Routine PopBuyWithRuneTicket::CR_Summon(int64_t itemId, int32_t count) {
    const auto answer = co_await UnseenGains::Ask<PacketEnum::RuneSummon>({.itemId = itemId, .summonCount = count});
    // Without an answer the panel stays open with its count, ready for another try.
    if (!answer) co_return;
    _parentSummon->RefreshAfterSummon();
    _parentSummon->OpenSummonResultPopup(*answer);  // which hides this
}
