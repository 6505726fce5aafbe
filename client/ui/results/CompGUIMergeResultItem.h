#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "engine/Component.h"

class Animator;
class CompGUIEvolutionSet;
class DataEvolutionSet;
class Label;

/// A dragon that a merge has brought, in an egg until it is revealed.
class CompGUIMergeResultItem : public Component {
public:
    void Init(const DataEvolutionSet& line, bool isNew, int32_t count, int32_t awakenStoneCount);
    /// Goes on as soon as the dragon can be seen.
    Routine CR_Play(RarityId rarity, float speed);
    /// Without a show.
    void Reveal();

    bool IsPlay() const { return _isPlay; }
    bool IsFinished() const { return _isFinished; }

private:
    Ref<Animator> animator;
    Ref<CompGUIEvolutionSet> item;
    Ref<GameObject> isNewObj, awakenStoneObj;
    Ref<Label> countText, awakenStoneText;

    int32_t awakenStoneCnt = 0;
    bool _isPlay = false, _isFinished = false;

    FIELDS(CompGUIMergeResultItem, animator, item, isNewObj, countText, awakenStoneObj, awakenStoneText);
};
