#include <algorithm>

#include "client/net/commands/AccountCommands.h"
#include "engine/content/Content.h"
#include "engine/device/Files.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"
#include "localserver/realm/Answers.h"

namespace {

struct CodeLedger {
    std::vector<std::string> redeemed;
    FIELDS(CodeLedger, redeemed);
};
LEDGER(CodeLedger);

/// What the sheet beside this source gives for it. Case does not matter.
std::optional<ItemInfo> GiftFor(std::string_view code) {
    const std::string sheet = Files::ReadText(Content::InProject("localserver/shop/codes.tsv")).value_or("");
    for (const std::string_view line : Split(sheet, "\n")) {
        const auto cells = Split(line, "\t");
        ItemInfo gift;
        if (cells.size() == 3 && EqualsIgnoringCase(cells[0], code) && ParseValue(cells[1], gift.itemId) &&
            ParseValue(cells[2], gift.cnt)) {
            return gift;
        }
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
