#include "client/ui/views/PopAlarm.h"

COMPONENT(PopAlarm);

void PopAlarm::Show(const Question& question, Callback<Answer> onComfirm) {
    caption->text = question.caption;
    if (!question.contentText.empty()) content->text = question.contentText;
    _onComfirm = std::move(onComfirm);
}
