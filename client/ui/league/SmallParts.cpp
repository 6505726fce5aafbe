// Parts of rankings that only a template names.

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/battles/BossStores.h"
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/league/CompGUIViewRankRangeRow.h"
#include "engine/Component.h"
#include "engine/Effect.h"
#include "engine/Widgets.h"
#include "engine/objects/Time.h"
#include "engine/values/Format.h"

enum class eSeasonType { DealBoss, Pvp };
NAMES(eSeasonType, DealBoss, Pvp);

namespace {

/// Between two seasons: how long until the next one opens.
class CompGUIViewSeasonInfoMenu : public Component {
public:
    // Looks at once, so that a part just enabled does not show the time from before it was
    // disabled. OnFrame calls it again whenever the second has run out.
    void OnEnable() override {
        _time = 1;
        Refresh();
    }
    void OnFrame() override {
        // The test comes before the subtraction, so the new look falls in the frame after the one
        // that used up the second. What that frame overshot is dropped, not carried over.
        if (_time <= 0) OnEnable();
        _time -= Time::Delta();
    }

private:
    void Refresh() const {
        const PlayerData& player = MyPlayerData();
        seasonType == eSeasonType::Pvp
            ? ShowTime(player.Get<SubPlayerData_RankingPVP>(), ContentId::DragonLeague, kLeagueLesson)
            : ShowTime(player.Get<SubPlayerData_DealBoss>(), ContentId::DealBoss, kGiantLesson);
    }
    // The two seasons need no common base: the template asks of them only IsSeasonReadyTime and
    // GetRemindSeasonOpenTime.
    void ShowTime(const auto& season, std::string_view contentId, int32_t lesson) const {
        // All three must hold: the content is open to the player, its season is in the ready time,
        // and the lesson given for it is not the one running now.
        const bool isShown = MyPlayerData().Get<SubPlayerData_GameInfo>().IsOpenContent(contentId) &&
                             season.IsSeasonReadyTime() && TutorialManager::GetTutorialIdx() != lesson;
        Show(seasonRoot, isShown);
        // Written only while the root shows; a hidden text keeps its old value until the next look
        // that shows it.
        if (isShown) remindTime->text = PlainMinutesAndSeconds(season.GetRemindSeasonOpenTime());
    }

    // Compared with GetTutorialIdx, one for each season type.
    static constexpr int32_t kLeagueLesson = 100700, kGiantLesson = 100600;

    Ref<GameObject> seasonRoot;
    Ref<Label> remindTime;
    eSeasonType seasonType = eSeasonType::DealBoss;
    float _time = 0;  // game seconds until the next look

    FIELDS(CompGUIViewSeasonInfoMenu, seasonRoot, remindTime, seasonType);
};
COMPONENT(CompGUIViewSeasonInfoMenu);

/// The rows of one ranking's prizes.
class CompGUIRankingRewardRangeItem : public Component {
public:
    void Set() const { ShowRankRanges(elementGroup, rankRangeId); }
    // The template's range id is enough to fill the rows, so nobody has to call Set first.
    void OnStart() override { Set(); }

private:
    Ref<CompElementGroup> elementGroup;
    std::string rankRangeId;

    FIELDS(CompGUIRankingRewardRangeItem, elementGroup, rankRangeId);
};
COMPONENT(CompGUIRankingRewardRangeItem);

/// A reward that can be picked. It stays covered until its screen opens it.
class CompGUIRaidRewardUI : public Component {
public:
    // Covers the reward and ties the tap to its place: the index is copied into the handler and
    // handed back, so one callback can serve a whole row of these.
    void Init(int32_t index, Callback<int32_t> onClickEvent) {
        Hide(m_rewardRoot, goldFx);
        m_button->onClick.Add(this, [index, onClickEvent] { onClickEvent(index); });
    }

private:
    Ref<Button> m_button;
    Ref<GameObject> m_rewardRoot, goldTarget;
    Ref<Image> m_rewadImg, m_rewadGrade;
    Ref<Label> m_rewadValue;
    Ref<Effect> goldFx;

    FIELDS(CompGUIRaidRewardUI, m_button, m_rewardRoot, m_rewadImg, m_rewadGrade, m_rewadValue, goldFx, goldTarget);
};
COMPONENT(CompGUIRaidRewardUI);

}  // namespace
