#pragma once

#include "engine/Component.h"

class Button;
class Image;
class InputField;
class Label;

/// The view of a modal popup. Any widget may be `none`, and so may the Animator beside it, with "Show" and "Hide".
class JPopItem : public Component {
public:
    void SetTexts(const std::string& title, const std::string& message);
    /// Shows or hides a button that the view may lack.
    static void SetButton(Ref<Button> button, bool isShown, const std::string& caption = {});

    Ref<Label> titleText, messageText;
    Ref<Button> confirmButton, closeButton;
    Vector2 messageHeights;  // the least and the most to which the message's parent follows it; 0 0: it doesn't
    FIELDS(JPopItem, titleText, messageText, confirmButton, closeButton, messageHeights);
};

/// With a second button, and a line below the message.
class JPopChoiceItem : public JPopItem {
public:
    /// Hides what is empty, and the whole line when both are.
    void SetSubLine(const std::string& icon, const std::string& text);

    Ref<GameObject> subGameObject;
    Ref<Image> subIcon;
    Ref<Label> subText;
    Ref<Button> subButton;
    FIELDS(JPopChoiceItem, subGameObject, subIcon, subText, subButton);
};

class JPopWindowItem : public JPopChoiceItem {
public:
    void ShowCountdown(bool isShown);
    void SetCountdown(const std::string& text, float share);

    Ref<Label> remainLifeTimeText;
    std::vector<Ref<Image>> remainLifeTimeFillAmountImage;
    bool IsEnableBackKey = true;
    Callback<> onCloseEvent;  // however its window goes, before it is hidden
    FIELDS(JPopWindowItem, remainLifeTimeText, remainLifeTimeFillAmountImage, IsEnableBackKey);
};

class JPopInputItem : public JPopItem {
public:
    Ref<InputField> inputField;
    FIELDS(JPopInputItem, inputField);
};
