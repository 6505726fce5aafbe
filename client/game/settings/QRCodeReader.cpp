/*
 * Looks through the camera about ten times a second, shows each picture and searches it for a
 * code. The first text found goes to onDecoded, and Stop then turns off the parent. That leads to
 * OnDisable, where the camera rests and the last picture is freed.
 */
#include "client/game/settings/QRCodeReader.h"

#include "client/platform/camera/DeviceCamera.h"
#include "client/platform/camera/QrCode.h"
#include "client/ui/framework/Show.h"
#include "engine/device/Outside.h"
#include "engine/draw/Draw.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"

COMPONENT(QRCodeReader);

void QRCodeReader::OnAwake() { closeButton->onClick.Add(this, &QRCodeReader::Stop); }

void QRCodeReader::Play() { StartRoutine(CR_Watch()); }

void QRCodeReader::Stop() { Object().Parent()->SetActive(false); }

void QRCodeReader::OnDisable() {
    Outside<DeviceCamera>().Rest();
    Draw::Free(std::exchange(view->picture, {}));
}

Routine QRCodeReader::CR_Watch() {
    constexpr double kBetweenLooks = 0.1;  // real seconds
    while (true) {
        const Pixels seen = Outside<DeviceCamera>().Look();
        Show(blind, seen.colors.empty());
        Show(aim, !seen.colors.empty());
        // The new picture replaces the old one, which is freed at once; otherwise every look would
        // leave one behind.
        Draw::Free(std::exchange(view->picture, Draw::Make(seen)));
        if (std::string text = ReadQrCode(seen); !text.empty()) {
            onDecoded(std::move(text));
            co_return Stop();
        }
        co_await RealSeconds(kBetweenLooks);
    }
}
