// Small parts of the battle screens, each of which shows one fact of the battle or the player.

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Util/Game/RankColor.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/PartyMember.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/control/BattleListener.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/battle/CompBattleUIBackButton.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

namespace {

using HudWidget = BattleListener<BattleEventOrder::kInterface>;

// Dereferences both the controller and the ally without a test, so a caller must first make sure
// that a battle controller exists, as OnLateFrame does.
const Ally& PlayersSide() { return *CompBattleController::Instance()->Get_Ally(AllyFlagsType::Good); }

/// The player's name, stars, rank and portrait.
class CompBattleUIStageInfo : public HudWidget,
                              public IBattleControllerEvent_ReflashUI,
                              public IBattleControllerEvent_OnInitEveryStage,
                              public IBattleControllerEvent_OnStageBeginPlay {
public:
    // Rewrites everything from the player's data and keeps no state of its own, so the three
    // events below may call it in any order and as often as they like.
    void Reflash() {
        const auto& progress = MyPlayerData().Get<SubPlayerData_GameInfo>();
        const auto& profile = MyPlayerData().profile;
        m_starGaugeText->text = FormatValue(progress.TotalStarGauge());
        m_nickName->text = profile.nick;
        const int32_t rank = int32_t(progress.GetRanking());
        m_ranking->text = PlaceText(rank);
        RankColor::Apply(m_ranking, rank);
        RankColor::Apply(m_rankingLabel, rank);
        ShowOnly(m_rankFxList, EffectOf(rank));
        // The profile item may be left out of the layout; the labels above are used without a test
        // and must be there.
        if (profileItem) profileItem->SetData(profile.nick, profile);
    }

    void ReflashUI() override { Reflash(); }
    void OnInitEveryStage() override { Reflash(); }
    void OnStageBeginPlay() override { Reflash(); }

private:
    // Gives an index into m_rankFxList, which runs from the widest group to the narrowest: ranks
    // 11 to 100 give 0, ranks 4 to 10 give 1, rank 3 gives 2, rank 2 gives 3 and rank 1 gives 4. A
    // rank below 1 or above 100 gives -1, which is no entry of the list.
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
        // Must come before PlayersSide and Tamers, which both go through the instance.
        if (!CompBattleController::Instance()) return;
        float sum = 0;
        PlayersSide().ForEachMember([&sum](const PartyMember& member) {
            if (member.CharacterType() == CharacterType::Uncommon) sum += member.powerAmount;
        });
        Show(setActiveGo, sum > 0);
        // The list must hold an entry, because front() is taken before the test; the entry itself
        // may be null, and then the gauge keeps its last fill.
        const Ref<QVTamer>& keeper = CompBattleController::Instance()->Tamers().front();
        // Stands ahead of the early return below, because the gauge can move while the power stays
        // the same.
        if (manaPointImg && keeper) manaPointImg->fill = keeper->Normalize();
        // The setting is part of the compared pair, so switching the short form on or off rewrites
        // the text even when the sum hasn't changed. The sum loses its fraction here: 1234.7 is
        // compared and shown as 1234.
        const std::pair shown(int64_t(sum), UserSettings::useNumberSimply.Value());
        // Stores the new pair and compares the old one in one step, which spares formatting the
        // text in each frame. The initial -1 differs from a sum of 0, so an empty field is written
        // once too.
        if (std::exchange(_shown, shown) == shown) return;
        teamPowerText->text = CompGUINumberSimplyManager::ApplyNumberSimply(shown.first);
    }

private:
    Ref<GameObject> setActiveGo;
    Ref<Label> teamPowerText;
    Ref<Image> manaPointImg;                     // the player's keeper's
    std::pair<int64_t, bool> _shown{-1, false};  // and whether in short
    FIELDS(CompBattleUITeamPower, setActiveGo, teamPowerText, manaPointImg);
};
COMPONENT(CompBattleUITeamPower);

/// What is left of the stage's time, as bars, in seconds and as a clock.
class CompBattleUIRemainTime : public Component {
public:
    void OnLateFrame() override {
        const auto battle = CompBattleController::Instance();
        if (!battle) return;
        // The bars move with each frame, while the texts below change only with the whole second.
        for (const Ref<Image>& bar : remainTimeProgressImageArray) bar->fill = battle->RemineTimeNormalize();
        // Time below zero counts as 0, and fractions are cut: 59.9 shows as 59. As the result is
        // never negative, the initial -1 of _seconds makes the first frame write the texts.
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

}  // namespace

COMPONENT(CompBattleUIBackButton);

void CompBattleUIBackButton::OnAwake() {
    // The button may be left out; otherwise its click is passed on as OnBackButtonClicked, so
    // listeners needn't know the button.
    if (backButton) backButton->onClick.Add(this, [this] { OnBackButtonClicked.Raise(); });
}
