/*
 * Replaces the player's action log with invented gains of gold, gems and tickets, spread over the
 * last 150 hours. It does so in OnAwake, so that the log is ready before other components start.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/actions/SubPlayerData_Action.h"
#include "client/data/player/goods/AssetCountable.h"
#include "engine/Component.h"

namespace {

/// A busy week in the player's history, for the view that lists it. It must wake before that.
class BusyWeek : public Component {
public:
    void OnAwake() override {
        auto& history = ChangePlayerData().Get<SubPlayerData_Action>();
        history.actionLogInfo_List.clear();
        const std::array assets{AssetId::Asset_Gold, AssetId::Asset_Gem, AssetId::Asset_SlotTicket};
        const DateTime now = JTimer::Instance()->Get_UTCNow();
        // 30 entries, the oldest first. The assets take turns and the amounts shrink: 150 hours
        // ago it was 40 * 150 = 6000 gold, and 5 hours ago 200 gems.
        for (int32_t hour = 150; hour > 0; hour -= 5) {
            const std::string_view id = assets[size_t(hour / 5) % assets.size()];
            const auto got = AssetCountable::Create_Asset(id, 40 * hour, MyPlayerData());
            history.Apply_ActionLog({}, now.AddHours(-hour),
                                    SubPlayerData_Action::Create_ActionLogForAsset("Str_ActionLog_Get", *got));
        }
    }

    FIELDS(BusyWeek);
};
COMPONENT(BusyWeek);

}  // namespace
