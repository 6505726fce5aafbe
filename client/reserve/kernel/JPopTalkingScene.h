#pragma once

#include "client/DOduradira/Pop/JPopModal.h"

class Button;
class JPopTalkingSceneItem;
class JShow3DPrefab;

/// Plays a dialogue: scenes with one speaker each, whose messages the player taps through. Add them, then Show.
class JPopTalkingScene : public JPopModal {
public:
    enum class ButtonType { NoButton, TwoButton };

    struct MessageInfo {
        std::string message;
        std::string animationName;  // only that of a scene's first message is played
        std::string subText, subIcon;
    };

    struct Request {
        std::string title;
        std::vector<MessageInfo> messages;
        std::string prefabPath;  // of the speaker
        Vector3 position, scale = Vector3::kOne;

        ButtonType buttonType = ButtonType::NoButton;  // with two, the last message waits for a choice
        std::string confirmButtonText;
        Callback<> onConfirm;  // a choice with a callback ends the dialogue, one without goes on to the next scene
        std::string subButtonText;
        Callback<> onSub;
        bool showCloseButton = false;
        Callback<> onClose;

        float lifeTime = 20;                   // real seconds after which a message goes on by itself
        Ref<JPopTalkingSceneItem> customItem;  // in place of the built-in view; the dialogue destroys it
    };

    /// Nothing for one without messages. A dialogue that is shown ends first.
    void Add(Request scene);
    void Show(int32_t index = 0);
    void Show_Next();
    /// Also forgets all scenes.
    void Close() override;

    void FromGui_NextButton();
    void FromGui_ConfirmButton() { Choose(&Request::onConfirm); }
    void FromGui_SubButton() { Choose(&Request::onSub); }
    void FromGui_Close();

    Callback<> actionWhenDone;  // before the callback of a choice

private:
    Ref<JPopItem> BuiltInView() const override;
    void Wire(JPopTalkingSceneItem& view);
    void Show_Message_And_Button();
    void Choose(Callback<> Request::* choice);
    const Request& Current() const { return _scenes[_sceneIndex]; }
    bool IsAtLastMessage() const { return _messageIndex + 1 == Current().messages.size(); }
    bool IsPlaying() const { return IsShow() && !IsClosing(); }
    Routine CR_AllowUIInput();
    Routine CR_Calc_RemainLifeTime();

    Ref<JPopTalkingSceneItem> jPopTalkingSceneItem;
    Ref<Button> next_Button;
    Ref<JShow3DPrefab> jShow3DPrefab;

    std::vector<Request> _scenes;
    Ref<JPopTalkingSceneItem> _item;  // the view in use
    size_t _sceneIndex = 0, _messageIndex = 0;

    FIELDS(JPopTalkingScene, jPopTalkingSceneItem, next_Button, jShow3DPrefab);
    ACTIONS(JPopTalkingScene, FromGui_NextButton);
};
