#pragma once

#include "engine/Component.h"

/// The buttons around the main battle.
class CompBattleUIMenu : public Component {
public:
    /// Empty unless the main mode's battle runs.
    static Ref<CompBattleUIMenu> OfMainMode();
    /// Shows the offers that run for a while.
    void OpenLimitShop();

    FIELDS(CompBattleUIMenu);
};
