/*
 * Declares a popup that fills its list on opening, and the line that shows one row of the clan
 * level table.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/Screen.h"

struct SubTableItem_ClanLevel;

/// The levels at which a clan's benefit changes.
class CompGUIPopClanDetail : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::ClanDetail;

    void Open() override;

private:
    Ref<CompGUIScrollPooling> levelList;

    FIELDS(CompGUIPopClanDetail, levelList);
};

/// One of them.
class ClanDetailLevelItem : public Component, public HasLayoutRole {
public:
    // Takes a row of the level table, which is read at once; the pointer isn't kept.
    void Set(const SubTableItem_ClanLevel* level);

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    Ref<Label> levelText, memberCntText;

    FIELDS(ClanDetailLevelItem, levelText, memberCntText);
};
