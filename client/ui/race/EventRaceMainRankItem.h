#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/net/commands/RaceCommands.h"
#include "engine/Component.h"

class CompGUI_ItemGroup;
class CompGUIScrollPooling;
class CompGUIUserProfileItem;
class Image;
class Label;

/// A line of the derby's ranking.
class EventRaceMainRankItem : public Component {
public:
    struct Data {
        int64_t rank = 0;
        std::string nick;
        int64_t point = 0;
        std::optional<Profile> profile;
        std::vector<ItemInfo> itemInfos;

        /// One without a profile is "-".
        static Data Of(const EventRaceRankerInfo& ranker, const std::vector<Profile>& profiles);
        static Data OfPlayer(const std::optional<EventRaceRankerInfo>& me);
    };

    /// An event's id adds what the places win.
    static void FillRanking(Ref<CompGUIScrollPooling> list, const ResEventRaceInfo& race, int64_t eventId = 0);

    Data data;
    Callback<Data> OnClickDetailView;

    void Set(Data shown);
    void Refresh();

private:
    Ref<CompGUIUserProfileItem> profileItem;
    Ref<Label> txtRank, txtNick, txtPoint;
    Ref<CompGUI_ItemGroup> itemGroup;
    Ref<Image> rankImage;  // the medals of the first three take the place of the number
    std::vector<std::string> rankSprites;

    FIELDS(EventRaceMainRankItem, rankImage, rankSprites, profileItem, txtRank, txtNick, txtPoint, itemGroup);
};
