// The deletion of the account, and the help page.

#include <array>

#include <fmt/ranges.h>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_post.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/data/player/PlayerData.h"
#include "client/game/settings/CompGUISettingAccountInfo.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUIToggleItem.h"
#include "engine/device/Device.h"
#include "engine/values/Strings.h"

// Two settings components with separate jobs. The first deletes the account: a press is checked
// against the agreement toggle, then a routine sends the request, awaits CR_Forget and opens a
// window whose button quits the game. The second fills its labels from the player data once, on
// waking, and wires its buttons to web pages, support dialogs and a prefilled mail. Neither keeps
// state beyond its widgets; what they show or send is read from the singletons when it is needed.
class CompGUISettingAccountDelete : public Component {
public:
    void OnAwake() override {
        accountDeleteButton->onClick.Add(this, &CompGUISettingAccountDelete::OnAccountDeleteButtonClicked);
    }

private:
    // The toggle is read at the press itself; without agreement a toast appears and nothing is
    // sent. The routine runs on the kernel instead of on this panel, and it is static, so it needs
    // nothing of the panel while it waits for the answer.
    void OnAccountDeleteButtonClicked() {
        if (toggleItem->IsOn())
            JKernel::Instance()->StartRoutine(CR_Delete());
        else
            Toast(Text(StringId::Str_UI_Setting_UserInfoResetPopFailMsgAgreeCheck), ToastLook::Fail);
    }

    /// He reads how it went, and then there is nothing left to play.
    static Routine CR_Delete() {
        // A failed request ends here, so CR_Forget does not run unless the deletion went through.
        // This window has no onConfirm, and the game goes on.
        if (!co_await Ask<PacketEnum::DeleteAccount>()) {
            JPop::Instance()->PopWindow({.title = Text(StringId::Str_UI_Setting_UserInfoResetPopFailTitle),
                                         .message = Text(StringId::Str_UI_Setting_UserInfoResetPopFailDesc),
                                         .confirmButtonText = Text(StringId::Str_Word_Confirm)});
            co_return;
        }
        // Awaited before the window opens, so CR_Forget has finished by the time he can press the
        // button that quits.
        co_await CompGUISettingAccountInfo::CR_Forget();
        JPop::Instance()->PopWindow({.title = Text(StringId::Str_UI_Setting_UserInfoResetPopSuccessTitle),
                                     .message = Text(StringId::Str_UI_Setting_UserInfoResetPopSuccessDesc),
                                     .confirmButtonText = Text(StringId::Str_UI_Setting_UserInfoResetPopEndButtonText),
                                     .onConfirm = {JKernel::Instance(), &JKernel::GameQuit}});
    }

    Ref<Button> openPopButton, accountDeleteButton;
    Ref<GameObject> popAccountDelete;
    Ref<CompGUIToggleItem> toggleItem;  // he has agreed

    FIELDS(CompGUISettingAccountDelete, openPopButton, accountDeleteButton, popAccountDelete, toggleItem);
};
COMPONENT(CompGUISettingAccountDelete);

// The labels do not follow later changes of the player data. The withdrawal button is not wired in
// OnAwake like the others; its handler is listed in ACTIONS.
class CompGUISettingEtc : public Component {
public:
    void OnAwake() override {
        // A page may leave a button out: an empty reference is skipped and the others are still
        // wired.
        const auto wire = [this](const Ref<Button>& button, auto handler) {
            if (button) button->onClick.Add(this, handler);
        };
        // Makes the handler for one page below termsSite. The handler keeps only a view of the
        // path, which holds because both uses pass string literals. The law is asked again at the
        // press, by the same condition that shows or hides the two buttons further down.
        const auto openTerms = [](std::string_view page) {
            return [page] {
                if (MyPlayerData().IsJapanLaw())
                    Device::OpenAddress(DOduradiraConfig::Instance().termsSite + std::string(page));
            };
        };
        wire(homepagebutton, [] {
            Device::OpenAddress(DOduradiraConfig::Instance().Get_HomePageUrl(MyPlayerData().createdServerCode));
        });
        // In the editor a press does nothing, here and for the inquiry below.
        wire(agreementbutton, [] {
            if (!DOduradiraConfig::isEditor()) AuthV4::showTerms({});
        });
        wire(inquiryButton, [] {
            if (!DOduradiraConfig::isEditor()) AuthV4::showInquiry({});
        });
        wire(emailButton, &CompGUISettingEtc::WriteMail);
        wire(japanMoneyPaymentButton, openTerms("/terms/policy/view/M90#T52"));
        wire(japanLawButton, openTerms("/terms/policy/view/M18"));

        const PlayerData& player = MyPlayerData();
        const TimeSpan offset = player.CreatedServerUtcOffset();
        Write(clientVersionText, DOduradiraConfig::Instance().clientVersion);
        Write(tableVersionText, player.tableVersion);
        Write(uidText, std::to_string(player.uid));
        // The hours carry a plus sign and the minutes are padded to two digits: 9 hours give
        // +9:00, 5 hours and 30 minutes give +5:30, and no offset gives 0:00 without a sign.
        Write(utcOffsetText, Format("{0:+#;-#;0}:{1:00}", {offset.Hours(), offset.Minutes()}));
        Write(orlixPlayerIdText, std::to_string(JMarketPlatform::Instance()->orlixPlayerId));
        Show(japanMoneyPaymentButton, player.IsJapanLaw());
        Show(japanLawButton, player.IsJapanLaw());
    }

private:
    // Only asks the question; DeleteAccount runs when he confirms, and the close button lets him
    // leave without it.
    void FromGUI_WithdrawalButton_OnClick() {
        JPop::Instance()->PopWindow({.title = Text(StringId::Str_UI_Setting_WithdrawalTitle),
                                     .message = Text(StringId::Str_UI_Setting_WithdrawalDesc),
                                     .confirmButtonText = Text(StringId::Str_UI_Setting_WithdrawalButton),
                                     .onConfirm = &CompGUISettingAccountInfo::DeleteAccount,
                                     .showCloseButton = true});
    }

    /// What the support needs to find his game stands below what he writes.
    static void WriteMail() {
        const PlayerData& player = MyPlayerData();
        const DeviceFacts& device = Device::Facts();
        std::vector<std::string> lines{Text(StringId::Str_UserMail_InputInfor)};
        // The single line grows to seven, which leaves six empty ones below the request for him to
        // write in. With three report lines, twelve facts and the empty line at the end, the body
        // has 7 + 3 + 12 + 1 = 23 lines.
        lines.resize(7);
        for (const std::string_view id :
             {StringId::Str_UserMail_CompulsoryReportLine0, StringId::Str_UserMail_CompulsoryReportLine1,
              StringId::Str_UserMail_CompulsoryReportLine2})
            lines.push_back(Text(id));
        // These names do not go through Text, so they read the same whatever language he plays in.
        const std::pair<std::string_view, std::string> facts[] = {
            {"CS Code", std::to_string(JMarketPlatform::Instance()->orlixPlayerId)},
            {"Game ID", std::to_string(player.uid)},
            {"Nickname", player.nickname},
            {"ServerCode", player.createdServerCode},
            {"Country", player.createdCountry},
            {"ClientVersion", DOduradiraConfig::Instance().clientVersion},
            {"GameLanguage", DOduradiraConfig::Language()},
            {"SystemLanguage", std::string(NameOf(device.language))},
            {"CreatedDateTime", player.accountCreatedDateTime.ToString()},
            {"DeviceModel", device.model},
            {"DeviceType", device.type},
            {"DeviceName", device.name}};
        for (const auto& [name, value] : facts) lines.push_back(fmt::format("[{}] {}", name, value));
        // Makes the joined body end with a line break after the last fact.
        lines.emplace_back();
        // Subject and body are escaped because they hold free text: an & in a nickname would
        // otherwise end the body early. A line break in a mailto address has to be an encoded CR
        // LF, hence the separator.
        Device::OpenAddress(fmt::format("mailto:{}?subject={}&body={}", DOduradiraConfig::Instance().emailAddress,
                                        EscapeUrl(Text(StringId::Str_UserMail_Title)),
                                        EscapeUrl(fmt::format("{}", fmt::join(lines, "\r\n")))));
    }

    Ref<Button> homepagebutton, agreementbutton, emailButton, inquiryButton, japanMoneyPaymentButton, japanLawButton;
    Ref<Label> clientVersionText, tableVersionText, serverNameText, uidText, utcOffsetText, orlixPlayerIdText;

    FIELDS(CompGUISettingEtc, homepagebutton, agreementbutton, emailButton, inquiryButton, japanMoneyPaymentButton,
           japanLawButton, clientVersionText, tableVersionText, serverNameText, uidText, utcOffsetText,
           orlixPlayerIdText);
    ACTIONS(CompGUISettingEtc, FromGUI_WithdrawalButton_OnClick);
};
COMPONENT(CompGUISettingEtc);
