#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/net/records/RankingUserInfo.h"
#include "client/ui/framework/Screen.h"

class ClanCard;
class CompGUIStateGroup;
class CompGUITabGroup;
class CompGUIUserProfileItem;
class CompGUI_Item;
struct ClanRankerInfoDto;

/// A place in the raid's ranking, with what its tier will bring. Without points there is no tier.
class ClanRaidRankingItem : public Component, public HasLayoutRole {
public:
    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

protected:
    struct Place {
        int64_t rank = 0;
        std::string points;
        const ClanInfo* clan = nullptr;
        std::string_view tier;
        std::vector<ItemInfo> rewards;
        bool isMine = false;
    };
    void ShowPlace(Place place) const;

private:
    Ref<CompGUIStateGroup> stateGroup;  // Me, Other
    Ref<Image> rankImage;
    Ref<Label> rankText, scoreText;
    Ref<ClanCard> clanCard;
    Ref<Image> imgTier;
    std::vector<Ref<CompGUI_Item>> rewardItemList;
    std::vector<std::string> rankSprites;  // the medals of the first three

    FIELDS(ClanRaidRankingItem, stateGroup, rankImage, rankText, scoreText, clanCard, imgTier, rewardItemList,
           rankSprites);
};

class ClanRaidSoloRankingItem : public ClanRaidRankingItem {
public:
    void SetData(const RankingUserInfo& player);

private:
    Ref<CompGUIUserProfileItem> profile;

    FIELDS(ClanRaidSoloRankingItem, profile);
};

class ClanRaidClanRankingItem : public ClanRaidRankingItem {
public:
    void SetData(const ClanRankerInfoDto& clan);

    FIELDS(ClanRaidClanRankingItem);
};

/// Who stands where in this season of the clan's raid: players and clans, and the player's own line below.
class CompGUIPopClanRaidRanking : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopClanRaidRanking;

    void Open() override;

private:
    enum TabType { SoloTier, ClanTier };

    void OnTabSelected(int32_t index);

    Ref<CompGUITabGroup> tabGroup;
    Ref<CompGUIScrollPooling> soloScrollPooling, clanScrollPooling;
    Ref<ClanRaidSoloRankingItem> mySoloRankingItem;
    Ref<ClanRaidClanRankingItem> myClanTierRankingItem;

    TabType tabType = SoloTier;

    FIELDS(CompGUIPopClanRaidRanking, tabGroup, soloScrollPooling, clanScrollPooling, mySoloRankingItem,
           myClanTierRankingItem);
    ACTIONS(CompGUIPopClanRaidRanking, OnTabSelected);
};
