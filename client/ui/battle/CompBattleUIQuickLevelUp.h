#pragma once

#include "engine/Component.h"

/// The team in a row, each with a button that raises its level.
class CompBattleUIQuickLevelUp : public Component {
public:
    bool IsShow() const;
    void Show();
    void Hide();
    void Toogle() { IsShow() ? Hide() : Show(); }
    void SettingDragonInfo();

    FIELDS(CompBattleUIQuickLevelUp);
};
