#include "localserver/people/Plunder.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/push/Packets.h"
#include "engine/values/Numbers.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr size_t kMostLogs = 100;

/// They take turns.
Profile NextRival(const Account& victim) {
    const SubTableItem_BotData& rival = victim.Rival(victim.plunderLogs.size());
    return {.uid = rival.uid,
            .currProfileId = victim.profile.currProfileId,
            .currFrameId = victim.profile.currFrameId,
            .country = victim.profile.country,
            .nick = std::string(rival.nickname)};
}

ReasonDetail Attack(Account& victim, int64_t attackerUid) {
    // Common dragons have no stars, and nobody attacks them.
    const auto target = std::find_if(victim.dragons.begin(), victim.dragons.end(),
                                     [](const auto& entry) { return entry.second.evolution > 0; });
    if (target == victim.dragons.end()) throw std::runtime_error("He has no dragon to attack");
    DragonInfo& dragon = target->second;
    const bool isShielded = victim.Pay(AssetId::Asset_Shield, 1);
    if (!isShielded) {
        const int32_t deadly = victim.Tables().Get_ConfigInt(ConfigId::AttackDeathCount);
        dragon.wasAttackCount = std::min(dragon.wasAttackCount + 1, deadly);
        dragon.lastAttackerUid = attackerUid;
    }
    return {.attackInfos = {{dragon.evoSetId, isShielded}}, .isPerfect = !isShielded};
}

ReasonDetail Raid(Account& victim) {
    const int64_t gold = (victim.Count(AssetId::Asset_Gold) / 10).ToInt64();
    return {.stolenGold = victim.Pay(AssetId::Asset_Gold, gold) ? gold : 0};
}

eStatus FetchNewLogs(Account& account, const ReqCommon&, ResPlunderInfo& answer) {
    for (int32_t& next = account.fetchedPlunderLogs; next < std::ssize(account.plunderLogs); ++next) {
        answer.plunderLogs.push_back(account.plunderLogs.at(static_cast<size_t>(next)));
        answer.stolenMoney += answer.plunderLogs.back().GetReasonDetailInfo().stolenGold;
    }
    return eStatus::Success;
}
ANSWERS(PlunderInfo, FetchNewLogs);

/// Those of the last `range` days, the newest first. They replace the client's, so none is news afterwards.
eStatus ListLogs(Account& account, const ReqPlunder& request, ResPlunderHistory& answer) {
    const bool wantsAll = request.filter == NameOf(eReason::ActivityLog);
    const DateTime since = account.realm->Now().AddDays(-request.range);
    std::copy_if(account.plunderLogs.rbegin(), account.plunderLogs.rend(), std::back_inserter(answer.logList.emplace()),
                 [&](const PlunderLog& log) {
                     return log.createdDateTime >= since && (wantsAll || log.reason == request.filter);
                 });
    account.fetchedPlunderLogs = static_cast<int32_t>(account.plunderLogs.size());
    return eStatus::Success;
}
ANSWERS(PlunderList, ListLogs);

}  // namespace

void PlunderPlayer(Account& victim, eReason reason) {
    const Profile rival = NextRival(victim);
    const ReasonDetail detail = reason == eReason::Raid ? Raid(victim) : Attack(victim, rival.uid);
    victim.plunderLogs.push_back({.id = victim.NewId("plunder"),
                                  .playerUid = victim.user.uid,
                                  .attackerUid = rival.uid,
                                  .attackerNickname = rival.nick,
                                  .attackerProfile = rival,
                                  .reason = std::string(NameOf(reason)),
                                  .reasonDetail = ToJson(detail),
                                  .createdDateTime = victim.realm->Now()});
    if (victim.plunderLogs.size() > kMostLogs) {
        victim.plunderLogs.erase(victim.plunderLogs.begin());
        victim.fetchedPlunderLogs = std::max(victim.fetchedPlunderLogs - 1, 0);
    }
    const PacketCmd cmd = reason == eReason::Raid ? PacketCmd::PlunderRaid : PacketCmd::PlunderAttack;
    victim.realm->Push(victim.user.uid,
                       Network::Socket::Plunder{{cmd, victim.user.uid},
                                                rival.uid,
                                                std::string(NameOf(reason)),
                                                std::ranges::any_of(detail.attackInfos, &ReasonAttackInfo::usingShield),
                                                detail.isPerfect,
                                                Saturate<int32_t>(detail.stolenGold)});
}
