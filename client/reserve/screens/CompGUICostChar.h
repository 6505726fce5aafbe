#pragma once

#include "client/data/player/goods/AssetCountable.h"
#include "engine/Component.h"

class CompGUICharIcon;
class CompGUIStateGroup;
class DataEvolutionSet;
class Image;
class Label;

/// One dragon of a price.
class CompGUICostCharSlotItem : public Component {
public:
    Ref<Image> mainCharImage, subCharImage;  // the dragon, and what may stand for one
    Ref<CompGUIStateGroup> compState;        // Full, EvolutionMarble, Empty

    FIELDS(CompGUICostCharSlotItem, mainCharImage, subCharImage, compState);
};

/// A price in copies of a dragon: a slot for each, filled as far as the player has them.
class CompGUICostChar : public Component {
public:
    void Init(const DataEvolutionSet& line, const AssetCountable& substitute, int32_t costCharCount);
    void Refresh() const;

private:
    int32_t mainCharCount = 0, subCharCount = 0;  // that are paid; nothing adds a substitute yet
    int32_t _costCharCount = 0;

    Ref<Label> maxCountText, costCountText;
    Ref<CompGUICharIcon> compMainCharIcon;
    Ref<Image> subCharIconImage;
    std::vector<Ref<CompGUICostCharSlotItem>> slotList;
    Ref<CompGUIStateGroup> compEnoughState;  // Enough, NotEnough

    FIELDS(CompGUICostChar, maxCountText, costCountText, compMainCharIcon, subCharIconImage, slotList, compEnoughState);
};
