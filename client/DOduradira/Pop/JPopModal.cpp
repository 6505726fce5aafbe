#include "client/DOduradira/Pop/JPopModal.h"

#include "client/DOduradira/Pop/JPopItems.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/ui/framework/Show.h"
#include "engine/motion/Animator.h"

COMPONENT(JPopModal);

namespace {

void PlayOn(const GameObject& object, std::string_view clip) {
    if (const auto animator = object.GetComponent<Animator>()) animator->Play(clip, {.blend = 0});
}

}  // namespace

void JPopModal::Present(Ref<JPopItem> view, JCamera::JUICameraType camera) {
    if (view != _view) PutViewAway();
    _view = view;
    _isClosing = false;
    if (view != BuiltInView()) view->Object().SetParent(Object());
    QVCommon::ChangeLayer(Object(), int32_t(camera), true);
    Show(view);
    PlayOn(view->Object(), "Show");
    if (std::exchange(_isShow, true)) return;
    Show(backgroundCover);
    PlayOn(*backgroundCover, "Show");
}

void JPopModal::Dismiss() {
    _isShow = _isClosing = false;
    Lock({});
    Hide(backgroundCover);
    PutViewAway();
}

void JPopModal::PutViewAway() {
    const Ref<JPopItem> view = std::exchange(_view, nullptr);
    Hide(view);
    if (view && view != BuiltInView()) Destroy(view->Object());
}

void JPopModal::Answer(Callback<> then) {
    if (!_isShow || std::exchange(_isClosing, true)) return;
    StopAllRoutines();
    StartRoutine(CR_Close(std::move(then)));
}

Routine JPopModal::CR_Close(Callback<> then) {
    if (_view) PlayOn(_view->Object(), "Hide");
    PlayOn(*backgroundCover, "Hide");
    co_await RealSeconds(CloseTime);
    Close();
    then();
}
