/*
 * Hands sound ids to JAudio, and does nothing while that has no instance. JAudioButton silences
 * its button's own sound on awaking, so that a tap isn't heard twice.
 */
#include "client/ui/framework/widgets/Triggers.h"

#include "client/DOduradira/Services/JAudio.h"
#include "engine/widgets/Button.h"

COMPONENT(JAudioButton);
COMPONENT(JAudioPlayer);

namespace {

void PlayEffect(int32_t soundId) {
    if (!JAudio::IsNull()) JAudio::Instance()->PlaySFX(soundId);
}

}  // namespace

void JAudioButton::OnAwake() {
    if (const Ref<Button> button = GetComponent<Button>()) button->hasSound = false;
}

void JAudioButton::Play() { PlayEffect(index); }

void JAudioPlayer::OnEnable() {
    PlayEffect(soundId);
    if (!JAudio::IsNull()) JAudio::Instance()->PlayBGM(soundId);  // each passes over what is the other's
}
