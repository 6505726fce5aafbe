/*
 * Checks the calls that hand something to the device: sharing, permissions, browsers and a saved
 * picture. The scripted test compares the JSON sent and the answer heard, while the local test
 * looks at what has arrived in the test device. Saving a picture and reading digits return their
 * result at once, so those tests need neither an answer nor a frame.
 */
#include "client/platform/publisher/sdk/PlatformHelper.h"

#include "engine/draw/Draw.h"
#include "tests/platform/publisher/SdkTest.h"

namespace {

using namespace testing;
using HelperService = SdkTest;
using LocalHelper = LocalSdkTest;

// Empty texts and lists are sent as null, not as "" or []. The two in-app windows send their
// settings as JSON inside a string under param, hence the escaped quotes.
TEST_F(HelperService, CallsAndAnswers) {
    // The answer to the media share names its method shareMedia, which replaces the usual "share"
    // in the answer; the listener must hear it all the same.
    Check({
        {[&] { PlatformHelper::share({.text = "T"}, Listener()); },
         R"(PlatformHelper.share {"shareType":1,"shareSubject":null,"shareText":"T","shareMedia":null})", "{}", "ok"},
        {[&] { PlatformHelper::share({PlatformShare::ShareType::MEDIA, "S", {}, {"a.png"}}, Listener()); },
         R"(PlatformHelper.share {"shareType":2,"shareSubject":"S","shareText":null,"shareMedia":["a.png"]})",
         R"({"method":"shareMedia"})", "ok"},
        {[&] { PlatformHelper::requestUserPermissions({"a", "b"}, Listener()); },
         R"(PlatformHelper.requestUserPermissions {"requests":["a","b"]})", R"({"granted":["a"],"denied":["b"]})",
         R"(ok ["\"a\""] ["\"b\""])"},
        {[&] { PlatformHelper::requestUserPermissions({}, Listener()); },
         R"(PlatformHelper.requestUserPermissions {"requests":null})", "{}", "ok [] []"},
        {[] { PlatformHelper::completeUpdate(2); }, R"(PlatformHelper.completeUpdate {"completeState":2})"},
        {[&] { PlatformHelper::getLaunchParameters(Listener()); }, "PlatformHelper.getLaunchParameters",
         R"({"parameters":"P"})", R"(ok "P")"},
        {[&] { PlatformHelper::showInAppBrowser({"U", "N", "B", true}, Listener()); },
         R"(PlatformHelper.showInAppBrowser {"param":"{\"url\":\"U\",\"navigationColor\":\"N\",\"buttonColor\":\"B\",)"
         R"(\"urlBarHiding\":true,\"autoRedirectToExternalBrowser\":false}"})",
         "{}", "ok"},
        {[&] { PlatformHelper::showInAppWebView({"U", "P", true}, Listener()); },
         R"(PlatformHelper.showInAppWebView {"param":"{\"url\":\"U\",\"postData\":\"P\",\"useUserSession\":true,)"
         R"(\"useGameWindow\":false}"})",
         "{}", "ok"},
        {[] { PlatformHelper::openBrowser({"U", true}); },
         R"(PlatformHelper.openBrowser {"url":"U","useIncognitoMode":true})"},
    });
}

TEST_F(HelperService, SavesOnlyWhatIsAPicture) {
    const Pixels pixels{2, 1, {{0, 0, 0, 255}, {255, 255, 255, 255}}};
    const std::string original = Application::DataFolder() + "/code.png";
    ASSERT_TRUE(Draw::Save(Draw::Make(pixels), original));

    // The argument is the content of a picture file, not its path. The result is the path of the
    // copy.
    const std::string path = PlatformHelper::saveQrcodeToPng(*Files::Read(original));
    EXPECT_EQ(path, Application::DataFolder() + "/ShareImage.png");
    // Refusing the text must also leave the earlier picture alone, because the next line still
    // reads it from the same path.
    EXPECT_EQ(PlatformHelper::saveQrcodeToPng("no picture"), "");
    EXPECT_EQ(Draw::Read(Draw::Decode(Files::Read(path).value())), pixels);
}

// Two hex digits make one byte, in either case: 4a is 74, "J", and 4B is 75, "K". An odd count
// leaves half a byte and throws.
TEST_F(HelperService, ReadsPairsOfDigits) {
    EXPECT_EQ(PlatformHelper::StringToByteArray("4a4B"), "JK");
    EXPECT_THROW(PlatformHelper::StringToByteArray("4a4"), std::invalid_argument);
}

// The answers come in the order of the calls. The file address is refused with -1, and the list of
// opened addresses shows that it has not reached the device.
TEST_F(LocalHelper, HandsOverToTheDevice) {
    PlatformHelper::share({.subject = "S", .text = "T"}, Listener());
    PlatformHelper::showInAppBrowser({"https://nest.test"}, Listener());
    PlatformHelper::showInAppWebView({"file:///etc/passwd"}, Listener());
    EXPECT_THAT(Heard(), StartsWith("ok\nok\n-1/"));
    EXPECT_THAT(device.shared, ElementsAre(FieldsAre("S", "T")));
    EXPECT_THAT(device.openedAddresses, ElementsAre("https://nest.test"));
}

}  // namespace
