/*
 * Keeps a list of the enabled markers, which Refresh walks to set each one's dot from the player's
 * data. OnEnable and OnDisable keep that list, so both must run in pairs.
 */
#include "client/DOduradira/Util/JNoti.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/account/SubPlayerData_Noti.h"
#include "engine/objects/PerWorld.h"

COMPONENT(JNoti);

static PerWorld<std::vector<Ref<JNoti>>> enableNotiList;

void JNoti::Refresh() {
    // A copy, since a dot that is shown or hidden may hold other markers.
    for (const Ref<JNoti>& marker : std::vector(*enableNotiList)) {
        // Tested at its turn, because an earlier Check may have switched this marker off while the
        // copy still holds it.
        if (marker && marker->IsRunning()) marker->Check();
    }
}

void JNoti::Check() {
    if (notiObj) notiObj->SetActive(!notiId.empty() && IsLit(notiId));
}

void JNoti::SetNotiId(std::string id) {
    notiId = std::move(id);
    // Only noted here, so several ids set before OnLateFrame cost one check, of the last.
    _resolveCheck = true;
}

void JNoti::OnEnable() {
    enableNotiList->push_back(this);
    Check();
}

void JNoti::OnLateFrame() {
    // The mark is cleared before the check, so an id set during it is looked at next time.
    if (std::exchange(_resolveCheck, false)) Check();
}

void JNoti::OnDisable() { std::erase(*enableNotiList, Ref<JNoti>(this)); }

bool JNoti::IsLit(std::string_view id) const {
    const PlayerData* player = JPlayerDataManager::MyPlayerData();
    const DataNoti* noti = player ? player->Get<SubPlayerData_Noti>().Get(id) : nullptr;
    return noti && noti->IsRedDot();
}
