/*
 * Draws one asset with its icon, background, amount, maximum and charging time, and keeps the
 * amount current. Setting an asset moves the count listeners over to it and redraws. While
 * enabled, the item also hears a shared refresh event, which RefreshAll raises. Refresh records
 * the number drawn, and OnFrame compares it with that of the frame before to start a flash, so
 * drawing itself never needs to know whether something changed.
 */
#include "client/ui/framework/hud/CompGUIAssetItem.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/framework/widgets/CompGUIToolTipItem.h"
#include "client/ui/views/ISet.h"
#include "engine/math/ColorMath.h"
#include "engine/motion/Tween.h"
#include "engine/values/Format.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIAssetItem);

namespace {

constexpr Color kFlashColor{0.984f, 0.871f, 0.282f, 1};
constexpr float kFlashScale = 1.2f, kFlashSeconds = 0.5f;  // each way

}  // namespace

void CompGUIAssetItem::RefreshAll(std::string_view assetId) { SubPlayerData_Asset::OnRefresh().Raise(assetId); }

void CompGUIAssetItem::RefreshIf(std::string_view shownAssetId) {
    if (shownAssetId.empty() || shownAssetId == assetId) Refresh();
}

// Its life

void CompGUIAssetItem::OnAwake() {
    if (!useCountTextAnim || !countTmpText) return;
    // From here on ShowCount hands numbers to this component instead of writing the label. The
    // choice of short numbers is made once, from the assetId set at this point.
    _textAnim = AddComponentOnly<CompGUITextAnim>(countTmpText->Object());
    _textAnim->text = countTmpText;
    _textAnim->TextSetting = {.useSimpleNum = assetId == AssetId::Asset_Gold, .format = countFormat};
}

void CompGUIAssetItem::OnEnable() {
    Listen(SubPlayerData_Asset::OnRefresh(), &CompGUIAssetItem::RefreshIf);
    FollowCount(true);
    // Nothing was listening while the item was disabled, so it catches up with changes made
    // meanwhile.
    Refresh();
}

void CompGUIAssetItem::OnStart() {
    if (setDataOnAwake) ShowHolding();
}

void CompGUIAssetItem::OnFrame() {
    _checkUpdateTime -= Time::Delta();
    // ShowCharging sets the time back to 1, so the remaining time is redrawn about once a second
    // even when no count changes.
    if (_asset && _checkUpdateTime <= 0) ShowCharging();
    // If the number goes from 10 to 12, _beforeCnt is still 10 here and one flash starts. Several
    // changes between two frames also give just one. The new number is taken over even when
    // flashing is off.
    if (_beforeCnt == _shownCnt) return;
    _beforeCnt = _shownCnt;
    if (usingChangedAnimation) Flash();
}

void CompGUIAssetItem::OnDisable() {
    FollowCount(false);
    EndFlash();
}

// What it shows

void CompGUIAssetItem::SetAndRefresh(std::shared_ptr<const Asset> asset) {
    if (!asset) return;
    // Must come before _asset is replaced: the listeners are found through the old asset, which
    // would otherwise go on calling Refresh here.
    FollowCount(false);
    _asset = std::move(asset);
    assetId = _asset->assetId;
    // An item that isn't running adds no listeners yet; OnEnable does that later.
    FollowCount(IsRunning());
    Refresh();
    // The new amount counts as already seen. Otherwise going from 5 of one asset to 80 of another
    // would flash like a gain.
    _beforeCnt = _shownCnt;
}

void CompGUIAssetItem::SetAndRefresh(std::string_view id, const BigInt& count) {
    SetAndRefresh(AssetCountable::Create_Asset(id, count, MyPlayerData()));
}

void CompGUIAssetItem::ShowHolding() {
    if (!JPlayerDataManager::IsNull()) SetAndRefresh(MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(assetId));
}

void CompGUIAssetItem::FollowCount(bool follows) {
    const auto* money = dynamic_cast<const AssetMoney*>(_asset.get());
    // Money may be made up of two further assets that change on their own, so those are followed
    // as well. Parts that are absent are null and skipped.
    for (const AssetCountable* part : {AsCountable(_asset.get()), money ? money->ColonyAsset1() : nullptr,
                                       money ? money->ColonyAsset2() : nullptr}) {
        if (!part) continue;
        // Removing first keeps a repeated call from adding the same listener twice, which would
        // redraw twice for each change.
        part->OnApplied_CountChanged_Safe.RemoveAllOf(this);
        if (follows && refreshOnCountChanged) part->OnApplied_CountChanged_Safe.Add(this, &CompGUIAssetItem::Refresh);
    }
}

void CompGUIAssetItem::SetToolTip(int32_t itemId) {
    if (toolTip) toolTip->itemId = itemId;
}

void CompGUIAssetItem::SetSprite(std::string sprite) {
    if (iconImage && !sprite.empty()) iconImage->picture = std::move(sprite);
}

// Drawing

void CompGUIAssetItem::Refresh() {
    if (!_asset) return;
    if (iconImage) iconImage->picture = ResourceManager::Get_Sprite(_asset->IconSpriteName());
    if (bgImage) ShowBackground();
    // With 100 held and 30 on the way the label reads 70; with 20 held it reads 0, not -10.
    if (const AssetCountable* countable = AsCountable(_asset.get()); countable && countTmpText)
        ShowCount(std::max(countable->Count() - _onItsWay, BigInt()));
    ShowCharging();
}

void CompGUIAssetItem::AddOnItsWay(const BigInt& count) {
    // The amounts add up, so whoever announces 30 must add -30 on arrival, or the counter stays
    // that much too low.
    _onItsWay += count;
    Refresh();
}

void CompGUIAssetItem::ShowBackground() const {
    if (_asset->BgSpriteName().empty()) return bgImage->SetEnabled(false);
    bgImage->picture = ResourceManager::Get_Sprite(_asset->BgSpriteName());
    // The table holds the color code without its #. A code that can't be parsed leaves the color
    // as it was.
    if (Color color; Color::ParseHtml("#" + std::string(_asset->SubTableItem().bgColorCode), color))
        bgImage->color = color;
    bgImage->SetEnabled(!bgImage->picture.empty());
}

std::string CompGUIAssetItem::Formatted(const std::string& number) const {
    return Format(useCountTableFormat ? _asset->SubTableItem().UnitStrFormat() : countFormat, {number});
}

void CompGUIAssetItem::ShowCount(const BigInt& count) {
    if (_textAnim)
        _textAnim->SetValue(count);
    else
        countTmpText->text = Formatted(CountText(count, assetId == AssetId::Asset_Gold));
    // With a text animation this is the target value at once, not the number it is passing
    // through, so the flash starts when the amount changes.
    _shownCnt = count;
}

void CompGUIAssetItem::ShowCharging() {
    _checkUpdateTime = 1;
    const auto* energy = dynamic_cast<const AssetEnergy*>(_asset.get());
    const AssetCountable* countable = AsCountable(_asset.get());
    // A maximum at or above the default counts as no limit and isn't written; the label then keeps
    // the text it had.
    if (countMaxTmpText && countable && countable->MaxCount() < AssetCountable::DefaultMaxCount())
        countMaxTmpText->text = Formatted(CountText(countable->MaxCount(), false));
    if (countMaxTmpText && slashObj) {
        // The pointer turns into a bool: true for energy, false for every other asset, even one
        // with a maximum.
        for (const Ref<ISet<bool>>& slash : slashObj->GetComponentsInChildren<ISet<bool>>()) slash->Set(energy);
    }
    const bool isCharging = charginTimeText && energy && energy->IsChargingEnable();
    if (isCharging) charginTimeText->text = "(" + energy->RemindTime().ToString(R"(hh\:mm\:ss)") + ")";
    Show(charginTimeText, isCharging);
}

void CompGUIAssetItem::Flash() {
    // A running flash has to be undone first, or the half lit color and size would be stored as
    // the resting ones.
    EndFlash();
    _restingColor = countTmpText->color;
    _restingScale = countTmpText->Object().LocalScale();
    _flash = Tween({this, &CompGUIAssetItem::SetFlash}, kFlashSeconds, {.times = 2, .swings = true});
}

// Else the label would come to rest half lit.
void CompGUIAssetItem::EndFlash() {
    _flash.Stop();
    // The resting values are filled in by Flash, so they may be written back only after it has lit
    // the label.
    if (_isLit) SetFlash(0);
}

void CompGUIAssetItem::SetFlash(float share) {
    _isLit = share > 0;
    if (!countTmpText) return;
    // A share of 0 is the resting look and 1 the full flash; at 0.5 the label stands at 1.1 times
    // its resting size.
    countTmpText->color = Lerp(_restingColor, kFlashColor, share);
    countTmpText->Object().SetLocalScale(_restingScale * std::lerp(1.f, kFlashScale, share));
}
