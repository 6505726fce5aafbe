/*
 * Counts an asset and tells listeners about each change. Gains raise _count, while spending is
 * summed up separately in _comsumeValue and can be released again. The public Apply methods change
 * the numbers first and raise the events afterwards, so handlers see the new state.
 */
#include "client/data/player/goods/AssetCountable.h"

#include "client/DOduradira/Util/EventUtil.h"
#include "client/DOduradira/Util/FormatTranslation.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/net/records/SlotResult.h"
#include "engine/base/Log.h"
#include "engine/values/Format.h"

const BigInt& AssetCountable::DefaultMaxCount() {
    static const BigInt kCap = BigInt::Pow(10, 30);
    return kCap;
}

AssetList AssetCountable::CreateAssetList(const std::vector<RewardItem>& rewards, const PlayerData& player) {
    AssetList assets;
    for (const RewardItem& reward : rewards)
        assets.push_back(Create_Asset(reward.rewardId, reward.rewardValue, player));
    return assets;
}

std::string AssetCountable::StrCountAndUnit() const {
    const BigInt count = Count();
    const FormatArgument arguments[] = {count};
    return FormatTranslation(SubTableItem().strId_UnitFormat, SubTableItem().UnitStrFormat(), arguments);
}

std::shared_ptr<AssetCountable> AssetCountable::operator*(int32_t factor) const {
    auto product = std::static_pointer_cast<AssetCountable>(CreateEmpty());
    product->Apply_Set(Count() * factor);
    return product;
}

// Going from 5 to 8 reports 3 added, from 8 to 5 reports 3 consumed, and an unchanged count
// reports 0 consumed. MaxCount is not applied here.
void AssetCountable::Apply_Set(BigInt count) {
    const BigInt change = count - _count;
    _count = std::move(count);
    if (change > 0) {
        Invoke_AddEvent(change);
    } else {
        Invoke_ConsumeEvent(-change);
    }
}

std::optional<BigInt> AssetCountable::Apply_Add(const BigInt& value) {
    std::optional<BigInt> added = Apply_DoAdd(value);
    if (added) Invoke_AddEvent(*added);
    return added;
}

// Gives what was really added: 95 plus 10 with a maximum of 100 gives 5. An unlimited count gives
// 0, which still raises the events; a negative value gives null, which raises none.
std::optional<BigInt> AssetCountable::Apply_DoAdd(const BigInt& value) {
    if (_count == kUnlimited) return 0;
    if (value < 0) return std::nullopt;
    const BigInt before = std::exchange(_count, std::min(_count + value, MaxCount()));
    return _count - before;
}

bool AssetCountable::Apply_Consume(const BigInt& value) {
    if (!Apply_DoConsume(value)) return false;
    Invoke_ConsumeEvent(value);
    return true;
}

// Refuses more than Count() offers, and leaves _count itself as it is.
bool AssetCountable::Apply_DoConsume(const BigInt& value) {
    if (value < 0 || value > Count()) return false;
    _comsumeValue += value;
    return true;
}

void AssetCountable::Release(BigInt amount) {
    // Never gives back more than was consumed: with 30 consumed, releasing 50 returns 30.
    amount = std::min(amount, _comsumeValue);
    if (amount <= 0) return;
    // As designed: the log has this line without words.
    Log::Info(Format("=========================={0}", {amount}));
    _comsumeValue -= amount;
    // Nothing is consumed; the 0 only lets listeners refresh.
    Invoke_ConsumeEvent(0);
}

void AssetCountable::InvokeChanged() const {
    OnApplied_CountChanged.Raise();
    EventUtil::TryInvoke(OnApplied_CountChanged_Safe);
}

void AssetCountable::Invoke_AddEvent(const BigInt& amount) const {
    InvokeChanged();
    OnApplied_CountAdded.Raise();
    OnApplied_CountAddedWithCount.Raise(amount);
}

void AssetCountable::Invoke_ConsumeEvent(const BigInt& amount) const {
    InvokeChanged();
    OnApplied_CountConsumed.Raise();
    OnApplied_CountConsumedWithCount.Raise(amount);
}
