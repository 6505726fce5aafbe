#pragma once

#include "engine/Component.h"

class Animator;
class CompGUIFollow;
class Image;
class Label;

/// The banner at the beginning of a chapter: its land, its name and its element.
class CompGUIPop_ChapterChange : public Component {
public:
    void Init(int32_t currentStageIdx);
    /// Ends when the banner has gone again.
    Routine Play();

private:
    std::vector<Ref<CompGUIFollow>> activeMaps;  // by map
    std::vector<Ref<GameObject>> positionList;
    Ref<Label> chapterName, chapterSubName;
    Ref<Image> attributeIcon;
    Ref<Animator> animator;

    FIELDS(CompGUIPop_ChapterChange, activeMaps, positionList, chapterName, chapterSubName, attributeIcon, animator);
};
