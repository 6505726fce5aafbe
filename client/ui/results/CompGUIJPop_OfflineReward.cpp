/*
 * Presents what was gathered during the player's absence and plays the opening of the box. Show
 * sets up prizes, time, keeper, box and sleeping team. One tap then starts a chain: the keeper
 * swings, his "attack" event starts CR_OpenBoxAnimation, and that routine bursts the box, wakes
 * the team and closes the popup. _isClicked keeps the chain from being started twice.
 */
#include "client/ui/results/CompGUIJPop_OfflineReward.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/ui/framework/Show.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/Widgets.h"

COMPONENT(CompGUIJPop_OfflineReward);

namespace {

// In seconds, one after the other: the popup closes about 1.51 seconds after the blow.
constexpr double kUntilBurst = 0.01, kBurst = 1.5;
constexpr size_t kLargePrizes = 3;  // so many have room beside each other
constexpr float kSmallPrize = 0.62f;

}  // namespace

void CompGUIJPop_OfflineReward::OnAwake() {
    CompGUIPop::OnAwake();
    ::Hide(goldFX);
    getRewardButton->onClick.Add(this, &CompGUIJPop_OfflineReward::OnClickGetReward);
}

void CompGUIJPop_OfflineReward::OnEnable() {
    CompGUIPop::OnEnable();
    ::Hide(hitFX);
    // Without this reset a popup that is used again would ignore the tap, as the flag stays set
    // after the first one.
    _isClicked = false;
}

void CompGUIJPop_OfflineReward::Show(TimeSpan gapTime, std::vector<ItemInfo> offlineReward) {
    ::Hide(goldFX, hitFX);
    _isClicked = false;
    // The size has to be read before the list is moved away in the next step. Three prizes keep
    // their full size; a fourth shrinks the whole group to 0.62.
    assetItemGroup->Object().SetLocalScale(Vector3::kOne * (offlineReward.size() > kLargePrizes ? kSmallPrize : 1));
    assetItemGroup->Set(std::move(offlineReward));
    const int32_t limit = Tables().Get_ConfigInt(ConfigId::OfflineRewardTimeLimit);
    ::Show(longest, gapTime.TotalMinutes() >= limit);
    // As designed: the same figure is in minutes for what he earns.
    const TimeSpan shown = std::min(gapTime, TimeSpan::FromHours(limit));
    offlineGapTimeText->text =
        Text(StringId::Str_Popup_OfflineReward_OfflineTime, shown.Hours(), shown.Minutes(), shown.Seconds());
    const DataGoddessCloth* outfit = MyPlayerData().Get<SubPlayerData_GoddessCloth>().DressedDataCloth();
    if (outfit) modelPrefab->Init(outfit->SubTableItem->prefabPath, {}, Vector3::kOne, "idle");
    // CR_OpenBoxAnimation leaves the box in its looping "open" clip, so a box shown again has to
    // be put back.
    boxAnimation->Play("idle");
    ShowTeam();
}

void CompGUIJPop_OfflineReward::ShowTeam() const {
    // Without a preset the list is empty, and all places are hidden.
    const auto preset = MyPlayerData().Get<SubPlayerData_Character>().CurrentDataTeamPresetFromMode();
    const auto dragons = preset ? preset->Get_DataCharacter_List() : std::vector<const DataCharacter*>();
    // The loop runs over the places, not the dragons. With 5 places and 3 dragons, those at index
    // 3 and 4 are hidden; dragons beyond the last place aren't shown.
    for (size_t i = 0; i < team.size(); ++i) {
        ::Show(team[i], i < dragons.size());
        if (i < dragons.size())
            team[i]->Init(dragons[i]->CharSubTableItem().HighModelResourcePath(), {}, team[i]->localScale, "sleep");
    }
}

void CompGUIJPop_OfflineReward::OnClickGetReward() {
    // The exchange returns the old value: false for the first tap, which goes on, and true for
    // later ones, which end here.
    if (std::exchange(_isClicked, true)) return;
    // The box isn't opened here but in OnModelEvent, so that it bursts when the hammer lands and
    // not at the tap.
    modelPrefab->Play_Animations({"i_hammer", "i_idle"}, {this, &CompGUIJPop_OfflineReward::OnModelEvent});
}

void CompGUIJPop_OfflineReward::OnModelEvent(std::string_view event) {
    // The model can report other events of its clips; only the blow may open the box.
    if (event != "attack") return;
    for (const int32_t sound : {SoundId::hammer, SoundId::chest_hit}) JAudio::Instance()->PlaySFX(sound);
    ::Show(hitFX);
    StartRoutine(CR_OpenBoxAnimation());
}

Routine CompGUIJPop_OfflineReward::CR_OpenBoxAnimation() {
    // The clip loops and isn't waited for. The two pauses below alone decide when the gold appears
    // and when the popup closes.
    boxAnimation->Play("open", {.loop = true});
    co_await Seconds(kUntilBurst);
    ::Show(goldFX);
    for (const Ref<CompGUI_Item>& item : assetItemGroup->Object().GetComponentsInChildren<CompGUI_Item>())
        item->CountUp();
    for (const Ref<JShow3DPrefab>& dragon : team) {
        // A place that was left without a dragon has no model to animate.
        if (dragon->MainGo()) dragon->Play_Animation("win");
    }
    co_await Seconds(kBurst);
    Close();
}
