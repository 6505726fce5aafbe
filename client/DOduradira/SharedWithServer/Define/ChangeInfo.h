#pragma once

#include <cstdint>
#include <memory>
#include <string>

// What a client action records of the changes that it has made.

class Asset;
class AssetCountable;

/// The change of one asset within one action.
struct AssetChangeData {
    std::string assetId;
    int64_t prevCount = 0;
    int64_t addedCount = 0;  // negative for a spend

    int64_t CurrCount() const { return prevCount + addedCount; }
    /// Takes in a later change of the same asset.
    void Add(const AssetChangeData& later) { addedCount += later.addedCount; }
};

struct GuildChangeData {
    int64_t prevContributionExp = 0, addedContributionExp = 0;
    int64_t prevContributionLevel = 0, addedContributionLevel = 0;
    int64_t prevActivityScore = 0, addedActivityScore = 0;

    int64_t CurrContributionExp() const { return prevContributionExp + addedContributionExp; }
    int64_t CurrContributionLevel() const { return prevContributionLevel + addedContributionLevel; }
    int64_t CurrActivityScore() const { return prevActivityScore + addedActivityScore; }
};

/// A note on something other than an asset's count.
struct ChangeInfo {
    virtual ~ChangeInfo() = default;

protected:
    ChangeInfo() = default;
};

struct CharCountChangeInfo : ChangeInfo {
    std::string evolSetId;
    int64_t addCount = 0;
};

struct HalidomCountChangeInfo : ChangeInfo {
    int64_t uid = 0;  // of the treasure
};

/// The reward box is full.
struct RewardBoxMaxCountChangeInfo : ChangeInfo {};

/// An asset before and after a change. These are snapshots, which all who hear of the change share.
struct AssetChangeInfo {
    std::shared_ptr<const Asset> addingAsset, addedAsset, prevAsset, currAsset;
    bool isFromShop = false;
};

/// An addition that would exceed an asset's cap.
struct AssetOverInfo {
    std::shared_ptr<const AssetCountable> paramAsset;
    int64_t hasCount = 0, maxHasCount = 0, tryAddCount = 0;
};
