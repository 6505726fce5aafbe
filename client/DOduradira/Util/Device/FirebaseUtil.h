#pragma once

#include <string_view>

/// The places at which the client would tell a crash reporter what it is doing. It ships without one.
struct FirebaseUtil {
    static void AddCrashlyticsLog(std::string_view /*logStr*/) {}
    static void AddCrashlyticsCustomKey(std::string_view /*key*/, std::string_view /*value*/) {}
    static void SetUserId(std::string_view /*userId*/) {}
};
