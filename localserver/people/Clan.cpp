#include "localserver/people/Clan.h"

#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/push/Packets.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int64_t kClanId = 1;
constexpr int32_t kMostMembers = 30;

/// Led by the first of the tables' rivals.
ClanInfo TheClan(const Account& account) {
    const SubTableItem_BotData& rival = account.Rival(0);
    const Profile leader{.uid = rival.uid, .nick = std::string(rival.nickname)};
    return {.clanId = kClanId,
            .leaderUid = leader.uid,
            .name = "Ember Guard",
            .leaderProfile = leader,
            .maxCnt = kMostMembers};
}

eStatus DescribeClan(Account& account, const ReqClanJoin& request, ResClanMainInfo& answer) {
    if (request.id != kClanId) return eStatus::NotExist;
    answer.clan = TheClan(account);
    answer.leaderProfile = answer.clan->leaderProfile;
    return eStatus::Success;
}
ANSWERS(ClanMainInfo, DescribeClan);

}  // namespace

void SetClanMember(Account& account, bool isMember) {
    if (isMember == (account.profile.clanId == kClanId)) return;
    const ClanInfo clan = TheClan(account);
    account.profile.clanId = isMember ? kClanId : 0;
    account.profile.clanInfo = isMember ? std::make_shared<ClanInfo>(clan) : nullptr;
    const PacketCmd cmd = isMember ? PacketCmd::ClanJoin : PacketCmd::ClanKick;
    account.realm->Push(account.user.uid, Network::Socket::ClanEvent{{cmd, account.user.uid}, clan.name, kClanId});
}
