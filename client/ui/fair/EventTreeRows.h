#pragma once

#include "client/net/commands/EventCommands.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class CompGUIScrollPooling;
class CompGUI_ItemGroup;
class CompGUIUserProfileItem;
class Image;
class Label;
struct SubTableItem_EventSchedule;

/// A line of the tree's ranking.
class CompGUITreeRankItem : public Component {
public:
    /// A group below thirty players wins a share of the prizes.
    void Set(int32_t eventId, const EventRaceRankerInfo& item, const std::optional<Profile>& profile, int32_t groupCnt);

private:
    Ref<CompGUI_ItemGroup> itemGroup;
    Ref<CompGUIUserProfileItem> profileItem;
    Ref<Label> rankingText, nameText, scoreText;
    Ref<Image> rankImage;  // the medals of the first three take the place of the number
    std::vector<std::string> rankSprites;

    FIELDS(CompGUITreeRankItem, rankImage, rankSprites, itemGroup, profileItem, rankingText, nameText, scoreText);
};

/// The seasons of the tree.
class EventTreeSchedulePopup : public Component, public HasLayoutRole {
public:
    LayoutRole RoleInLayout() const override { return LayoutRole::Nothing; }
    void Show(const SubTableItem_EventSchedule& currentSeason);

private:
    void OnClickClose();

    Ref<CompGUIScrollPooling> itemGroup;

    FIELDS(EventTreeSchedulePopup, itemGroup);
    ACTIONS(EventTreeSchedulePopup, OnClickClose);
};
