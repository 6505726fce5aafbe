/*
 * Wires the support buttons to web pages, the inquiry window, the table of chances and the entry
 * of codes. Page addresses come from the config table by id. For a code, OpenCodes remembers its
 * kind and hooks itself to the popup, OnClickQRConfirm picks the routine for that kind, and the
 * routine asks the server. Reward runs only after the last answer was good.
 */
#include "client/game/settings/CompGUISettingSupport.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/data/tables/Table.h"
#include "client/game/settings/CompGUISetting.h"
#include "client/game/settings/PopQRCode.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/MailCommands.h"
#include "client/platform/publisher/sdk/AuthV4.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/shop/Thanks.h"
#include "engine/device/Device.h"
#include "engine/values/Regex.h"

COMPONENT(CompGUISettingSupport);

namespace {

constexpr char kGame[] = "kzp";  // as the shop of card packs knows it

void OpenPage(std::string_view configId) { Device::OpenAddress(Tables().Get_ConfigString(configId)); }

// The popup is closed here and not on OK, so after a refused code it is still open for another
// try.
void Reward() {
    GiveThanks(Text(StringId::Str_Common_SendReward), true, 3);
    JPop::Instance()->ClosePopup(JPopupEnum::QRCode);
    JGameServer::Instance()->Send<PacketEnum::MailInfo>();  // unlike the code's, its answer tells of new post
}

}  // namespace

void CompGUISettingSupport::OnAwake() {
    // A button that the layout lacks is passed over, so each of them is optional.
    const auto wire = [this](const Ref<Button>& button, auto handler) {
        if (button) button->onClick.Add(this, handler);
    };
    wire(termsButton, &CompGUISettingSupport::OnClickAgreement);
    wire(policyButton, &CompGUISettingSupport::OnClickPolicy);
    wire(supportButton, &CompGUISettingSupport::OnClickInquiry);
    wire(carPackCodeButton, [this] { OpenCodes(PopQRCode::kCardPack); });
    wire(coupaunCodeButton, [this] { OpenCodes(PopQRCode::kCoupon); });
    wire(openSlotRateButton, [] { OpenPage(ConfigId::SlotMachineProbabilityURL); });
    wire(dragonRateButton, [] { JPop::Instance()->ShowPopup(JPopupEnum::DragonRate); });
    const DOduradiraConfig& config = DOduradiraConfig::Instance();
    // On the live server both code buttons stay as the layout has them. Elsewhere they are set
    // either way: hidden in a QA build, shown in others.
    if (config.connectType != eServerType::Live) {
        Show(carPackCodeButton, !config.isQA);
        Show(coupaunCodeButton, !config.isQA);
    }
    Write(TXT_Terms, Text(StringId::Str_UI_Setting_Support_Terms));
    Write(TXT_Policy, Text(StringId::Str_UI_Setting_Support_Policy));
    Write(TXT_Support, Text(StringId::Str_UI_Setting_Support_Support));
    Hide(serverTimeText);
}

// The popup serves only as a condition here and in the two handlers below: until Init has passed
// it in, these taps do nothing.
void CompGUISettingSupport::OnClickAgreement() {
    if (settingManager) OpenPage(ConfigId::TermsURL);
}

void CompGUISettingSupport::OnClickPolicy() {
    if (settingManager) OpenPage(ConfigId::PolicyURL);
}

void CompGUISettingSupport::OnClickInquiry() {
    if (settingManager && !DOduradiraConfig::isEditor()) AuthV4::showInquiry({});
}

// Codes

void CompGUISettingSupport::OpenCodes(int32_t type) {
    // The popup hands back the bare text, so the kind has to be kept here for OnClickQRConfirm.
    _codeType = type;
    const auto codes = ShowPopup<PopQRCode>();
    if (!codes) return;
    codes->SetCodeType(type);
    codes->onClick = {this, &CompGUISettingSupport::OnClickQRConfirm};
}

// Card pack codes go to the server as they are. A coupon must first be at least five Latin letters
// or digits: "AB123" is sent, while "AB12" and "AB-123" get the message without a request.
void CompGUISettingSupport::OnClickQRConfirm(std::string code) {
    static const Regex coupon("^[A-Za-z0-9]{5,}$");
    if (_codeType == PopQRCode::kCardPack)
        StartRoutine(CR_OpenCardPack(std::move(code)));
    else if (coupon.IsMatch(code))
        StartRoutine(CR_UseCoupon(std::move(code)));
    else
        Toast(Text(StringId::Str_ErrorString_NOT_EXIST), ToastLook::Info, 3);
}

// Two requests in a row: the code is checked, and only when that succeeds is it claimed for this
// game. The check gets a copy, because the text is needed again for the claim.
Routine CompGUISettingSupport::CR_OpenCardPack(std::string code) {
    ReqCheckCardCode check;
    check.code = code;
    if (!co_await Ask<PacketEnum::CheckCardCode>(std::move(check))) co_return;
    ReqSelectCardCode select;
    select.code = std::move(code);
    select.game = kGame;
    if (co_await Ask<PacketEnum::SelectCardCode>(std::move(select))) Reward();
}

Routine CompGUISettingSupport::CR_UseCoupon(std::string code) {
    // The same request type as for the check of a card pack; the packet's number makes it a
    // coupon.
    ReqCheckCardCode request;
    request.code = std::move(code);
    if (co_await Ask<PacketEnum::useCoupon>(std::move(request))) Reward();
}
