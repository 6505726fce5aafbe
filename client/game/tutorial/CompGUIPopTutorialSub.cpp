/*
 * Speaks a hint from a balloon at one anchor, or points an arrow at a widget and lays a working
 * copy of it on top. ShowGuideArrow builds the copy, WireClone passes its input to the original,
 * and OnLateFrame keeps copy and arrow in place. StepAside fades the whole and decides which of
 * the two widgets is seen. _pointedAt ties these together, and DestoryClone gives the original its
 * look back before letting go of it.
 */
#include "client/game/tutorial/CompGUIPopTutorialSub.h"

#include <algorithm>

#include "client/DOduradira/Text.h"
#include "client/data/tables/system/SubTable_Tutorial.h"
#include "client/game/tutorial/CompTutorialGuideSetter.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/widgets/JRepeatButton.h"
#include "engine/canvas/Canvas.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUITutorialSubItem);
COMPONENT(CompGUIPopTutorialSub);

namespace {

constexpr float kFadeSeconds = 0.15f;

/// What begins with the press, and not with the click, hears of it through the copy as well.
class PressRelay : public Component {
public:
    Ref<GameObject> pressed;

    void OnPointerDown(const Pointer& pointer) override { Tell(&Component::OnPointerDown, pointer); }
    void OnPointerUp(const Pointer& pointer) override { Tell(&Component::OnPointerUp, pointer); }

private:
    void Tell(void (Component::*hook)(const Pointer&), const Pointer& pointer) {
        if (!pressed) return;
        for (const Ref<Component>& listener : pressed->GetComponents<Component>()) {
            // Buttons are left out, because WireClone passes the click on by itself and the
            // original would otherwise get the press as well.
            if (listener && !listener->As<Button>()) ((*listener).*hook)(pointer);
        }
    }

    FIELDS(PressRelay);
};
COMPONENT(PressRelay);

/// A copy takes over the fields only, and these pictures are chosen by code.
void CopyRawImages(const GameObject& from, const GameObject& to) {
    const auto originals = from.GetComponentsInChildren<RawImage>(Search::AlsoInactive);
    const auto copies = to.GetComponentsInChildren<RawImage>(Search::AlsoInactive);
    // Pairs go by position in the two lists, so this belongs right after the copying, while both
    // trees still have the same order.
    for (size_t i = 0; i < std::min(originals.size(), copies.size()); ++i) {
        copies[i]->ShowNamed(originals[i]->ShownName());
        copies[i]->picture = originals[i]->picture;
    }
}

Ref<Button> ButtonOf(const GameObject& object) { return object.GetComponentInChildren<Button>(Search::AlsoInactive); }

}  // namespace

Routine CompGUIPopTutorialSub::Show(std::shared_ptr<const SubTableItem_Tutorial> subTableItem) {
    const auto anchor = size_t(subTableItem->anchor);
    ShowOnly(subItem, anchor);
    // Without a balloon for this anchor the step ends at once and waits for no tap.
    if (anchor >= subItem.size() || !subItem[anchor]) co_return;
    Hide(subItem[anchor]->Arrow());
    ::Show(subItem[anchor]->Ballon());
    co_await CompGUIPopTutorial::Show(subItem[anchor]->Text(), ::Text(subTableItem->desc));
}

void CompGUIPopTutorialSub::ShowGuideArrow(CompTutorialGuideSetter& guideSetter) {
    DestoryClone();
    const bool isShown = guideSetter.TutorialKey() != CompTutorialGuideSetter::Empty;
    // Coming from inactive it starts unseen, and StepAside(false) fades it in.
    if (canvasGroup && !Object().IsActive()) canvasGroup->alpha = 0;
    // Activating runs OnEnable, which calls DestoryClone. The copy and _pointedAt therefore have
    // to be set after this line.
    Object().SetActive(isShown);
    if (!isShown) return;
    PointAt(guideSetter);

    const GameObject& original = guideSetter.Object();
    cloneObj = Instantiate(guideSetter.Object(), setterRoot);
    CopyRawImages(original, *cloneObj);
    // Marked before their first frame, the copied setters don't report themselves to the tutorial
    // as widgets to point at.
    for (const auto& copied : cloneObj->GetComponentsInChildren<CompTutorialGuideSetter>(Search::AlsoInactive))
        copied->SetClone(true);
    cloneObj->GetComponent<CompTutorialGuideSetter>()->SetAlpha(1);
    // The copy hangs under setterRoot, not under the original's parent, so the size measured there
    // is given outright.
    cloneObj->SetLayout({.size = guideSetter.GetSize(), .pivot = original.GetLayout().pivot});
    cloneObj->SetLocalScale(original.LocalScale());
    WireClone(original);
    _pointedAt = guideSetter;
    // Puts the copy in its place now, not a frame later.
    OnLateFrame();
}

void CompGUIPopTutorialSub::PointAt(const CompTutorialGuideSetter& guideSetter) {
    const Vector3 place = guideSetter.GetArrwowPos();
    // Squared lengths order the items just as lengths do, without a root. The item nearest to the
    // target lends its arrow.
    const auto nearest = std::ranges::min_element(subItem, {}, [&](const Ref<CompGUITutorialSubItem>& item) {
        return (item->Object().Position() - place).SquaredLength();
    });
    for (const auto& item : subItem) ::Show(item, nearest != subItem.end() && item == *nearest);
    if (nearest == subItem.end()) return;
    Hide((*nearest)->Ballon());
    ::Show((*nearest)->Arrow());
    if ((*nearest)->Arrow()) (*nearest)->Arrow()->SetPosition(place);
}

void CompGUIPopTutorialSub::WireClone(const GameObject& original) {
    const Ref<Button> copy = ButtonOf(*cloneObj), button = ButtonOf(original);
    if (!copy || !button) return;
    // The copy's button gets one task, to raise the original's click, so the original's own
    // listeners do the work.
    copy->onClick.Clear();
    copy->onClick.Add(button, [button] { button->onClick.Raise(); });
    if (const auto repeating = copy.As<JRepeatButton>()) {
        const Ref<JRepeatButton> repeated = button.As<JRepeatButton>();
        repeating->OnRepeatEnded.Clear();
        repeating->OnRepeatEnded.Add(repeated, [repeated] { repeated->OnRepeatEnded.Raise(); });
    } else {
        // A plain button tells of clicks alone; the relay brings press and release to the other
        // components on the original.
        copy->Object().AddComponent<PressRelay>()->pressed = button->Object();
    }
}

void CompGUIPopTutorialSub::StepAside(bool isAside) {
    if (!canvasGroup) return;
    // Meant to be called every frame: at 0.03 seconds a frame the step is 0.2, and a full fade
    // takes five calls.
    const float step = Time::UnscaledDelta() / kFadeSeconds;
    canvasGroup->alpha = std::clamp(canvasGroup->alpha + (isAside ? -step : step), 0.f, 1.f);
    // Input changes over at once, without waiting for the fade.
    canvasGroup->takesInput = !isAside;
    // At full alpha the original is hidden under its copy; as soon as the cover fades, it has to
    // be seen again.
    if (_pointedAt) _pointedAt->SetAlpha(canvasGroup->alpha < 1 ? 1 : 0);
}

const GameObject* CompGUIPopTutorialSub::PointedAt() const { return _pointedAt ? &_pointedAt->Object() : nullptr; }

void CompGUIPopTutorialSub::DestoryClone() {
    if (cloneObj) DestroyNow(cloneObj);
    if (_pointedAt) _pointedAt->SetAlpha(1);
    _pointedAt = nullptr;
}

/// The widget may be on its way still, as a list is that scrolls.
void CompGUIPopTutorialSub::OnLateFrame() {
    if (!cloneObj) return;
    // The widget itself is gone, so its copy goes, too.
    if (!_pointedAt) return DestoryClone();
    cloneObj->SetPosition(_pointedAt->Object().Position());
    for (const auto& item : subItem) {
        if (item && item->Object().IsActive() && item->Arrow()) item->Arrow()->SetPosition(_pointedAt->GetArrwowPos());
    }
}
