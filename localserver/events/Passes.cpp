// The dragon pass, the pass of the present event, and those that run side by side.

#include <algorithm>

#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/PassCommands.h"
#include "localserver/events/Events.h"
#include "localserver/events/PassBook.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

using Kind = ePassMissionType;

void TellTracks(const PassView& pass, auto& answer) {
    answer.point = int32_t(pass.Points());
    answer.normalPass = pass.StatesOf(0);
    if constexpr (requires { answer.premiumPass; }) {
        answer.premiumPass = pass.StatesOf(1);
    } else {
        answer.premiumPass_1 = pass.StatesOf(1);
        answer.premiumPass_2 = pass.StatesOf(2);
    }
}

// The dragon pass

eStatus ShowDragonPass(Account& account, const ReqCommon&, ResDragonPassInfo& answer) {
    const auto pass = PassView::Find(account, kDragonPass);
    TellTracks(*pass, answer);
    answer.isPremium = pass->IsBought(1);
    answer.group = pass->Group();
    answer.remainTime = pass->Season().end.UnixMilliseconds();
    answer.daily = pass->Missions(Kind::Daily);
    answer.weekly = pass->Missions(Kind::Weekly);
    return eStatus::Success;
}
ANSWERS(DragonPassInfo, ShowDragonPass);

eStatus TakeStep(Account& account, const ReqDragonPassReward& request, ResUpdateBasic&) {
    auto pass = Pass::Find(account, kDragonPass);
    return pass ? pass->TakeStep(request.idx, request.type) : eStatus::NotOpen;
}
ANSWERS(DragonPassReward, TakeStep);

/// The missions of the events are other passes'.
bool IsOfDragonPass(int32_t type) { return Kind{type} == Kind::Daily || Kind{type} == Kind::Weekly; }

eStatus TakeMission(Account& account, const ReqDragonPassMissionReward& request, ResQuestInfo& answer) {
    if (!IsOfDragonPass(request.type)) return eStatus::BadRequest;
    auto pass = Pass::Find(account, kDragonPass);
    if (!pass) return eStatus::NotOpen;
    const eStatus status = pass->TakeMission(request.qid, Kind{request.type});
    TellTracks(*pass, answer);
    return status;
}
ANSWERS(DragonPassMissionReward, TakeMission);

eStatus TakeAllMissions(Account& account, const ReqDragonPassMissionReward& request, ResQuestInfo& answer) {
    if (!IsOfDragonPass(request.type)) return eStatus::BadRequest;
    auto pass = Pass::Find(account, kDragonPass);
    if (!pass) return eStatus::NotOpen;
    const eStatus status = pass->TakeAllMissions(Kind{request.type});
    TellTracks(*pass, answer);
    return status;
}
ANSWERS(DragonPassMissionRewardAll, TakeAllMissions);

eStatus BuyStep(Account& account, const ReqCommon& request, ResDragonPassInfo& answer) {
    auto pass = Pass::Find(account, kDragonPass);
    if (!pass) return eStatus::NotOpen;
    const eStatus status = pass->BuyStep(answer);
    return status == eStatus::Success ? ShowDragonPass(account, request, answer) : status;
}
ANSWERS(DragonPassUnLock, BuyStep);

// The pass of the present event

eStatus ShowEventPass(Account& account, const ReqPassEventInfo&, ResPassEventInfo& answer) {
    const auto pass = PassView::Find(account, kSingleEventPass);
    if (!pass) return eStatus::NotOpen;
    TellTracks(*pass, answer);
    answer.isPremium_1 = pass->IsBought(1);
    answer.isPremium_2 = pass->IsBought(2);
    answer.daily = pass->Missions(Kind::EventDaily);
    return eStatus::Success;
}
ANSWERS(EventPassInfo, ShowEventPass);

eStatus TakeEventStep(Account& account, const ReqDragonPassReward& request, ResUpdateBasic&) {
    auto pass = Pass::Find(account, kSingleEventPass);
    return pass ? pass->TakeStep(request.idx, request.type) : eStatus::NotOpen;
}
ANSWERS(DragonPassEventReward, TakeEventStep);

eStatus TellProgress(const PassView& pass, eStatus status, ResEventQuestInfo& answer) {
    TellTracks(pass, answer);
    answer.questInfo = pass.Missions(Kind::EventDaily);
    return status;
}

eStatus TakeEventMission(Account& account, const ReqDragonPassMissionReward& request, ResEventQuestInfo& answer) {
    auto pass = Pass::Find(account, kSingleEventPass);
    if (!pass) return eStatus::NotOpen;
    return TellProgress(*pass,
                        request.type == kAllOfPass ? pass->TakeAllMissions(Kind::EventDaily)
                                                   : pass->TakeMission(request.qid, Kind::EventDaily),
                        answer);
}
ANSWERS(DragonPassEventMissionReward, TakeEventMission);

eStatus BuyEventStep(Account& account, const ReqCommon&, ResEventQuestInfo& answer) {
    auto pass = Pass::Find(account, kSingleEventPass);
    if (!pass) return eStatus::NotOpen;
    const eStatus status = pass->BuyStep(answer);
    return TellProgress(*pass, status, answer);
}
ANSWERS(DragonPassEventUnLock, BuyEventStep);

// Those that run side by side

MultiEventPassRedDotInfoDto DotsOf(const PassView& pass) {
    MultiEventPassRedDotInfoDto dots{.mission = pass.HasMissionPrize(Kind::EventDaily),
                                     .normalPass = pass.HasPrize(0),
                                     .premiumPass1 = pass.HasPrize(1),
                                     .premiumPass2 = pass.HasPrize(2)};
    dots.pass = dots.normalPass || dots.premiumPass1 || dots.premiumPass2;
    dots.any = dots.pass || dots.mission;
    return dots;
}

MultiEventPassListItemDto EntryOf(const Account& account, const PassView& pass) {
    const auto* row = account.Tables().Get<SubTable_EventPassInfo>().Get_Item(int32_t(pass.Id()));
    return {row->id,
            row->group,
            row->missionType,
            pass.Season().start.UnixMilliseconds(),
            pass.Season().end.UnixMilliseconds(),
            row->product_id_pass1,
            row->product_id_pass2,
            DotsOf(pass)};
}

std::vector<PassView> OpenPasses(const Account& account) {
    std::vector<PassView> open;
    for (const auto& row : account.Tables().Get<SubTable_EventPassInfo>()) {
        if (account.Now() < row.startTime || account.Now() >= row.endTime) continue;
        if (auto pass = PassView::Find(account, row.id)) open.push_back(std::move(*pass));
    }
    return open;
}

std::vector<MultiEventPassListItemDto> EntriesOf(const Account& account) {
    std::vector<MultiEventPassListItemDto> entries;
    for (const PassView& pass : OpenPasses(account)) entries.push_back(EntryOf(account, pass));
    return entries;
}

eStatus ListPasses(Account& account, const ReqCommon&, ResMultiEventPassList& answer) {
    answer.passList = EntriesOf(account);
    return eStatus::Success;
}
ANSWERS(MultiEventPassList, ListPasses);

eStatus ShowOneOfMany(Account& account, const ReqMultiEventPassInfo& request, ResMultiEventPassInfo& answer) {
    const auto pass = PassView::Find(account, std::max<int64_t>(request.passId, 0));
    if (!pass) return eStatus::NotOpen;
    TellTracks(*pass, answer);
    answer.passInfo = EntryOf(account, *pass);
    answer.isPremium_1 = pass->IsBought(1);
    answer.isPremium_2 = pass->IsBought(2);
    answer.daily = pass->Missions(Kind::EventDaily);
    answer.redDot = answer.passInfo->redDot;
    return eStatus::Success;
}
ANSWERS(MultiEventPassInfo, ShowOneOfMany);

eStatus TellUpdate(const PassView& pass, eStatus status, ResMultiEventPassUpdate& answer) {
    TellTracks(pass, answer);
    answer.passId = pass.Id();
    answer.questInfo = pass.Missions(Kind::EventDaily);
    answer.redDot = DotsOf(pass);
    return status;
}

eStatus TakeStepOfMany(Account& account, const ReqMultiEventPassReward& request, ResMultiEventPassUpdate& answer) {
    auto pass = Pass::Find(account, std::max<int64_t>(request.passId, 0));
    if (!pass) return eStatus::NotOpen;
    const eStatus status = pass->TakeStep(request.idx, request.type);
    return TellUpdate(*pass, status, answer);
}
ANSWERS(MultiEventPassReward, TakeStepOfMany);

eStatus BuyStepOfMany(Account& account, const ReqMultiEventPassUnlock& request, ResMultiEventPassUpdate& answer) {
    auto pass = Pass::Find(account, std::max<int64_t>(request.passId, 0));
    if (!pass) return eStatus::NotOpen;
    const eStatus status = pass->BuyStep(answer);
    return TellUpdate(*pass, status, answer);
}
ANSWERS(MultiEventPassUnlock, BuyStepOfMany);

eStatus TakeMissionOfMany(Account& account, const ReqMultiEventPassMissionReward& request,
                          ResMultiEventPassUpdate& answer) {
    auto pass = Pass::Find(account, std::max<int64_t>(request.passId, 0));
    if (!pass) return eStatus::NotOpen;
    const eStatus status = request.type == kAllOfPass ? pass->TakeAllMissions(Kind::EventDaily)
                                                      : pass->TakeMission(request.qid, Kind::EventDaily);
    return TellUpdate(*pass, status, answer);
}
ANSWERS(MultiEventPassMissionReward, TakeMissionOfMany);

/// Red dots, and the list for the login.
struct PassDots {
    void Welcome(Account& account, ResLogin& answer) const { answer.multiEventPassList = EntriesOf(account); }
    void Tell(const Account& account, ResUpdateBasic& answer) const {
        const auto pass = *PassView::Find(account, kDragonPass);
        auto& dots = *answer.redDotInfo;
        dots["DragonPass"] = pass.HasPrize(0) || pass.HasPrize(1);
        dots["DailyMission"] = pass.HasMissionPrize(Kind::Daily);
        dots["WeeklyMission"] = pass.HasMissionPrize(Kind::Weekly);
        if (const auto event = PassView::Find(account, kSingleEventPass)) {
            dots["EventPass"] = event->HasPrize(0) || event->HasPrize(1) || event->HasPrize(2);
            dots["EventMission"] = event->HasMissionPrize(Kind::EventDaily);
        }
        answer.multiEventPassRedDotInfo.emplace();
        for (const PassView& one : OpenPasses(account)) {
            const auto add = [&](std::vector<int64_t>& ids, bool isLit) {
                if (isLit) ids.push_back(one.Id());
            };
            add(answer.multiEventPassRedDotInfo->mission, one.HasMissionPrize(Kind::EventDaily));
            add(answer.multiEventPassRedDotInfo->normalPass, one.HasPrize(0));
            add(answer.multiEventPassRedDotInfo->premiumPass1, one.HasPrize(1));
            add(answer.multiEventPassRedDotInfo->premiumPass2, one.HasPrize(2));
        }
    }
    FIELDS(PassDots);
};
LEDGER(PassDots);

}  // namespace
