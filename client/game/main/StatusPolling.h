#pragma once

#include <map>

#include "client/net/commands/StatusCommands.h"
#include "engine/Component.h"

/// Asks for the server's status every 30 seconds of the idle modes. The command's executor applies all but the
/// operators' notices, which are kept here and shown as toasts: again after their `repeatSec`, or once in each round.
class StatusPolling : public Component {
public:
    /// Polling does not ask this: it names its platform, and the server chooses.
    static bool IsPlatformTarget(const ManageNotice& notice);

    Routine SendPolling();

    void OnEnable() override { StartRoutine(SendCampaignPolling30Sec()); }

private:
    Routine SendCampaignPolling30Sec();
    void UpdateNoticeCache(const std::vector<ManageNotice>& notices);
    void RefreshNoticeRoutines();
    void StopNoticeRoutine(int32_t noticeId);
    Routine Co_ShowNotice(ManageNotice notice);

    std::vector<ManageNotice> _noticeCache;  // each until an answer brings it outside its time
    std::vector<int32_t> _noticeIdCache;     // those that the server need not send
    std::map<int32_t, RoutineHandle> _noticeRoutineMap;

    FIELDS(StatusPolling);
};
