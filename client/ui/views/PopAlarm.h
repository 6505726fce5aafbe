#pragma once

#include "client/ui/framework/CompGUIPop.h"

/// Asks whether something shall be done.
class PopAlarm : public CompGUIPop {
public:
    void Show(std::string caption, std::string contentText, Callback<> onComfirm);
};
