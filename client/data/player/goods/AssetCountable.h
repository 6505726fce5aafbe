#pragma once

#include "client/data/player/goods/Asset.h"
#include "engine/base/Event.h"
#include "engine/values/BigInt.h"
#include "engine/values/OrderedMap.h"

struct RewardItem;

/// An amount of a currency, a material or an energy: what the server has last said, less what screens have spent while
/// their request is on its way.
class AssetCountable : public Asset {
public:
    static constexpr int64_t kUnlimited = INT64_MAX;  // a count to which nothing is added
    static const BigInt& DefaultMaxCount();

    /// One that stands alone, from a player's tables or from a `shared_ptr` to some. Null when the id names no T.
    template <class T = AssetCountable>
    static std::shared_ptr<T> Create_Asset(std::string_view assetId, BigInt count, const auto& playerOrTable) {
        std::shared_ptr<T> asset = Asset::Create_Asset<T>(assetId, playerOrTable);
        if (asset) asset->Apply_Set(std::move(count));
        return asset;
    }

    /// Throws std::out_of_range when there are fewer counts than ids.
    static AssetList CreateAssetList(const auto& ids, const auto& counts, const PlayerData& player) {
        AssetList assets;
        for (const auto& id : ids) assets.push_back(Create_Asset(id, counts.at(assets.size()), player));
        return assets;
    }
    template <class Id, class Number>
    static AssetList CreateAssetList(const OrderedMap<Id, Number>& counts, const PlayerData& player) {
        AssetList assets;
        for (const auto& [id, count] : counts) assets.push_back(Create_Asset(id, count, player));
        return assets;
    }
    static AssetList CreateAssetList(const std::vector<RewardItem>& rewards, const PlayerData& player);

    using Asset::Asset;

    std::string Key() const override { return assetId; }
    virtual BigInt Count() const { return _count - _comsumeValue; }
    BigInt MaxCount() const { return _maxCount.IsZero() ? MaxCountOfKind() : _maxCount; }
    bool IsNameAndCount() const { return false; }
    std::string StrCountAndUnit() const;
    /// A new one that stands alone.
    std::shared_ptr<AssetCountable> operator*(int32_t factor) const;

    /// Whatever the cap. An unchanged count is told as a consumption of 0.
    void Apply_Set(BigInt count);
    /// 0 leaves the cap to its kind. Tells nobody.
    void Apply_SetMaxCount(BigInt maxCount) { _maxCount = std::move(maxCount); }

    /// Up to the cap. Answers what was really added, which is negative for a count above it; none for a negative value.
    std::optional<BigInt> Apply_Add(const BigInt& value);
    /// Until ResetConsume. False for a negative value, and for more than there is.
    virtual bool Apply_Consume(const BigInt& value);
    virtual void ResetConsume() { Release(_comsumeValue); }
    /// Gives back no more than this of what was consumed.
    void Release(BigInt amount);

    // The two halves of Apply_Add and Apply_Consume: the change, and the events.

    std::optional<BigInt> Apply_DoAdd(const BigInt& value);
    bool Apply_DoConsume(const BigInt& value);
    void Invoke_AddEvent(const BigInt& amount) const;
    void Invoke_ConsumeEvent(const BigInt& amount) const;

    // In the order in which they are raised
    Event<> OnApplied_CountChanged;
    Event<> OnApplied_CountChanged_Safe;  // a handler that throws is passed over
    Event<> OnApplied_CountAdded, OnApplied_CountConsumed;
    Event<const BigInt&> OnApplied_CountAddedWithCount, OnApplied_CountConsumedWithCount;

protected:
    const BigInt& StoredCount() const { return _count; }

private:
    virtual BigInt MaxCountOfKind() const { return DefaultMaxCount(); }
    void InvokeChanged() const;

    BigInt _count, _maxCount, _comsumeValue;
    FIELDS(AssetCountable, _count, _maxCount, _comsumeValue);
};

/// Null for null, and for an asset without a count.
inline AssetCountable* AsCountable(Asset* asset) { return dynamic_cast<AssetCountable*>(asset); }
inline const AssetCountable* AsCountable(const Asset* asset) { return dynamic_cast<const AssetCountable*>(asset); }
