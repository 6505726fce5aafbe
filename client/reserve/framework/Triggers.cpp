/*
 * Plays a sound effect for a wired action and opens a configured address on a tap. Each does
 * nothing on empty input: an id of 0 or less, or an empty address.
 */
#include "client/reserve/framework/Triggers.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/data/tables/Table.h"
#include "engine/device/Device.h"

COMPONENT(JAudioEventListener);
COMPONENT(JOpenUrlButton);

void JAudioEventListener::PlaySound(int32_t soundId) {
    if (soundId > 0 && !JAudio::IsNull()) JAudio::Instance()->PlaySFX(soundId);
}

void JOpenUrlButton::OnPointerClick(const Pointer&) {
    const std::string_view address = Tables().Get_ConfigString(urlConfigId);
    if (!address.empty()) Device::OpenAddress(address);
}
