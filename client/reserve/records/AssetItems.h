#pragma once

#include <stdexcept>

#include "client/data/player/goods/AssetCountable.h"
#include "engine/values/DateTime.h"

// The kinds of asset that no table has rows for.

struct AssetChangeData;

/// No asset, for all its name.
struct AssetItem {};

class IUseable {
public:
    virtual ~IUseable() = default;
    /// Throws std::logic_error for a kind whose use has no rule.
    virtual void Use(const AssetChangeData&, DateTime /*utc*/) { throw std::logic_error("this asset has no use"); }
};

class AssetNormalItem : public AssetCountable {
public:
    using AssetCountable::AssetCountable;
};

class AssetSlotTicket : public AssetCountable {
public:
    using AssetCountable::AssetCountable;
};

class AssetPotion : public AssetCountable, public IUseable {
public:
    using AssetCountable::AssetCountable;
};

/// One of a kind.
class AssetUncountable : public Asset {
public:
    using Asset::Asset;

    std::string Key() const override { return assetId + "_" + uid; }
    virtual std::shared_ptr<AssetUncountable> Clone() const = 0;

    std::string uid;
};

class AssetExp : public AssetUncountable, public IUseable {
public:
    using AssetUncountable::AssetUncountable;

    std::shared_ptr<AssetUncountable> Clone() const override { return std::make_shared<AssetExp>(*this); }
};
