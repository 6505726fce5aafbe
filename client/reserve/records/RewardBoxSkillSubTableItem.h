#pragma once

#include "client/data/tables/Table.h"

/// What the rows of a reward box's skills have in common.
struct RewardBoxSkillSubTableItem : SubTableItem {
    std::string_view id, strId_Name, strId_Desc, iconSpriteName;
    FIELDS(RewardBoxSkillSubTableItem, id, strId_Name, strId_Desc, iconSpriteName);
};
