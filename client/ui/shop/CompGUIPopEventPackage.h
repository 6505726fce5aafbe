#pragma once

#include "client/ui/framework/CompGUIPop.h"
#include "engine/values/DateTime.h"

/// Packages that are on sale for a while. Newcomers and those who come back have popups of their own.
class CompGUIPopEventPackage : public CompGUIPop {
public:
    /// `category` names that of the products; another text stands for the event shop's.
    void Init(std::string_view category, DateTime resetTime);

    FIELDS(CompGUIPopEventPackage);
};
