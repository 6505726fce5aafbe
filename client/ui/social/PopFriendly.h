#pragma once

#include "client/ui/framework/Screen.h"

class CompGUIStateGroup;
class CompGUITabGroup;
struct PlayerCardData;

/// Each heart fills with the points towards a level of friendship, after the one before it.
void UpdateHearts(const std::vector<Ref<Image>>& hearts, int32_t point);

/// The card of a friend: how close he is, and what each level of the friendship brings. Its window shows it.
class PopFriendly : public Component {
public:
    void Show(const PlayerCardData& player, int32_t point, int32_t lv);

private:
    void OnClickTab(int32_t index);
    void OnClickClose() { Object().SetActive(false); }

    std::vector<Ref<Image>> hearts;
    Ref<RawImage> thumb;
    Ref<Image> frame, contury;
    Ref<Label> nickText, rankText, starRoadText;
    Ref<CompGUITabGroup> tapGroup;      // a level each, from the first on
    Ref<CompGUIStateGroup> stateGroup;  // Completed, Progress
    Ref<Label> friendNameText, effect1Text, effect2Text;
    int32_t _lv = 0;

    FIELDS(PopFriendly, hearts, thumb, frame, contury, nickText, rankText, starRoadText, tapGroup, stateGroup,
           friendNameText, effect1Text, effect2Text);
    ACTIONS(PopFriendly, OnClickTab, OnClickClose);
};
