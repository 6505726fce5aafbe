/*
 * Lists whom the player may visit next, the players in his attack or raid log on one tab and his
 * friends on the other, and takes him to the one he chooses. Init raises _isInit and selects the
 * first tab; OnSelectTab then empties the list and fills it with copies of the hidden original
 * rows. Each row carries a callback into OnClickTargetChange, which asks the server for that
 * target, stores the answer in the player's data and lets Go_Mode change the scene. m_PopType
 * decides throughout whether logs, request, store and mode are those of attacks or of raids.
 */
#include "client/ui/modes/CompGUIPop_Revenge.h"

#include <algorithm>

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/battles/TargetStores.h"
#include "client/data/tables/system/SubTable_String.h"
#include "client/game/main/CompGameMain.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/records/FriendInfo.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/Motion.h"
#include "engine/values/Unicode.h"

COMPONENT(CompGUIPop_Revenge);
COMPONENT(CompGUIPop_RevengeItem);

// The rows

void CompGUIPop_RevengeItem::ShowWho(std::string_view nickname, const std::optional<Profile>& profile) {
    _nickname = nickname;
    Write(m_NicknameText, _nickname);
    if (profileItem) profileItem->SetData(nickname, profile);
    Write(m_ButtonText, Text(StringId::Str_UI_PopupTargetChange_Item_StartButton));
}

// Fills a row from one log entry. The entry is copied into the row, so PlunderLogData does not
// depend on the list it came from.
void CompGUIPop_RevengeItem::Init(CompGUIPop_Revenge& popup, const PlunderLog& log, OnChosen onChosen) {
    _manager = popup;
    _PlunderLogData = log;
    ShowWho(log.attackerNickname, log.attackerProfile);
    const eReason reason = log.GetReason();
    const ReasonDetail detail = log.GetReasonDetailInfo();
    const TimeSpan since = JTimer::Instance()->Get_UTCNow() - log.createdDateTime;
    Write(m_TimeText, TimeAgo(since));
    m_DetailText->text = GetDetailText(reason, detail, TimeUtil::Get_TimeString(since));
    // The animation runs only for a raid that took an egg; speed 0 holds it still for the rest.
    if (animator) animator->speed = reason == eReason::Raid && detail.stolenEgg ? 1 : 0;
    // A log can be avenged once: after that the button goes and the row is only a record.
    Show(m_Button, !log.revenged);
    m_Button->onClick.Add(this, [=, uid = log.attackerUid, id = log.id] { onChosen(uid, id); });
    // The closing text appears only on avenged attacks and raids, and any other entry gets an
    // empty one. Among the avenged, detail.revenge picks Avenged, and without it the row says
    // Revenge_Success.
    const bool isSettled = log.revenged && (reason == eReason::Attacked || reason == eReason::Raid);
    Write(m_RevengedText, !isSettled       ? ""
                          : detail.revenge ? Text(StringId::Str_UI_PopRevenge_Item_Avenged)
                                           : Text(StringId::Str_UI_PopRevenge_Item_Revenge_Success));
}

// The row's own m_Type decides what is set up here, not the type passed in. A search row gets its
// field and no callback to a target; any other row is treated as the random player, who is chosen
// with uid 0 and no log id.
void CompGUIPop_RevengeItem::Init(CompGUIPop_Revenge& popup, RevengeItemType, OnChosen onChosen) {
    _manager = popup;
    if (m_Type == RevengeItemType::Search) {
        Write(m_PlaceHolderText, Text(StringId::Str_UI_PopupTargetChange_Item_PlaceHolder));
        // Each change of the text filters at once; the button, where the row has one, runs the
        // same search on the text as it stands.
        m_InputField->onChange.Add(this, &CompGUIPop_RevengeItem::Search);
        if (m_Button) m_Button->onClick.Add(this, &CompGUIPop_RevengeItem::OnClickSearch);
        return;
    }
    ShowWho(Text(StringId::Str_UI_PopupTargetChange_Item_RandomPlayer), {});
    Hide(m_TimeText, m_DetailText, m_RevengedText);
    m_Button->onClick.Add(this, [=] { onChosen(0, ""); });
}

void CompGUIPop_RevengeItem::Init(CompGUIPop_Revenge& popup, const FriendInfo& who, OnChosen onChosen) {
    _manager = popup;
    ShowWho(who.nickName, who.profile);
    if (animator) animator->speed = 0;
    m_Button->onClick.Add(this, [=, uid = who.uid] { onChosen(uid, ""); });
}

// Only an attack is told by its shield state. Every other reason falls through to the texts of
// theft, which name the gold and, if one was taken, the egg.
std::string CompGUIPop_RevengeItem::GetDetailText(eReason reason, const ReasonDetail& detail,
                                                  std::string_view attackedTime) {
    if (reason == eReason::Attacked) {
        switch (detail.GetAttackState()) {
            case ReasonDetail::eAttackState::NormalAttack:
                return Text(StringId::Str_UI_SignalRMessage_Shield_Incomplete, attackedTime);
            case ReasonDetail::eAttackState::AllShielded:
                return Text(StringId::Str_UI_SignalRMessage_Use_Shield, attackedTime);
            default: return Text(StringId::Str_UI_SignalRMessage_Attacked, attackedTime);
        }
    }
    if (!detail.stolenEgg) return Text(StringId::Str_UI_PopRevenge_Item_Stole, attackedTime, detail.stolenGold);
    // An egg without a known name still gets its sentence, with an empty name, so the stolen gold
    // is told all the same.
    const std::string egg = GetEggConstant(detail.stolenEgg->tableId);
    return Text(StringId::Str_UI_PopRevenge_Item_Stole_Egg, attackedTime, egg.empty() ? "" : Text(egg),
                detail.stolenGold);
}

// Letter case is evened out on the way: "DRAGON_EGG_wATER_2" leaves "wATER_2", the cut is at 5,
// and "W", "ater" and "_2" give Str_Egg_Water_2. An id shorter than the prefix fails the first
// test, so the later substr stays in range.
std::string CompGUIPop_RevengeItem::GetEggConstant(std::string_view tableId) {
    constexpr std::string_view kStart = "dragon_egg_";
    if (!EqualsIgnoringCase(tableId.substr(0, kStart.size()), kStart)) return "";
    const std::string_view rest = tableId.substr(kStart.size());
    const size_t cut = rest.find('_');
    // Exactly one underscore may remain, with something on both sides of it: "fire", "_01",
    // "fire_" and "fire_01_b" are all turned away.
    if (cut == 0 || cut == std::string_view::npos || cut + 1 == rest.size() ||
        rest.find('_', cut + 1) != std::string_view::npos)
        return "";
    const std::string id =
        "Str_Egg_" + ToUpper(rest.substr(0, 1)) + ToLower(rest.substr(1, cut - 1)) + std::string(rest.substr(cut));
    // The built id counts only if the string table has it, so that GetDetailText never looks up a
    // text that does not exist.
    return Tables().Get<SubTable_String>().Get_Item(id) ? id : "";
}

/// An empty text shows all friends again.
void CompGUIPop_RevengeItem::Search(const std::string& text) {
    // Both sides are folded, so "AN" finds "Dan" as well as "Anna": a match may lie anywhere in
    // the name.
    const std::string wanted = FoldCase(text);
    for (const auto& item : _manager->Items()) {
        // The search row must be passed over, or the field would vanish while the player types in
        // it.
        if (item->Type() != RevengeItemType::Search && item->Type() != RevengeItemType::Random)
            Show(item, FoldCase(item->Nickname()).find(wanted) != std::string::npos);
    }
}

// The popup

void CompGUIPop_Revenge::OnAwake() {
    m_TabGroup->onSelect.Add(this, &CompGUIPop_Revenge::OnSelectTab);
    m_BtnClose->onClick.Add(this, &CompGUIPop_Revenge::OnClose);
    // The originals serve only to be copied and stay hidden; AddRow switches each copy on.
    Hide(item_search, item_random, item_revenge, item_friend);
    SetLocales();
}

void CompGUIPop_Revenge::OnEnable() {
    // The back button closes the popup only while it is enabled, so OnDisable takes off the same
    // handler. Both allow for the input service being absent.
    if (const auto input = JTouchInput::Instance())
        input->Add_OnBackButtonClickedEvent({this, &CompGUIPop_Revenge::OnClose});
}
void CompGUIPop_Revenge::OnDisable() {
    if (const auto input = JTouchInput::Instance())
        input->Remove_OnBackButtonClickedEvent({this, &CompGUIPop_Revenge::OnClose});
}

void CompGUIPop_Revenge::SetLocales() {
    m_TitleText->text = Text(StringId::Str_UI_PopRevenge_Title);
    Write(m_TabRevengeText, Text(StringId::Str_UI_PopRevenge_Tab_Revenge));
}

void CompGUIPop_Revenge::Init() {
    // The flag must be up before the tab is selected, since OnSelectTab ignores every selection
    // without it.
    _isInit = true;
    m_TabGroup->Select_Tab(0);
}

void CompGUIPop_Revenge::OnClose() {
    // Lowering the flag also stops a friend request still under way: when its answer comes,
    // CR_ListFriends sees the flag and adds no rows to the closed popup.
    _isInit = false;
    Object().SetActive(false);
    ResetList();
}

void CompGUIPop_Revenge::OnSelectTab(int32_t index) {
    if (!_isInit) return;
    tabType = static_cast<TabType>(index);
    // The old rows go first, for both lists append. Friends arrive only after a request, so that
    // tab stays empty until then, while the logs are at hand and listed at once.
    ResetList();
    if (tabType == TabType::Friend) StartRoutine(CR_ListFriends());
    if (tabType == TabType::Revenge) CreatePlunderList();
}

void CompGUIPop_Revenge::ResetList() {
    for (const auto& item : ItemList) Destroy(item->Object());
    ItemList.clear();
    Hide(m_EmptyTarget);
}

Ref<CompGUIPop_RevengeItem> CompGUIPop_Revenge::AddRow(const Ref<CompGUIPop_RevengeItem>& original) {
    const Ref<GameObject> row = Instantiate(original->Object(), RT_Content);
    row->SetActive(true);
    // The row is recorded before it is filled, so ResetList will destroy it and Search can reach
    // it through Items.
    return ItemList.emplace_back(row->GetComponent<CompGUIPop_RevengeItem>());
}

void CompGUIPop_Revenge::CreatePlunderList() {
    const eReason reason = m_PopType == ePopType::Raid ? eReason::Raid : eReason::Attacked;
    for (const PlunderLog& log : MyPlayerData().Get<SubPlayerData_GameInfo>().PlunderLogList()) {
        // Avenged entries are listed too; the row itself leaves out their button.
        if (log.GetReason() == reason) AddRow(item_revenge)->Init(*this, log, OnChosen());
    }
    ShowIfEmpty(ItemList.empty(), StringId::Str_UI_PopRevenge_Empty_Target);
}

/// Whoever was a friend at the last look: the window of friends may not have been open since the login.
Routine CompGUIPop_Revenge::CR_ListFriends() {
    // The answer is not looked at: should the request fail, the friends already in the player's
    // data are shown.
    co_await Ask<PacketEnum::FrendInfo>();
    // Much can change during the wait. The tab may have been left or the popup closed, or, after
    // going to the other tab and back, an earlier request may have filled the list. The search row
    // is added even without friends, so a filled list is never empty and the rows cannot come
    // twice.
    if (tabType == TabType::Friend && ItemList.empty() && _isInit) CreateFriendList();
}

void CompGUIPop_Revenge::CreateFriendList() {
    const auto& friends = MyPlayerData().Get<SubPlayerData_GameInfo>().FriendList();
    AddRow(item_search)->Init(*this, RevengeItemType::Search, OnChosen());
    for (const FriendInfo& who : friends) AddRow(item_friend)->Init(*this, who, OnChosen());
    // Emptiness is judged by the friends and not by ItemList, which already holds the search row.
    ShowIfEmpty(friends.empty(), StringId::Str_UI_PopupTargetChange_Empty_Friend);
}

void CompGUIPop_Revenge::ShowIfEmpty(bool isEmpty, std::string_view why) {
    m_EmptyTargetText->text = Text(why);
    Show(m_EmptyTarget, isEmpty);
}

// The choice

Routine CompGUIPop_Revenge::OnClickTargetChange(int64_t targetUid, std::string plunderId) {
    // Nothing is stored and the popup stays as it is if the server gives no answer, so the player
    // can choose again. The log's id goes with the target into the store; for a friend it is
    // empty.
    ReqUserInfo request;
    request.targetUid = targetUid;
    if (m_PopType == ePopType::Attack) {
        const auto answer = co_await Ask<PacketEnum::FindAttackTarget>(std::move(request));
        if (!answer) co_return;
        ChangePlayerData().Get<SubPlayerData_AttackInfo>().Apply(*answer, plunderId, false);
    } else {
        const auto answer = co_await Ask<PacketEnum::FindRaidTarget>(std::move(request));
        if (!answer) co_return;
        ChangePlayerData().Get<SubPlayerData_RaidInfo>().Apply(*answer, plunderId, false);
    }
    Go_Mode();
}

void CompGUIPop_Revenge::Go_Mode() {
    const ModeId mode = m_PopType == ePopType::Attack ? ModeId::Attack : ModeId::Raid;
    // The mode changes only once the loading screen has gone dark. The callback holds a copy of
    // the mode and needs nothing from this popup by then.
    JPop::Instance()->PopLoading({.onDark = {this, [mode] { CompGameMain::Instance()->Change_Mode(mode, {}); }},
                                  .text = Text(StringId::Str_UI_PopRevenge_Item_GoRevenge)});
}
