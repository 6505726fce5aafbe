#pragma once

#include "engine/Component.h"

class Animator;
class CompGUIUserProfileItem;
class JPopMessageItem;
class Label;
struct PlunderLog;

/// One channel of toasts: a queue whose head is on the screen. It stands still behind the loading overlay or a fader.
class JPopMessage : public Component {
public:
    enum class SizeType { OneLine, TwoLine, Mini, Social };
    enum class BgType { Info, Success, Fail };

    struct Request {
        std::string message, title;
        SizeType sizeType = SizeType::OneLine;
        BgType bgType = BgType::Info;
        bool hasIcon = true;
        float lifeTime = 2;                            // real seconds
        bool queue = false;                            // else it takes the place of all that the channel holds
        std::shared_ptr<const PlunderLog> plunderLog;  // whose attacker the view shows
    };

    void Show(Request toast);
    void Stop();
    /// Until a frame finds the queue empty.
    bool IsShow() const { return _isShow; }

    void OnFrame() override;

private:
    std::vector<Ref<JPopMessageItem>> jPopMessageItem_List;  // by SizeType

    std::vector<Request> _queue;
    Ref<JPopMessageItem> _view;  // of the head, once that is on the screen
    double _endTime = 0;
    bool _isShow = false;

    FIELDS(JPopMessage, jPopMessageItem_List);
};

/// The view of a toast.
class JPopMessageItem : public Component {
public:
    void Show(const JPopMessage::Request& toast);
    /// Begins its way out, so that this ends with its time.
    void SetTimeLeft(double seconds);

private:
    Ref<Animator> animator;
    Ref<Label> title, message;
    std::vector<Ref<GameObject>> baseImage_List;  // by BgType
    std::vector<Ref<GameObject>> mark;            // on each of them
    Ref<CompGUIUserProfileItem> profile;

    FIELDS(JPopMessageItem, animator, title, message, baseImage_List, mark, profile);
};
