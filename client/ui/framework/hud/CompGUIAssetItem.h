#pragma once

#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"
#include "engine/math/Color.h"
#include "engine/motion/Playing.h"
#include "engine/values/BigInt.h"

class Asset;
class CompGUITextAnim;
class CompGUIToolTipItem;
class Image;
class Label;

/// Shows an amount of one asset: the player's own, a price or a reward. Any of its widgets may be `none`, and all but
/// the icon and the count are at first. One that follows the player's holding becomes a chip in an automatic layout:
///
///     gemCounter
///       assetId = Asset_Gem
///       setDataOnAwake = true
class CompGUIAssetItem : public Component, public HasLayoutRole {
public:
    /// Redraws those that run and show this asset; all for an empty id.
    static void RefreshAll(std::string_view assetId = {});

    /// Null changes nothing.
    void SetAndRefresh(std::shared_ptr<const Asset> asset);
    /// An amount that is nobody's.
    void SetAndRefresh(std::string_view id, const BigInt& count);
    /// What the player has of `assetId`.
    void ShowHolding();
    void Refresh();
    /// So much more of it, or less, has been won but still flies to the counter. The number leaves it out.
    void AddOnItsWay(const BigInt& count);

    const std::string& GetAssetID() const { return assetId; }
    void SetToolTip(int32_t itemId);
    /// Until the next Refresh. An empty one changes nothing.
    void SetSprite(std::string sprite);

    LayoutRole RoleInLayout() const override { return setDataOnAwake ? LayoutRole::Counter : LayoutRole::Tile; }
    void OnAwake() override;
    void OnEnable() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    void RefreshIf(std::string_view shownAssetId);
    void FollowCount(bool follows);
    std::string Formatted(const std::string& number) const;
    void ShowBackground() const;
    void ShowCount(const BigInt& count);
    void ShowCharging();
    void Flash();
    void EndFlash();
    void SetFlash(float share);

    std::string assetId;
    bool refreshOnCountChanged = false, setDataOnAwake = false;
    bool usingChangedAnimation = false;  // the count flashes when it is another
    Ref<Image> iconImage, bgImage;
    Ref<Label> countTmpText;
    Ref<GameObject> slashObj;  // its ISet<bool>s hear whether there is a maximum
    Ref<Label> countMaxTmpText;
    bool useCountTextAnim = false, useCountTableFormat = false;
    std::string countFormat = "{0:n0}";
    Ref<Label> charginTimeText;
    Ref<CompGUIToolTipItem> toolTip;

    std::shared_ptr<const Asset> _asset;
    Ref<CompGUITextAnim> _textAnim;
    float _checkUpdateTime = 0;               // seconds until maximum and time are drawn again
    BigInt _beforeCnt, _shownCnt, _onItsWay;  // the first in the frame before
    Playing _flash;
    bool _isLit = false;
    Color _restingColor;
    Vector3 _restingScale;

    FIELDS(CompGUIAssetItem, assetId, refreshOnCountChanged, setDataOnAwake, usingChangedAnimation, iconImage, bgImage,
           countTmpText, slashObj, countMaxTmpText, useCountTextAnim, useCountTableFormat, countFormat, charginTimeText,
           toolTip);
};
