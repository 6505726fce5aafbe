#include "client/ui/social/CompGUIPop_Post.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_post.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/tables/goods/SubTable_Mail.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/MailCommands.h"
#include "client/ui/battle/PopPickDragon.h"
#include "client/ui/dragon/NewDragons.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/shop/Thanks.h"
#include "client/ui/social/MailItems.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(ItemPost);
COMPONENT(CompGUIPop_Post);

static void LongToast(std::string_view stringId, ToastLook look = ToastLook::Info) { Toast(Text(stringId), look, 3); }

void ItemPost::SetData(const MailInfo& mail) {
    const auto* texts = MyPlayerData().table->Get<SubTable_Mail>().Get_Item(mail.typeId);
    titleText->text = texts ? Text(texts->titleText) : mail.title;
    contentText->text = texts ? Text(texts->descText) : mail.msg;
    timeText->text = RemainText(mail);

    const std::vector<ItemInfo> rewards = ParseItems(mail);
    Show(itemGUI, !rewards.empty());
    if (!rewards.empty()) itemGUI->Set(rewards[0], {.showX = true, .simpleCount = true});
}

Routine CompGUIPop_Post::CR_Open() {
    const auto answer = co_await Ask<PacketEnum::MailInfo>();
    if (!answer) co_return;
    if (const auto post = ShowPopup<CompGUIPop_Post>()) post->setServerData(answer->mailList);
}

void CompGUIPop_Post::Renew() {
    const auto post = JPop::Instance()->GetOpenPopup(kPopup).As<CompGUIPop_Post>();
    if (post) post->StartRoutine(post->CR_Renew());
}

Routine CompGUIPop_Post::CR_Renew() {
    const auto answer = co_await Ask<PacketEnum::MailInfo>();
    if (answer) setServerData(answer->mailList);
}

void CompGUIPop_Post::setServerData(std::vector<MailInfo> mails) {
    receiveAllButton->look = mails.empty() ? "button_off" : "button_honey";
    Fill(scrollPoolingSimple, std::move(mails), &ItemPost::SetData);
}

Routine CompGUIPop_Post::ReceiveEvent(Ref<ItemPost> row) {
    const MailInfo mail = ItemOf<MailInfo>(*row);
    const int32_t dragonItem = FindDragonItem(mail);
    if (!dragonItem) co_return co_await CR_GetMailReceive(mail.umid);

    const auto mailsLeft = co_await Ask<PopPickDragon>({.itemId = dragonItem, .mail = mail});
    if (mailsLeft) setServerData(*mailsLeft);
}

Routine CompGUIPop_Post::OnClickReceiveAll() {
    const auto& mails = ItemsOf<MailInfo>(*scrollPoolingSimple);
    if (mails.empty()) co_return LongToast(StringId::Str_Post_NotExistMail, ToastLook::Fail);
    if (std::ranges::all_of(mails, FindDragonItem))
        co_return LongToast(StringId::Str_ToastMsg_CannotReceiveAll, ToastLook::Fail);
    co_await CR_GetMailReceive("");
}

/// Receives one mail, or all for an empty id, and presents what was in it.
Routine CompGUIPop_Post::CR_GetMailReceive(std::string umid) {
    std::vector<ItemInfo> promised;
    for (const MailInfo& mail : ItemsOf<MailInfo>(*scrollPoolingSimple)) {
        if (umid.empty() || umid == mail.umid) std::ranges::copy(ParseItems(mail), std::back_inserter(promised));
    }
    const auto answer = co_await Ask<PacketEnum::MailReceive>({.umid = umid, .isAll = umid.empty()});
    if (!answer) {
        const bool needsClan = answer.IsAnswered() && answer->GetResult() == eStatus::CannotUse;
        co_return LongToast(needsClan ? StringId::Str_Post_NeedsClan : StringId::Str_ToastMsg_ExpiredMail);
    }
    Toast(InsteadOf(promised, answer->rewardItems).value_or(Text(StringId::Str_Post_SuccessGetMail)), ToastLook::Info,
          3);
    CompGUIAssetItem::RefreshAll();

    // Before the next wait, which ends here if the mailbox is closed.
    PlayerData& player = ChangePlayerData();
    player.Get<SubPlayerData_RuneInfo>().Apply_RuneRewardItems(RunesAmong(answer->rewardItems));
    if (answer->deckInfo) player.Get<SubPlayerData_Character>().Apply_Save_Team(*answer->deckInfo, false, false);

    co_await PresentNewDragons(answer->dragonReceiveInfo, answer->awakenStoneHistory);
    setServerData(answer->mailList);
}
