#pragma once

#include "engine/Component.h"

struct Profile;

/// Tells the player that he has overtaken others.
class CompGUIRankChange : public Component {
public:
    void Show(const Profile& profile, int32_t rankBefore, int32_t rankNow);

    FIELDS(CompGUIRankChange);
};
