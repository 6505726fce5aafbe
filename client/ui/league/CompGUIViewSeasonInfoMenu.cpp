/*
 * Shows or hides a countdown to the opening of a season, either the league's or the giant's, as
 * seasonType picks. OnEnable looks at once, and OnFrame looks again about every game second. Both
 * seasons go through the same generic ShowTime, so each data class has to offer IsSeasonReadyTime
 * and GetRemindSeasonOpenTime.
 */
#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/battles/BossStores.h"
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/framework/lists/Fill.h"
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
    void OnEnable() override {
        _time = 1;
        Refresh();
    }
    void OnFrame() override {
        // The test comes before the subtraction, so the look falls on the frame after the second
        // has run out. With frames of 0.4 the rest goes 1, 0.6, 0.2, -0.2, and the fourth frame
        // refreshes.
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
    void ShowTime(const auto& season, std::string_view contentId, int32_t lesson) const {
        // Hidden as well while the tutorial stands at this content's own lesson, even if the
        // content is open and the season is near.
        const bool isShown = MyPlayerData().Get<SubPlayerData_GameInfo>().IsOpenContent(contentId) &&
                             season.IsSeasonReadyTime() && TutorialManager::GetTutorialIdx() != lesson;
        Show(seasonRoot, isShown);
        if (isShown) remindTime->text = PlainMinutesAndSeconds(season.GetRemindSeasonOpenTime());
    }

    static constexpr int32_t kLeagueLesson = 100700, kGiantLesson = 100600;

    Ref<GameObject> seasonRoot;
    Ref<Label> remindTime;
    eSeasonType seasonType = eSeasonType::DealBoss;
    float _time = 0;  // game seconds until the next look

    FIELDS(CompGUIViewSeasonInfoMenu, seasonRoot, remindTime, seasonType);
};
COMPONENT(CompGUIViewSeasonInfoMenu);

}  // namespace
