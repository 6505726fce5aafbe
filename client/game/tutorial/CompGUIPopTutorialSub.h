#pragma once

#include "client/game/tutorial/CompGUIPopTutorial.h"

class CanvasGroup;
class CompTutorialGuideSetter;

/// A balloon and a pointer, for one part of the screen.
class CompGUITutorialSubItem : public Component {
public:
    Ref<Label> Text() const { return text; }
    Ref<GameObject> Ballon() const { return ballon; }
    Ref<GameObject> Arrow() const { return arrow; }

private:
    Ref<Label> text;
    Ref<GameObject> ballon, arrow;

    FIELDS(CompGUITutorialSubItem, text, ballon, arrow);
};

/// Gives a hint from the side; or points at a widget: then a cover lies over all else, and on it a copy of the widget,
/// which works as the widget itself does.
class CompGUIPopTutorialSub : public CompGUIPopTutorial {
public:
    Routine Show(std::shared_ptr<const SubTableItem_Tutorial> subTableItem) override;

    void ShowGuideArrow(CompTutorialGuideSetter& guideSetter);
    /// Lets the player see and touch what lies below, as long as the widget is of no use.
    void StepAside(bool isAside);
    void DestoryClone();
    /// Null while there is none.
    const GameObject* PointedAt() const;

    void OnEnable() override { DestoryClone(); }
    void OnLateFrame() override;
    void OnDisable() override { DestoryClone(); }

private:
    void PointAt(const CompTutorialGuideSetter& guideSetter);
    void WireClone(const GameObject& original);

    std::vector<Ref<CompGUITutorialSubItem>> subItem;  // by eAnchor
    Ref<GameObject> setterRoot;                        // where the copy lies
    Ref<CanvasGroup> canvasGroup;
    Ref<GameObject> cloneObj;

    Ref<CompTutorialGuideSetter> _pointedAt;

    FIELDS(CompGUIPopTutorialSub, subItem, setterRoot, canvasGroup);
};
