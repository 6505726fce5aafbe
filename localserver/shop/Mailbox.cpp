/*
 * Lists an account's mails, hands out what they hold, and trades tickets for a dragon of the
 * player's choice. Mails with such tickets are passed over when the others are received, and go
 * through Pick instead. Each answer that succeeds carries the whole remaining mailbox, worded
 * afresh.
 */
#include <algorithm>

#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/SubTable_SelectDragon.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

/// The tickets to pick a dragon that it holds, if it is such a mail.
std::optional<ItemInfo> TicketsIn(const Account& account, const MailInfo& mail) {
    // Only the first ticket found counts. An item that the table does not know is passed over.
    for (const ItemInfo& item : ItemsOf(mail)) {
        const auto* row = account.Tables().Get<SubTable_Item>().Get_Item(item.itemId);
        if (row && row->type == eItemType::SelectDragon) return item;
    }
    return std::nullopt;
}

/// Null unless the ticket offers it. A limited line, or one that is not out yet, is only for who has it already.
const SubTableItem_EvolutionSet* OfferedLine(const Account& account, int32_t ticketId, int32_t lineItemId) {
    const auto offers = account.Tables().Get<SubTable_SelectDragon>().Get_Item(ticketId);
    const auto* line = account.Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(lineItemId);
    // The line comes from the request, so it must both exist and stand among the rows of this very
    // ticket.
    if (!line || std::ranges::count(offers, lineItemId, &SubTableItem_SelectDragon::itemId) == 0) return nullptr;
    return line->IsOut(account.realm->Now()) || account.dragons.Contains(line->evolutionSetId) ? line : nullptr;
}

/// A letter may be kept as its text's id, with what fills its places after tabs.
std::string Worded(const Account& account, const std::string& kept) {
    if (!kept.starts_with("Str_")) return kept;
    std::vector<std::string_view> parts = Split(kept, "\t");
    // Missing parts become empty, so the reads below stay in range: "Str_A", a tab and "x" give
    // "Str_A", "x" and "". Parts beyond the third are dropped.
    parts.resize(3);
    return account.Text(parts[0], {parts[1], parts[2]});
}

/// In the language that he reads now.
std::vector<MailInfo> Letters(const Account& account) {
    // Worked on as a copy, so the account keeps the ids and a later change of language still takes
    // effect.
    std::vector<MailInfo> letters = account.mails;
    for (MailInfo& letter : letters) {
        letter.title = Worded(account, letter.title);
        letter.msg = Worded(account, letter.msg);
    }
    return letters;
}

eStatus ListMails(Account& account, const ReqCommon&, ResMailInfo& answer) {
    answer.mailList = Letters(account);
    return eStatus::Success;
}
ANSWERS(MailInfo, ListMails);

eStatus Receive(Account& account, const ReqReceiveMail& request, ResMailInfo& answer) {
    // Two tests, since a clan's mail can be meant but is not taken. The difference decides the
    // status when nothing was removed.
    const auto isMeant = [&](const MailInfo& mail) {
        return (request.isAll || mail.umid == request.umid) && !TicketsIn(account, mail);
    };
    const auto isTaken = [&](const MailInfo& mail) { return isMeant(mail) && !account.IsForClan(mail); };
    std::vector<ItemInfo> items;
    // The items are copied out before the mails go. Both passes use the same test, so exactly the
    // mails that were collected from are erased.
    for (const MailInfo& mail : account.mails) {
        if (isTaken(mail)) std::ranges::copy(ItemsOf(mail), std::back_inserter(items));
    }
    // CannotUse means that only clan mails matched; NotExist covers an unknown umid, an empty
    // mailbox and mails with tickets.
    if (std::erase_if(account.mails, isTaken) == 0)
        return std::ranges::any_of(account.mails, isMeant) ? eStatus::CannotUse : eStatus::NotExist;
    Gains gains;
    for (const ItemInfo& item : items) account.Give(item, gains);
    answer.rewardItems = std::move(gains.items);
    answer.dragonReceiveInfo = std::move(gains.dragons);
    answer.awakenStoneHistory = std::move(gains.awakenStoneHistory);
    answer.deckInfo = std::move(gains.deckInfo);
    answer.mailList = Letters(account);
    return eStatus::Success;
}
ANSWERS(MailReceive, Receive);

/// Takes one ticket; a mail with more stays.
eStatus Pick(Account& account, const ReqReceiveMailPickDragon& request, ResPickDragon& answer) {
    const auto mail = std::ranges::find(account.mails, request.umid, &MailInfo::umid);
    std::optional<ItemInfo> tickets = mail != account.mails.end() ? TicketsIn(account, *mail) : std::nullopt;
    if (!tickets) return eStatus::NotExist;
    // An id that is no number becomes 0 and has to pass OfferedLine like any other.
    const auto* line = OfferedLine(account, tickets->itemId, ParseNumber<int32_t>(request.id).value_or(0));
    if (!line) return eStatus::InvalidDragon;

    Gains gains;
    account.GiveDragon(*line, 1, gains);
    // The count went down on a copy, so it must be written back: 3 tickets leave a mail with 2,
    // and the last one removes the mail.
    if (--tickets->cnt > 0) {
        mail->items = ToJson(std::vector{*tickets});
    } else {
        account.mails.erase(mail);
    }
    answer.mailList = Letters(account);
    return eStatus::Success;
}
ANSWERS(PickDragon, Pick);

}  // namespace
