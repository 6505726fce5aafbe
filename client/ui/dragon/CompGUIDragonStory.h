#pragma once

#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/views/ISet.h"

class DataCharacter;
class DataEvolutionSet;
class JShow3DPrefab;

/// A chapter's tab.
class CompGUIDragonStoryItem : public CompGUITabButton {
public:
    using CompGUITabButton::Set;
    void Set(bool isOpen, bool isRedDot);

private:
    Ref<GameObject> lockObj;

    FIELDS(CompGUIDragonStoryItem, lockObj);
};

/// The story of a dragon line. Each star opens a chapter, which pays when it is first read.
class CompGUIDragonStory : public Component, public ISet<const DataEvolutionSet*> {
public:
    void Set(const DataEvolutionSet* line) override;
    void SelectTab(int32_t index);

private:
    void ShowChapters();
    bool IsUnread(int32_t chapter) const;
    void ShowScene(int32_t chapter);
    Routine CR_ReceiveReward(int32_t chapter);

    Ref<Label> title, desc;
    Ref<JShow3DPrefab> jShow3DPrefab;
    Ref<JShow3DPrefab> scene;  // of the chapter: the template Story_LINE_CHAPTER
    Ref<Image> descStepImg;    // for a line without scenes: the dragon as it was in the chapter
    Ref<CompGUITabGroup> tabGroup;
    Ref<GameObject> titleObj;
    std::vector<Ref<Image>> bgImgs;
    std::vector<Ref<CompGUIDragonStoryItem>> tabButtonItems;
    Ref<const DataEvolutionSet> dataEvoSet;

    FIELDS(CompGUIDragonStory, title, desc, descStepImg, jShow3DPrefab, scene, tabGroup, titleObj, bgImgs);
    ACTIONS(CompGUIDragonStory, SelectTab);
};

/// What a dragon line will grow into: three of its shapes, dark until they are reached.
class CompGUIDragonPreView : public Component, public ISet<const DataEvolutionSet*> {
public:
    void Set(const DataEvolutionSet* line) override;

private:
    struct PreviewItem {
        Ref<Image> starImg;
        Ref<GameObject> current;
        Ref<JShow3DPrefab> jShow3DPrefab;
        FIELDS(PreviewItem, starImg, current, jShow3DPrefab);
    };

    void UpdateInfo(int32_t index, const DataCharacter* character, const DataCharacter* current);

    std::vector<PreviewItem> previewItems;
    Ref<const DataEvolutionSet> dataEvoSet;

    FIELDS(CompGUIDragonPreView, previewItems);
};
