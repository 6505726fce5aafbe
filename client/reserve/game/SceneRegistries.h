#pragma once

#include "engine/Component.h"

class Animator;
class CompGUIStateGroup;
class Visual;

/// Objects of a template by names.
class CompReference : public Component {
public:
    /// Empty for an unknown id, and for an object without such a component.
    template <class T = GameObject> Ref<T> GetObject(std::string_view id) const {
        for (const Item& item : itemArray) {
            if (item.id != id || !item.target) continue;
            if constexpr (std::is_same_v<T, GameObject>)
                return item.target;
            else
                return item.target->GetComponent<T>();
        }
        return {};
    }

private:
    struct Item {
        std::string id;
        Ref<GameObject> target;
        FIELDS(Item, id, target);
    };

    std::vector<Item> itemArray;

    FIELDS(CompReference, itemArray);
};

/// Objects that join while they run, in the order of their joining.
class CompCollection : public Component {
public:
    Event<> onAdd, onRemove;

    void Add(Ref<GameObject> object);
    /// The event is raised for a stranger, too.
    void Remove(Ref<GameObject> object);
    std::vector<Ref<GameObject>> Get_List() const { return _objects; }
    /// Empty where a member has none.
    template <class T> std::vector<Ref<T>> Get_List() const {
        std::vector<Ref<T>> components;
        for (const Ref<GameObject>& object : _objects) components.push_back(object->GetComponent<T>());
        return components;
    }

private:
    std::vector<Ref<GameObject>> _objects;

    FIELDS(CompCollection, onAdd, onRemove);
};

class CompCollectionRegister : public Component {
public:
    void OnEnable() override { compCollection->Add(Object()); }
    void OnDisable() override {
        if (compCollection) compCollection->Remove(Object());
    }

private:
    Ref<CompCollection> compCollection;

    FIELDS(CompCollectionRegister, compCollection);
};

/// Figures that come to life when the player has collected them.
class CompCollectionFigure : public Component {
public:
    void SetActiveModel(std::string_view id, bool isActive) const;

private:
    struct RendererState {
        Ref<Visual> renderer;
        float paramValue = 1;  // how bright it is: 0 is black, 1 its own colours
        FIELDS(RendererState, renderer, paramValue);
    };
    struct ModelItem {
        std::string id;
        Ref<Animator> animator;
        std::string stateName = "GetCharacterDirector";
        Ref<CompGUIStateGroup> activeStateGroup;  // Active, Inactive
        std::vector<RendererState> activeRendererStateArray, inactiveRendererStateArray;
        FIELDS(ModelItem, id, animator, stateName, activeStateGroup, activeRendererStateArray,
               inactiveRendererStateArray);
    };

    std::vector<ModelItem> charItemList;

    FIELDS(CompCollectionFigure, charItemList);
};

/// Holds a copy of one template, which a path chooses.
class CompPrefabInstanceContainer : public Component {
public:
    /// An empty path leaves it empty, and so does one that isn't there.
    void Refresh(std::string_view path);

    void OnAwake() override;

private:
    Ref<GameObject> instance;  // one without a path goes at once
    bool useExpand = false;    // over the whole container
    std::string prefabPath;

    FIELDS(CompPrefabInstanceContainer, instance, useExpand, prefabPath);
};

/// A row of copies of one model, each far enough from the others for a camera of its own.
class CompModelPositionController : public Component {
public:
    void Set(int32_t index);
    void Clear();

    void OnDisable() override { Clear(); }

private:
    Ref<GameObject> modelTemplate;
    int32_t xOffset = -10;                  // metres
    std::vector<Ref<GameObject>> _modelOb;  // some empty

    FIELDS(CompModelPositionController, modelTemplate, xOffset);
};

/// Notes of those who build a scene, which stay with it. The game reads none.
class CompMemo : public Component {
public:
    struct CommentItem {
        int32_t creatorId = 0;
        std::string createDateData;  // by the clock of who wrote it
        std::string field;
        FIELDS(CommentItem, creatorId, createDateData, field);
    };
    struct MemoItem : CommentItem {
        std::vector<CommentItem> commentList;
        FIELDS(MemoItem, commentList);
    };

    int32_t memoCreatorId = 0;  // of the next one
    std::vector<MemoItem> memoItemList;

    void CreateNewMemo();

    FIELDS(CompMemo, memoCreatorId, memoItemList);
    ACTIONS(CompMemo, CreateNewMemo);
};
