#include "client/ui/shop/Thanks.h"

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/social/CompGUIPop_Post.h"

bool ComesByPost(const ItemInfo& item) {
    const SubTableItem_Item* row = item.GetSubTableItem();
    return row && row->ComesByPost();
}

std::optional<std::string> InsteadOf(const ItemInfo& promised, const std::vector<ItemInfo>& received) {
    const SubTableItem_Item* awaited = promised.GetSubTableItem();
    const SubTableItem_Item* got = received.size() == 1 ? received[0].GetSubTableItem() : nullptr;
    const bool isFull = awaited && got && awaited->assetId == AssetId::Asset_TimeAccelTicket && got != awaited;
    if (!isFull) return std::nullopt;
    return Text(StringId::Str_SlotMachine_SpeedTicketMax, got->Name(), received[0].cnt);
}

void GiveThanks(std::string text, bool isInPost, float seconds) {
    if (isInPost) CompGUIPop_Post::Renew();
    Toast(isInPost ? Text(StringId::Str_Caption_LookInPost, text) : std::move(text), ToastLook::Info, seconds);
}
