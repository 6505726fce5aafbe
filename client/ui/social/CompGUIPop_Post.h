#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/Screen.h"

class CompGUI_Item;
struct MailInfo;

/// One mail with its first reward.
class ItemPost : public Component {
public:
    void SetData(const MailInfo& mail);

private:
    Ref<Label> titleText, contentText, timeText;
    Ref<CompGUI_Item> itemGUI;

    FIELDS(ItemPost, titleText, contentText, timeText, itemGUI);
};

/// The mailbox.
class CompGUIPop_Post : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::Mail;

    /// Asks the server first.
    static Routine CR_Open();
    /// Something has come. If it stands open, it shows that, too.
    static void Renew();
    void setServerData(std::vector<MailInfo> mails);

private:
    Routine CR_Renew();
    Routine ReceiveEvent(Ref<ItemPost> row);
    Routine OnClickReceiveAll();
    Routine CR_GetMailReceive(std::string umid);

    Ref<CompGUIScrollPooling> scrollPoolingSimple;
    Ref<Button> receiveAllButton;

    FIELDS(CompGUIPop_Post, scrollPoolingSimple, receiveAllButton);
    ACTIONS(CompGUIPop_Post, ReceiveEvent, OnClickReceiveAll);
};
