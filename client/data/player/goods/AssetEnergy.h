#pragma once

#include "client/data/player/goods/AssetCountable.h"
#include "engine/values/DateTime.h"

struct AssetEnergyInfo;
struct SubTableItem_AssetEnergy;

/// A count that refills: charge by charge, or all at once each day where its row has no charge time. Every read works
/// that out from the clock, so nothing has to tick.
class AssetEnergy : public AssetCountable {
public:
    using AssetCountable::Apply_Set;
    using AssetCountable::AssetCountable;

    const SubTableItem_AssetEnergy& SubTableItem() const;

    BigInt Count() const override;
    /// By the server's count alone.
    bool IsChargingEnable() const { return StoredCount() < MaxCount(); }
    /// Seconds for one charge; whole ones, and at least 1, under a buff.
    float GetCharginTime() const;
    /// How much of the present charge is done; for a daily one, how much of a day is left.
    float NormalizeChargeGauge() const;
    /// Until the next charge.
    TimeSpan RemindTime() const;
    TimeSpan GetFullChargingTime() const;

    /// Those who hear of the new count still see the old cap and times.
    void Apply_Set(const AssetEnergyInfo& info);

    DateTime lastReflashTime;    // when the server's count began to charge; kMin for never
    DateTime refreshChargeTime;  // when a daily one is full again; kMin for never
    double timeBuff = 0;         // percent by which it charges faster

private:
    BigInt MaxCountOfKind() const override;
    bool IsDaily() const;
    int64_t ChargesSoFar() const;

    FIELDS(AssetEnergy, lastReflashTime, refreshChargeTime, timeBuff);
};
