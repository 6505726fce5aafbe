#pragma once

#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class CompGUICharIcon;
class CompGUIStateGroup;
class DataCharacter;

/// One dragon in the book.
class CompGUIPop_CharBookItem : public Component, public HasLayoutRole {
public:
    Ref<const DataCharacter> dataCharacter;

    void Refresh();

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }

private:
    Ref<CompGUICharIcon> charIcon;
    Ref<CompGUIStateGroup> hasStateGroup;  // Has, None: whether the player owns its line

    FIELDS(CompGUIPop_CharBookItem, charIcon, hasStateGroup);
};
