// Small parts of the battle screens, each of which shows one fact of the battle or the player.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/PartyMember.h"
#include "client/battle/control/BattleListener.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/reserve/motion/UIAnimations.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/views/DataEvents.h"
#include "client/ui/views/ISet.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

namespace {

using HudWidget = BattleListener<BattleEventOrder::kInterface>;

// Needs a running battle: the controller and its Good side are dereferenced without a check here,
// so callers must test Instance() first, as OnLateFrame does.
const Ally& PlayersSide() { return *CompBattleController::Instance()->Get_Ally(AllyFlagsType::Good); }

/// All that the player's dragons have dealt.
class CompBattleUITotalDamage : public Component {
public:
    // Polls the members anew in every late frame instead of listening for hits, so there is no
    // running total to keep in step with the battle. Outside a battle it leaves the label as it
    // was.
    void OnLateFrame() override {
        if (!CompBattleController::Instance()) return;
        // Added up as double and cut to a whole number only once, at the end. Members with 10.6
        // and 10.6 give 21, where cutting each one first would give 20.
        double sum = 0;
        PlayersSide().ForEachMember([&sum](const PartyMember& member) { sum += member.totalRealDamage; });
        const auto damage = int64_t(sum);
        // The exchange stores the new total and hands back the old one, so the text is formatted
        // only in frames where the whole number has changed.
        if (std::exchange(_damage, damage) != damage) totalDamageText->text = FormatValue(damage, "N0");
    }

private:
    Ref<Label> totalDamageText;
    // With -1 a first total of 0 still counts as a change and gets written. Starting at 0 would
    // leave the template's text standing until the first damage.
    int64_t _damage = -1;
    FIELDS(CompBattleUITotalDamage, totalDamageText);
};
COMPONENT(CompBattleUITotalDamage);

// Shows the player's nickname, read from the player data when the battle awakes and again as each
// stage is set up.
class CompBattleUILevelInfo : public HudWidget,
                              public IBattleControllerEvent_OnAwake,
                              public IBattleControllerEvent_OnInitEveryStage {
    // Takes the same path as a new stage, so the name already stands there before the first stage
    // is set up.
    void OnBattleAwake() override { OnInitEveryStage(); }
    void OnInitEveryStage() override { userName->text = MyPlayerData().nickname; }

    Ref<Label> userName;
    FIELDS(CompBattleUILevelInfo, userName);
};
COMPONENT(CompBattleUILevelInfo);

/// Gold and gems, on objects with views of them.
class CompBattleUIAsset : public Component {
    // Binds each asset to its icon's object once, at awake. The label texts are left to the views
    // that sit on those objects.
    void OnAwake() override {
        const auto& assets = MyPlayerData().Get<SubPlayerData_Asset>();
        for (const auto& [icon, id] : {std::pair(goldIcon, std::string_view(AssetId::Asset_Gold)),
                                       std::pair(gemIcon, std::string_view(AssetId::Asset_Gem))}) {
            const auto* held = assets.Find(id);
            // A template may leave out either icon, and Find may come back with null. Either case
            // skips that one asset, and the loop goes on with the other.
            if (icon && held) Bind<SharedAsset>(*icon, MyPlayerData().Keep(held));
        }
    }

    Ref<GameObject> goldIcon, gemIcon;
    FIELDS(CompBattleUIAsset, goldIcon, gemIcon);
};
COMPONENT(CompBattleUIAsset);

/// A notice about another world, which each new stage puts away.
class CompBattleUISpecialWorldOpen : public BattleListener<BattleEventOrder::kField>,
                                     public IBattleControllerEvent_OnInitEveryStage {
public:
    // Closing uses the stage handler itself, so the button and a new stage leave the notice in the
    // same "Off" state.
    void OnAwake() override { closeButton->onClick.Add(this, &CompBattleUISpecialWorldOpen::OnInitEveryStage); }
    void OnInitEveryStage() override { stateGroup->Apply("Off"); }

private:
    Ref<GameObject> specialWorldOpenGo;
    Ref<CompGUIStateGroup> stateGroup;
    Ref<Button> comebackButton, closeButton;
    FIELDS(CompBattleUISpecialWorldOpen, specialWorldOpenGo, stateGroup, comebackButton, closeButton);
};
COMPONENT(CompBattleUISpecialWorldOpen);

/// Flashes when a place on the field has changed.
class CompBattleUICapacityItem : public Component {
public:
    // Begins at time 0, so a further change during a flash starts it over instead of waiting for
    // it to end.
    void Refresh() { colorAnimation->PlayAt_NormalizedTime(0); }
    // Stops at time 0, the animation's start, not at whatever colour the flash has reached.
    void StopAnimation() { colorAnimation->StopAt_NormalizedTime(0); }

private:
    Ref<JUI_ColorAnimation> colorAnimation;
    FIELDS(CompBattleUICapacityItem, colorAnimation);
};
COMPONENT(CompBattleUICapacityItem);

/// Says whether the great dragons are held in their places, where a scene lets the player choose that.
class CompGUIBlockDragUncommon : public Component {
public:
    // Decides only whether the button can be seen. IsOn is separate, and the class stores neither
    // answer, so its caller has to tell it both.
    void IsActive(bool isActive) const { Show(buttonOnOff, isActive); }
    void IsOn(bool isOn) const {
        // The effect goes with the "on" object, and "off" gets the opposite value, so one call is
        // enough to switch all three and "on" and "off" never show together.
        Show(activeEffect, isOn);
        Show(on, isOn);
        Show(off, !isOn);
    }

private:
    Ref<GameObject> buttonOnOff, activeEffect, on, off;
    FIELDS(CompGUIBlockDragUncommon, buttonOnOff, activeEffect, on, off);
    ACTIONS(CompGUIBlockDragUncommon, IsActive, IsOn);
};
COMPONENT(CompGUIBlockDragUncommon);

}  // namespace
