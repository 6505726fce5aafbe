#pragma once

#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"
#include "engine/values/BigInt.h"

class Label;

/// How a price in gems would be paid, free ones first: what the player has of each sort, and what would be left.
class CompGUIDevideAssetGem : public Component, public HasLayoutRole {
public:
    void Set(BigInt gemCount);
    void Refresh();

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    Ref<GameObject> go;  // shown once it has a price
    Ref<Label> freeHaveCountText, freeNeedCountText, paidHaveCountText, paidNeedCountText;
    BigInt _gemCount;

    FIELDS(CompGUIDevideAssetGem, go, freeHaveCountText, freeNeedCountText, paidHaveCountText, paidNeedCountText);
};
