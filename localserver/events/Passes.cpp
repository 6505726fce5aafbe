// The dragon pass, the pass of the present event, and those that run side by side.

#include <algorithm>
#include <functional>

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

// A premium flag stays false until that track is bought, since HasPrize asks for the purchase,
// though StatesOf shows its steps as open before. The pass flag sums up the three tracks, and any
// adds the missions.
MultiEventPassRedDotInfoDto DotsOf(const PassView& pass) {
    MultiEventPassRedDotInfoDto dots{.mission = pass.HasMissionPrize(Kind::EventDaily),
                                     .normalPass = pass.HasPrize(0),
                                     .premiumPass1 = pass.HasPrize(1),
                                     .premiumPass2 = pass.HasPrize(2)};
    dots.pass = dots.normalPass || dots.premiumPass1 || dots.premiumPass2;
    dots.any = dots.pass || dots.mission;
    return dots;
}

/// Whatever the answer has room for.
void Tell(const PassView& pass, auto& answer) {
    answer.point = int32_t(pass.Points());
    answer.normalPass = pass.StatesOf(0);
    // Decided at compile time for each type of answer: one with a single premiumPass gets track 1
    // only, and any other must have the two numbered lists, or it does not compile.
    if constexpr (requires { answer.premiumPass; }) {
        answer.premiumPass = pass.StatesOf(1);
    } else {
        answer.premiumPass_1 = pass.StatesOf(1);
        answer.premiumPass_2 = pass.StatesOf(2);
    }
    if constexpr (requires { answer.isPremium; }) answer.isPremium = pass.IsBought(1);
    if constexpr (requires { answer.isPremium_1; }) {
        answer.isPremium_1 = pass.IsBought(1);
        answer.isPremium_2 = pass.IsBought(2);
    }
    // The dragon pass has missions of the kind Daily here, the other passes EventDaily.
    // ShowDragonPass adds the weekly ones.
    if constexpr (requires { answer.daily; })
        answer.daily = pass.Missions(pass.Id() == kDragonPass ? Kind::Daily : Kind::EventDaily);
    if constexpr (requires { answer.questInfo; }) answer.questInfo = pass.Missions(Kind::EventDaily);
    if constexpr (requires { answer.passId; }) answer.passId = pass.Id();
    if constexpr (requires { answer.redDot; }) answer.redDot = DotsOf(pass);
}

/// Lets him change a pass, and tells how it stands then.
eStatus Change(Account& account, int64_t id, auto& answer, const std::function<eStatus(Pass&)>& work) {
    // Pass::Find and not PassView::Find, since the work needs a book it can write to. It also
    // refuses a pass that is not shown to the player yet, which the view does not.
    auto pass = Pass::Find(account, id);
    if (!pass) return eStatus::NotOpen;
    const eStatus status = work(*pass);
    // Told after the work and whatever its status, so a refused request brings the present state
    // too. An answer type without a point field gets the status alone.
    if constexpr (requires { answer.point; }) Tell(*pass, answer);
    return status;
}

/// One, or all of them.
eStatus TakeEventMissions(Pass& pass, const auto& request) {
    return request.type == kAllOfPass ? pass.TakeAllMissions(Kind::EventDaily)
                                      : pass.TakeMission(request.qid, Kind::EventDaily);
}

// The dragon pass

eStatus ShowDragonPass(Account& account, const ReqCommon&, ResDragonPassInfo& answer) {
    // The result is used without a test, because the dragon pass goes by the month and so has a
    // season at any time.
    const auto pass = PassView::Find(account, kDragonPass);
    Tell(*pass, answer);
    answer.group = pass->Group();
    // The moment of the end in Unix milliseconds, not the time that is left.
    answer.remainTime = pass->Season().end.UnixMilliseconds();
    answer.weekly = pass->Missions(Kind::Weekly);
    return eStatus::Success;
}
ANSWERS(DragonPassInfo, ShowDragonPass);

template <bool kAll>
eStatus TakeMissions(Account& account, const ReqDragonPassMissionReward& request, ResQuestInfo& answer) {
    const Kind kind{request.type};
    if (kind != Kind::Daily && kind != Kind::Weekly) return eStatus::BadRequest;  // those of events are other passes'
    // With kAll the qid of the request is not read; the kind alone decides which missions are
    // taken.
    return Change(account, kDragonPass, answer,
                  [&](Pass& pass) { return kAll ? pass.TakeAllMissions(kind) : pass.TakeMission(request.qid, kind); });
}
ANSWERS(DragonPassMissionReward, TakeMissions<false>);
ANSWERS(DragonPassMissionRewardAll, TakeMissions<true>);

eStatus BuyStep(Account& account, const ReqCommon& request, ResDragonPassInfo& answer) {
    const eStatus status = Change(account, kDragonPass, answer, [&](Pass& pass) { return pass.BuyStep(answer); });
    // Change has already told points and states in either case. On success ShowDragonPass fills in
    // the group, the end and the weekly missions as well.
    return status == eStatus::Success ? ShowDragonPass(account, request, answer) : status;
}
ANSWERS(DragonPassUnLock, BuyStep);

template <int64_t kPass>
eStatus TakeStep(Account& account, const ReqDragonPassReward& request, ResUpdateBasic& answer) {
    // The idx counts steps from 0, while types 1 to 3 become tracks 0 to 2 in TakeStep.
    return Change(account, kPass, answer, [&](Pass& pass) { return pass.TakeStep(request.idx, request.type); });
}
ANSWERS(DragonPassReward, TakeStep<kDragonPass>);
ANSWERS(DragonPassEventReward, TakeStep<kSingleEventPass>);

// The pass of the present event

eStatus ShowEventPass(Account& account, const ReqPassEventInfo&, ResPassEventInfo& answer) {
    const auto pass = PassView::Find(account, kSingleEventPass);
    // With no season for this pass there is no view, and nothing to show.
    if (!pass) return eStatus::NotOpen;
    Tell(*pass, answer);
    return eStatus::Success;
}
ANSWERS(EventPassInfo, ShowEventPass);

eStatus TakeEventMission(Account& account, const ReqDragonPassMissionReward& request, ResEventQuestInfo& answer) {
    return Change(account, kSingleEventPass, answer, [&](Pass& pass) { return TakeEventMissions(pass, request); });
}
ANSWERS(DragonPassEventMissionReward, TakeEventMission);

eStatus BuyEventStep(Account& account, const ReqCommon&, ResEventQuestInfo& answer) {
    // The answer is used twice: BuyStep names in it what he lacks for the price, and Change then
    // adds the state of the pass.
    return Change(account, kSingleEventPass, answer, [&](Pass& pass) { return pass.BuyStep(answer); });
}
ANSWERS(DragonPassEventUnLock, BuyEventStep);

// Those that run side by side

MultiEventPassListItemDto EntryOf(const Account& account, const PassView& pass) {
    // Only for passes with a row in SubTable_EventPassInfo, as its fields are read at once. The
    // two with ids below 0 have none.
    const auto* row = account.Tables().Get<SubTable_EventPassInfo>().Get_Item(int32_t(pass.Id()));
    // Start and end come from the view's season and not from the row, because the passes for
    // newcomers and returning players have times that depend on the player.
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
        // Passes without a present season drop out. One that is not shown to the player yet stays
        // in, but its dots are dark and Change answers NotOpen for it.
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

/// The ids below 0 are the other passes'.
int64_t IdIn(const auto& request) { return std::max<int64_t>(request.passId, 0); }

eStatus ShowOneOfMany(Account& account, const ReqMultiEventPassInfo& request, ResMultiEventPassInfo& answer) {
    // IdIn turns -1 into 0, so this command cannot reach the dragon pass, for which EntryOf has no
    // row.
    const auto pass = PassView::Find(account, IdIn(request));
    if (!pass) return eStatus::NotOpen;
    Tell(*pass, answer);
    answer.passInfo = EntryOf(account, *pass);
    return eStatus::Success;
}
ANSWERS(MultiEventPassInfo, ShowOneOfMany);

eStatus TakeStepOfMany(Account& account, const ReqMultiEventPassReward& request, ResMultiEventPassUpdate& answer) {
    return Change(account, IdIn(request), answer, [&](Pass& pass) { return pass.TakeStep(request.idx, request.type); });
}
ANSWERS(MultiEventPassReward, TakeStepOfMany);

eStatus BuyStepOfMany(Account& account, const ReqMultiEventPassUnlock& request, ResMultiEventPassUpdate& answer) {
    return Change(account, IdIn(request), answer, [&](Pass& pass) { return pass.BuyStep(answer); });
}
ANSWERS(MultiEventPassUnlock, BuyStepOfMany);

eStatus TakeMissionOfMany(Account& account, const ReqMultiEventPassMissionReward& request,
                          ResMultiEventPassUpdate& answer) {
    return Change(account, IdIn(request), answer, [&](Pass& pass) { return TakeEventMissions(pass, request); });
}
ANSWERS(MultiEventPassMissionReward, TakeMissionOfMany);

/// Red dots, and the list for the login.
struct PassDots {
    // The login gets full entries with times and products, while Tell below gives only ids.
    void Welcome(Account& account, ResLogin& answer) const { answer.multiEventPassList = EntriesOf(account); }
    // Nothing is stored: each call works the dots out anew from books, deeds and purchases. The
    // redDotInfo has to be set already, while multiEventPassRedDotInfo is made here.
    void Tell(const Account& account, ResUpdateBasic& answer) const {
        const auto pass = *PassView::Find(account, kDragonPass);
        auto& dots = *answer.redDotInfo;
        // Track 2 is left out, since the dragon pass has no products that open it.
        dots["DragonPass"] = pass.HasPrize(0) || pass.HasPrize(1);
        dots["DailyMission"] = pass.HasMissionPrize(Kind::Daily);
        dots["WeeklyMission"] = pass.HasMissionPrize(Kind::Weekly);
        // Without an event pass these two keys are not written at all, rather than set to false.
        if (const auto event = PassView::Find(account, kSingleEventPass)) {
            dots["EventPass"] = event->HasPrize(0) || event->HasPrize(1) || event->HasPrize(2);
            dots["EventMission"] = event->HasMissionPrize(Kind::EventDaily);
        }
        // Made even when no pass is open, so the answer then has four empty lists.
        answer.multiEventPassRedDotInfo.emplace();
        for (const PassView& one : OpenPasses(account)) {
            // Here the flags are turned round: one list of pass ids for each kind of dot, where
            // DotsOf has one set of flags for each pass. A pass with several prizes waiting can
            // stand in several lists.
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
