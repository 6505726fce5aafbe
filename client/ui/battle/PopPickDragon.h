#pragma once

#include "client/net/commands/MailCommands.h"
#include "client/ui/framework/CompGUIPop.h"

/// Lets the player pick one of the dragons that a ticket offers, and receives the ticket's mail with the pick.
class PopPickDragon : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopPickDragon;
    struct Question {
        int32_t itemId = 0;
        MailInfo mail;
    };
    using Answer = std::vector<MailInfo>;  // those that the player has left

    void Show(const Question& question, Callback<Answer> onReceived);
};
