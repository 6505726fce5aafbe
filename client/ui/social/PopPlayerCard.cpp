/*
 * Shows a player's card and carries out what can be done from it. Show keeps the data in _shown,
 * and the later taps work from that copy: whisper, friend request, deck view and friendly battle
 * send its uid to the chat or the server. The three requests are routines that wait for the answer
 * and quit quietly when it is missing. A friend request also writes the new state back into
 * _shown, from which ShowState draws the button.
 */
#include "client/ui/social/PopPlayerCard.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Util/Game/RankColor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/social/ClanCard.h"
#include "client/ui/social/CompGUIPopUserInfo.h"
#include "engine/content/Content.h"
#include "engine/values/Strings.h"

COMPONENT(PopPlayerCard);

namespace {

constexpr int64_t kLeastStarsToFight = 156;

bool IsOwn(int64_t uid) { return uid == MyPlayerData().uid; }

}  // namespace

// 26 hours ago gives 1 day and 5 hours gives 5 hours, while 20 minutes is raised to 1 hour, so
// that it does not read as 0.
std::string LastOnlineText(int64_t unixMilliseconds) {
    const DateTime now = JTimer::Instance()->Get_UTCNow();
    if (unixMilliseconds <= 0) return Text(StringId::Str_UI_Friend_7DNotLogin);
    // A time ahead of the clock becomes a span of 0 and reads as 1 hour ago.
    const TimeSpan ago = std::max(now - DateTime::FromUnixMilliseconds(unixMilliseconds), TimeSpan());
    if (ago.Days() >= 7) return Text(StringId::Str_UI_Friend_7DNotLogin);
    if (ago.Days() >= 1) return Text(StringId::Str_ActivityLog_TimeText_Day, ago.Days());
    return Text(StringId::Str_ActivityLog_TimeText_Hour, std::max(ago.Hours(), 1));
}

// Its life

void PopPlayerCard::OnAwake() {
    CompGUIPop::OnAwake();
    battleButton->onClick.Add(this, &PopPlayerCard::OnClickBattle);
}

void PopPlayerCard::OnEnable() {
    CompGUIPop::OnEnable();
    JPop::Instance()->ShowInputKeyBoardPop(messageInputField, Network::Socket::ChatMessage::kMostBytes);
}

void PopPlayerCard::OnDisable() {
    CompGUIPop::OnDisable();
    if (!JPop::IsNull()) JPop::Instance()->CloseInputKeyBoardPop();
}

// What it shows

void PopPlayerCard::Show(const InitData& data) {
    // Stored first, since ShowPictures, ShowState and ActiveBattleButton take no data and read
    // _shown.
    _shown = data;
    ShowPictures();
    Write(nickText, data.nick);
    Write(rankText, data.rankStr);
    RankColor::Apply(rankText, data.rank);
    Write(starRoadText, Format("{0:n0}", {data.starRoad}));
    ::Show(friendObj, !IsOwn(data.uid));
    ::Show(inputObj, !IsOwn(data.uid));
    // OnClickSend whispers whatever the field holds to the uid in _shown, so words typed for the
    // player before must not stay.
    messageInputField->Set("");
    Write(detailButtonText, Text(StringId::Str_UI_Detail_Button));
    Write(inputDescText, Text(StringId::Str_UI_Chatting_DefalutChat));
    Write(lastAccessTimeText, LastOnlineText(data.lastAccessTimeMs));
    Apply(rankingStateGroup, data.isRanking ? "Ranking" : "NotRanking");
    clanCard->Show(data.clanInfo.get());
    ShowState();
    ActiveBattleButton();
}

void PopPlayerCard::ShowPictures() {
    thumb->ShowNamed(_shown.thumbSpr);
    if (_shown.thumbPhoto) thumb->picture = _shown.thumbPhoto;
    Draw(frame, _shown.frameSpr);
    Draw(contury, _shown.conturySpr);
}

void PopPlayerCard::ShowState() {
    // Request and Accept share the look "Disable"; the other states are drawn by their own names,
    // so stateGroup has to know those.
    const bool isWaiting = _shown.state == eProfileState::Request || _shown.state == eProfileState::Accept;
    Apply(stateGroup, isWaiting ? "Disable" : NameOf(_shown.state));
    const bool isFriend = _shown.state == eProfileState::Friend;
    Write(friendButtonText,
          Text(isFriend ? StringId::Str_UI_PopupTargetChange_Tab_Friend : StringId::Str_UI_Friend_RequestBtn));
}

/// He must have come some way, and the player needs a team and a field for it.
void PopPlayerCard::ActiveBattleButton() {
    const PlayerData& player = MyPlayerData();
    // The team of the ranking league is counted, because OnClickBattle asks for that preset as the
    // player's side. The button also needs the ranking content open and the scene of the friendly
    // battle on hand; 155 stars hide it, 156 are enough.
    const auto team = player.Get<SubPlayerData_Character>().Get_DataTeamPreset(WorldId::RankingPVP);
    ::Show(battleButton, _shown.starRoad >= kLeastStarsToFight && !IsOwn(_shown.uid) && team->Count() > 0 &&
                             player.Get<SubPlayerData_GameInfo>().IsOpenContent(ContentId::Ranking) &&
                             Content::Has(Format("scenes/{0}.txt", {CompGameMain::SceneNameOf(ModeId::FriendPVP)})));
}

// What it does

void PopPlayerCard::OnClickSend() {
    const std::string typed = messageInputField->text;
    if (IsBlank(typed)) return;
    if (const auto chat = ChatController::Instance()) chat->SendChatMessage(typed, PacketCmd::Whisper, _shown.uid);
    // Without a line the text stays in the field, so the player need not type it again.
    if (ChatController::HasLine()) messageInputField->Set("");
}

Routine PopPlayerCard::OnClickRequestFriend() {
    // These four states are answered here with a toast and cost no request; the default branch
    // goes on to the server.
    switch (_shown.state) {
        case eProfileState::Friend: co_return Toast(Text(StringId::Str_UI_Friend_AlreadyFriend));
        case eProfileState::Request: co_return Toast(Text(StringId::Str_UI_Friend_AlreadyRequest, _shown.nick));
        case eProfileState::Accept: co_return Toast(Text(StringId::Str_ToastMsg_FriendAlreadyRequest));
        case eProfileState::FriendMax: co_return Toast(Text(StringId::Str_UI_Friend_AlreadyMaxFriend_0));
        default: break;
    }
    const auto answer = co_await Ask<PacketEnum::RequestFriend>({.targetUid = _shown.uid});
    if (!answer) co_return;
    // The answer tells whether the two are friends at once or the request still waits. Either
    // state is kept, so that a second tap ends in the switch above.
    const bool isFriend = answer->IsFriend(_shown.uid);
    _shown.state = isFriend ? eProfileState::Friend : eProfileState::Request;
    ShowState();
    Toast(Text(isFriend ? StringId::Str_ToastMsgFriend_Accept : StringId::Str_ToastMsgFriend_Request), ToastLook::Info,
          3);
}

Routine PopPlayerCard::OnClickDetail() {
    if (_shown.isRanking) co_return Toast(Text(StringId::Str_ToastMsg_AlreadyRankingUI));
    if (_shown.state == eProfileState::Mine) co_return Toast(Text(StringId::Str_ToastMsg_MyInfo));
    const auto answer = co_await Ask<PacketEnum::GetNetDeck>({.targetUid = _shown.uid, .worldId = _shown.worldid});
    if (!answer || !answer->netDataDeck) co_return;
    const NetDataPVPDeck& deck = *answer->netDataDeck;
    // A bot's deck is not opened; the player gets a toast in its place.
    if (deck.userBasic && deck.userBasic->isBot) co_return Toast(Text(StringId::Str_UI_Friend_CantFindFriendCode));
    if (const auto pop = ShowPopup<CompGUIPopUserInfo>())
        pop->Set({deck.userBasic ? deck.userBasic->nickname : "", _shown.rank, _shown.starRoad}, deck);
}

/// A friendly battle, of both teams for the league.
Routine PopPlayerCard::OnClickBattle() {
    const auto answer = co_await Ask<PacketEnum::RankingPVPNetDeck>({.teamPresetId = WorldId::RankingPVP,
                                                                     .playerUid = MyPlayerData().uid,
                                                                     .targetUid = _shown.uid,
                                                                     .isFriendMatch = true});
    const Ref<CompBattleController_Main> battle = CompBattleController_Main::Instance();
    // Both decks and the battle controller must be there before anything is changed, so a refusal
    // leaves the player's data as it was.
    if (!answer || !answer->playerNetDeck || !answer->targetNetDeck || !battle) co_return;
    // The decks are stored before the mode changes, so that they are in place when the battle
    // starts.
    ChangePlayerData().Get<SubPlayerData_RankingPVP>().Begin(*answer->playerNetDeck, *answer->targetNetDeck, {});
    battle->GoOtherMode(ModeId::FriendPVP, {.woridId = WorldId::FriendPVP});
}
