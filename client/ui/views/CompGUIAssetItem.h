#pragma once

#include "engine/Component.h"

/// Shows the count of an asset.
class CompGUIAssetItem : public Component {
public:
    /// Redraws those that show this asset; all for an empty id.
    static void RefreshAll(std::string_view assetId = {});

    FIELDS(CompGUIAssetItem);
};
