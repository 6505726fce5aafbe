/*
 * Words the notice for goods that have just come: whether an item arrives by post, what came in
 * place of tickets, and the toast itself. InsteadOf compares the promised goods with the received
 * ones through CountOf.
 */
#include "client/ui/shop/Thanks.h"

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/social/CompGUIPop_Post.h"

bool ComesByPost(const ItemInfo& item) {
    const SubTableItem_Item* row = item.GetSubTableItem();
    return row && row->ComesByPost();
}

static int64_t CountOf(const std::vector<ItemInfo>& items, std::string_view assetId) {
    // Several entries of one asset add up, and an item without a table row counts for nothing.
    int64_t count = 0;
    for (const ItemInfo& item : items) {
        const SubTableItem_Item* row = item.GetSubTableItem();
        if (row && row->assetId == assetId) count += item.cnt;
    }
    return count;
}

std::optional<std::string> InsteadOf(const std::vector<ItemInfo>& promised, const std::vector<ItemInfo>& received) {
    const auto gained = [&](std::string_view assetId) {
        return CountOf(received, assetId) - CountOf(promised, assetId);
    };
    const int64_t gems = gained(AssetId::Asset_GemFree);
    // With 10 tickets promised, and 4 tickets and 30 gems received, the gains are -6 and 30, so
    // the text names 30 gems. It takes both fewer tickets and more gems than promised.
    if (gained(AssetId::Asset_TimeAccelTicket) >= 0 || gems <= 0) return std::nullopt;
    return Text(StringId::Str_SlotMachine_SpeedTicketMax,
                Tables().Get_AssetSubTableItem(AssetId::Asset_GemFree)->AssetName(), gems);
}

void GiveThanks(std::string text, bool isInPost, float seconds) {
    if (isInPost) CompGUIPop_Post::Renew();
    Toast(isInPost ? Text(StringId::Str_Caption_LookInPost, text) : std::move(text), ToastLook::Info, seconds);
}
