#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/system/SubTable_Error.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RankingCommands.h"
#include "client/net/eStatus.h"
#include "client/ui/battle/CompGUISlotResult.h"
#include "client/ui/league/CompGUIPop_LeaderBoard.h"
#include "client/ui/shop/CompGUIPopSpecialProduct.h"
#include "client/ui/shop/PopJumpingPackage.h"
#include "client/ui/social/PopPlayerCard.h"
#include "client/ui/views/PopAlarm.h"

namespace {

constexpr int64_t kLastRankShown = 99;

}  // namespace

void JPop::PopMessageRise(eStatus errorCode, std::string param) {
    const auto* errors = FindTable<SubTable_Error>();
    const auto* row = errors ? errors->Get_Item(int32_t(errorCode)) : nullptr;
    if (!row) return;
    if (errorCode == eStatus::NotEnoughAsset) {
        if (const auto* asset = Tables().Get_AssetSubTableItem(param)) param = asset->AssetName();
    }
    PopMessageRise({.message = row->GetMessage(param), .bgType = JPopMessage::BgType::Fail});
}

void JPop::ShowAlarm(std::string contentText, Callback<> onComfirm) {
    ShowAlarm(Text(StringId::Str_System_PopupTitleNotice), std::move(contentText), std::move(onComfirm));
}

void JPop::ShowAlarm(std::string caption, std::string contentText, Callback<> onComfirm) {
    const auto alarm = ShowPopup(PopAlarm::kPopup).As<PopAlarm>();
    if (!alarm) return;
    const auto confirm = [alarm, onComfirm] {
        onComfirm();
        if (alarm) alarm->Close();
    };
    alarm->Show({.contentText = std::move(contentText), .caption = std::move(caption)}, {alarm, confirm});
}

void JPop::ShowPlayerCard(const PlayerCardData& data) {
    if (const auto card = ShowPopup(JPopupEnum::PlayerCard).As<PopPlayerCard>()) card->Show(data);
}

Ref<CompGUIPop> JPop::ShowReviewPopup() {
    if (JPlayerDataManager::IsNull() || !MyPlayerData().Get<SubPlayerData_GameInfo>().IsOpenEnableReviewPopup()) {
        return nullptr;
    }
    return ShowPopup(JPopupEnum::Review);
}

void JPop::ShowLeaderBoard(std::string worldId) {
    const auto open = [this, worldId](const ResRankingBasic& answer) {
        if (answer.GetResult() != eStatus::Success) return;
        const auto board = ShowPopup(JPopupEnum::LeaderBoard).As<CompGUIPop_LeaderBoard>();
        if (board) board->Init(worldId, answer);
    };
    JGameServer::Instance()->Send<PacketEnum::RankingCurrentSeasonList>({.mode = worldId, .end = kLastRankShown},
                                                                        {this, open});
}

void JPop::ShowSlotResult(const ResRunSlot& slotResultPacket, int32_t count) {
    if (slotResultPopup) slotResultPopup->Show(slotResultPacket, count);
}

void JPop::ShowSlotResult(int32_t index) {
    if (slotResultPopup) slotResultPopup->Show(index, "", 1);
}

bool JPop::IsSlotResultShow() const { return slotResultPopup && slotResultPopup->IsSeen(); }

void JPop::ShowSpecialProduct(const DataShopItem& product, int64_t productId, int32_t buyCount, int32_t maxCnt,
                              TimeSpan refreshTime, int32_t type, Callback<> callback) {
    if (!jPopSpecialProduct) return;
    ClosePopup(JPopupEnum::ChatPop);  // beside which spins run out, and which would lie over half of it
    jPopSpecialProduct->Show(product, productId, buyCount, maxCnt, refreshTime, type, std::move(callback));
}

void JPop::ShowJumpingProduct(const DataShopItem& product, int64_t productId, int32_t buyCount, TimeSpan refreshTime,
                              int32_t evol, Callback<> callback) {
    if (!jPopJumpingProduct) return;
    jPopJumpingProduct->Show(product, productId, buyCount, refreshTime, evol, std::move(callback));
}
