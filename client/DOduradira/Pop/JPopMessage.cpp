#include "client/DOduradira/Pop/JPopMessage.h"

#include <algorithm>

#include "client/DOduradira/Pop/JPop.h"
#include "client/net/records/PlunderLog.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Show.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/motion/Animator.h"
#include "engine/widgets/Label.h"

COMPONENT(JPopMessage);
COMPONENT(JPopMessageItem);

namespace {

constexpr std::string_view kNotices = "jPopMessage";  // the plain channel

bool IsScreenCovered() {
    const Ref<JPop> pop = JPop::Instance();
    return pop && pop->IsScreenCovered();
}

void SetWidth(GameObject& object, float width) {
    Layout layout = object.GetLayout();
    layout.size.x = width;
    object.SetLayout(layout);
}

bool IsBesidePopup() {
    const Ref<JPop> pop = JPop::Instance();
    return CompGUIPop::IsActivePop() || (pop && pop->IsPopWindowShow());
}

bool IsInRoom() {
    const auto windows = CompGUIWindowManager::Instance();
    return !IsBesidePopup() && windows && windows->IsShow();
}

/// Never on a title: beside that of a popup, below a room's wealth, else beside the results and tasks of the field.
void PutClearOfTitles(GameObject& view) {
    const Ref<JPop> pop = JPop::Instance();
    const Layout before = view.GetLayout();
    Layout layout = before;
    const auto put = [&layout](float side, Vector2 offset) {
        layout.anchors = {side, 1, 0, 0};
        layout.pivot.x = side;
        layout.offset = offset;
    };
    if (IsBesidePopup()) {
        put(0, {20, -8});  // a sender's face stands out
    } else if (IsInRoom()) {
        put(1, {-24, -52});
    } else {
        put(1, {-16, -300});
    }
    // Notices step down while an answer to the player is shown.
    const bool isLower = pop && pop->IsPopMessageRiseShow() && view.Parent()->name == kNotices;
    layout.pivot.y = isLower ? 1.9f : 1;
    if (layout != before) view.SetLayout(layout);
}

/// No wider than its words need, so that it hides little. Of long ones more lines are made, which in a room would reach
/// down to its tabs, and with a long comment of who has attacked him to the levers of the field.
void FitWords(GameObject& view, const Label& title, const Label& message, bool hasFace) {
    constexpr float kMost = 300, kMostOfLong = 480, kHighTitle = 100, kEnds = 92, kEndsWithFace = 116;
    const bool isLong = IsInRoom() || title.WantedSize(kMost).y > kHighTitle;
    const float words = std::min(std::max(title.WantedSize().x, message.WantedSize().x), isLong ? kMostOfLong : kMost);
    SetWidth(*message.Object().Parent(), words);
    SetWidth(view, words + (hasFace ? kEndsWithFace : kEnds));
}

}  // namespace

void JPopMessage::Show(Request toast) {
    if (!toast.queue) Stop();
    _queue.push_back(std::move(toast));
    OnFrame();
}

void JPopMessage::Stop() {
    Hide(std::exchange(_view, nullptr));
    _queue.clear();
}

void JPopMessage::OnFrame() {
    if (_queue.empty()) _isShow = false;
    if (_queue.empty() || IsScreenCovered()) return;
    if (!_view) {
        const Request& head = _queue.front();
        _isShow = true;
        _endTime = Time::Real() + head.lifeTime;
        _view = jPopMessageItem_List.at(size_t(head.sizeType));
        PutClearOfTitles(_view->Object());
        _view->Show(head);
    } else if (Time::Real() < _endTime) {
        PutClearOfTitles(_view->Object());  // a window may have opened or gone
        _view->SetTimeLeft(_endTime - Time::Real());
    } else {
        Hide(std::exchange(_view, nullptr));
        _queue.erase(_queue.begin());
    }
}

void JPopMessageItem::Show(const JPopMessage::Request& toast) {
    ShowOnly(baseImage_List, int32_t(toast.bgType));  // first, since the ground is heard when it appears
    ::Show(mark, toast.hasIcon);
    Object().SetActive(true);
    ::Show(title, !toast.title.empty());
    title->text = toast.title;
    message->text = toast.message;
    FitWords(Object(), *title, *message, bool(profile));
    ::Show(profile, bool(toast.plunderLog));
    if (const auto& log = toast.plunderLog; log && profile)
        profile->SetData(log->attackerNickname, log->attackerProfile);
    animator->Play("Show", {.blend = 0});
}

void JPopMessageItem::SetTimeLeft(double seconds) {
    FitWords(Object(), *title, *message, bool(profile));  // to where it stands now
    if (animator->Clip() != "Hide" && seconds <= animator->Length("Hide")) animator->Play("Hide");
}
