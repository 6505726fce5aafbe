#pragma once

#include "engine/Component.h"

class Animator;
class Gauge;
class Label;
class TutorialManager;
struct SubTableItem_Tutorial;

/// Says what the player has to do, and how much of it he has done.
class CompGUIPopTutorialQuest : public Component {
public:
    void Show(Ref<TutorialManager> counting, std::shared_ptr<const SubTableItem_Tutorial> row);
    void UpdateCount(int32_t cnt);
    /// Rolls it up for a while, without motion.
    void SetHide(bool flag);
    Routine Close();

    void OnLateFrame() override;

private:
    bool IsCounting() const;

    Ref<GameObject> root;
    Ref<Gauge> questGauge;
    Ref<Label> desc, currentText;
    Ref<GameObject> counter;  // the count and its ground
    Ref<Animator> animator;

    Ref<TutorialManager> manager;
    std::shared_ptr<const SubTableItem_Tutorial> tableItem;
    int32_t currentCount = 0;
    bool _isHidden = false;

    FIELDS(CompGUIPopTutorialQuest, root, questGauge, desc, currentText, counter, animator);
};
