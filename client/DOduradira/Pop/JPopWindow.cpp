#include "client/DOduradira/Pop/JPopWindow.h"

#include <cmath>

#include "client/DOduradira/Pop/JPopItems.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Text.h"
#include "engine/values/Strings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

COMPONENT(JPopWindow);

namespace {

/// A caller's view keeps the captions of its template instead.
void FillInUsualTexts(JPopWindow::Request& request) {
    if (request.title.empty()) request.title = Text(StringId::Str_System_PopupTitleNotice);
    if (request.confirmButtonText.empty()) request.confirmButtonText = Text(StringId::Str_System_Confirm);
    if (request.subButtonText.empty()) request.subButtonText = Text(StringId::Str_System_Cancel);
}

}  // namespace

void JPopWindow::OnAwake() { Wire(*jPopWindowItem); }

Ref<JPopItem> JPopWindow::BuiltInView() const { return jPopWindowItem; }

void JPopWindow::Wire(JPopWindowItem& view) {
    if (view.closeButton) view.closeButton->onClick.Add(this, &JPopWindow::FromGui_Close);
    if (view.confirmButton) view.confirmButton->onClick.Add(this, &JPopWindow::FromGui_ConfirmButton);
    if (view.subButton) view.subButton->onClick.Add(this, &JPopWindow::FromGui_SubButton);
}

void JPopWindow::Show(Request request) {
    const bool hasCallback = request.onConfirm || request.onSub || request.onClose;
    if (IsShow() && _request.canNotCloseWithOtherPopWindow && hasCallback) {
        if (request.customItem) Destroy(request.customItem->Object());
        return;
    }
    if (IsShow()) {
        Close();
        if (request.runsReplacedConfirm) _request.onConfirm();
        Close();  // whatever that has opened
    }
    StopAllRoutines();

    _request = std::move(request);
    _hasSubButton = !_request.subButtonText.empty() || _request.onSub;
    _item = _request.customItem ? _request.customItem : jPopWindowItem;
    if (_request.customItem) {
        Wire(*_item);
    } else {
        FillInUsualTexts(_request);
        _item->confirmButton->look = _request.isForGood ? "button_berry" : "button_honey";
    }
    Fill(*_item);
    Lock({.blocksWorld = true, .forcesUI = !_request.blockInput});
    Present(_item, _request.overPopLoading ? overPopLoadingCameraType : defaultCameraType);
    if (_request.lifeTime > 0) StartRoutine(CR_Calc_RemainLifeTime());
}

void JPopWindow::Fill(JPopWindowItem& view) const {
    view.SetTexts(_request.title, _request.message);
    view.SetSubLine(_request.subIcon, IsBlank(_request.subText) ? "" : _request.subText);
    view.SetButton(view.confirmButton, true, _request.confirmButtonText);
    view.SetButton(view.subButton, _hasSubButton, _request.subButtonText);
    view.SetButton(view.closeButton, _request.showCloseButton);
    view.ShowCountdown(_request.lifeTime > 0);
}

void JPopWindow::Close() {
    if (!IsShow()) return;
    if (const Ref<JPopWindowItem> item = std::exchange(_item, nullptr)) item->onCloseEvent();
    if (!_item) Dismiss();  // unless that has opened the next one
}

void JPopWindow::CloseLabel(std::string_view label) {
    if (IsShowLabel(label)) Close();
}

void JPopWindow::CloseByCancel() {
    if (_request.useBackButtonToClose && (!_item || _item->IsEnableBackKey)) Press(CancelAction());
}

void JPopWindow::CloseWithDefaultButton() {
    Press(_request.defaultIsConfirmButton ? _request.onConfirm : CancelAction());
}

const Callback<>& JPopWindow::CancelAction() const {
    if (_request.showCloseButton) return _request.onClose;
    return _hasSubButton ? _request.onSub : _request.onConfirm;
}

void JPopWindow::Press(const Callback<>& action) {
    if (_item && _item->remainLifeTimeText) _item->remainLifeTimeText->text.clear();
    Answer(action);
}

Routine JPopWindow::CR_Calc_RemainLifeTime() {
    for (float left = _request.lifeTime; _item && left >= 0; left -= Time::UnscaledDelta()) {
        _item->SetCountdown(std::to_string(int32_t(std::ceil(left))), left / _request.lifeTime);
        co_await NextFrame();
    }
    CloseWithDefaultButton();
}
