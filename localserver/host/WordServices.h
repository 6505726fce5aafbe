#pragma once

#include "localserver/host/HttpHost.h"

class Realm;

/// Two hosts that know words: one translates what rivals say, the other is the publisher's gateway with the banned
/// words.
struct WordServices {
    HttpHost::Answer Translate(const HttpHost::Request& request) const;
    /// Where the words are, for who has an older revision.
    HttpHost::Answer BundleInfo(const HttpHost::Request& request, const std::string& address) const;
    /// Packed and enciphered.
    HttpHost::Answer WordFile() const;

    const Realm& realm;
};
