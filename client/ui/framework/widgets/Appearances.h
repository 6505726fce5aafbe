#pragma once

// What shows itself for a while, or bit by bit.

#include "engine/Component.h"

class CanvasGroup;
class Image;
class Label;
struct ItemInfo;

/// Each time its object is shown, it stays a while, fades and hides itself. In game time.
class CompUIToastPopup : public Component {
public:
    void OnAwake() override;
    void OnEnable() override;

private:
    Routine CR_FadeOut();

    float showDuration = 2, fadeOutDuration = 0.5f;
    Ref<CanvasGroup> _canvasGroup;

    FIELDS(CompUIToastPopup, showDuration, fadeOutDuration);
};

/// An item that was gained pops in, stays a second and pops out.
class CompGUIItemNoti : public Component {
public:
    /// With an item that the tables lack it stays, and shows the one before.
    void Show(const ItemInfo& item);

private:
    Routine CR_Pop();

    Ref<GameObject> root;
    Ref<Image> itemImg;
    Ref<Label> itemCntText;

    FIELDS(CompGUIItemNoti, root, itemImg, itemCntText);
};

/// Shows one group of objects in each frame, so that a heavy screen opens without a jolt. Hides all when it stops.
class CompInorderActivator : public Component {
public:
    void Activate() { StartRoutine(CR_Activate()); }

    void OnDisable() override;

private:
    struct InorderItem {
        std::vector<Ref<GameObject>> inorderObjectList;

        void SetActive(bool isActive) const;
        FIELDS(InorderItem, inorderObjectList);
    };

    Routine CR_Activate();

    std::vector<InorderItem> inorderItemList;

    FIELDS(CompInorderActivator, inorderItemList);
    ACTIONS(CompInorderActivator, Activate);
};
