#pragma once

#include "client/ui/framework/widgets/CompGUIToolTipItem.h"

/// With two texts of the string table, at once.
class CompGUIToolTipItemString : public ToolTipTrigger {
public:
    std::string nameId, descId;

    void OnPointerDown(const Pointer&) override;

    FIELDS(CompGUIToolTipItemString, nameId, descId);
};
