/*
 * Two pairs of purchase request and response. Each response repeats the ids of its request, so an
 * answer can be matched to its order, but not the receipt or token.
 */
#pragma once

#include "client/platform/publisher/PurchaseFailResultType.h"
#include "engine/base/Fields.h"

/// It holds the store's receipt: never log it.
struct PurchaseOrlixRequest {
    // FIELDS lists googleToken as well, so whatever writes out all the fields writes the token
    // too.
    std::string definitionId, productId, bypassInfo, googleToken;
    int32_t purchaseCount = 0;
    FIELDS(PurchaseOrlixRequest, definitionId, productId, bypassInfo, googleToken, purchaseCount);
};

struct PurchaseOrlixResponse {
    // Starts false, so a response nobody has filled in does not read as a purchase made.
    bool success = false;
    PurchaseFailResultType purchaseFailResultType = {};
    std::string definitionId, productId;
    FIELDS(PurchaseOrlixResponse, success, purchaseFailResultType, definitionId, productId);
};

/// It holds the store's receipt: never log it.
struct PurchaseRequest {
    std::string definitionId, storeId, receipt;
    FIELDS(PurchaseRequest, definitionId, storeId, receipt);
};

struct PurchaseResponse {
    bool success = false;
    PurchaseFailResultType purchaseFailResultType = {};
    std::string definitionId, storeId;
    FIELDS(PurchaseResponse, success, purchaseFailResultType, definitionId, storeId);
};
