// Cells of daily gifts that show what their templates say.

#include "client/game/motion/JPlayableMono.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUIRemainTime.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

namespace {

// These names are passed to the state group as text, so the spelling, RewardTaked included, has to
// match the states in the template.
enum class DayState { Normal, Checked, RewardTaked };
NAMES(DayState, Normal, Checked, RewardTaked);

/// A day of a calendar.
class CompGUIAttendanceItem : public Component {
public:
    void OnEnable() override { Refresh(); }
    // Copies the cell's own fields into its widgets. None of these is checked, so a template has
    // to supply them all.
    void Refresh() {
        // The number goes into the {0} of the format: day 1 with the default format reads "1일차".
        dayText->text = Format(dayNumFormat, {dayNum});
        rewardIconImage->picture = rewardIconSprite;
        rewardNameText->text = rewardName;
        rewardCountText->text = Format(rewardCountFormat, {rewardCount});
        // NameOf turns the enum value into the name given in NAMES, which picks the state to
        // apply.
        stateGroup->Apply(NameOf(stateType));
    }
    // Plays the effects and nothing more; stateType stays as it is. An empty list is fine, but its
    // entries must not be null.
    void PlayTakeEffect() {
        for (const auto& playable : takeRewardPlayableMonoArray) playable->Play();
    }

private:
    Ref<Label> dayText, rewardNameText, rewardCountText;
    Ref<Image> rewardIconImage;
    Ref<CompGUIStateGroup> stateGroup;
    std::vector<Ref<JPlayableMono>> takeRewardPlayableMonoArray;
    // From here on come the values a template fills in; the defaults stand until it does.
    int32_t dayNum = 1;
    std::string dayNumFormat = "{0}일차", rewardIconSprite, rewardName = "보상 이름";
    int64_t rewardCount = 1000;
    std::string rewardCountFormat = "x {0:n0}";
    DayState stateType = {};

    FIELDS(CompGUIAttendanceItem, dayText, rewardIconImage, rewardNameText, rewardCountText, stateGroup,
           takeRewardPlayableMonoArray, dayNum, dayNumFormat, rewardIconSprite, rewardName, rewardCount,
           rewardCountFormat, stateType);
    ACTIONS(CompGUIAttendanceItem, PlayTakeEffect);
};
COMPONENT(CompGUIAttendanceItem);

// Holds the rewards for logging in, in two lists that share one kind of row. It has no methods, so
// what it shows comes from its template and from its child components.
struct CompGUILoginRewardGroup : Component {
    // One reward: its button, count, state, asset and the time that remains.
    struct RewardItem {
        Ref<Button> button;
        Ref<Label> countText;
        Ref<CompGUIStateGroup> compState;
        Ref<CompGUIAssetItem> compAsset;
        Ref<CompGUIRemainTime> compRemainTime;
        FIELDS(RewardItem, button, countText, compState, compAsset, compRemainTime);
    };

    Ref<Label> eventText;
    std::vector<RewardItem> normalRewardItemList, flatRateRewardItemList;
    FIELDS(CompGUILoginRewardGroup, eventText, normalRewardItemList, flatRateRewardItemList);
};
COMPONENT(CompGUILoginRewardGroup);

}  // namespace
