/*
 * Drives the publisher's pages as a player would: a call or an address opens one, time is advanced
 * until it is up, its text is read and it is closed again. Listeners write into the fixture's ear,
 * so a test can tell what was heard on opening from what was heard on closing.
 */
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/platform/publisher/sdk/AuthV4.h"
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "client/platform/publisher/sdk/Promotion.h"
#include "client/platform/publisher/sdk/Social.h"
#include "engine/device/Device.h"
#include "engine/values/Strings.h"
#include "tests/ScreenTest.h"
#include "tests/platform/publisher/SdkTest.h"

namespace {

// The base class is constructed first, so the bridge starts when the screen's set-up is already
// there.
struct PublisherPages : ScreenTest {
    PublisherPages() { ORLIXEnginePlugin::InitPlugin(); }

    std::string Body() { return TextOf("scroll/bodyText"); }

    SdkEar ear;
};

TEST_F(PublisherPages, OpenForWhoeverAsksAndTellHimWhenTheyHaveClosed) {
    const std::pair<std::function<void()>, const char*> calls[] = {
        {[&] { AuthV4::showInquiry(ear.Any()); }, "ok"},
        {[&] { AuthV4::showTerms(ear.Any()); }, "ok"},
        {[&] { SocialV4::showCommunity(SocialV4::ProviderType::ORLIX, ear.Any()); }, "ok"},
        {[&] { Promotion::showPromotion(PromotionType::NOTICE, true, ear.Any()); }, "ok 1"},
    };
    for (const auto& [open, end] : calls) {
        open();
        Do("advance 0.6");
        EXPECT_NE(Body(), "");
        // Throws away what was heard on opening, such as a promotion's first event, so that the
        // comparison below sees the closing alone. For a promotion that is event 1.
        ear.Take();
        Do("back\nadvance 0.1");
        EXPECT_FALSE(IsShown("PublisherPage"));
        EXPECT_EQ(ear.Take(), end);
    }
}

TEST_F(PublisherPages, TellOfTheFairWhileItIsOpen) {
    const auto type = int32_t(EventItemType::RACE);
    // The fair has ended an hour ago in the first round and ends in an hour in the second; its
    // title may stand on the page in the second alone.
    for (const int hours : {-1, 1}) {
        const DateTime end = JTimer::Instance()->Get_UTCNow().AddHours(hours);
        ChangePlayerData().Get<SubPlayerData_Event>().Apply_EventList(
            {{.eventId = 1, .eventType = type, .endTime = end.UnixMilliseconds()}});
        Device::OpenAddress("https://embernest.example/news");
        Do("advance 0.6");
        EXPECT_EQ(Body().find(Text(StringId::Str_UI_ChristmasEventMain_Title)) != std::string::npos, hours > 0);
        Do("back\nadvance 0.1");
    }
}

TEST_F(PublisherPages, OpenForTheAddressesInTheTables) {
    for (const char* key :
         {"TermsURL", "PolicyURL", "SlotMachineProbabilityURL", "ReviewLink_AOS", "CardPackStoreURL"}) {
        EXPECT_TRUE(Device::OpenAddress(Tables().Get_ConfigString(key)));
        Do("advance 0.6");
        SavePicture(std::string("publisher_") + key);
        EXPECT_NE(Body(), "");
        Do("click PublisherPage/paper/closeBtn");
    }
    // A page has taken every address from the loop, so none was passed on to the device.
    EXPECT_TRUE(device.openedAddresses.empty());
}

}  // namespace
