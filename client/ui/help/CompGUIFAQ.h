#pragma once

#include "engine/Component.h"

class CompGUIDeliver;

/// Questions that many ask. A tap on one shows its answer.
class CompGUIFAQ : public Component {
public:
    void OnAwake() override;

private:
    void OnQuestionButtonClicked(Ref<CompGUIDeliver> question);

    Ref<GameObject> popAnswer;

    FIELDS(CompGUIFAQ, popAnswer);
    ACTIONS(CompGUIFAQ, OnQuestionButtonClicked);
};
