/*
 * Answers three commands about codes that grant a gift. Each looks the typed code up in a sheet
 * and checks it against the account's ledger of redeemed ones; one stops there and changes
 * nothing, while the other two go on to enter the code in the ledger and post its gift. Every
 * comparison of codes ignores case.
 */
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

struct Code {
    std::string text;  // as the sheet beside this source writes it
    ItemInfo gift;
};

/// However somebody types it.
std::optional<Code> FindCode(std::string_view typed) {
    for (const auto& row : ReadSheet("shop/codes.tsv")) {
        Code code{row[0]};
        // A row whose id or count does not parse is passed over, so it cannot be redeemed even if
        // its text matches.
        const bool isGift = ParseValue(row[1], code.gift.itemId) && ParseValue(row[2], code.gift.cnt);
        if (isGift && EqualsIgnoringCase(code.text, typed)) return code;
    }
    return std::nullopt;
}

eStatus Check(const Account& account, const std::optional<Code>& code) {
    if (!code) return eStatus::NotExist;
    const auto isIt = [&](const std::string& redeemed) { return EqualsIgnoringCase(redeemed, code->text); };
    return std::ranges::any_of(account.Of<CodeLedger>().redeemed, isIt) ? eStatus::AlreadyUsed : eStatus::Success;
}

/// The gift comes by mail.
eStatus Redeem(Account& account, const std::string& typed) {
    const auto code = FindCode(typed);
    const eStatus status = Check(account, code);
    if (status != eStatus::Success) return status;
    // The sheet's spelling is kept, not the typed one. Check ignores case, so typing the code in
    // capitals later still ends in AlreadyUsed.
    account.Of<CodeLedger>().redeemed.push_back(code->text);
    account.Post(MailType::Operator, {code->gift});
    return eStatus::Success;
}

eStatus CheckPack(Account& account, const ReqCheckCardCode& request, ResCheckCardCode&) {
    return Check(account, FindCode(request.code));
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
