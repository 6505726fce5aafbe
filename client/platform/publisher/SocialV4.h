#pragma once

/// The publisher's social services.
struct SocialV4 {
    enum class ProviderType { ORLIX };
    enum class ViewType { Frame };

    static void showCommunity(ProviderType providerType, ViewType viewType);
};
