#pragma once

#include "client/DOduradira/SharedWithServer/Define/ShopTypes.h"
#include "client/data/tables/Table.h"

/// One of the things that are paid each day.
struct DailyPayment {
    std::string_view assetId;
    int32_t count = 0;
    DailyPayPaymentMethodType method = DailyPayPaymentMethodType::ImmediatelyPay;
    FIELDS(DailyPayment, assetId, count, method);
};

/// A reward that is spread over days.
struct SubTableItem_DailyPay {
    std::string_view id;
    int32_t timeOfDay = 0;
    bool isEternal = false;
    std::vector<DailyPayment> payments;  // only the slots in use

    void OnRead();
    FIELDS(SubTableItem_DailyPay, id, timeOfDay, isEternal, payments);
};

class SubTable_DailyPay : public KeyedTable<&SubTableItem_DailyPay::id> {};
