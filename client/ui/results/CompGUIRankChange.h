#pragma once

#include "client/net/records/Profile.h"
#include "engine/Component.h"

class Animator;
class CompGUIUserProfileItem;
class Label;

/// Tells the player that he has overtaken another one in the campaign's ranking.
class CompGUIRankChange : public Component {
public:
    /// A rank of 0 was none. It begins anew when it is still to be seen.
    void Show(const Profile& overtaken, int32_t rankBefore, int32_t rankNow);

private:
    Routine CR_Show(Profile overtaken, int32_t rankBefore, int32_t rankNow);

    Ref<Animator> animator;  // with the clips RankUp_1 and RankUp_2
    Ref<Label> beforeRankText, afterRankText;
    Ref<CompGUIUserProfileItem> myProfileItem, beforeRankerProfileItem;

    FIELDS(CompGUIRankChange, animator, beforeRankText, afterRankText, myProfileItem, beforeRankerProfileItem);
};
