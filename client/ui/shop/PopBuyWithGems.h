#pragma once

#include "engine/Component.h"

/// Sells tickets for gems. It lies hidden in the HUD.
class PopBuyWithGems : public Component {
public:
    void Show(std::string_view assetId);

    FIELDS(PopBuyWithGems);
};
