/*
 * Lets the player choose food for a dragon's friendship and previews what it would bring.
 * InitFriendshipPop comes first: it settles which friendship is shown and clears earlier choices.
 * The plus and minus buttons change the choice through Choose, which keeps selectCount and
 * addPoint in step, and then redraw everything. OnFrame moves two bars, one at the points already
 * held and one at these plus the chosen food.
 */
#include "client/reserve/screens/CompGUIPop_Friendship.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/data/player/account/SubPlayerData_Friendship.h"
#include "client/data/player/actions/Actions_Character.h"
#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Friendship.h"
#include "client/game/main/JAction.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/LookHelpers.h"
#include "engine/math/Scalars.h"

COMPONENT(CompGUIPop_Friendship_Item_FeedAsset);
COMPONENT(CompGUIPop_Friendship_Item_RewardAsset);
COMPONENT(CompGUIPop_Friendship);

namespace {

using Friendship = CompGUIPop_Friendship;

/// What foods are for, in the order of a row's list.
enum class FriendshipFoodType { Common, Neutral, Fire, Water, Tree, Length };
// ShowFoods compares these names with the dragon's mainAttributeId, so their spelling matters as
// much as their order.
NAMES(FriendshipFoodType, Common, Neutral, Fire, Water, Tree, Length);

const SubPlayerData_Friendship& Friendships() { return MyPlayerData().Get<SubPlayerData_Friendship>(); }

}  // namespace

// Food

void CompGUIPop_Friendship_Item_FeedAsset::Set(std::string_view assetId, bool isFavourite) {
    id = assetId;
    stateGroup->Apply(isFavourite ? "Mine" : "Other");
    // selectCount is not changed here, so the choice survives each redraw.
    Show(selectedObj, selectCount > 0);
    selectText->text = FormatValue(selectCount);
    // The whole stock, without subtracting what is chosen.
    haveText->text = FormatValue(MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(id));
    assetItem->SetAndRefresh(MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(id));
}

// Gifts

void CompGUIPop_Friendship_Item_RewardAsset::ShowGift(bool isShown) {
    Show(iconObject, isShown);
    Show(optionalObject, isShown);
    Show(tipButtonObject, isShown);
    Show(noneIconObject, !isShown);
}

void CompGUIPop_Friendship_Item_RewardAsset::Set(std::string_view assetId, int32_t count, bool isTaken,
                                                 bool isReached) {
    ShowGift(true);
    Show(alreadyGotObject, isTaken);
    // Marks a gift that can be collected: its grade is reached and it has not been taken.
    Show(getNotiObject, !isTaken && isReached);
    assetItem->SetAndRefresh(assetId, count);
}

void CompGUIPop_Friendship_Item_RewardAsset::SetNone() {
    ShowGift(false);
    // ShowGift leaves these two alone, so marks from an earlier gift have to be hidden here.
    Hide(alreadyGotObject, getNotiObject);
}

// The popup

void Friendship::InitFriendshipPop(const DataCharacter& dragon, const Ref<CompGUIWindow_DragonDetailNew>& window) {
    dataCharacter = dragon;
    dragonDetail = window;
    // An id set on the popup takes precedence over the dragon's own evolution set.
    _shownId = friendshipId.empty() ? std::string(dragon.CharSubTableItem().evolutionSetId) : friendshipId;
    ActionItem_Friendship_Init init;
    JAction::Run(init);
    const FriendshipInfo info = Friendships().Get_FriendshipInfo(_shownId);
    // The drawing methods use the table row without a check, so the popup closes before any of
    // them runs.
    if (!info.subTableItem_Friendship) return Object().SetActive(false);
    Show(progressBarLockObject, !info.subTableItem_Friendship->hasSkin);
    const float now = Get_TargetPrevAmount(0);
    // Start and end are equal, so both bars stand at the present points without moving.
    progressInfo = progressPrevInfo = {Time::Game(), now, now};
    for (const auto& feed : feedAssetList) feed->selectCount = 0;
    // addPoint is the sum over the chosen food, so it must be cleared together with the counts.
    addPoint = 0;
    ShowFriendshipPop();
}

FriendshipGradeInfo Friendship::GradeWith(int32_t added) const {
    // Without a record the points start from 0.
    const auto* record = Friendships().Get_FriendshipInfo(_shownId).dataFriendship;
    return Friendships().Get_FriendshipGradeInfo(_shownId, (record ? record->point : 0) + added);
}

// Turns a grade into a position on the bar, where the division lines bound equal sections. Six
// lines make sections of 0.2, so grade 2 with 30 of 60 points gives 0.4 + 0.1 = 0.5. The result
// stops at the last grade, which is 0.8 if that is 4. Fewer than two lines give 0.
Friendship::TargetAmountInfo Friendship::Get_TargetAmountInfo(const FriendshipGradeInfo& grade) const {
    const float section = divisionLineList.size() > 1 ? 1 / float(divisionLineList.size() - 1) : 0;
    const float start = section * float(grade.grade), limit = section * float(grade.lastGrade);
    const float within = grade.gradePoint > 0 ? float(grade.curPoint) / float(grade.gradePoint) : 0;
    return {limit, std::clamp(start + within * section, 0.f, limit)};
}

float Friendship::Get_TargetPrevAmount(int32_t added) const { return Get_TargetAmountInfo(GradeWith(added)).result; }

void Friendship::ShowFriendshipPop() {
    const FriendshipGradeInfo now = GradeWith(0);
    ShowGauge(now, GradeWith(addPoint));
    ShowRewards(now);
    ShowFoods();
}

void Friendship::ShowGauge(const FriendshipGradeInfo& now, const FriendshipGradeInfo& after) {
    // The numbers show the grade after the chosen food, whereas the lines below light up for
    // points already held.
    gradePointText->text = FormatValue(after.grade);
    curPointText->text = FormatValue(after.curPoint);
    maxPointText->text = FormatValue(after.gradePoint);
    addPointText->text = Format("+ {0}", {addPoint});
    for (size_t i = 0; i < divisionLineList.size(); ++i) {
        const bool isReached = int32_t(i) <= now.grade && (i > 0 || now.curPoint != 0);
        divisionLineList[i]->Apply(isReached ? "Active" : "Inactive");
    }
    // Has to follow the loop, which would overwrite the state of the last line.
    if (progressBarLockObject->IsActive() && !divisionLineList.empty()) divisionLineList.back()->Apply("Lock");
}

void Friendship::ShowRewards(const FriendshipGradeInfo& now) {
    const FriendshipInfo info = Friendships().Get_FriendshipInfo(_shownId);
    const auto& gifts = info.subTableItem_Friendship->rewardList;
    for (size_t i = 0; i < rewardAssetList.size(); ++i) {
        if (i < gifts.size()) {
            // The taken list may be shorter than the gifts; those beyond its end count as not
            // taken. The record itself has to exist by now.
            const auto& taken = info.dataFriendship->takenRewardList;
            // Gift i belongs to grade i + 1, so grade 2 has reached gifts 0 and 1.
            rewardAssetList[i]->Set(gifts[i].id, gifts[i].count, i < taken.size() && taken[i], int32_t(i) < now.grade);
        } else {
            rewardAssetList[i]->SetNone();
        }
    }
}

void Friendship::ShowFoods() {
    const auto& foods = Friendships().Get_FriendshipInfo(_shownId).subTableItem_Friendship->feedList;
    const std::string_view element = dataCharacter->CharSubTableItem().mainAttributeId;
    Fill(feedAssetList, foods,
         [&](CompGUIPop_Friendship_Item_FeedAsset& row, const FriendshipFeedInfo& food, int32_t index) {
             // The position in the list decides the kind of food: index 2 is Fire, the favourite
             // of a dragon whose attribute is Fire.
             row.Set(food.id, NameOf(FriendshipFoodType(index)) == element);
         });
}

void Friendship::OnFeedAssetPlusButtonClicked(Ref<CompGUIPop_Friendship_Item_FeedAsset> feed) {
    const int64_t owned = MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(feed->Id());
    // Also refuses when the whole stock is already chosen.
    if (owned < 1 || feed->selectCount >= owned) {
        SayNotEnough(feed->Id());
    } else if (Get_TargetAmountInfo(GradeWith(0)).limit <= progressPrevInfo.endAmount) {
        Toast(Text(StringId::Str_UI_DragonDetailPopFriendship_FailMsgFriendshipPointMax), ToastLook::Fail);
    } else {
        Choose(*feed, 1);
    }
    ShowFriendshipPop();
}

void Friendship::OnFeedAssetMinousButtonClicked(Ref<CompGUIPop_Friendship_Item_FeedAsset> feed) {
    // Keeps the count from falling below 0.
    if (feed->selectCount > 0) Choose(*feed, -1);
    ShowFriendshipPop();
}

void Friendship::Choose(CompGUIPop_Friendship_Item_FeedAsset& feed, int32_t count) {
    const auto& foods = Friendships().Get_FriendshipInfo(_shownId).subTableItem_Friendship->feedList;
    const auto food = std::ranges::find(foods, feed.Id(), &FriendshipFeedInfo::id);
    // A food that is not in the list changes neither the count nor the points.
    if (food == foods.end()) return;
    feed.selectCount += count;
    // Works in both directions: three times a food of 20 points gives 60, and taking one back
    // leaves 40.
    addPoint += count * food->point;
    // Starts from where the bar is now, so that a press during the movement does not make it jump.
    progressPrevInfo = {Time::Game(), progressBarPrevImage->NormalizedValue(), Get_TargetPrevAmount(addPoint)};
}

void Friendship::OnFrame() {
    UpdateProgressBar(progressBarImage, progressInfo, progressBarIncreaseTime);
    UpdateProgressBar(progressBarPrevImage, progressPrevInfo, progressBarPrevIncreaseTime);
}

void Friendship::UpdateProgressBar(const Ref<JGuiCircleSlider>& bar, const ProgressInfo& info, float increaseTime) {
    // The share of the time that has passed. A quarter of a second into half a second gives 0.5,
    // so a bar going from 0.2 to 0.6 stands at 0.4. A time of 0 puts it at its end at once.
    const float share = increaseTime > 0 ? float((Time::Game() - info.startTime) / increaseTime) : 1;
    bar->SetNormalizedValue(Lerp(info.startAmount, info.endAmount, share));
}
