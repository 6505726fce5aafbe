#pragma once

#include "client/data/player/goods/AssetCountable.h"

struct SubTableItem_AssetMoney;

/// A currency. The player's own may have companions, as gems have free and paid ones: they count towards it, and pay
/// first.
class AssetMoney : public AssetCountable {
public:
    using AssetCountable::AssetCountable;

    const SubTableItem_AssetMoney& SubTableItem() const;
    /// Null for none.
    const AssetCountable* ColonyAsset1() const { return _companions[0].asset; }
    const AssetCountable* ColonyAsset2() const { return _companions[1].asset; }
    /// For the store that owns all three. One that would count towards itself is left out.
    void LinkCompanions(AssetCountable* first, AssetCountable* second);

    BigInt Count() const override;
    /// Ask IsEnoughAsset first: a payment that is refused has emptied the companions all the same.
    bool Apply_Consume(const BigInt& value) override;
    /// Also gives the companions back what they have paid for this one.
    void ResetConsume() override;

private:
    struct Companion {
        AssetCountable* asset = nullptr;
        BigInt paid;
    };

    BigInt MaxCountOfKind() const override;
    bool CountsTowards(const AssetCountable* other) const;

    std::array<Companion, 2> _companions;
    FIELDS(AssetMoney);
};
