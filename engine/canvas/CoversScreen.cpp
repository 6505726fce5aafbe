/*
 * Sets the object's place within its parent to the screen's rectangle as that parent measures it.
 */
#include "engine/canvas/CoversScreen.h"

COMPONENT(CoversScreen);

void CoversScreen::Arrange() {
    SetPlaceInParent(Object(), ScreenInParent(Object()));
    Object().isPlacedByHand = true;
}
