/*
 * Splits a gem price over the player's free and paid gems and writes the amounts to four labels.
 * Set keeps the price, and Refresh reads both balances anew, so it can be called again after they
 * change.
 */
#include "client/reserve/views/CompGUIDevideAssetGem.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/ui/framework/Show.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIDevideAssetGem);

void CompGUIDevideAssetGem::Set(BigInt gemCount) {
    _gemCount = std::move(gemCount);
    Refresh();
}

void CompGUIDevideAssetGem::Refresh() {
    const auto& assets = MyPlayerData().Get<SubPlayerData_Asset>();
    const BigInt free = assets.GetAssetBigIntegerValue(AssetId::Asset_GemFree);
    const BigInt paid = assets.GetAssetBigIntegerValue(AssetId::Asset_GemCash);
    // With 50 free and 30 paid gems, a price of 70 takes all 50 free ones and leaves 30 - 20 = 10
    // paid. A price of 90 gives -10, which is shown as a message instead of a number.
    const BigInt fromFree = std::min(free, _gemCount), paidLeft = paid - (_gemCount - fromFree);
    freeHaveCountText->text = FormatValue(free, "N0");
    paidHaveCountText->text = FormatValue(paid, "N0");
    freeNeedCountText->text = FormatValue(free - fromFree, "N0");
    paidNeedCountText->text = paidLeft < 0 ? Text(StringId::Str_FailMsgNotEnoughCost_Gem) : FormatValue(paidLeft, "N0");
    Show(go);
}
