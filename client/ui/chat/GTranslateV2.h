#pragma once

#include <string>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/objects/Routine.h"

struct HttpRequest;

/// Asks the service that translates. Start the routine: it calls back once, at its end. What comes back is plain text.
struct GTranslateV2 {
    /// Languages are codes such as "ko". Without a source the service finds out itself.
    static Routine Translate(std::string apiKey, std::string text, std::string target, Callback<std::string> onSuccess,
                             Callback<std::string> onError = {}, std::string source = {});
    static Routine TranslateBatch(std::string apiKey, std::vector<std::string> texts, std::string target,
                                  Callback<std::vector<std::string>> onSuccess, Callback<std::string> onError = {},
                                  std::string source = {});

    /// What an answer holds. Throws std::runtime_error for one that can't be read.
    static std::vector<std::string> ReadAnswer(std::string_view json);
};

/// Tells a service which app is calling.
struct Attestation {
    static void AddHeaders(HttpRequest& request);
    /// 40 digits; empty where the device knows no certificate.
    static std::string GetSigningCertSha1_NoColonUpper();
};
