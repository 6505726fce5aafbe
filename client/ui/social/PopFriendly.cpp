/*
 * Shows a friend's card and lets the tabs tell what the levels of friendship bring. Show draws the
 * player, fills the hearts from the points and keeps the level in _lv; a tap on a tab then
 * compares its index with _lv and writes that level's texts. Hearts and tabs read the same short
 * list of levels, sorted by lv, so their indexes agree.
 */
#include "client/ui/social/PopFriendly.h"

#include <algorithm>

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/Util/Game/RankColor.h"
#include "client/data/tables/people/SubTable_FriendLevel.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/social/PlayerCardData.h"

COMPONENT(PopFriendly);

static constexpr size_t kMostLevels = 4;

/// Those above 0, in their order.
static std::vector<const SubTableItem_FriendLevel*> FriendLevels() {
    auto levels = Tables().Get<SubTable_FriendLevel>().SortedBy(&SubTableItem_FriendLevel::lv);
    std::erase_if(levels, [](const SubTableItem_FriendLevel* level) { return level->lv <= 0; });
    levels.resize(std::min(levels.size(), kMostLevels));
    return levels;
}

void UpdateHearts(const std::vector<Ref<Image>>& hearts, int32_t point) {
    const auto levels = FriendLevels();
    int32_t reached = 0;
    for (size_t i = 0; i < hearts.size(); ++i) {
        const int32_t needed = i < levels.size() ? levels[i]->needPoint : 0;
        // With levels that need 10 and 30 points, 15 points fill the first heart and a quarter of
        // the second: (15 - 10) / (30 - 10). A need that is not above the one before counts from
        // 0, which keeps the divisor above 0.
        const int32_t from = reached < needed ? reached : 0;
        hearts[i]->fill = needed > 0 ? std::clamp(float(point - from) / float(needed - from), 0.f, 1.f) : 0;
        reached = needed;
    }
}

void PopFriendly::Show(const PlayerCardData& player, int32_t point, int32_t lv) {
    thumb->ShowNamed(player.thumbSpr);
    if (player.thumbPhoto) thumb->picture = player.thumbPhoto;
    Draw(frame, player.frameSpr);
    Draw(contury, player.conturySpr);
    Write(nickText, player.nick);
    Write(rankText, player.rankStr);
    RankColor::Apply(rankText, player.rank);
    Write(starRoadText, FormatValue(player.starRoad, "n0"));
    Object().SetActive(true);
    UpdateHearts(hearts, point);
    _lv = lv;
    tapGroup->Select_Tab(std::max(lv - 1, 0));
}

void PopFriendly::OnClickTab(int32_t index) {
    const auto levels = FriendLevels();
    if (levels.empty()) return;
    // Tab 0 is level 1: at _lv 2, tabs 0 and 1 are completed and tab 2 is in progress.
    Apply(stateGroup, index < _lv ? "Completed" : "Progress");
    const SubTableItem_FriendLevel& level = *levels[std::min(size_t(index), levels.size() - 1)];
    Write(friendNameText, Text(level.friendNameString));
    Write(effect1Text, Text(StringId::Str_UI_FriendLevel_SendItem, level.sendItemIdCount));
    Write(effect2Text, Text(StringId::Str_UI_FriendLevel_HelperPanelty, level.helperPenalty));
}
