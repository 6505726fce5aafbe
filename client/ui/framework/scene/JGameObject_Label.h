#pragma once

#include "engine/Component.h"

class Button;

/// Where the guide arrow's balloon stands.
enum class ArrowBalloonType { TOP, LEFT_TOP, LEFT, LEFT_BOTTOM, BOTTOM, RIGHT_BOTTOM, RIGHT, RIGHT_TOP };
NAMES(ArrowBalloonType, TOP, LEFT_TOP, LEFT, LEFT_BOTTOM, BOTTOM, RIGHT_BOTTOM, RIGHT, RIGHT_TOP);

/// While it runs, code that has no reference to its object can find it by class and label.
class JGameObject_Label : public Component {
public:
    static constexpr int64_t kNoUid = -1;

    std::string label;
    bool useArrorDirectionOverrride = false;
    ArrowBalloonType arrowBalloonType = ArrowBalloonType::TOP;

    void Set_Label(std::string newLabel) { label = std::move(newLabel); }
    /// A larger one each time that it begins to run.
    int64_t Uid() const { return _uid; }

    /// Those of exactly this class, in the order in which they began to run.
    template <class T = JGameObject_Label> static std::vector<Ref<T>> Find_List(std::string_view label) {
        std::vector<Ref<T>> found;
        for (JGameObject_Label* one : Enabled()) {
            if (&one->Class() == &ComponentClass::Of<T>() && one->label == label) found.push_back(static_cast<T*>(one));
        }
        return found;
    }
    template <class T = JGameObject_Label> static Ref<T> Find(std::string_view label) {
        const std::vector<Ref<T>> found = Find_List<T>(label);
        return found.empty() ? nullptr : found.front();
    }

    void OnEnable() override;
    void OnDisable() override;

private:
    static std::span<JGameObject_Label* const> Enabled();

    int64_t _uid = kNoUid;

    FIELDS(JGameObject_Label, label, useArrorDirectionOverrride, arrowBalloonType);
};

/// What the guide arrow may point at.
class JGameObject_GuideArrowTarget : public JGameObject_Label {
public:
    bool useGuideArrowTargetCenter = false;
    Ref<GameObject> guideArrowTargetCenter;
    bool showMessage = false;
    std::string strId;
    bool useFormat = false;
    std::string format = "{0}";   // around the text of strId
    bool showOutOfScreen = true;  // an arrow at the screen's edge says where it is

    /// That of its own object, or none.
    Ref<Button> GetButton() const;
    bool IsButton() const { return bool(GetButton()); }

    const std::string& Message() const { return _message; }
    void SetMessage(std::string message) { _message = std::move(message); }
    /// Makes the message from strId.
    void ApplyString();
    /// Any is, while no message is shown.
    bool IsValidStrId(std::string_view id) const;

    void OnStart() override;

private:
    std::string _message;

    FIELDS(JGameObject_GuideArrowTarget, useGuideArrowTargetCenter, guideArrowTargetCenter, showMessage, strId,
           useFormat, format, showOutOfScreen);
};
