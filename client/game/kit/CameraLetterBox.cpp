/*
 * Fits the camera's viewport to full width and at most 16:9 height; a square screen gives 0.5625.
 */
#include "client/game/kit/CameraLetterBox.h"

#include "engine/input/Screen.h"
#include "engine/view/Camera.h"

COMPONENT(CameraLetterBox);

void CameraLetterBox::Set() {
    const Vector2 screen = Screen::Size();
    const float height = std::min(screen.x / screen.y * (9.f / 16), 1.f);
    GetComponent<Camera>()->viewport = {0, (1 - height) / 2, 1, height};
}
