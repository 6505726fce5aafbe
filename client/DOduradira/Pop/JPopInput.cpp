#include "client/DOduradira/Pop/JPopInput.h"

#include "client/DOduradira/Pop/JPopItems.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Text.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"

COMPONENT(JPopInput);

Ref<JPopItem> JPopInput::BuiltInView() const { return jPopInputItem; }

void JPopInput::Show(Request request) {
    StopAllRoutines();
    if (IsShow()) {
        Close();
        _request.onClose();
    }
    _request = std::move(request);
    if (_request.confirmButtonText.empty()) _request.confirmButtonText = Text(StringId::Str_System_Confirm);

    JPopInputItem& view = *jPopInputItem;
    view.SetTexts(_request.title, _request.message);
    view.SetButton(view.confirmButton, true, _request.confirmButtonText);
    view.SetButton(view.closeButton, !_request.hideCloseButton);
    view.inputField->text.clear();
    view.inputField->hint = _request.hint;
    Lock({.blocksWorld = true, .forcesUI = !_request.blockRaycasts});
    Present(view, defaultCameraType);
}

void JPopInput::CloseByCancel() {
    if (!_request.hideCloseButton) FromGui_Close();
}

void JPopInput::HandOverText() { _request.onConfirm(jPopInputItem->inputField->text); }
