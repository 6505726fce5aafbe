/*
 * Fills and sends one form that serves two purposes. OnEnable asks ClanThatILead: without a clan
 * to lead the player founds one through CR_Create, otherwise he changes his own through CR_Modify.
 * Describe copies the shared part of the form into either request, and stops both when the notice
 * or the star number is unusable. After the server's answer EnterClan supplies the clan handed to
 * the callback.
 */
#include "client/ui/clan/ClanMaker.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/Table.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/views/PopAlarm.h"
#include "engine/values/Numbers.h"

COMPONENT(ClanMaker);

namespace {

constexpr int32_t kShortestName = 4, kLongestName = 20, kLongestNotice = 200;  // bytes

}  // namespace

void ClanMaker::OnAwake() {
    RaiseWhileTyping(nameInput, kLongestName);
    DropBlanksWhileTyping(nameInput);
    RaiseWhileTyping(noticeInput, kLongestNotice);
    RaiseWhileTyping(reqStarInput, kLongestName);
    _cost = Tables().Get_ConfigInt(ConfigId::ClanCreateCost);
}

void ClanMaker::OnEnable() {
    Hide(symbolEdit);
    const ClanInfo* clan = ClanThatILead();
    _isCreate = !clan;
    Show(tip, _isCreate);
    Show(nameGroup, _isCreate);
    Show(costGroup, _isCreate);
    Show(saveGroup, !_isCreate);
    clan ? ShowClan(*clan) : ShowNewClan();
}

void ClanMaker::OnDisable() { Hide(symbolEdit); }

// Name, notice and emblem start afresh, while the join type and _limitStar keep their last values.
void ClanMaker::ShowNewClan() {
    nameInput->Set("");
    noticeInput->Set("");
    reqStarInput->Set(FormatValue(_limitStar));
    costText->text = FormatValue(_cost, "N0");
    SetJoinType(_isAutoJoin);
    CallBackEditSymbol(kEmblemFlags.Name(0), kEmblemSymbols.Name(0));
}

void ClanMaker::ShowClan(const ClanInfo& clan) {
    noticeInput->Set(clan.notice);
    reqStarInput->Set(FormatValue(clan.reqStar, "N0"));
    SetJoinType(clan.autoJoin);
    // The emblem is a pair, flag first and symbol second; anything shorter falls back to the first
    // of each set.
    const bool hasEmblem = clan.emblem.size() >= 2;
    CallBackEditSymbol(hasEmblem ? clan.emblem[0] : kEmblemFlags.Name(0),
                       hasEmblem ? clan.emblem[1] : kEmblemSymbols.Name(0));
}

void ClanMaker::SetJoinType(bool isAutoJoin) {
    _isAutoJoin = isAutoJoin;
    joinType.Show(isAutoJoin);
}

/// From what the field holds.
void ClanMaker::StepLimitStar(int32_t step) {
    // Widened to 64 bits so that a step up from INT32_MAX is clamped, not overflowed. An empty or
    // unreadable field counts as 0: plus makes it 1, minus leaves it 0. Reading the field rather
    // than _limitStar also makes steps start from the number ShowClan wrote.
    const int64_t stars = int64_t(TryParseReqStar().value_or(0)) + step;
    _limitStar = int32_t(std::clamp<int64_t>(stars, 0, INT32_MAX));
    reqStarInput->Set(FormatValue(_limitStar));
}

// Grouping commas are dropped before parsing: "1,500" gives 1500. A negative number is raised to
// 0.
std::optional<int32_t> ClanMaker::TryParseReqStar() const {
    std::string digits = reqStarInput->text;
    std::erase(digits, ',');
    const auto stars = ParseNumber<int32_t>(digits);
    return stars ? std::optional(std::max(*stars, 0)) : std::nullopt;
}

// The emblem

void ClanMaker::OnCllickSymbolEdit() {
    Show(symbolEdit);
    symbolEdit->Init({this, &ClanMaker::CallBackEditSymbol}, _flagId, _symbolId);
}

void ClanMaker::CallBackEditSymbol(std::string flagId, std::string symbolId) {
    _flagId = std::move(flagId);
    _symbolId = std::move(symbolId);
    emblem->Show(_flagId, _symbolId);
}

// To the server

/// What a new clan and a changed one say alike. False when he has to write something else first.
bool ClanMaker::Describe(auto& request) const {
    const auto stars = TryParseReqStar();
    // Checked before the first write, so a false return leaves the request as it was. The notice
    // may be empty, as its shortest length is 0.
    if (!ChatController::CheckBadWord(noticeInput->text, false, 0, kLongestNotice) || !stars) return false;
    request.notice = noticeInput->text;
    request.autoJoin = _isAutoJoin;
    request.reqStar = *stars;
    request.emblemFlag = _flagId;
    request.emblemSymbol = _symbolId;
    return true;
}

void ClanMaker::OnClickMake() { StartRoutine(_isCreate ? CR_Create() : CR_Modify()); }

Routine ClanMaker::CR_Create() {
    if (!MayEnterClan()) co_return;
    if (!co_await Ask<PopAlarm>({.contentText = Text(StringId::Str_Popup_CreateClanConfirm, nameInput->text)}))
        co_return;
    // The name is read again after the confirmation, so the check and the request see what the
    // field holds now.
    if (!ChatController::CheckBadWord(nameInput->text, true, kShortestName, kLongestName)) co_return;
    ReqClanCreate request{.name = nameInput->text};
    if (!Describe(request)) co_return;
    // Spares a request that the player cannot pay for; the gems are only compared here, not
    // deducted.
    if (MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_Gem) < _cost)
        co_return Toast(Text(StringId::Str_Common_IsNotEnoughGem));
    const auto answer = co_await Ask<PacketEnum::ClanCreate>(std::move(request));
    if (!answer || !answer->clan) co_return;
    const ClanInfo clan = EnterClan(*answer);
    Toast(Text(StringId::Str_ToastMsgClan_Created), ToastLook::Info, 3);
    JGameServer::Instance()->Send<PacketEnum::ClanGetSkillInfo>({.id = clan.clanId});
    const Callback<ClanInfo, bool> onDone = _funcCallBackCreate;
    onDone(clan, true);
}

Routine ClanMaker::CR_Modify() {
    ReqClanModify request{.id = MyPlayerData().profile.clanId};
    if (!Describe(request)) co_return;
    const auto answer = co_await Ask<PacketEnum::ClanModify>(std::move(request));
    if (!answer || !answer->clan) co_return;
    // EnterClan runs first, as its result is the callback's argument; false marks a changed clan,
    // not a new one.
    _funcCallBackCreate(EnterClan(*answer), false);
    Toast(Text(StringId::Str_UI_ToastMsgClan_InfoChanged), ToastLook::Info, 3);
}
