// What reminds of tickets that could be charged, and of news in the shop. No screen has them yet.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/actions/Actions_Asset.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/reserve/battle/Timer.h"
#include "client/reserve/screens/IShopAdAlarm.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/shop/CompGUIWindow_Shop.h"

/// Lights when a ticket has run out that an advertisement could charge.
class CompGUIAdChargeMark : public Component {
public:
    void OnEnable() override {
        _contentInfo = ActionItem_AdCharge::CreateContentInfo(chargeTicketAssetId);
        Refresh();
        _refreshTimer = {.interval = 1};
        for (const auto& asset : Watched()) {
            if (asset) Listen(asset->OnApplied_CountChanged_Safe, &CompGUIAdChargeMark::Refresh);
        }
    }
    void OnFrame() override {
        _refreshTimer.Update(Time::UnscaledDelta());
        if (_refreshTimer.isOnTime) Refresh();
    }

private:
    using SharedCount = std::shared_ptr<const AssetCountable>;

    /// The ticket that pays for the charge, and what is charged. Without an id there is none.
    std::array<SharedCount, 2> Watched() const {
        const auto& wealth = MyPlayerData().Get<SubPlayerData_Asset>();
        const auto find = [&](const std::string& id) { return id.empty() ? nullptr : wealth.GetAsset(id); };
        return {find(_contentInfo.adChargeTicketAssetId), find(_contentInfo.addAssetId)};
    }
    void Refresh() const {
        const auto [ticket, charged] = Watched();
        Show(markGo, ticket && charged && charged->Count() < 1 && ticket->Count() > 0);
    }

    Ref<GameObject> markGo;
    std::string chargeTicketAssetId;
    ActionItem_AdCharge::ContentInfo _contentInfo;
    Timer _refreshTimer;

    FIELDS(CompGUIAdChargeMark, markGo, chargeTicketAssetId);
};
COMPONENT(CompGUIAdChargeMark);

/// Offers to charge a ticket: by an advertisement, at a price, or for nothing. Only its ways out do something.
class CompGUIPopChooseAd : public Component {
public:
    struct Param {
        std::string chargeTicketAssetId, title, desc, subDesc, confirm;
        bool isAdFree = false;
        Callback<> onCancel, onCharged;
    };

    struct ContentTypeString {
        std::string titleText, messageText, buttonText;
    };

    void Set(Param given) {
        param = std::move(given);
        const ContentTypeString own = SelectStringByContentType(param);
        Write(titleText, own.titleText.empty() ? param.title : own.titleText);
        Write(descText, own.messageText.empty() ? param.desc : own.messageText);
    }
    /// What the ticket's own contents say; nothing for others.
    static ContentTypeString SelectStringByContentType(const Param& asked) {
        constexpr std::pair<const char*, const char*> kContents[] = {{AssetId::Asset_DailyBossTicket, "DailyBoss"},
                                                                     {AssetId::Asset_DealBossTicket, "DealBoss"}};
        for (const auto& [ticket, content] : kContents) {
            if (asked.chargeTicketAssetId != ticket) continue;
            const auto text = [name = content](const char* part) {
                return Text(Format("Str_UI_UsedGemConfirmPopup_{0}{1}", {name, part}));
            };
            return {text("Title"), text("Msg"), text("Button")};
        }
        return {};
    }

private:
    void Close() { Destroy(Ref<GameObject>(Object())); }
    void OnCancelButtonClicked() {
        param.onCancel();
        Close();
    }
    void GoShopButtonClicekd() {
        ShowWindow<CompGUIWindow_Shop>([](auto& shop) { shop.tabType = CompGUIWindow_Shop::TabType::Key; });
        Close();
    }

    Ref<Label> titleText, descText;
    Param param;

    FIELDS(CompGUIPopChooseAd, titleText, descText);
    ACTIONS(CompGUIPopChooseAd, OnCancelButtonClicked, GoShopButtonClicekd);
};
COMPONENT(CompGUIPopChooseAd);

/// Shows the look of the first alarm that is on, by its place from 1.
class CompGUIShopAlarmManager : public Component {
public:
    void OnFrame() override {
        constexpr float kUpdateInterval = 1;
        _elapsedTime += Time::Delta();
        if (_elapsedTime < kUpdateInterval) return;
        _elapsedTime = 0;
        int32_t place = 0;
        for (const Ref<GameObject>& object : shopAlarmList) {
            const Ref<IShopAdAlarm> alarm = object ? object->GetComponent<IShopAdAlarm>() : nullptr;
            if (!alarm) continue;
            ++place;
            if (alarm->CheckEnabled()) return stateGroup->Apply(std::to_string(place));
        }
    }

private:
    Ref<CompGUIStateGroup> stateGroup;
    std::vector<Ref<GameObject>> shopAlarmList;
    float _elapsedTime = 0;

    FIELDS(CompGUIShopAlarmManager, stateGroup, shopAlarmList);
};
COMPONENT(CompGUIShopAlarmManager);
