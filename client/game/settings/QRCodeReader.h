#pragma once

#include "engine/Component.h"

class Button;
class RawImage;

/// Shows what the camera sees until there is a code in it.
class QRCodeReader : public Component {
public:
    Callback<std::string> onDecoded;  // once for each Play

    void Play();
    void Stop();

    void OnAwake() override;
    void OnDisable() override;

private:
    Routine CR_Watch();

    Ref<RawImage> view;
    Ref<GameObject> blind;  // seen while there is no picture
    Ref<GameObject> aim;    // and this while there is one
    Ref<Button> closeButton;

    FIELDS(QRCodeReader, view, blind, aim, closeButton);
};
