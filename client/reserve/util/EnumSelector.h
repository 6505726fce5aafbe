#pragma once

#include "engine/objects/GameObject.h"

/// A value of an enumeration that a template chooses by its name.
struct EnumSelector {
    int32_t enumValue = 0;
    Ref<GameObject> engineObject;
    std::string enumTypeName;  // "ModeId", also with a namespace before it
    int32_t menuIndex = 0;

    /// Null unless it is one of those that the source lists.
    const EnumNames* Get_EnumType() const;

    FIELDS(EnumSelector, enumValue, engineObject, enumTypeName, menuIndex);
};
