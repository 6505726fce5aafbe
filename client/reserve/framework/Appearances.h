#pragma once

// What shows itself for a while, or bit by bit.

#include "engine/Component.h"

class CanvasGroup;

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
