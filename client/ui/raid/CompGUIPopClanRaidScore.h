#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/ui/framework/Screen.h"

class CompGUITabGroup;
class CompGUI_Item;
struct SubTableItem_ClanBossClanTier;
struct SubTableItem_ClanBossSoloTier;

/// A tier: its trophy, what it takes, and what it brings.
class ClanRaidScoreItem : public Component, public HasLayoutRole {
public:
    void SetSoloTier(const SubTableItem_ClanBossSoloTier* tier);
    void SetClanTier(const SubTableItem_ClanBossClanTier* tier);

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    void Show(std::string_view tier, std::string need, std::vector<ItemInfo> rewards) const;

    Ref<Image> imgTier;
    Ref<Label> tierNameText, needPointText;
    std::vector<Ref<CompGUI_Item>> rewardItemList;

    FIELDS(ClanRaidScoreItem, imgTier, tierNameText, needPointText, rewardItemList);
};

/// The tiers of the clan's raid, the highest first: those of players, and those of clans.
class CompGUIPopClanRaidScore : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopClanRaidScore;

    void Open() override;

private:
    enum TabType { SoloTier, ClanTier };

    void OnTabSelected(int32_t index);

    Ref<CompGUITabGroup> tabGroup;
    Ref<CompGUIScrollPooling> scrollView;
    Ref<Label> notice;  // what decides the tier

    TabType tabType = SoloTier;

    FIELDS(CompGUIPopClanRaidScore, tabGroup, scrollView, notice);
    ACTIONS(CompGUIPopClanRaidScore, OnTabSelected);
};
