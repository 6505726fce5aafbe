/*
 * Draws single aspects of an asset, such as its name, count or background, into a label, an image
 * or a GUI state. Most views get the asset through the Draw of AssetView; those built on CountView
 * also redraw when a count changes. The daily pay view takes a DataDailyPay instead and keeps the
 * asset and the name id that it finds there.
 */
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/goods/AssetEnergy.h"
#include "client/data/player/goods/SubPlayerData_DailyPay.h"
#include "client/data/tables/goods/SubTable_ShopItem.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/views/AssetView.h"
#include "client/ui/views/CompGUIView.h"

namespace {

/// Draws the asset that it keeps again when the listener says so, whichever that one follows.
template <class Kind> class CountView : public AssetView<Kind>, public IDataEventAssetCountable_CountChanged {
    // The asset that changed is ignored, and the view's own one is drawn. The call needs this->
    // because the base class depends on Kind, and the compiler wouldn't look for a plain Refresh
    // there.
    void OnAssetCountableChanged(SharedCountable) override { this->Refresh(); }
};

// Any asset

class CompGUIViewAssetBg : public AssetView<Asset> {
    void Draw(const Asset& asset) override {
        // Set both ways on each draw, so that an image hidden for an asset without a background
        // comes back for the next one that has it.
        Show(assetBgImage, !asset.BgSpriteName().empty());
        assetBgImage->picture = ResourceManager::Get_Sprite(asset.BgSpriteName());
    }

    Ref<Image> assetBgImage;
    FIELDS(CompGUIViewAssetBg, assetBgImage);
};
COMPONENT(CompGUIViewAssetBg);

class CompGUIViewAssetName : public AssetView<Asset> {
    void Draw(const Asset& asset) override { nameText->text = asset.AssetName(); }

    Ref<Label> nameText;
    FIELDS(CompGUIViewAssetName, nameText);
};
COMPONENT(CompGUIViewAssetName);

// One with a count

class CompGUIViewAssetNameAndCount : public CompGUIViewCountText {
    void Draw(const AssetCountable& asset) override {
        // Hiding a count of one overrules the rest: with isHideCountIfOne a count of 1 leaves just
        // the name, even if the asset asks for its count, while a count of 2 is still subject to
        // isSelective.
        const bool hasCount = (!isSelective || asset.IsNameAndCount()) && !(isHideCountIfOne && asset.Count() == 1);
        nameAndCountText->text = hasCount ? asset.AssetName() + " " + asset.StrCountAndUnit() : asset.AssetName();
    }

    Ref<Label> nameAndCountText;
    bool isSelective = false;  // the kind of asset says whether its count is shown
    bool isHideCountIfOne = false;
    FIELDS(CompGUIViewAssetNameAndCount, nameAndCountText, isSelective, isHideCountIfOne);
};
COMPONENT(CompGUIViewAssetNameAndCount);

class CompGUIViewAssetCountState : public CountView<AssetCountable> {
    void Draw(const AssetCountable& asset) override {
        // A negative count applies neither state, so the one applied before remains.
        if (const int sign = asset.Count().Sign(); sign >= 0) (sign > 0 ? positiveState : zeroState).Apply();
    }

    GUIState zeroState, positiveState;
    FIELDS(CompGUIViewAssetCountState, zeroState, positiveState);
};
COMPONENT(CompGUIViewAssetCountState);

// An energy. None of these ticks by itself.

class CompGUIViewAssetEnergyCountAndMaxCountByTime : public CountView<AssetEnergy> {
    void Draw(const AssetEnergy& energy) override {
        text->text = formatter.LocalizedFormat(energy.Count(), energy.MaxCount());
    }

    Ref<Label> text;
    LocalizedFormatter formatter{"{0}/{1}"};
    FIELDS(CompGUIViewAssetEnergyCountAndMaxCountByTime, text, formatter);
};
COMPONENT(CompGUIViewAssetEnergyCountAndMaxCountByTime);

// Not a CountView, since the count itself isn't shown: a change of the count doesn't redraw it.
class CompGUIViewAssetEnergyMaxCountByTime : public AssetView<AssetEnergy> {
    void Draw(const AssetEnergy& energy) override {
        maxCountText->text = useFormat ? Format(format, {energy.MaxCount()}) : FormatValue(energy.MaxCount(), "N0");
    }

    Ref<Label> maxCountText;
    bool useFormat = false;
    std::string format = "{0:N0}";
    FIELDS(CompGUIViewAssetEnergyMaxCountByTime, maxCountText, useFormat, format);
};
COMPONENT(CompGUIViewAssetEnergyMaxCountByTime);

class CompGUIViewAssetEnergyRemaindTime : public CountView<AssetEnergy> {
    void Draw(const AssetEnergy& energy) override {
        // The time left is read at the moment of drawing, so the text stands still until the next
        // Refresh or count change. The formatter gets the finished text, not a number of seconds.
        const std::string time =
            TimeUtil::Get_TimeString(energy.RemindTime().TotalSeconds(), TimeUtil::GetTimeStringType::Flexible);
        remainedTimeText->text = useFormat ? formatter.LocalizedFormat(time) : time;
    }

    Ref<Label> remainedTimeText;
    bool useFormat = false;
    LocalizedFormatter formatter;
    FIELDS(CompGUIViewAssetEnergyRemaindTime, remainedTimeText, useFormat, formatter);
};
COMPONENT(CompGUIViewAssetEnergyRemaindTime);

class CompGUIViewAssetEnergyState : public CountView<AssetEnergy> {
    // A count above the maximum is full as well: with a maximum of 5, a count of 4 is normal,
    // while 5 and 7 are full.
    void Draw(const AssetEnergy& energy) override {
        (energy.Count() < energy.MaxCount() ? normalState : fullCountByTimeState).Apply();
    }

    GUIState normalState, fullCountByTimeState;
    FIELDS(CompGUIViewAssetEnergyState, normalState, fullCountByTimeState);
};
COMPONENT(CompGUIViewAssetEnergyState);

/// What a purchase pays each day, in its own words.
class CompGUIViewDailyPayName : public CompGUIView, public ISet<const DataDailyPay*> {
    void Set(const DataDailyPay* pay) override {
        // Without a purchase or its asset this becomes null, and Refresh then leaves the label as
        // it was. The old _nameId may stay, because Refresh looks at it only when there is an
        // asset.
        _payAsset = pay ? pay->DailyPayAsset() : nullptr;
        if (_payAsset) _nameId = pay->DailyPayInfo()->strId_Name;
        Refresh();
    }
    void Refresh() override {
        // The count is read from the kept asset on each Refresh, so a later redraw shows its
        // current value. An empty name id blanks the label instead of looking up a text.
        if (_payAsset) nameText->text = _nameId.empty() ? "" : Text(_nameId, _payAsset->Count());
    }

    Ref<Label> nameText;
    std::string _nameId;
    SharedCountable _payAsset;
    FIELDS(CompGUIViewDailyPayName, nameText);
};
COMPONENT(CompGUIViewDailyPayName);

}  // namespace
