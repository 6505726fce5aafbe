#include "client/ui/framework/widgets/Triggers.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/data/tables/Table.h"
#include "engine/device/Device.h"
#include "engine/widgets/Button.h"

COMPONENT(JAudioButton);
COMPONENT(JAudioEventListener);
COMPONENT(JAudioPlayer);
COMPONENT(JOpenUrlButton);

namespace {

void PlayEffect(int32_t soundId) {
    if (!JAudio::IsNull()) JAudio::Instance()->PlaySFX(soundId);
}

}  // namespace

void JAudioButton::OnAwake() {
    if (const Ref<Button> button = GetComponent<Button>()) button->hasSound = false;
}

void JAudioButton::Play() { PlayEffect(index); }

void JAudioEventListener::PlaySound(int32_t soundId) {
    if (soundId > 0) PlayEffect(soundId);
}

void JAudioPlayer::OnEnable() {
    PlayEffect(soundId);
    if (!JAudio::IsNull()) JAudio::Instance()->PlayBGM(soundId);  // each passes over what is the other's
}

void JOpenUrlButton::OnPointerClick(const Pointer&) {
    const std::string_view address = Tables().Get_ConfigString(urlConfigId);
    if (!address.empty()) Device::OpenAddress(address);
}
