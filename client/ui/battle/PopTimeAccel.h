#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

class Button;
class CompGUIStateGroup;
class Image;
class Label;

/// Speeds the battles up for a while, by tickets of one of two kinds.
class PopTimeAccel : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopTimeAccel;

    /// It runs when tickets have been used.
    void Set(Callback<> callBack);

    void OnAwake() override;

private:
    enum class TimeTicketStateType { None, TimeAccelTicket, TimeAccelTicket_2_5, Lock };

    void InitInfo();
    void SetStateGroup(TimeTicketStateType type);
    void SetCount(int32_t count);
    void OnClickTimeTicket(int32_t ticketID);
    void OnClickPlus(bool isMax);
    void OnClickMinus(bool isMin);
    void OnClickApply() { StartRoutine(CR_Apply()); }
    Routine CR_Apply();
    /// Of the kind that is chosen.
    int32_t Held() const;

    Ref<CompGUIStateGroup> stateGroupTicket, stateGroupTicket_2_5;
    Ref<Button> btnSpeedTicket, btnSpeedTicket_2_5, btnMin, btnMinus, btnPlus, btnMax, btnAccept;
    Ref<Label> txtDesc, txtCount, txtCost;
    Ref<Image> sprCost;

    int32_t curTicketId = 0;  // an item; 0: none
    int32_t curTicketCount = 1;
    bool isReq = false;  // it is being used
    Callback<> onCallBack;

    FIELDS(PopTimeAccel, stateGroupTicket, stateGroupTicket_2_5, btnSpeedTicket, btnSpeedTicket_2_5, txtDesc, txtCount,
           txtCost, sprCost, btnMin, btnMinus, btnPlus, btnMax, btnAccept);
};
