#include "client/ui/shop/Thanks.h"

#include "client/DOduradira/SharedWithServer/Define/StringId.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/social/CompGUIPop_Post.h"

bool ComesByPost(const ItemInfo& item) {
    const SubTableItem_Item* row = item.GetSubTableItem();
    return row && row->ComesByPost();
}

void GiveThanks(std::string text, bool isInPost, float seconds) {
    if (isInPost) CompGUIPop_Post::Renew();
    Toast(isInPost ? Text(StringId::Str_Caption_LookInPost, text) : std::move(text), ToastLook::Info, seconds);
}
