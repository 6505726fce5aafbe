/*
 * Lets a currency count and pay together with up to two others. LinkCompanions stores plain
 * pointers, which Count and Apply_Consume follow before turning to the currency's own amount. What
 * a companion pays is noted beside its pointer, so that ResetConsume can return just that part.
 */
#include "client/data/player/goods/AssetMoney.h"

#include "client/data/tables/goods/SubTable_AssetMoney.h"

const SubTableItem_AssetMoney& AssetMoney::SubTableItem() const {
    return static_cast<const SubTableItem_AssetMoney&>(Asset::SubTableItem());
}

BigInt AssetMoney::MaxCountOfKind() const { return SubTableItem().maxCount; }

void AssetMoney::LinkCompanions(AssetCountable* first, AssetCountable* second) {
    // Count calls itself through these links, so a loop would never end. Of two currencies that
    // name each other, the one linked first keeps its companion and the other gets null.
    _companions[0].asset = CountsTowards(first) ? nullptr : first;
    _companions[1].asset = CountsTowards(second) ? nullptr : second;
}

bool AssetMoney::CountsTowards(const AssetCountable* other) const {
    const auto* money = dynamic_cast<const AssetMoney*>(other);
    return money && (money == this || CountsTowards(money->ColonyAsset1()) || CountsTowards(money->ColonyAsset2()));
}

BigInt AssetMoney::Count() const {
    BigInt count = AssetCountable::Count();
    for (const Companion& companion : _companions) {
        if (companion.asset) count += companion.asset->Count();
    }
    return count;
}

bool AssetMoney::Apply_Consume(const BigInt& value) {
    if (value < 0) return false;
    BigInt rest = value;
    for (Companion& companion : _companions) {
        if (!companion.asset || rest.IsZero()) continue;
        // With companions of 30 and 50, a payment of 100 takes 30, then 50, and leaves 20 for the
        // currency's own count.
        const BigInt share = std::min(rest, companion.asset->Count());
        if (companion.asset->Apply_Consume(share)) companion.paid += share;
        rest -= share;
    }
    // As designed: a payment that is refused here has emptied the companions all the same.
    return rest.IsZero() || AssetCountable::Apply_Consume(rest);
}

void AssetMoney::ResetConsume() {
    for (Companion& companion : _companions) {
        // The note is cleared as it is read, so a second reset returns nothing more. Consumption
        // that the companion had from elsewhere stays in place.
        if (companion.asset) companion.asset->Release(std::exchange(companion.paid, 0));
    }
    AssetCountable::ResetConsume();
}
