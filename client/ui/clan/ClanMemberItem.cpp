/*
 * Shows one person in a clan list and carries out the leader's choices about him. SetData binds
 * the row to a profile and two callbacks. Each button then asks for confirmation, sends the
 * request and, only if that succeeds, calls back; the row does not remove itself, which is left to
 * the list's owner.
 */
#include "client/ui/clan/ClanMemberItem.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/data/player/PlayerData.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/social/PopPlayerCard.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/PopAlarm.h"
#include "engine/values/Format.h"

COMPONENT(ClanMemberItem);

namespace {

std::string_view StateOf(ClanMemberItem::Kind kind) {
    switch (kind) {
        case ClanMemberItem::Kind::Master: return "Master";
        case ClanMemberItem::Kind::MasterAccept: return "MasterAccept";
        default: return "Member";
    }
}

// The clan id is the player's own, taken when the request is built, after the confirmation.
ReqClanEvent About(int64_t uid) { return {.id = MyPlayerData().profile.clanId, .targetUid = uid}; }

}  // namespace

void ClanMemberItem::SetData(const Profile& data, Kind kind, Callback<> onDelegate, Callback<int64_t> onGone) {
    _profile = data;
    _onDelegate = std::move(onDelegate);
    _onGone = std::move(onGone);
    const bool isMe = data.uid == MyPlayerData().uid;
    // The player's own row takes the Member state even in the leader's list.
    Apply(stateGroup, StateOf(isMe ? Kind::Member : kind));
    Show(ownMark, isMe);
    profileItem->SetData(data.nick, data);
    nameText->text = data.nick;
    starText->text = FormatValue(data.score, "N0");
    lastAccessText->text = LastOnlineText(data.lastAccessTimeMs);
    contributionText->text = FormatValue(data.clanExp, "N0");
}

// The row may show somebody else when the answer comes: each of these keeps whom it is about.

Routine ClanMemberItem::OnClickDeport() {
    // std::tuple stores copies, so a SetData during either wait changes neither the person nor the
    // callback used below.
    const auto [uid, nick, onGone] = std::tuple(_profile.uid, _profile.nick, _onGone);
    if (!co_await Ask<PopAlarm>(
            {.contentText = Text(StringId::Str_UI_Clan_KickClanMember_Confirm, nick), .isForGood = true}))
        co_return;
    if (co_await Ask<PacketEnum::ClanDeport>(About(uid))) onGone(uid);
}

Routine ClanMemberItem::OnClickDelegate() {
    const auto [uid, nick, onDelegate] = std::tuple(_profile.uid, _profile.nick, _onDelegate);
    if (!co_await Ask<PopAlarm>({.contentText = Text(StringId::Str_UI_Clan_ConfirmDelegate, nick), .isForGood = true}))
        co_return;
    if (!co_await Ask<PacketEnum::ClanDelegate>(About(uid))) co_return;
    // Set before onDelegate, so that the callback already finds the new leader in the player's
    // data. onGone is not called, as handing over the lead removes nobody from the list.
    if (const auto& clan = ChangePlayerData().profile.clanInfo) clan->leaderUid = uid;
    onDelegate();
}

Routine ClanMemberItem::OnClickAccept() {
    const auto [uid, nick, onGone] = std::tuple(_profile.uid, _profile.nick, _onGone);
    if (!co_await Ask<PopAlarm>({.contentText = Text(StringId::Str_Popup_Clan_RequestClanAccept, nick)})) co_return;
    // Whether accepted or refused, the person stops being an applicant, so both report through
    // onGone.
    if (co_await Ask<PacketEnum::ClanAccept>(About(uid))) onGone(uid);
}

Routine ClanMemberItem::OnClickRefuse() {
    const auto [uid, nick, onGone] = std::tuple(_profile.uid, _profile.nick, _onGone);
    if (!co_await Ask<PopAlarm>({.contentText = Text(StringId::Str_Popup_Clan_RequestClanReject, nick)})) co_return;
    if (co_await Ask<PacketEnum::ClanRefuse>(About(uid))) onGone(uid);
}
