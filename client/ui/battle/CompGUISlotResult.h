#pragma once

#include "engine/Component.h"

struct ResRunSlot;

/// The banner that says what a spin of the slot machine has brought.
class CompGUISlotResult : public Component {
public:
    void Show(const ResRunSlot& response, int32_t multiPle);
    void Show(int32_t notiType, std::string desc, float duration);
};
