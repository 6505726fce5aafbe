#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/goods/AssetEnergy.h"
#include "client/data/player/goods/SubPlayerData_DailyPay.h"
#include "client/data/tables/goods/SubTable_ShopItem.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/views/CompGUIView.h"

namespace {

/// Keeps an asset of this kind. With none, or one of another kind, it stays as it was drawn last.
template <class Kind> class AssetView : public CompGUIView, public ISet<SharedAsset> {
public:
    void Set(SharedAsset asset) override {
        _asset = std::dynamic_pointer_cast<const Kind>(std::move(asset));
        Refresh();
    }
    void Refresh() override {
        if (_asset) Draw(*_asset);
    }

private:
    virtual void Draw(const Kind& asset) = 0;

    std::shared_ptr<const Kind> _asset;
};

/// Draws the asset that it keeps again when the listener says so, whichever that one follows.
template <class Kind> class CountView : public AssetView<Kind>, public IDataEventAssetCountable_CountChanged {
    void OnAssetCountableChanged(SharedCountable) override { this->Refresh(); }
};

/// A count in words, which follows the listener only when its template asks for that. It passes over a null.
class CompGUIViewCountText : public AssetView<AssetCountable>, public IDataEventAssetCountable_CountChanged {
    void Set(SharedAsset asset) override {
        if (asset) AssetView::Set(std::move(asset));
    }
    void OnAssetCountableChanged(SharedCountable) override {
        if (receiveEvent) Refresh();
    }

    bool receiveEvent = false;
    FIELDS(CompGUIViewCountText, receiveEvent);
};
COMPONENT(CompGUIViewCountText);

// Any asset

class CompGUIViewAssetIcon : public AssetView<Asset> {
    void Draw(const Asset& asset) override {
        assetIconImage->picture = ResourceManager::Get_Sprite(asset.IconSpriteName());
    }

    Ref<Image> assetIconImage;
    FIELDS(CompGUIViewAssetIcon, assetIconImage);
};
COMPONENT(CompGUIViewAssetIcon);

class CompGUIViewAssetBg : public AssetView<Asset> {
    void Draw(const Asset& asset) override {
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

class CompGUIViewAssetCount : public CompGUIViewCountText {
    void Draw(const AssetCountable& asset) override {
        if (countText) countText->text = TextFor(asset.Count());
    }
    std::string TextFor(const BigInt& count) const {
        if (showFreeOnZero && count.IsZero()) return Text(StringId::Str_Word_Free);
        if (!useFormat) return CountText(count, useSimpleNum);
        return useSimpleNum ? Format(format, {CountText(count, true)}) : Format(format, {count});
    }

    Ref<Label> countText;
    bool useSimpleNum = false, useFormat = false, showFreeOnZero = false;
    std::string format = "{0:N0}";
    FIELDS(CompGUIViewAssetCount, countText, useSimpleNum, useFormat, showFreeOnZero, format);
};
COMPONENT(CompGUIViewAssetCount);

class CompGUIViewAssetNameAndCount : public CompGUIViewCountText {
    void Draw(const AssetCountable& asset) override {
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
        if (const int sign = asset.Count().Sign(); sign >= 0) (sign > 0 ? positiveState : zeroState).Apply();
    }

    GUIState zeroState, positiveState;
    FIELDS(CompGUIViewAssetCountState, zeroState, positiveState);
};
COMPONENT(CompGUIViewAssetCountState);

/// It is bound to a price, and learns from the listener on its object what the player has.
class CompGUIViewEnoughCost : public AssetView<AssetCountable>, public IDataEventAssetCountable_CountChanged {
    void Draw(const AssetCountable& price) override {
        if (_held) (_held->Count() >= price.Count() ? enoughState : notEnoughState).Apply();
    }
    void OnAssetCountableChanged(SharedCountable held) override {
        _held = std::move(held);
        Refresh();
    }

    GUIState enoughState, notEnoughState;
    SharedCountable _held;
    FIELDS(CompGUIViewEnoughCost, enoughState, notEnoughState);
};
COMPONENT(CompGUIViewEnoughCost);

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
        _payAsset = pay ? pay->DailyPayAsset() : nullptr;
        if (_payAsset) _nameId = pay->DailyPayInfo()->strId_Name;
        Refresh();
    }
    void Refresh() override {
        if (_payAsset) nameText->text = _nameId.empty() ? "" : Text(_nameId, _payAsset->Count());
    }

    Ref<Label> nameText;
    std::string _nameId;
    SharedCountable _payAsset;
    FIELDS(CompGUIViewDailyPayName, nameText);
};
COMPONENT(CompGUIViewDailyPayName);

}  // namespace
