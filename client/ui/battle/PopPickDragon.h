#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/commands/MailCommands.h"
#include "client/ui/framework/CompGUIPop.h"

class Button;
class CompElementGroup;
class Label;

/// Lets the player pick one of the dragons that a ticket offers, and receives the ticket's mail with the pick.
class PopPickDragon : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopPickDragon;
    struct Question {
        int32_t itemId = 0;
        MailInfo mail;
    };
    using Answer = std::vector<MailInfo>;  // those that the player has left

    /// Closes at once for a ticket that offers nothing.
    void Show(const Question& question, Callback<Answer> onReceived);

private:
    void OnCallBackSelectDragon(int32_t id);
    Routine OnClickReceive();

    Ref<Label> titleText;
    Ref<CompElementGroup> content;
    Ref<Button> btnSummon;
    int32_t selectDragonID = 0;  // the number of the picked line; 0 for none
    std::string _umid;
    Callback<Answer> _onReceived;

    FIELDS(PopPickDragon, titleText, content, btnSummon, selectDragonID);
    ACTIONS(PopPickDragon, OnClickReceive);
};
