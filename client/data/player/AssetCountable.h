#pragma once

#include <cstdint>
#include <memory>
#include <string>

class PlayerData;

/// An amount of a currency, a material or an energy.
class AssetCountable {
public:
    /// One that no store holds, such as a price. Null when the id names no such asset.
    static std::shared_ptr<AssetCountable> Create_Asset(std::string_view assetId, int64_t count,
                                                        const PlayerData& player);

    std::string AssetName() const;  // in the player's language
};
