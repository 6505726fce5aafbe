/*
 * Presents the rewards of a cleared stage as a timed sequence. Set fills one element per category
 * and leaves the elements and their rewards hidden; Show then starts the routine that uncovers
 * them. The routine shows the titles, calls Reveal for one column after another, waits, fades the
 * popup out and deactivates it. Set therefore has to come before Show.
 */
#include "client/reserve/screens/CompGUIPopCategoryReward.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Text.h"
#include "client/game/motion/JUI_CanvasGroupAlphaAnimation.h"
#include "client/reserve/screens/CompGUIGetReturnReward.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "engine/canvas/Canvas.h"

COMPONENT(CompGUICategoryRewardItem);
COMPONENT(CompGUIPopCategoryReward);

namespace {

// Looks among inactive objects too, because Set hides an element before it searches inside it.
Ref<CompElementGroup> RewardsIn(const GameObject& category) {
    return category.GetComponentInChildren<CompElementGroup>(Search::AlsoInactive);
}

}  // namespace

void CompGUIPopCategoryReward::Set(std::vector<Category> categoryList, int32_t currentStageNum) {
    const auto elements = compCategoryElementGroup->Get_Element_List(int32_t(categoryList.size()), false, true);
    for (size_t i = 0; i < elements.size(); ++i) {
        const Category& category = categoryList[i];
        const std::string_view kind = NameOf(category.categoryKind);
        Hide(elements[i]);
        Apply(elements[i]->GetComponentInChildren<CompGUIStateGroup>(Search::AlsoInactive), kind);
        // FirstClear keeps the text that its element already has. Bonus and Special share the
        // bonus text.
        if (category.categoryKind != CategoryType::FirstClear) {
            const bool isNormal = category.categoryKind == CategoryType::Normal;
            Write(elements[i]->GetComponentInChildren<Label>(Search::AlsoInactive),
                  Text(isNormal ? StringId::Str_BattlePopup_StepClearRewardText : StringId::Str_BattlePopup_BonusClear,
                       currentStageNum));
        }
        const auto rewards =
            RewardsIn(*elements[i])
                ->Get_Element_List<CompGUICategoryRewardItem>(int32_t(category.assetList.size()), false, true);
        for (size_t j = 0; j < rewards.size(); ++j) {
            Hide(rewards[j]);
            Apply(rewards[j]->compStateGroup, kind);
            rewards[j]->compAssetItem->SetAndRefresh(category.assetList[j]);
        }
    }
}

void CompGUIPopCategoryReward::Show() {
    Object().SetActive(true);
    // Makes the popup opaque again after an earlier fade.
    canvasGroup->alpha = 1;
    // A routine still running would go on revealing, and would fade and close the popup under the
    // new one.
    _playCoroutine.Stop();
    _playCoroutine = StartRoutine(CR_Play());
}

Routine CompGUIPopCategoryReward::CR_Play() {
    if (compGuiGetReturnReward) {
        co_await Seconds(assetDropStartInterval);
        compGuiGetReturnReward->Play();
    }
    co_await Seconds(titleStartTime);
    ::Show(compCategoryElementGroup->Get_Element_List(true));
    // Both times count from the same start, so just the difference is waited: 0.6 - 0.3 = 0.3
    // seconds with the default values.
    co_await Seconds(assetStartTime - titleStartTime);
    for (int32_t column = 0; Reveal(column); ++column) co_await Seconds(assetStartInterval);
    // Counts from the end of the columns. By default that is 3 - 0.3 - 0.6 = 2.1 seconds, so more
    // columns make the whole sequence longer.
    co_await Seconds(totalMaintainTime - titleStartTime - assetStartTime);
    compJUICanvasGroupAlphaAnimation->Play();
    // Also ends when the animation no longer exists.
    co_await Until([fade = compJUICanvasGroupAlphaAnimation] { return !fade || !fade->IsPlaying(); });
    Object().SetActive(false);
}

/// False when no category has so many.
bool CompGUIPopCategoryReward::Reveal(int32_t column) const {
    bool hasAny = false;
    for (const auto& category : compCategoryElementGroup->Get_Element_List(false)) {
        const auto rewards = RewardsIn(*category)->Get_Element_List(true);
        // A shorter category is passed over while longer ones go on. With 3 and 1 rewards, column
        // 0 shows two, columns 1 and 2 show one each, and column 3 ends the sequence.
        if (column >= std::ssize(rewards)) continue;
        ::Show(rewards[size_t(column)]);
        hasAny = true;
    }
    return hasAny;
}
