// Small parts of the battle screens, each of which shows one fact of the battle or the player.

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/Util/Game/RankColor.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/PartyMember.h"
#include "client/battle/control/BattleListener.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/game/motion/UIAnimations.h"
#include "client/ui/battle/CompBattleUIBackButton.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/DataEvents.h"
#include "client/ui/views/ISet.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

namespace {

using HudWidget = BattleListener<BattleEventOrder::kInterface>;

const Ally& PlayersSide() { return *CompBattleController::Instance()->Get_Ally(AllyFlagsType::Good); }

/// The player's name, stars, rank and portrait.
class CompBattleUIStageInfo : public HudWidget,
                              public IBattleControllerEvent_ReflashUI,
                              public IBattleControllerEvent_OnInitEveryStage,
                              public IBattleControllerEvent_OnStageBeginPlay {
public:
    void Reflash() {
        const auto& progress = MyPlayerData().Get<SubPlayerData_GameInfo>();
        const auto& profile = MyPlayerData().profile;
        m_starGaugeText->text = FormatValue(progress.TotalStarGauge());
        m_nickName->text = profile.nick;
        const int32_t rank = int32_t(progress.GetRanking());
        m_ranking->text = PlaceText(rank);
        RankColor::Apply(m_ranking, rank);
        if (m_rankingLabel) RankColor::Apply(m_rankingLabel, rank);
        ShowOnly(m_rankFxList, EffectOf(rank));
        if (profileItem) profileItem->SetData(profile.nick, profile);
    }

    void ReflashUI() override { Reflash(); }
    void OnInitEveryStage() override { Reflash(); }
    void OnStageBeginPlay() override { Reflash(); }

private:
    static int32_t EffectOf(int32_t rank) {
        if (rank < 1 || rank > 100) return -1;
        return rank <= 3 ? 5 - rank : rank <= 10 ? 1 : 0;
    }

    Ref<CompGUIUserProfileItem> profileItem;
    Ref<Label> m_starGaugeText, m_nickName, m_rankingLabel, m_ranking;
    std::vector<Ref<GameObject>> m_rankFxList;  // for the first 100, 10, 3, 2 and 1
    FIELDS(CompBattleUIStageInfo, profileItem, m_starGaugeText, m_nickName, m_rankingLabel, m_ranking, m_rankFxList);
};
COMPONENT(CompBattleUIStageInfo);

/// The power of the great dragons on the field.
class CompBattleUITeamPower : public Component {
public:
    void OnLateFrame() override {
        if (!CompBattleController::Instance()) return;
        float sum = 0;
        PlayersSide().ForEachMember([&sum](const PartyMember& member) {
            if (member.CharacterType() == CharacterType::Uncommon) sum += member.powerAmount;
        });
        Show(setActiveGo, sum > 0);
        const auto power = int64_t(sum);
        if (std::exchange(_teamPower, power) == power) return;
        teamPowerText->text = CompGUINumberSimplyManager::ApplyNumberSimply(power);
    }

private:
    Ref<GameObject> setActiveGo;
    Ref<Label> teamPowerText;
    int64_t _teamPower = -1;
    FIELDS(CompBattleUITeamPower, setActiveGo, teamPowerText);
};
COMPONENT(CompBattleUITeamPower);

/// All that the player's dragons have dealt.
class CompBattleUITotalDamage : public Component {
public:
    void OnLateFrame() override {
        if (!CompBattleController::Instance()) return;
        double sum = 0;
        PlayersSide().ForEachMember([&sum](const PartyMember& member) { sum += member.totalRealDamage; });
        const auto damage = int64_t(sum);
        if (std::exchange(_damage, damage) != damage) totalDamageText->text = FormatValue(damage, "N0");
    }

private:
    Ref<Label> totalDamageText;
    int64_t _damage = -1;
    FIELDS(CompBattleUITotalDamage, totalDamageText);
};
COMPONENT(CompBattleUITotalDamage);

/// What is left of the stage's time, as bars, in seconds and as a clock.
class CompBattleUIRemainTime : public Component {
public:
    void OnLateFrame() override {
        const auto battle = CompBattleController::Instance();
        if (!battle) return;
        for (const Ref<Image>& bar : remainTimeProgressImageArray) bar->fill = battle->RemineTimeNormalize();
        const auto seconds = int32_t(std::max(battle->RemainingTime(), 0.f));
        if (std::exchange(_seconds, seconds) == seconds) return;
        if (remainTimeText) remainTimeText->text = FormatValue(seconds);
        if (clockText) clockText->text = MinutesAndSeconds(TimeSpan::FromSeconds(seconds));
    }

private:
    std::vector<Ref<Image>> remainTimeProgressImageArray;
    Ref<Label> remainTimeText, clockText;
    int32_t _seconds = -1;
    FIELDS(CompBattleUIRemainTime, remainTimeProgressImageArray, remainTimeText, clockText);
};
COMPONENT(CompBattleUIRemainTime);

class CompBattleUILevelInfo : public HudWidget,
                              public IBattleControllerEvent_OnAwake,
                              public IBattleControllerEvent_OnInitEveryStage {
    void OnBattleAwake() override { OnInitEveryStage(); }
    void OnInitEveryStage() override { userName->text = MyPlayerData().nickname; }

    Ref<Label> userName;
    FIELDS(CompBattleUILevelInfo, userName);
};
COMPONENT(CompBattleUILevelInfo);

/// Gold and gems, on objects with views of them.
class CompBattleUIAsset : public Component {
    void OnAwake() override {
        const auto& assets = MyPlayerData().Get<SubPlayerData_Asset>();
        for (const auto& [icon, id] : {std::pair(goldIcon, std::string_view(AssetId::Asset_Gold)),
                                       std::pair(gemIcon, std::string_view(AssetId::Asset_Gem))}) {
            const auto* held = assets.Find(id);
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
    void Refresh() { colorAnimation->PlayAt_NormalizedTime(0); }
    void StopAnimation() { colorAnimation->StopAt_NormalizedTime(0); }

private:
    Ref<JUI_ColorAnimation> colorAnimation;
    FIELDS(CompBattleUICapacityItem, colorAnimation);
};
COMPONENT(CompBattleUICapacityItem);

/// Says whether the great dragons are held in their places, where a scene lets the player choose that.
class CompGUIBlockDragUncommon : public Component {
public:
    void IsActive(bool isActive) const { Show(buttonOnOff, isActive); }
    void IsOn(bool isOn) const {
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

COMPONENT(CompBattleUIBackButton);

void CompBattleUIBackButton::OnAwake() {
    if (backButton) backButton->onClick.Add(this, [this] { OnBackButtonClicked.Raise(); });
}
