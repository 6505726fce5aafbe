/*
 * Plays queued scenes one message at a time. Show prepares the speaker and view of a scene,
 * Show_Message_And_Button sets its current message, and a tap or the timer calls
 * FromGui_NextButton, which moves to the next message, then to the next scene, and at the end
 * calls Answer. These steps share _sceneIndex and _messageIndex, which must point into _scenes
 * while the dialogue plays.
 */
#include "client/reserve/kernel/JPopTalkingScene.h"

#include "client/DOduradira/Pop/JPopItems.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/reserve/kernel/JPopTalkingSceneItem.h"
#include "client/ui/framework/Show.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

COMPONENT(JPopTalkingScene);

namespace {

constexpr double kDeafTime = 0.5;  // real seconds in which a new message takes no tap

}  // namespace

Ref<JPopItem> JPopTalkingScene::BuiltInView() const { return jPopTalkingSceneItem; }

void JPopTalkingScene::Add(Request scene) {
    if (scene.messages.empty()) return;
    // Does nothing until the dialogue is shown, so scenes added in a row gather.
    Close();
    _scenes.push_back(std::move(scene));
}

void JPopTalkingScene::Show(int32_t index) {
    if (index < 0 || index >= std::ssize(_scenes)) return;
    _sceneIndex = size_t(index);
    _messageIndex = 0;
    const Request& scene = Current();
    jShow3DPrefab->Init(scene.prefabPath, scene.position, scene.scale, scene.messages[0].animationName);
    _item = scene.customItem ? scene.customItem : jPopTalkingSceneItem;
    Wire(*_item);
    _item->SetButton(_item->closeButton, scene.showCloseButton);
    Show_Message_And_Button();
    Present(_item, defaultCameraType);
}

void JPopTalkingScene::Wire(JPopTalkingSceneItem& view) {
    const auto wireOnce = [this](Ref<Button> button, auto method) {
        if (!button) return;
        // Scenes may share a view; without the removal one tap would call the method twice.
        button->onClick.Remove({this, method});
        button->onClick.Add(this, method);
    };
    wireOnce(view.closeButton, &JPopTalkingScene::FromGui_Close);
    wireOnce(view.confirmButton, &JPopTalkingScene::FromGui_ConfirmButton);
    wireOnce(view.subButton, &JPopTalkingScene::FromGui_SubButton);
}

void JPopTalkingScene::Show_Message_And_Button() {
    // Ends the timer of the message before, which would otherwise cut this one short.
    StopAllRoutines();
    Lock({.blocksWorld = true, .blocksUI = true});
    const Request& scene = Current();
    const MessageInfo& line = scene.messages[_messageIndex];
    // A choice gets no timer and no next button, so it waits for the view's own buttons.
    const bool isChoice = IsAtLastMessage() && scene.buttonType == ButtonType::TwoButton;
    _item->SetTexts(scene.title, line.message);
    _item->SetSubLine(line.subIcon, line.subText);
    _item->SetButton(_item->confirmButton, isChoice, scene.confirmButtonText);
    _item->SetButton(_item->subButton, isChoice, scene.subButtonText);
    Hide(_item->arrow);
    ::Show(next_Button, !isChoice);
    if (!isChoice) StartRoutine(CR_Calc_RemainLifeTime());
    StartRoutine(CR_AllowUIInput());
}

Routine JPopTalkingScene::CR_AllowUIInput() {
    co_await RealSeconds(kDeafTime);
    Lock({.blocksWorld = true, .blocksUI = true, .forcesUI = true});
    ::Show(_item->arrow);
}

Routine JPopTalkingScene::CR_Calc_RemainLifeTime() {
    for (float left = Current().lifeTime; left > 0; left -= Time::UnscaledDelta()) co_await NextFrame();
    // With a lifetime of 0 the loop is skipped and this one frame is the whole wait.
    co_await NextFrame();
    FromGui_NextButton();
}

void JPopTalkingScene::FromGui_NextButton() {
    if (!IsPlaying()) return;
    if (IsAtLastMessage()) return Show_Next();
    ++_messageIndex;
    Show_Message_And_Button();
}

void JPopTalkingScene::Show_Next() {
    if (!IsPlaying()) return;
    // With 3 scenes, index 1 leads to Show(2) and index 2 to Answer.
    _sceneIndex + 1 < _scenes.size() ? Show(int32_t(_sceneIndex) + 1) : Answer({});
}

void JPopTalkingScene::Choose(Callback<> Request::* choice) {
    if (IsPlaying()) Current().*choice ? Answer(Current().*choice) : Show_Next();
}

void JPopTalkingScene::FromGui_Close() {
    if (IsPlaying()) Answer(Current().onClose);
}

void JPopTalkingScene::Close() {
    if (!IsShow()) return;
    StopAllRoutines();
    jShow3DPrefab->Destroy_ParentGo();
    // exchange empties _scenes at once and keeps the old list alive for the loop.
    for (const Request& scene : std::exchange(_scenes, {})) {
        if (scene.customItem) Destroy(scene.customItem->Object());
    }
    Hide(next_Button);
    Dismiss();
    actionWhenDone();
}
