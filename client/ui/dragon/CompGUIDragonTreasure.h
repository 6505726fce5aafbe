#pragma once

#include "client/ui/dragon/CompGUIDragonDetailBasic.h"

/// The treasure that belongs to a dragon, and its levels.
class CompGUIDragonTreasure : public CompGUIDragonDetailBasic {
public:
    DragonDock DockType() const override { return DragonDock::Treasure; }
    void Set() override;
    void CloseDetailPanel();

    FIELDS(CompGUIDragonTreasure);
};
