/*
 * Reads four numbered payment slots and keeps those that name an asset.
 */
#include "client/data/tables/goods/SubTable_DailyPay.h"

TABLE(SubTable_DailyPay, .columns = {{"PayAssetId{0-3}", "payments.assetId"},
                                     {"PayAssetCount{0-3}", "payments.count"},
                                     {"PayAssetMethod{0-3}", "payments.method"}});

void SubTableItem_DailyPay::OnRead() {
    // The others move up: with slots 0 and 2 filled, payments has two entries, at 0 and 1.
    std::erase_if(payments, [](const DailyPayment& payment) { return payment.assetId.empty(); });
}
