#pragma once

#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class Animator;

/// The banner that warns of a boss. It hides itself once its clips have led to the end of "CampaignBoss_Out", and does
/// not come back with what has hidden it.
class JPopBoss : public Component, public HasLayoutRole {
public:
    /// From its beginning, also while it is shown.
    void Show();

    void OnFrame() override;
    void OnDisable() override;
    LayoutRole RoleInLayout() const override { return LayoutRole::Nothing; }

private:
    Ref<Animator> animator;

    FIELDS(JPopBoss, animator);
};
