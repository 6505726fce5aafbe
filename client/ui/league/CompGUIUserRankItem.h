#pragma once

#include "client/net/records/RankingUserInfo.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class Button;
class ClanCard;
class CompGUIStateGroup;
class CompGUIUserProfileItem;
class Image;
class Label;

/// A line of a ranking: place, face, name, league and points. Any part but the face may be missing.
class CompGUIUserRankItem : public Component, public HasLayoutRole {
public:
    struct Data {
        std::string userName;
        std::optional<Profile> profile;
        int64_t totalUserCount = 0;
        int64_t rank = 0;  // below 1: none
        int64_t score = 0;
        bool hideDetailView = false;
        bool usingUperCase = false;  // beyond the first hundred it says among how many percent he is
        int64_t uid = 0;
        std::string worldId;

        static Data Of(const RankingUserInfo& player, int64_t totalUserCount);
        /// In percent; 0 for a ranking without players.
        float HighRankRatio() const;
    };

    Data data;  // shown by Refresh
    Callback<Data> OnClickDetailView;

    void Refresh();

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }
    void OnAwake() override;

private:
    void ShowRank() const;

    Ref<Image> rankImage;
    std::vector<std::string> rankSprites;  // the medals of the first three
    Ref<Label> rankText, uperClass, scoreText;
    Ref<CompGUIUserProfileItem> profileItem;
    Ref<Button> btnDetailView;
    Ref<CompGUIStateGroup> gradeStateGroup, rankingStateGroup;  // by league; by kind of ranking
    Ref<ClanCard> clanCard;

    FIELDS(CompGUIUserRankItem, rankImage, rankSprites, rankText, uperClass, scoreText, profileItem, btnDetailView,
           gradeStateGroup, rankingStateGroup, clanCard);
};
