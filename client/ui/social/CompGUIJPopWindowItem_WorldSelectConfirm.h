#pragma once

#include "engine/Component.h"

class CompGUIStateGroup;
class Image;
class Label;

/// Asks whether a world shall begin. It begins by itself when the time is over; 0 waits for ever.
class CompGUIJPopWindowItem_WorldSelectConfirm : public Component {
public:
    static void Create(std::string worldId, Callback<> onReselect, Callback<> onStart, float lifeTime);

    std::string worldId;

private:
    Ref<Image> attributeImage;
    Ref<Label> worldNameText, stageNumText;
    Ref<CompGUIStateGroup> worldStateGroup;

    FIELDS(CompGUIJPopWindowItem_WorldSelectConfirm, worldId, attributeImage, worldNameText, stageNumText,
           worldStateGroup);
};
