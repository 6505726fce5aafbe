#pragma once

#include "client/DOduradira/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

/// The popup in which the player changes his settings.
class CompGUISetting : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::Setting;

    /// For the title, where nobody is logged in.
    void HideSupportTab();

    FIELDS(CompGUISetting);
};
