#pragma once

#include "client/DOduradira/Util/EncodeUtil.h"
#include "engine/device/Outside.h"
#include "engine/device/Secrets.h"

/// With what texts are encoded unless somebody says otherwise.
struct JEncoderExecutor {
    static const std::string& JENCODER_DEFAULT_PASSWORD() { return EncodeUtil::StoragePassword(); }
    static int32_t JENCODER_DEFAULT_PHASE() { return EncodeUtil::StoragePhase(); }

    /// Always empty: requests are signed, not encoded.
    static std::string Get_EncodedString(std::string_view /*request*/, std::string_view /*password*/,
                                         int32_t /*phase*/) {
        return "";
    }
};

/// Nobody has asked for it yet.
struct INI {
    static const std::string& SecretKey() { return Outside<Secrets>().Get("iniSecretKey"); }
};
