#pragma once

#include "engine/Component.h"

class CompGUIStateGroup;
class DataCharacter;
class Image;
class JShow3DPrefab;
class Label;

/// Announces a dragon that has just come onto the field.
class CompBattleUIGetDragon : public Component {
public:
    void Set(const DataCharacter& dragon, float seconds = 2);

    void OnFrame() override;

private:
    Ref<JShow3DPrefab> jShow3DPrefab;
    Ref<CompGUIStateGroup> attributeStateGroup, rarityStateGroup;
    Ref<Label> dragonName;
    Ref<Image> star_Image;
    float _time = 0, _duration = 0;  // seconds that it is shown

    FIELDS(CompBattleUIGetDragon, jShow3DPrefab, attributeStateGroup, rarityStateGroup, dragonName, star_Image);
};
