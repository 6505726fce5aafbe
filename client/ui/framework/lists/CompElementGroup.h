#pragma once

#include "client/ui/framework/lists/ItemKeeper.h"
#include "engine/layout/LayoutRole.h"
#include "engine/widgets/HasRows.h"

/// A component on an element's own object that is told the element's place in its group, once, when it is made.
class IIndexer {
public:
    virtual int32_t Index() const = 0;
    virtual void SetIndex(int32_t index) = 0;

protected:
    ~IIndexer() = default;
};

/// A short list: each item has an element, a copy of `template` that is its child. Those that are not needed wait
/// hidden. Screens say Fill. Without a template nothing is made, and nothing fails.
class CompElementGroup : public Component, public ItemKeeper, public HasRows, public HasLayoutRole {
public:
    using Elements = std::vector<Ref<GameObject>>;

    Ref<GameObject> Template() const { return template_; }
    void SetTemplate(Ref<GameObject> original) { template_ = original; }
    /// Hidden ones too.
    int32_t ElementCount() const;

    void ShowItems(std::unique_ptr<AnyItems> items);
    int32_t IndexOf(const GameObject& inRow) const override;

    Ref<GameObject> Add(bool isActive);
    /// Gives only the new ones.
    Elements CreateIfNotEnough(int32_t count, bool isActive);
    /// Shows or hides it. Anywhere beyond the end it adds one.
    Ref<GameObject> Get_Element(int32_t index, bool isActive);
    Elements Get_Element_List(bool includeDeactive) const;
    /// Shows the first so many and gives them. The others are hidden, or destroyed at the end of the frame.
    Elements Get_Element_List(int32_t needCount, bool useDestroy, bool useCreate);
    /// Destroys all at once.
    void Clear();

    // For the elements that have a T on their own object
    template <class T> std::vector<Ref<T>> CreateIfNotEnough(int32_t count, bool isActive) {
        return ComponentsOf<T>(CreateIfNotEnough(count, isActive));
    }
    template <class T> std::vector<Ref<T>> Get_Element_List(bool includeDeactive) const {
        return ComponentsOf<T>(Get_Element_List(includeDeactive));
    }
    template <class T> std::vector<Ref<T>> Get_Element_List(int32_t needCount, bool useDestroy, bool useCreate) {
        return ComponentsOf<T>(Get_Element_List(needCount, useDestroy, useCreate));
    }

    LayoutRole RoleInLayout() const override { return LayoutRole::Elements; }
    void OnAwake() override;

private:
    template <class T> static std::vector<Ref<T>> ComponentsOf(const Elements& elements) {
        std::vector<Ref<T>> components;
        for (const Ref<GameObject>& element : elements) {
            if (const Ref<T> component = element->GetComponent<T>()) components.push_back(component);
        }
        return components;
    }

    void ForgetDestroyed();

    Ref<GameObject> template_;
    bool isSiblingFirst = false;  // the elements stand before its other children
    Elements element_List;        // in the order of their making

    FIELDS(CompElementGroup, template_, isSiblingFirst, element_List);
};
