#pragma once

#include "engine/Component.h"

class Animator;
class Label;

/// The name of a new condition, which floats over who has got it.
class CompInGameGUIConditionInfo : public Component {
public:
    Ref<Animator> animator;  // plays Buff, Debuff or Immune
    Ref<Label> descText;

    FIELDS(CompInGameGUIConditionInfo, animator, descText);
};
