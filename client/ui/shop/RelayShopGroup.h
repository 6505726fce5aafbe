#pragma once

#include "client/net/commands/EventCommands.h"
#include "client/ui/framework/Screen.h"
#include "engine/Motion.h"

class CompGUIAssetItem;
class CompGUIStateGroup;
class CompGUI_Item;
class CompGUI_ItemGroup;
struct SubTableItem_RelayShop;

/// One step of a trail of offers. Only the first that is shown can be taken.
class RelayShopItem : public Component {
public:
    void SetItem(const SubTableItem_RelayShop* tableItem, bool isUnLock, Callback<int32_t /*step*/> onClickButtonBuy);
    /// In game time, or at once.
    Playing SetPosition(Vector3 target, bool isImmediate);
    Playing Hide();
    void ShowFX() const;

    const SubTableItem_RelayShop* TableItem() const { return _tableItem; }
    Vector3 GetPointRewardPosition() const { return pointObj->Object().Position(); }

private:
    void OnClickBuyButton();
    void ShowPrice() const;

    Ref<CompGUIStateGroup> stateGroup;  // "Iap", "Free" and "Asset"
    Ref<CompGUI_ItemGroup> rewardGroup;
    Ref<Label> nameText, priceText;
    Ref<CompGUIAssetItem> priceAsset;
    Ref<GameObject> lockObj;
    Ref<Image> pointObj;
    std::vector<Ref<GameObject>> fxObjs;
    const SubTableItem_RelayShop* _tableItem = nullptr;
    Callback<int32_t> _onClickEvent;

    FIELDS(RelayShopItem, stateGroup, rewardGroup, nameText, priceText, priceAsset, lockObj, pointObj, fxObjs);
    ACTIONS(RelayShopItem, OnClickBuyButton);
};

/// A trail of offers, each of which uncovers the next. Some earn points, and a full gauge brings a prize.
class RelayShopGroup : public Component {
public:
    using Steps = std::vector<const SubTableItem_RelayShop*>;

    void SetData(int64_t eventId, Steps groupTable, RelayEventInfo eventInfo,
                 Callback<RelayEventInfo> onChangeEventInfo);

    /// The next so many from `beginValue` on, and when the trail has ended those from `repeatValue` on.
    static Steps OrderByItem(const Steps& datas, int32_t beginValue, int32_t repeatValue, size_t count);

    void OnEnable() override;

private:
    void RefreshShopItem();
    void ShowIncome();
    void OnClickButtonBuy(int32_t step);
    static void Confirm(Ref<RelayShopGroup> trail, ReqRelayShopBuy request, bool isSecondTry);
    Routine CR_AskForStep();
    void OnTaken(const ResRelayShopBuy& answer);
    Routine CR_NextStep(ResRelayShopBuy answer);
    Routine CR_FlyPoint();
    Routine CR_MoveOn();
    void UpdatePointGauge();
    Routine CR_FillGauge();
    float GaugeShare() const;

    std::vector<Ref<GameObject>> linkTrans;  // where the steps stand; the last place is out of sight
    Ref<CompElementGroup> itemGroup;
    Ref<Slider> pointSlider;
    Ref<Label> pointText;
    Ref<GameObject> pointRewardRoot;
    Ref<CompGUI_Item> pointReward;
    Ref<Image> particle;  // flies from a step to the gauge
    std::vector<Ref<GameObject>> gaugeFxs;

    Steps _datas;
    int64_t _eventId = 0;
    RelayEventInfo _eventInfo;
    Callback<RelayEventInfo> _onChangeEventInfo;
    std::vector<Ref<RelayShopItem>> _items;
    bool _isAnimation = false;

    FIELDS(RelayShopGroup, linkTrans, itemGroup, pointSlider, pointText, pointRewardRoot, pointReward, particle,
           gaugeFxs);
};
