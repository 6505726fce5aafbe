/*
 * Lists the raids and attacks that a player has suffered, newest first. The window sorts the logs
 * and hands each to a row through Init, which copies it and writes the first wording; OnFrame then
 * keeps changing the wording of raids.
 */
#include "client/ui/social/CompGUIPop_ActivityLog.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Util/Game/StringUtil.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/modes/CompGUIPop_Revenge.h"
#include "client/ui/views/CompGUIUserProfileItem.h"

COMPONENT(CompGUIPop_ActivityLogItem);
COMPONENT(CompGUIPop_ActivityLog);

namespace {

constexpr int32_t kWordings = 5;  // of a stolen egg, which glitter one after another
constexpr float kWordingSeconds = 0.2f;

}  // namespace

void CompGUIPop_ActivityLogItem::Init(const PlunderLog& data) {
    _plunderLogData = data;
    _reason = data.GetReason();
    _reasonDetail = data.GetReasonDetailInfo();
    // The animation starts afresh, since a row of the pool may have shown another log before.
    _updateTimer = 0;
    animationCount = 0;
    m_NicknameText->text = data.attackerNickname;
    profileItem->SetData(data.attackerNickname, data.attackerProfile);
    // A reason other than Raid takes the "Attack" look.
    stateGroup->Apply(_reason == eReason::Raid ? "Raid" : "Attack");
    Show(stolenEgg, _reason == eReason::Raid && _reasonDetail.stolenEgg);
    m_TimeText->text = TimeAgo(JTimer::Instance()->Get_UTCNow() - data.createdDateTime);
    ShowDetail(0);
    Show(commentObj, !_reasonDetail.comment.empty());
    commentText->text = '"' + _reasonDetail.comment + '"';
}

std::string CompGUIPop_ActivityLogItem::GetEggConstant(std::string_view tableId) {
    return CompGUIPop_RevengeItem::GetEggConstant(tableId);
}

void CompGUIPop_ActivityLogItem::ShowDetail(int32_t wording) {
    m_DetailText->text = StringUtil::GetPlunderPublicLog(_reason, _reasonDetail, wording);
}

void CompGUIPop_ActivityLogItem::OnFrame() {
    if (_reason != eReason::Raid) return;
    _updateTimer += Time::Delta();
    if (_updateTimer < kWordingSeconds) return;
    // The timer restarts from 0, so a long frame moves on by one wording only. Init has already
    // drawn wording 0 and the first change draws it again; after that come 1, 2, 3, 4 and 0, a
    // round of about a second.
    _updateTimer = 0;
    ShowDetail(animationCount);
    animationCount = (animationCount + 1) % kWordings;
}

void CompGUIPop_ActivityLog::Set(std::vector<PlunderLog> plunderHistoryList) {
    // An empty list leaves the scroll view as it was.
    if (plunderHistoryList.empty()) return;
    std::ranges::sort(plunderHistoryList, std::greater(), &PlunderLog::createdDateTime);
    Fill(scrollPooling, std::move(plunderHistoryList), &CompGUIPop_ActivityLogItem::Init, {.isFromTop = true});
}
