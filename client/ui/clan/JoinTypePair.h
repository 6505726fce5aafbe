#pragma once

#include "client/game/settings/CompGUISettingToggleGroup.h"

/// How a clan takes new members, as two switches of which one is always on: at once, or when its leader accepts them.
struct JoinTypePair {
    void Show(bool isAutoJoin) const;

    Ref<CompGUISettingToggleGroup> autoJoinToggle, acceptJoinToggle;

    FIELDS(JoinTypePair, autoJoinToggle, acceptJoinToggle);
};
