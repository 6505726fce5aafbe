// The card by which others know a player.

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/tables/people/SubTable_Profile.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/ChatCommands.h"
#include "client/net/commands/ClanCommands.h"
#include "engine/values/Regex.h"
#include "engine/values/Unicode.h"
#include "localserver/people/Friends.h"
#include "localserver/people/Names.h"
#include "localserver/people/People.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

eStatus ShowCard(Account& account, const ReqProfileInfo& request, ResProfileInfo& answer) {
    const auto person = FindPerson(*account.realm, request.targetUid);
    if (!person || (person->account && person->account->user.playerid == 0)) return eStatus::NotExistUser;
    answer.profileInfo = request.targetUid == account.user.uid ? account.profile : person->card;
    answer.profileInfo->lastAccessTimeMs = person->card.lastAccessTimeMs;
    answer.profileInfo->score = person->stars;
    answer.profileInfo->state = NameOf(StateOf(account, request.targetUid));
    return eStatus::Success;
}
ANSWERS(ProfileInfo, ShowCard);

/// The first change is free. He may write his own name in another way.
eStatus Rename(Account& account, const ReqChangeNick& request, ResUpdateBasic& answer) {
    const std::string nick = ToNfc(request.nickName);
    if (!IsName(nick) || IsBanned(*account.realm, nick)) return eStatus::InvalidData;
    if (nick == account.profile.nick || IsTaken(*account.realm, nick, account.user.uid)) return eStatus::AlreadyExist;
    const int32_t price =
        account.profile.changeNickCnt > 0 ? account.Tables().Get_ConfigInt(ConfigId::NicknameChangeCost) : 0;
    if (!account.Pay(AssetId::Asset_Gem, price)) return Lacks(AssetId::Asset_Gem, answer);
    account.user.nick = account.profile.nick = nick;
    ++account.profile.changeNickCnt;
    return eStatus::Success;
}
ANSWERS(ChangeNick, Rename);

eStatus ChangePicture(Account& account, const ReqChangeProfile& request, ResBasic&) {
    Profile& card = account.profile;
    const auto has = [&](int32_t id, int32_t present, int32_t type) {
        const auto* picture = account.Tables().Get<SubTable_Profile>().Get_Item(id);
        return id == present || (picture && picture->type == type && std::ranges::count(card.profileList, id) > 0);
    };
    const bool isPhoto = request.thumb == Profile::kOwnPhoto && card.connectedFacebook;
    if (!(isPhoto || has(request.thumb, card.currProfileId, 0)) || !has(request.frame, card.currFrameId, 1))
        return eStatus::NotExistItem;
    card.currProfileId = request.thumb;
    card.currFrameId = request.frame;
    return eStatus::Success;
}
ANSWERS(ChangeProfile, ChangePicture);

/// His photo is shown to others, whose clients see whether it may be. Without one its address is empty.
eStatus LinkNetwork(Account& account, const ReqConnectFacebook& request, ResBasic&) {
    static const Regex kAddress(R"(^(https?://[A-Za-z0-9._~:/?#\[\]@!$&'()*+,;=%-]+)?\z)");
    if (!kAddress.IsMatch(request.url)) return eStatus::BadRequest;
    account.profile.connectedFacebook = true;
    account.profile.profileUrl = request.url;
    return eStatus::Success;
}
ANSWERS(ConnectFacebook, LinkNetwork);

/// What those read whom he has plundered.
eStatus ChangeComment(Account& account, const ReqChangeComment& request, ResBasic&) {
    if (!IsOneLine(request.content) || IsBanned(*account.realm, request.content)) return eStatus::InvalidData;
    std::string Profile::* const comments[] = {&Profile::attackComment, &Profile::goldComment, &Profile::eggComment};
    account.profile.*comments[request.type - 1] = request.content;
    return eStatus::Success;
}
ANSWERS(ChangeComment, ChangeComment);

// Whose chat he does not want to read

eStatus Block(Account& account, const ReqChatReport& request, ResBasic&) {
    std::vector<int64_t>& blocked = account.profile.chatBlockedList;
    if (request.targetUid == account.user.uid || !IsThere(*account.realm, request.targetUid)) {
        return eStatus::NotExistUser;
    }
    if (std::ranges::count(blocked, request.targetUid) == 0) blocked.push_back(request.targetUid);
    return eStatus::Success;
}
ANSWERS(ChatBlock, Block);

eStatus Unblock(Account& account, const ReqChatReport& request, ResBasic&) {
    std::erase(account.profile.chatBlockedList, request.targetUid);
    return eStatus::Success;
}
ANSWERS(ChatCancelBlock, Unblock);

eStatus ListBlocked(Account& account, const ReqCommon&, ResClanMembers& answer) {
    for (Person& person : FindPeople(*account.realm, account.profile.chatBlockedList)) {
        answer.members.push_back(std::move(person.card));
    }
    return eStatus::Success;
}
ANSWERS(ChatGetBlockList, ListBlocked);

}  // namespace
