/*
 * Holds the texts of a screen that explains permissions: one general text and two lists of units.
 */
#pragma once

#include "engine/base/Fields.h"

// Counts from Camera = 1 to IDFA = 10. Other stands apart at 99999, and is what a unit has until
// it is given another.
enum class PermissionViewPermissionCategory {
    Camera = 1,
    Contacts,
    Location,
    Microphone,
    Phone,
    Photo,
    Push,
    Storage,
    Common,
    IDFA,
    Other = 99999
};

struct PermissionViewUnitData {
    std::string title, contents, nativePermissionName;
    PermissionViewPermissionCategory permissionCategory = PermissionViewPermissionCategory::Other;

    FIELDS(PermissionViewUnitData, title, contents, nativePermissionName, permissionCategory);
};

/// What the SDK's screen says that explains the permissions.
struct PermissionViewData {
    std::string contents;
    std::vector<PermissionViewUnitData> permissions, commons;

    FIELDS(PermissionViewData, contents, permissions, commons);
};
