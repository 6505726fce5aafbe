/*
 * Logs in to the game's server once the market platform has signed the player in. The answer is
 * checked in three stages, and each failure returns before End_Step, which keeps the title from
 * going on. After a good login it completes purchases that are still pending, but waits for them
 * only a limited time. Those purchases are processed by a routine of the store's object, so they
 * don't depend on this step.
 */
#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/OsType.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Start/JGameStarterStepBase.h"
#include "client/DOduradira/Util/Device/FirebaseUtil.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/data/tables/goods/SubTable_RelayShop.h"
#include "client/data/tables/system/SubTable_Error.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/shop/OfferParts.h"
#include "client/ui/social/FacebookService.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/values/Numbers.h"

static constexpr float kNewsSeconds = 5;  // real ones
static constexpr double kPatience = 8;    // real seconds with open purchases, which then go on beside the game

/// Logs the signed-in player in to the game's server, and reports what he has paid for but not got. After a failure it
/// stays unfinished, behind a window that resets the client.
class JGameStarterStep_LogIn : public JGameStarterStepBase {
    Routine CR_Do_Step() override {
        const Ref<JMarketPlatform> market = JMarketPlatform::Instance();
        // There is no time limit here: without a successful sign-in the step waits on. The request
        // is built only afterwards, because it carries the player id and token of that sign-in.
        co_await Until([market] { return market->logInAuthStatus == JMarketPlatform::LogInAuthStatus::Success; });
        ChatController::SetRang(JMarketPlatform::CountryCode());

        const auto answer = co_await Ask<PacketEnum::Login>(MakeRequest(*market));
        // The order matters: first no answer at all, then a refusal, whose content is still read
        // for its status, and last an accepted login that left no player data.
        if (!answer.IsAnswered()) co_return ShowConnectFailure("The login has got no answer");
        if (!answer) co_return OfferRestart(*answer);
        // All that follows reads or changes the player's data, so it must not be reached without a
        // player.
        if (JPlayerDataManager::IsNull()) {
            co_return ShowFailure("The login's answer makes no player", Text(StringId::Str_System_Server_Error_Title),
                                  Text(StringId::Str_System_Server_Error_Data));
        }

        FirebaseUtil::AddCrashlyticsLog(Format("IsTester : {0}", {JKernel::DebugMode()}));
        // In the editor the id comes from the configuration, elsewhere from the sign-in.
        FirebaseUtil::SetUserId(std::to_string(
            DOduradiraConfig::isEditor() ? DOduradiraConfig::OverrideOrlixPlayerIdOnEditor() : market->orlixPlayerId));
        if (MyPlayerData().profile.connectedFacebook) FacebookService::Instance()->SetFacebookProfile();

        // Started on the store and not on this step, because the title and its steps are gone once
        // the main scene loads. That is also why the routines it runs are static: they can't touch
        // this step.
        const RoutineHandle reports = JOrlixIAP::Instance()->StartRoutine(CR_CompletePurchases());
        // The handle turns false when the routine has ended. If the 8 seconds pass first, only the
        // waiting stops, not the routine, and the step still counts as finished.
        co_await UntilOrTimeOut([&] { return !reports; }, kPatience);
        End_Step();
    }

    static Routine CR_CompletePurchases() {
        // Loops over a copy, since completing a purchase takes it out of the store's own list.
        // They go one after another, which CR_Complete needs for comparing the list's size before
        // and after.
        for (const auto& purchase : std::vector(JOrlixIAP::Instance()->PurchasedPendingProducts())) {
            co_await CR_Complete(purchase);
        }
    }

    // Gathers the sign-in's ids, the device's facts and the invitation's data. The market's values
    // are read at the time of the call, so it must not be called before the sign-in has succeeded.
    static ReqLogin MakeRequest(const JMarketPlatform& market) {
        const JPlayerDataManager::LoginFacts& facts = JPlayerDataManager::ForLogin();
        return {.appid = Application::Info().identifier,
                .glang = std::string(UserSettings::GetDeviceLanguage(UserSettings::languageType.Value())),
                .os = std::string(NameOf(OsType::ANDROID)),
                .country = JMarketPlatform::CountryCode(),
                .device = Device::Facts().model,
                .store = Application::Info().platform == RuntimePlatform::IPhone ? "Apple" : "Google",
                .app_ver = DOduradiraConfig::Instance().clientVersion,
                .playerid = market.orlixPlayerId,
                .token = market.orlixPlayerToken,
                .did = market.orlixDid,
                .provider = market.orlixProviderId,
                .zone = market.orlixServerZoneType,
                .inviterPlayerId = facts.inviterPlayerId,
                .isInvited = facts.isInvited,
                .adid = facts.adid};
    }

    /// Of all that the sender shows for a refusal, only the error table's window leads to a reset. Its toast would wait
    /// behind the loading screen.
    void OfferRestart(const ResBasic& refusal) const {
        const std::string reason = Format("The login is refused with {0}", {refusal.status});
        const auto* error = Tables().Get<SubTable_Error>().Get_Item(refusal.status);
        // A status that the table doesn't know is shown to the player like a silent server; the
        // number itself goes only into the log.
        if (!error) return ShowConnectFailure(reason);
        // With any other action no window is opened here and only the waiting sign is closed. The
        // step stays unfinished in this case too.
        if (error->action != 0) return JPop::Instance()->PopWaitingClose();
        ShowFailure(reason, Text(StringId::Str_System_PopupTitleNotice), error->GetMessage(refusal.message));
    }

    /// One that stays pending is not counted: it comes again with the next start.
    static Routine CR_Complete(JOrlixIAP::PurchasedOrlixProduct purchase) {
        const Ref<JOrlixIAP> store = JOrlixIAP::Instance();
        // Success is read from the list's size: with 3 pending before, 2 afterwards mean that this
        // one is done, and still 3 that it is not.
        const size_t pending = store->PurchasedPendingProducts().size();
        co_await store->ReqIapCoroutine(purchase, true);
        const auto productId = ParseNumber<int64_t>(purchase.definitionId);
        // An id that isn't a whole number ends here as well, since no product can be looked up for
        // it.
        if (!productId || store->PurchasedPendingProducts().size() == pending) co_return;
        JPop::Instance()->PopMessage(
            {.message = Text(StringId::Str_BuyingProduct_Restored),  // once the main scene is there
             .sizeType = JPopMessage::SizeType::TwoLine,
             .lifeTime = kNewsSeconds});

        // Hands over the five package records of the player as pointers to members, with the
        // product's number, so that a purchase restored here is counted in the player's data.
        CountBought(ChangePlayerData(),
                    {&PlayerData::jumpingPackage, &PlayerData::weeklyPackage, &PlayerData::summonFestivalPackage,
                     &PlayerData::timeLimitPackage, &PlayerData::normalPackage},
                    *productId);
        // The answer is not looked at: a refusal or silence neither fails the login nor undoes the
        // count above.
        if (const auto step = RelayStepOf(*productId)) co_await Ask<PacketEnum::BuyRelayShop>(*step);
    }

    /// None unless it is a product of the relay shop, and that is open.
    static std::optional<ReqRelayShopBuy> RelayStepOf(int64_t productId) {
        const auto* product = Tables().Get<SubTable_Product>().Get_Item(productId);
        const auto* step = Tables().Get<SubTable_RelayShop>().Get_ItemByProductId(productId);
        // A purchase can be left over from an earlier start, so the event may have closed since
        // then.
        const auto* event = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(EventItemType::REALYSHOP);
        // All four must hold: a known product, of the relay category, with a step in the relay
        // table, while the event is open. The pointers are used only after this test.
        if (!product || product->category != eProductCategory::relayA || !step || !event) return std::nullopt;
        return ReqRelayShopBuy{.eventId = event->eventId, .group = step->group, .step = step->step};
    }

    FIELDS(JGameStarterStep_LogIn);
};
COMPONENT(JGameStarterStep_LogIn);
