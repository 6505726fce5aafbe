#pragma once

#include "client/net/records/PlunderLog.h"
#include "client/ui/framework/Screen.h"

class CompGUIPop_Revenge;
class CompGUITabGroup;
class CompGUIUserProfileItem;
struct FriendInfo;

enum class RevengeItemType { None, Random, Revenge, Friend, Search };
NAMES(RevengeItemType, None, Random, Revenge, Friend, Search);

/// Somebody whom the player may visit, or the field by which he searches his friends.
class CompGUIPop_RevengeItem : public Component {
public:
    /// With the uid of whom he has chosen, and the id of the log for which he takes revenge.
    using OnChosen = Callback<int64_t, std::string>;

    void Init(CompGUIPop_Revenge& popup, const PlunderLog& log, OnChosen onChosen);
    void Init(CompGUIPop_Revenge& popup, RevengeItemType type, OnChosen onChosen);
    void Init(CompGUIPop_Revenge& popup, const FriendInfo& who, OnChosen onChosen);

    static std::string GetDetailText(eReason reason, const ReasonDetail& detail, std::string_view attackedTime);
    /// The id of the egg's name: "dragon_egg_fire_01" has Str_Egg_Fire_01. Empty for any other.
    static std::string GetEggConstant(std::string_view tableId);
    void Search(const std::string& text);

    RevengeItemType Type() const { return m_Type; }
    const std::string& Nickname() const { return _nickname; }
    /// Null unless it is a row of revenge.
    const PlunderLog* PlunderLogData() const { return _PlunderLogData ? &*_PlunderLogData : nullptr; }

private:
    void ShowWho(std::string_view nickname, const std::optional<Profile>& profile);
    void OnClickSearch() { Search(m_InputField->text); }

    RevengeItemType m_Type = RevengeItemType::None;
    Ref<Label> m_NicknameText, m_TimeText, m_DetailText, m_ButtonText, m_RevengedText;
    Ref<CompGUIUserProfileItem> profileItem;
    Ref<InputField> m_InputField;
    Ref<Button> m_Button;
    Ref<Label> m_PlaceHolderText;
    Ref<Animator> animator;

    std::optional<PlunderLog> _PlunderLogData;
    Ref<CompGUIPop_Revenge> _manager;
    std::string _nickname;

    FIELDS(CompGUIPop_RevengeItem, m_Type, m_NicknameText, m_TimeText, m_DetailText, m_ButtonText, m_RevengedText,
           profileItem, m_InputField, m_Button, m_PlaceHolderText, animator);
};

/// Whom shall the player visit: somebody who has wronged him, or a friend? It lies in the scenes of both modes.
class CompGUIPop_Revenge : public Component {
public:
    enum class ePopType { Raid, Attack };
    enum class TabType { None = -1, Revenge, Friend };

    /// When it has been shown.
    void Init();
    void OnSelectTab(int32_t index);
    void ResetList();
    void CreatePlunderList();
    void CreateFriendList();
    void ShowIfEmpty(bool isEmpty, std::string_view why);
    const std::vector<Ref<CompGUIPop_RevengeItem>>& Items() const { return ItemList; }

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void SetLocales();
    void OnClose();
    Ref<CompGUIPop_RevengeItem> AddRow(const Ref<CompGUIPop_RevengeItem>& original);
    CompGUIPop_RevengeItem::OnChosen OnChosen() { return {this, &CompGUIPop_Revenge::OnClickTargetChange}; }
    Routine OnClickTargetChange(int64_t targetUid, std::string plunderId);
    Routine CR_ListFriends();
    void Go_Mode();

    ePopType m_PopType = ePopType::Raid;
    Ref<Label> m_TitleText, m_TabRevengeText, m_EmptyTargetText;
    Ref<GameObject> RT_Content, m_EmptyTarget;
    Ref<CompGUIPop_RevengeItem> item_search, item_random, item_revenge, item_friend;  // what the rows are copied from
    Ref<CompGUITabGroup> m_TabGroup;
    Ref<Button> m_BtnClose;

    TabType tabType = TabType::None;
    std::vector<Ref<CompGUIPop_RevengeItem>> ItemList;
    bool _isInit = false;

    FIELDS(CompGUIPop_Revenge, m_PopType, m_TitleText, m_TabRevengeText, m_EmptyTargetText, RT_Content, m_EmptyTarget,
           item_search, item_random, item_revenge, item_friend, m_TabGroup, m_BtnClose);
};
NAMES(CompGUIPop_Revenge::ePopType, Raid, Attack);
