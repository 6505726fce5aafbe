/*
 * Puts a clan's data into the widgets of a card, and holds the small rules that clan screens
 * share: how names are typed, who may enter and who leads. The functions on membership work on the
 * player's own profile, where clanId and clanInfo are set together by EnterClan.
 */
#include "client/ui/clan/ClanHead.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/PlayerData.h"
#include "client/net/commands/ClanCommands.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "engine/values/Format.h"

COMPONENT(ClanEmblem);

void ClanEmblem::Show(std::string_view flag, std::string_view symbol) const {
    Draw(flagImg, ResourceManager::Get_Sprite(flag));
    Draw(symbolImg, ResourceManager::Get_Sprite(symbol));
}

void ClanEmblem::Show(const ClanInfo& clan) const {
    // The first entry is the flag and the second the symbol, so fewer than two count as no emblem.
    const bool hasEmblem = clan.emblem.size() >= 2;
    ::Show(flagImg, hasEmblem);
    ::Show(symbolImg, hasEmblem);
    if (hasEmblem) Show(clan.emblem[0], clan.emblem[1]);
}

void ClanHead::Show(const ClanInfo& clan) const {
    if (emblem) emblem->Show(clan);
    // Without a leader's profile both label and badge get a dash.
    const std::string leader = clan.leaderProfile ? clan.leaderProfile->nick : "-";
    if (leaderBadge) leaderBadge->SetData(leader, clan.leaderProfile);
    Write(leaderText, leader);
    Write(nameText, clan.name);
    Write(memberCntText, Format("{0}/{1}", {clan.currCnt, clan.maxCnt}));
    Write(reqStarText, "+" + FormatValue(clan.reqStar, "N0"));
    Write(noticeText, clan.notice.empty() ? Text(StringId::Str_UI_Clan_DefaultNotice) : clan.notice);
    Write(joinTypeText,
          Text(clan.autoJoin ? StringId::Str_UI_Clan_JoinInstant : StringId::Str_UI_Clan_JoinAfterConfirm));
    Draw(joinTypeImage, clan.autoJoin ? "icon/unlock" : "icon/lock");
    Write(lvText, LevelText(clan.lv));
    Write(expText, "+" + CompGUINumberSimplyManager::ApplyNumberSimply(clan.exp));
    Write(rankText, PlaceText(clan.rank));
}

void RaiseWhileTyping(const Ref<InputField>& field, int32_t maxByte) {
    const Ref<JPop> pop = JPop::Instance();
    field->onSelect.Add(pop, [pop, field, maxByte] { pop->ShowInputKeyBoardPop(field, maxByte); });
    field->onEnd.Add(pop, [pop](bool) { pop->CloseInputKeyBoardPop(); });
}

void DropBlanksWhileTyping(const Ref<InputField>& field) {
    field->onChange.Add(field, [field](std::string name) {
        // This also ends the matter if Set raises onChange again, for then no blank is left. "My
        // Clan" becomes "MyClan" in one pass.
        if (std::erase(name, ' ') == 0) return;
        field->Set(name);
        // The cursor goes to the end even if the blank was typed in the middle.
        field->MoveCursorToEnd();
    });
}

bool MayEnterClan() {
    // The very millisecond of the limit already counts as free.
    if (MyPlayerData().profile.clanJoinLimitTimeMs <= JTimer::Instance()->Get_UTCNow().UnixMilliseconds()) return true;
    Toast(Text(StringId::Str_UI_ClanRejoinCoolDown));
    return false;
}

const ClanInfo* ClanThatILead() {
    const Profile& me = MyPlayerData().profile;
    const bool isLeader = me.clanId != 0 && me.clanInfo && me.clanInfo->leaderUid == MyPlayerData().uid;
    // The pointer belongs to the profile and lasts only until its clanInfo is replaced, as
    // EnterClan does.
    return isLeader ? me.clanInfo.get() : nullptr;
}

void EnterClan(const ClanInfo& clan) {
    Profile& me = ChangePlayerData().profile;
    // The profile gets its own copy, so later changes to the caller's clan don't reach it.
    me.clanInfo = std::make_shared<ClanInfo>(clan);
    me.clanId = clan.clanId;
}

ClanInfo EnterClan(const ResClanMainInfo& answer) {
    ClanInfo clan = *answer.clan;
    // The leader has to be set before the clan is stored, or the profile's copy would lack him.
    clan.SetLeaderProfile(answer.leaderProfile);
    EnterClan(clan);
    return clan;
}
