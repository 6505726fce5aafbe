#pragma once

#include "engine/objects/Component.h"

class CompScrollRectCulling;
class ScrollView;

/// An item of a culled list. It stays shown itself, and so keeps its room.
class CompCullingItem : public Component {
public:
    /// Among the items of its list.
    std::pair<int32_t, int32_t> Order() const;
    void SetActiveChild(bool isActive);

    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<CompScrollRectCulling> compScrollRectCulling;  // without one: the nearest upwards
    Ref<GameObject> orderTransform;                    // the section that it lies in, where the list has such

    FIELDS(CompCullingItem, compScrollRectCulling, orderTransform);
};

/// For a long list that is built by hand: hides what the items hold that are out of the view's sight.
class CompScrollRectCulling : public Component {
public:
    void AddItem(Ref<CompCullingItem> item);
    void RemoveItem(Ref<CompCullingItem> item);

    void OnEnable() override;
    void OnLateFrame() override;
    void OnResize() override { AskForRefresh(); }

private:
    struct Entry {
        Ref<CompCullingItem> item;
        std::optional<bool> isInSight;  // none: it has not been told at its present index
    };

    void AskForRefresh() { _needRefresh = true; }
    void CalcIndex();
    void Refresh();

    Ref<ScrollView> scrollRect;
    std::vector<Entry> _items;
    bool _needRefresh = false, _needCalcIndex = false;

    FIELDS(CompScrollRectCulling, scrollRect);
};
