/*
 * Asks the server in rounds for notices and shows those that are due as queued toasts. An answer
 * first updates the notice cache and the list of ids that the next request names; then a refresh
 * compares the cache with the clock and starts or stops one display routine for each notice. The
 * refresh also follows an empty answer, so held notices begin and end without new data.
 */
#include "client/game/main/StatusPolling.h"

#include <algorithm>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/ConvertUtil.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "engine/device/Application.h"
#include "engine/formats/JsonTree.h"

COMPONENT(StatusPolling);

namespace {

constexpr double kInterval = 30;  // real seconds
constexpr float kToastSeconds = 5;

int32_t DeviceCode() {
    const RuntimePlatform platform = Application::Info().platform;
    return platform == RuntimePlatform::Android ? 1 : platform == RuntimePlatform::IPhone ? 2 : 0;
}

}  // namespace

// Platform 0 means every device. On anything but Android and iPhone the device's own code is 0
// too, so only such notices match there.
bool StatusPolling::IsPlatformTarget(const ManageNotice& notice) {
    return notice.platformType == 0 || notice.platformType == DeviceCode();
}

Routine StatusPolling::SendCampaignPolling30Sec() {
    while (true) {
        co_await SendPolling();
        // The wait begins when the round is done, so a request that takes 2 seconds puts 32
        // seconds between two starts.
        co_await RealSeconds(kInterval);
    }
}

Routine StatusPolling::SendPolling() {
    const ModeId mode = CompGameMain::Instance()->modeId;
    if (mode != ModeId::Campaign && mode != ModeId::AncientRuin) co_return;

    // With nothing held, the id list goes out as the single id 0, not as an empty array.
    const JsonTree held =
        JsonTree::Object({{"haveNoticeIdList", _noticeIdCache.empty() ? std::vector{0} : _noticeIdCache},
                          {"lang", UserSettings::GetDeviceLanguage(UserSettings::languageType.Value())},
                          {"platform", DeviceCode()}});
    const auto answer =
        co_await JGameServer::Instance()->SendAtOnce<PacketEnum::PollingStatus>({.notice = held.ToString()});
    if (!answer->noticeList.empty()) {
        if (!answer) co_return;
        UpdateNoticeCache(answer->noticeList);
    }
    RefreshNoticeRoutines();
}

/// By the server's clock.
void StatusPolling::UpdateNoticeCache(const std::vector<ManageNotice>& notices) {
    const double now = double(JTimer::Instance()->Get_UTCNow().UnixMilliseconds()) / 1000;
    for (const ManageNotice& notice : notices) {
        const auto held = std::ranges::find(_noticeCache, notice.noticeId, &ManageNotice::noticeId);
        // The end itself still counts as inside here, while the refresh stops the display at that
        // second.
        if (now < double(notice.startAt) || now > double(notice.endAt)) {
            if (held != _noticeCache.end()) _noticeCache.erase(held);
            StopNoticeRoutine(notice.noticeId);
        } else if (held != _noticeCache.end()) {
            *held = notice;
        } else {
            _noticeCache.push_back(notice);
        }
    }
    // Built anew from the whole cache, which also brings back ids that a finished display has
    // taken out.
    _noticeIdCache.clear();
    for (const ManageNotice& notice : _noticeCache) _noticeIdCache.push_back(notice.noticeId);
}

/// By the device's clock.
void StatusPolling::RefreshNoticeRoutines() {
    const int64_t now = ConvertUtil::ConvertUtcNowToUnixTime();
    // Displays start in this order, and so do their queued toasts: priorities 5, 1, 5 with ids 9,
    // 2, 4 give 4, 9, 2.
    std::ranges::sort(_noticeCache, [](const ManageNotice& a, const ManageNotice& b) {
        return a.priority != b.priority ? a.priority > b.priority : a.noticeId < b.noticeId;
    });
    for (const ManageNotice& notice : _noticeCache) {
        if (now < notice.startAt || now >= notice.endAt) {
            StopNoticeRoutine(notice.noticeId);
        } else if (RoutineHandle& display = _noticeRoutineMap[notice.noticeId]; !display) {
            // The lookup makes an empty handle for a new id, which starts its display. One that is
            // still running is left alone and keeps its rhythm.
            display = StartRoutine(Co_ShowNotice(notice));
        }
    }
}

void StatusPolling::StopNoticeRoutine(int32_t noticeId) {
    // The entry leaves the map along with the stop, so a later refresh can start this notice
    // again. An unknown id does nothing.
    if (const auto display = _noticeRoutineMap.extract(noticeId)) display.mapped().Stop();
}

// Takes its own copy, as the cache may be sorted or shortened while this waits. A newer text for
// the same id therefore does not reach a display that is running.
Routine StatusPolling::Co_ShowNotice(ManageNotice notice) {
    while (true) {
        JPop::Instance()->PopMessage(
            {.message = notice.content,
             .title = notice.title.empty() ? Text(StringId::Str_System_PopupTitleNotice) : notice.title,
             .lifeTime = kToastSeconds,
             .queue = true});
        if (notice.repeatSec <= 0) break;
        co_await RealSeconds(notice.repeatSec);
    }
    std::erase(_noticeIdCache, notice.noticeId);
}
