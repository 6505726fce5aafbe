#include "client/DOduradira/Pop/JPopLoading.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Pop/PopLocks.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/data/tables/system/SubTable_LoadingTip.h"
#include "client/ui/framework/Show.h"
#include "engine/Widgets.h"

COMPONENT(JPopLoading);

namespace {

constexpr float kTransitionDuration = 0.15f;  // real seconds

}  // namespace

void JPopLoading::Show(Request request) {
    PopLocks{.blocksWorld = true}.Set(Class().Name());
    StopAllRoutines();
    const float duration = request.immediately || _isShow ? 0 : kTransitionDuration;
    _isShow = true;
    _isClosing = false;
    _bgAlphaEnd = request.bgAlpha;
    loadingText->text = request.text;
    if (subText) subText->text = request.subText;
    if (!request.text.empty()) ShowTip(request.tipType);
    ::Show(nestedCanvasGroup);
    _darkening = StartRoutine(CR_Show(duration, std::move(request.onDark)));
}

void JPopLoading::ShowTip(TipType type) {
    const auto* tips = FindTable<SubTable_LoadingTip>();
    const auto* tip = tips ? tips->GetRandomItemByType(int32_t(type)) : nullptr;
    ::Show(tipText, tip);
    ::Show(tipImage, tip);
    if (!tip) return;
    tipText->text = JTableManager::Get_String(tip->tipString);
    tipImage->picture = JResources::LoadTexture(tip->bgImageName, tipImage->Object());
}

Routine JPopLoading::CR_Show(float duration, Callback<> onDark) {
    for (const double start = Time::Real(); Time::Real() < start + duration; co_await NextFrame()) {
        nestedCanvasGroup->alpha = _bgAlphaEnd * float(Time::Real() - start) / duration;
    }
    nestedCanvasGroup->alpha = _bgAlphaEnd;
    co_await NextFrame();
    onDark();
}

void JPopLoading::Close(bool isImmediate) {
    PopLocks::Release(Class().Name());
    if (!_isShow) return;
    if (isImmediate) {
        StopAllRoutines();
        Vanish();
    } else if (!std::exchange(_isClosing, true)) {
        StartRoutine(CR_Close());
    }
}

Routine JPopLoading::CR_Close() {
    for (const double end = Time::Real() + kTransitionDuration; Time::Real() < end; co_await NextFrame()) {
        nestedCanvasGroup->alpha = _bgAlphaEnd * float(end - Time::Real()) / kTransitionDuration;
    }
    Vanish();
}

void JPopLoading::Vanish() {
    nestedCanvasGroup->alpha = 0;
    Hide(nestedCanvasGroup);
    _isShow = false;
}
