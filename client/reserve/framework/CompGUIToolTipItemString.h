#pragma once

#include "client/ui/framework/widgets/CompGUIToolTipItem.h"

/// Opens the tooltip at once, with two texts of the string table.
class CompGUIToolTipItemString : public ToolTipTrigger {
public:
    std::string nameId, descId;

    void OnPointerDown(const Pointer&) override;

    FIELDS(CompGUIToolTipItemString, nameId, descId);
};
