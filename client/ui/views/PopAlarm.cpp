/*
 * Fills a yes-or-no popup and routes its buttons to the callbacks that the caller left with it.
 */
#include "client/ui/views/PopAlarm.h"

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"

COMPONENT(PopAlarm);

void PopAlarm::Show(const Question& question, Callback<Answer> onComfirm) {
    caption->text = question.caption;
    if (!question.contentText.empty()) content->text = question.contentText;
    if (question.isForGood) confirmButton->look = "button_berry";
    _onComfirm = std::move(onComfirm);
}

void PopAlarm::OfferInstead(std::string answer, Callback<> onChosen) {
    closeButton->caption = std::move(answer);
    _onOther = std::move(onChosen);
}

void PopAlarm::OnClickClose() {
    // Copied before Close, so the call below does not depend on what closing does to the members.
    const Callback<> other = _onOther;
    Close();
    other();
}

Ref<PopAlarm> PopAlarm::Tell(std::string contentText) {
    const auto notice = JPop::Instance()->ShowPopup(JPopupEnum::OkPopup).As<PopAlarm>();
    // OnClickConfirm does not close the popup by itself, so the answer has to do it here.
    if (notice) notice->Show({.contentText = std::move(contentText)}, {notice, [notice](bool) { notice->Close(); }});
    return notice;
}
