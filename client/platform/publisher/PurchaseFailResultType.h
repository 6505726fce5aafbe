/*
 * Lists the reasons for a failed purchase as constants counted from 0, grouped by a prefix for the
 * part that reports them, and hands the same list to NAMES.
 */
#pragma once

#include "engine/base/Names.h"

/// Why a purchase has failed.
enum class PurchaseFailResultType {
    Fail_IAPSystem_PurchasingUnavailable,
    Fail_IAPSystem_ExistingPurchasePending,
    Fail_IAPSystem_ProductUnavailable,
    Fail_IAPSystem_SignatureInvalid,
    Fail_IAPSystem_UserCancelled,
    Fail_IAPSystem_PaymentDeclined,
    Fail_IAPSystem_DuplicateTransaction,
    Fail_IAPSystem_Unknown,
    Fail_JEngineIAP_NotInitialized,
    Fail_JEngineIAP_NoReceipt,
    Fail_JEngineIAP_NoPendingProduct,
    Fail_Server_ProductError,
    Fail_Server_ReceiptError,
    Fail_Orlix_IAPV4RestrictPayments,
    Fail_AppStoreError
};
// Repeats the enum in full and in the same order. A reason that is added above has to be added
// here too, or NAMES is not told of it.
NAMES(PurchaseFailResultType, Fail_IAPSystem_PurchasingUnavailable, Fail_IAPSystem_ExistingPurchasePending,
      Fail_IAPSystem_ProductUnavailable, Fail_IAPSystem_SignatureInvalid, Fail_IAPSystem_UserCancelled,
      Fail_IAPSystem_PaymentDeclined, Fail_IAPSystem_DuplicateTransaction, Fail_IAPSystem_Unknown,
      Fail_JEngineIAP_NotInitialized, Fail_JEngineIAP_NoReceipt, Fail_JEngineIAP_NoPendingProduct,
      Fail_Server_ProductError, Fail_Server_ReceiptError, Fail_Orlix_IAPV4RestrictPayments, Fail_AppStoreError);
