#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/records/PlunderLog.h"
#include "client/ui/framework/Screen.h"

class CompGUIStateGroup;
class CompGUIUserProfileItem;

/// Who has attacked or raided the player, and what became of it.
class CompGUIPop_ActivityLogItem : public Component {
public:
    void Init(const PlunderLog& data);
    const PlunderLog& PlunderLogData() const { return _plunderLogData; }
    /// The id of the egg's name, as in the list of those who may be visited.
    static std::string GetEggConstant(std::string_view tableId);

    void OnFrame() override;

private:
    void ShowDetail(int32_t wording);

    Ref<Label> m_NicknameText, m_TimeText, m_DetailText, commentText;
    Ref<CompGUIStateGroup> stateGroup;  // Raid, Attack
    Ref<CompGUIUserProfileItem> profileItem;
    Ref<GameObject> commentObj, stolenEgg;

    PlunderLog _plunderLogData;
    eReason _reason = eReason::None;
    ReasonDetail _reasonDetail;
    float _updateTimer = 0;      // seconds since the words last changed
    int32_t animationCount = 0;  // the wording that comes next

    FIELDS(CompGUIPop_ActivityLogItem, m_NicknameText, m_TimeText, m_DetailText, commentText, stateGroup, profileItem,
           commentObj, stolenEgg);
};

/// All that has happened to the player's nest lately.
class CompGUIPop_ActivityLog : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PlunderLog;

    /// The newest first. None changes nothing.
    void Set(std::vector<PlunderLog> plunderHistoryList);

private:
    Ref<CompGUIScrollPooling> scrollPooling;

    FIELDS(CompGUIPop_ActivityLog, scrollPooling);
};
