#pragma once

#include "client/DOduradira/Pop/JPopItems.h"

class JPopTalkingSceneItem : public JPopChoiceItem {
public:
    Ref<GameObject> arrow;  // invites the next tap
    FIELDS(JPopTalkingSceneItem, arrow);
};
