/*
 * Takes a code from the keyboard or the camera and passes it to onClick when OK is tapped. Both
 * ways end in the same input field, so a scanned code still waits for the player's OK. The camera
 * screen belongs to the main scene and not to this popup, so it is looked up at each use and has
 * to be closed separately.
 */
#include "client/game/settings/PopQRCode.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/account/SmallStores.h"
#include "client/data/tables/Table.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/settings/QRCodeReader.h"
#include "client/ui/framework/Parts.h"
#include "engine/device/Device.h"
#include "engine/values/Unicode.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"

COMPONENT(PopQRCode);

static constexpr int32_t kLongestCode = 20;  // bytes

void PopQRCode::OnAwake() {
    const auto wire = [this](const Ref<Button>& button, auto handler) {
        if (button) button->onClick.Add(this, handler);
    };
    wire(btnOK, &PopQRCode::OnClickOK);
    wire(btnCancle, &PopQRCode::Close);
    wire(btnQRCode, &PopQRCode::OnClickQRCode);
    wire(btnCadePack, &PopQRCode::OnClickCardPackStore);
    wire(btnRate, &PopQRCode::OnClickCommunity);
    inputField->onChange.Add(this, &PopQRCode::OnInputChanged);
    // False when the camera was open and has just been closed, true when there was nothing to
    // close.
    termsOnBack = [] { return !CloseCamera(); };
    CompGUIPop::OnAwake();
}

void PopQRCode::OnEnable() {
    CompGUIPop::OnEnable();
    JPop::Instance()->ShowInputKeyBoardPop(inputField, kLongestCode);
}

void PopQRCode::OnDisable() {
    CompGUIPop::OnDisable();
    // The camera screen is not below this popup and would stay open, with the camera running,
    // after the popup has gone.
    CloseCamera();
    if (!JPop::IsNull()) JPop::Instance()->CloseInputKeyBoardPop();
}

std::string PopQRCode::Code() const { return inputField->text; }

// Applied at every change, so "ab12c" stands in the field as "AB12C".
void PopQRCode::OnInputChanged(const std::string& text) { inputField->Set(ToUpper(text)); }

void PopQRCode::SetCodeType(int32_t type) {
    Apply(stateGroup, type == kCoupon ? "CouponGift" : "CardPack");
    Show(btnQRCode);
    // The link to the store needs all three: a card pack, a player created in Korea, and the
    // option in his data. For a coupon the first test fails and the player's data is not touched.
    Show(btnCadePack, type != kCoupon && MyPlayerData().createdCountry == "KR" &&
                          MyPlayerData().Get<SubPlayerData_GameOption>().ShowCardPackLink);
}

void PopQRCode::OnClickCardPackStore() { Device::OpenAddress(Tables().Get_ConfigString(ConfigId::CardPackStoreURL)); }
void PopQRCode::OnClickCommunity() { Device::OpenAddress(DOduradiraConfig::Instance().communityUrl); }
void PopQRCode::OnClickRate() {
    Device::OpenAddress(DOduradiraConfig::Instance().termsSite + "/terms/policy/view/M90#T52");
}

/// It lies in the main scene, above all popups.
Ref<GameObject> PopQRCode::CameraScreen() {
    const auto main = CompGameMain::Instance();
    return main ? main->Object().FindBelow("QRObj") : nullptr;
}

/// False when it was not open.
bool PopQRCode::CloseCamera() {
    const Ref<GameObject> screen = CameraScreen();
    if (!screen || !screen->IsActive()) return false;
    screen->SetActive(false);
    return true;
}

void PopQRCode::OnClickQRCode() {
    const Ref<GameObject> screen = CameraScreen();
    if (!screen) return;
    screen->SetActive(true);
    const auto reader = screen->GetComponentInChildren<QRCodeReader>();
    if (!reader) return;
    // Spaces and tabs are dropped from what was read, so "AB 12" arrives as "AB12"; line breaks
    // are kept. The text only fills the field, and nothing is sent yet.
    reader->onDecoded = {this, [this](std::string text) {
                             std::erase_if(text, [](char sign) { return sign == ' ' || sign == '\t'; });
                             inputField->Set(std::move(text));
                         }};
    reader->Play();
}
