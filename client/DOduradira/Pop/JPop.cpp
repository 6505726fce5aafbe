/*
 * Opens popups by their table row, tracks them in _popupList from oldest to newest, and releases
 * them through JResources. Since others may destroy a popup, entries can turn empty; the methods
 * here skip or sweep them. One keyboard raiser, itself such a popup, is shared by a stack of input
 * fields: showing pushes a field, closing pops it and hands the raiser back to the one below.
 */
#include "client/DOduradira/Pop/JPop.h"

#include <algorithm>

#include <fmt/core.h>

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Pop/JPopWarning.h"
#include "client/DOduradira/Pop/MobileKeyboardRaiser.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/data/tables/system/SubTable_PopupDepth.h"
#include "client/ui/battle/CompGUISlotResult.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/widgets/PointerRelays.h"
#include "client/ui/shop/CompGUIPopSpecialProduct.h"
#include "client/ui/shop/PopJumpingPackage.h"
#include "engine/canvas/Canvas.h"
#include "engine/device/Preferences.h"

COMPONENT(JPop);

// The popups of the table

Ref<CompGUIPop> JPop::ShowPopup(JPopupEnum kind) {
    const auto* kinds = FindTable<SubTable_PopupDepth>();
    const auto* row = kinds ? kinds->Get_Item(kind) : nullptr;
    if (!row) {
        Log::Warning("[JPop] No table has the popup " + PrintValue(kind));
        return nullptr;
    }
    // The depth is clamped to the canvases there are: with three of them, depth 7 lands on index 2
    // and depth -1 on index 0.
    GameObject& canvas = canvasList[size_t(std::clamp(row->depth, 0, int32_t(canvasList.size()) - 1))]->Object();
    const Ref<GameObject> object = JResources::Instance()->LoadIfThere(row->prefab, canvas);
    const Ref<CompGUIPop> popup = object ? object->GetComponent<CompGUIPop>() : nullptr;
    if (!popup) {
        Log::Warning(fmt::format("[JPop] There is no popup in the template {}", row->prefab));
        // The object was built but has no popup on it, so it is given back here; it would
        // otherwise stay on the canvas with nobody tracking it.
        if (object) JResources::Instance()->Unload(object);
        return nullptr;
    }
    object->SetActive(true);
    QVCommon::ChangeLayer(object, canvas.layer, false);
    popup->SetPoupEnum(kind);
    std::erase(_popupList, Ref<CompGUIPop>());
    _popupList.push_back(popup);
    return popup;
}

bool JPop::IsOpenPopup() const { return IsOpenPopup<CompGUIPop>(); }

Ref<CompGUIPop> JPop::GetOpenPopup(JPopupEnum kind) const {
    for (const Ref<CompGUIPop>& popup : _popupList) {
        if (popup && popup->GetPopupEnum() == kind) return popup;
    }
    return nullptr;
}

void JPop::ClosePopup(Ref<CompGUIPop> popup) {
    if (!popup) return;
    // Taken off the list before the unload, so the list no longer names it while it is being
    // released.
    std::erase(_popupList, popup);
    JResources::Instance()->Unload(popup->Object());
}

void JPop::ClosePopupAll(const std::vector<JPopupEnum>& ignoreList) {
    // Walks a copy, because ClosePopup erases from _popupList and would invalidate the loop's
    // iterators.
    for (const Ref<CompGUIPop>& popup : std::vector(_popupList)) {
        if (popup && std::ranges::count(ignoreList, popup->GetPopupEnum()) == 0) ClosePopup(popup);
    }
}

bool JPop::ClosePopup() {
    std::erase(_popupList, Ref<CompGUIPop>());
    const auto takesBackKey = [](const Ref<CompGUIPop>& popup) { return !popup.As<MobileKeyboardRaiser>(); };
    const auto found = std::find_if(_popupList.rbegin(), _popupList.rend(), takesBackKey);
    if (found == _popupList.rend()) return false;
    const Ref<CompGUIPop> top = *found;
    // Something inside the popup may take the key first; only if nothing does is the popup itself
    // closed, and only if it allows that. The key counts as used either way, so a popup that
    // refuses it still returns true.
    if (!CompGUICloseOnBackButton::CloseTopIn(top->Object()) && top->IsBackKeyEnable()) ClosePopup(top);
    return true;
}

// Its own windows

void JPop::PopWindowClose(std::string_view label) {
    label.empty() ? jPopWindow->Close() : jPopWindow->CloseLabel(label);
}

void JPop::PopWarning(std::string message) { jPopWarning->Show(std::move(message)); }

Routine JPop::CR_PopLoading(std::string text, std::string subText, float bgAlpha) {
    PopLoading({.text = std::move(text), .subText = std::move(subText), .bgAlpha = bgAlpha});
    co_await Until([this] { return !jPopLoading->IsDarkening(); });  // a callback would be lost to the next request
}

// This is an index into ScreenSaverMinuteArray, not minutes: the default 2 stands for 5 minutes.
int32_t JPop::Get_PlayerPrefs_ScreenSaverMinuteIndex() { return Preferences::GetInt(ScreenSaverTimeIndexKey, 2); }

// The keyboard raiser

void JPop::ShowInputKeyBoardPop(Ref<InputField> inputField, int32_t maxByte) {
    // An open raiser is reused for a nested field. If none can be opened, nothing is pushed, so
    // the stack holds only fields that were served.
    if (!_raiser) _raiser = ShowPopup(JPopupEnum::InputKeyBoardPopup).As<MobileKeyboardRaiser>();
    if (!_raiser) return;
    _servedFields.push_back({inputField, maxByte});
    Serve(_servedFields.back());
}

void JPop::GetInputKeyBoardPop(Ref<InputField> inputField, int32_t maxByte, InputKeyKeyBoardPopIndex tabIndex) {
    // The field is served without being pushed, so the next close still pops the entry of the last
    // ShowInputKeyBoardPop. The tab is remembered only while a raiser is open.
    if (_raiser && std::exchange(_raiserTab, tabIndex) != tabIndex) Serve({inputField, maxByte});
}

void JPop::CloseInputKeyBoardPop() {
    _raiserTab = InputKeyKeyBoardPopIndex::None;
    if (!_servedFields.empty()) _servedFields.pop_back();
    // An outer field is still waiting, so the raiser stays open and returns to it.
    if (_raiser && !_servedFields.empty()) return Serve(_servedFields.back());
    const Ref<MobileKeyboardRaiser> raiser = _raiser;
    // Forgets the raiser before hiding it, so anything that runs during the hide finds no raiser
    // here; the local copy keeps it reachable for the last two calls.
    InitInputKeyBoardPop();
    Hide(raiser);  // now: at the end of the frame its OnDisable would make this forget the next raiser
    if (raiser) raiser->Close();
}

void JPop::InitInputKeyBoardPop() {
    _raiser = nullptr;
    _servedFields.clear();
    _raiserTab = InputKeyKeyBoardPopIndex::None;
}

void JPop::Serve(const ServedField& served) { _raiser->Set(served.field, served.maxByte); }
