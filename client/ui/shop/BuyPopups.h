#pragma once

// Popups in which the player pays with something that he has. Each confirms, and whoever asks buys:
// `const auto count = co_await Ask<PopBuyWithAssetMinMax>({.item = product});`

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/ui/framework/Screen.h"

class CompGUIHUDSetter;
class CountChooser;
struct DataShopItem;
struct ResGetBuyCount;
struct SubTableItem_Product;

/// A price, yes or no.
class PopBuyWithAsset : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::BuyPopup;
    struct Question {
        std::shared_ptr<const AssetCountable> cost;
        std::string title, desc;
        std::string subDesc = {};
    };
    using Answer = bool;  // always true: whoever says no closes it

    void Show(const Question& question, Callback<Answer> onComplete);

private:
    void OnClickBuy() { _onComplete(true); }

    Ref<Label> titleText, descText, subDescText, costText;
    Ref<Image> costIcon;
    Callback<Answer> _onComplete;

    FIELDS(PopBuyWithAsset, titleText, descText, subDescText, costText, costIcon);
    ACTIONS(PopBuyWithAsset, OnClickBuy);
};

/// How many units of a product. It answers only with what the player can pay and may buy.
class PopBuyWithAssetMinMax : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::BuyPopupMinMax;
    struct Question {
        const DataShopItem* item = nullptr;
    };
    using Answer = int32_t;

    void Show(const Question& question, Callback<Answer> onComplete);

private:
    void ShowPicture(const DataShopItem& item);
    void Refresh();
    void OnClickBuy();

    Ref<Label> titleText, countText, costText;
    Ref<Image> itemImage, costIcon;
    Ref<CountChooser> chooser;
    int64_t _productId = 0;
    Callback<Answer> _onComplete;

    FIELDS(PopBuyWithAssetMinMax, titleText, countText, costText, itemImage, costIcon, chooser);
    ACTIONS(PopBuyWithAssetMinMax, Refresh, OnClickBuy);
};

/// How many of an asset to spend, such as tickets. It doesn't check that there are any.
class PopMinMaxBasic : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::MinMaxBasic;
    struct Question {
        std::string assetId;
        std::string title = {}, desc = {};
        std::string button = Text(StringId::Str_PopBuyTicket_BuyButton);
        std::function<std::string(int32_t count)> onChangedValue = {};  // a line about what so many bring
        std::vector<std::string> hudAssetIds = {};                      // that the bar shows meanwhile
    };
    using Answer = int32_t;

    void Show(const Question& question, Callback<Answer> onComplete);

private:
    void Refresh();
    void OnClickOk();

    Ref<Label> titleText, descText, subDescText, costText;
    Ref<GameObject> subDescRoot;
    Ref<Image> costIcon;
    Ref<Button> okButton;
    Ref<CountChooser> chooser;
    Ref<CompGUIHUDSetter> hudSetter;
    std::function<std::string(int32_t)> _onChanged;
    Callback<Answer> _onComplete;

    FIELDS(PopMinMaxBasic, titleText, descText, subDescText, costText, subDescRoot, costIcon, okButton, chooser,
           hudSetter);
    ACTIONS(PopMinMaxBasic, Refresh, OnClickOk);
};

/// What the popups that buy by themselves share: they lie hidden in a screen.
class BuyPanel : public Component {
protected:
    /// Then hides it, if the server has sold them.
    Routine CR_Buy(int64_t productId, int32_t count);
    void ShowCost(int32_t price);

    Ref<Label> titleText, costText;
    Ref<Image> itemIcon;
    Ref<CountChooser> chooser;
    Ref<Button> buy;

    FIELDS(BuyPanel, titleText, costText, itemIcon, chooser, buy);
};

/// Sells tickets for gems. It lies hidden in the HUD.
class PopBuyWithGems : public BuyPanel {
public:
    /// Opens when the server has said how many were bought today.
    void Show(std::string_view assetId);

private:
    void ShowTickets(std::string_view assetId, const ResGetBuyCount& boughtToday);
    void Refresh() { ShowCost(_cost); }
    void OnClickBuy();
    void OnClickClose() { Object().SetActive(false); }

    Ref<Label> dailyLimitText;
    int32_t _cost = 0;  // in gems, for one
    int64_t _productId = 0;

    FIELDS(PopBuyWithGems, dailyLimitText);
    ACTIONS(PopBuyWithGems, Refresh, OnClickBuy, OnClickClose);
};
