#include <algorithm>

#include "client/net/commands/AccountCommands.h"
#include "engine/values/Unicode.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Sheet.h"

namespace {

struct CodeLedger {
    std::vector<std::string> redeemed;
    FIELDS(CodeLedger, redeemed);
};
LEDGER(CodeLedger);

/// What the sheet beside this source gives for it. Case does not matter.
std::optional<ItemInfo> GiftFor(std::string_view code) {
    for (const auto& row : ReadSheet("shop/codes.tsv")) {
        ItemInfo gift;
        const bool isGift = ParseValue(row[1], gift.itemId) && ParseValue(row[2], gift.cnt);
        if (isGift && EqualsIgnoringCase(row[0], code)) return gift;
    }
    return std::nullopt;
}

eStatus Check(const Account& account, const std::string& code) {
    if (!GiftFor(code)) return eStatus::NotExist;
    const auto& redeemed = account.Of<CodeLedger>().redeemed;
    return std::ranges::count(redeemed, FoldCase(code)) > 0 ? eStatus::AlreadyUsed : eStatus::Success;
}

/// The gift comes by mail.
eStatus Redeem(Account& account, const std::string& code) {
    const eStatus status = Check(account, code);
    if (status != eStatus::Success) return status;
    account.Of<CodeLedger>().redeemed.push_back(FoldCase(code));
    account.Post(MailType::Operator, {*GiftFor(code)});
    return eStatus::Success;
}

eStatus CheckPack(Account& account, const ReqCheckCardCode& request, ResCheckCardCode&) {
    return Check(account, request.code);
}
ANSWERS(CheckCardCode, CheckPack);

eStatus OpenPack(Account& account, const ReqSelectCardCode& request, ResSelectCardCode&) {
    return Redeem(account, request.code);
}
ANSWERS(SelectCardCode, OpenPack);

eStatus UseCoupon(Account& account, const ReqCheckCardCode& request, ResBasic&) {
    return Redeem(account, request.code);
}
ANSWERS(useCoupon, UseCoupon);

}  // namespace
