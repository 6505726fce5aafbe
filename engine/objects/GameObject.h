#pragma once

#include "engine/math/Quaternion.h"
#include "engine/math/Rect.h"
#include "engine/objects/Blocks.h"
#include "engine/objects/RefTarget.h"

/// How an object of a canvas lies in its parent's rectangle. Its local position is added to that.
struct Layout {
    Rect anchors{0.5f, 0.5f, 0, 0};  // the part of the parent that it follows; {0, 0, 1, 1} is all of it
    Vector2 offset;                  // of its pivot, from the same point of that part
    Vector2 size;                    // more than that part has
    Vector2 pivot{0.5f, 0.5f};

    bool operator==(const Layout&) const = default;
    FIELDS(Layout, anchors, offset, size, pivot);
};

enum class Search { ActiveOnly, AlsoInactive };

/// A place in the tree of the scene. It owns its children and its components; everybody else holds a Ref.
class GameObject final : public Tracked, public detail::InBlocks {
    struct Place {
        Vector3 position;
        Quaternion rotation;
        Vector3 scale = Vector3::kOne;
    };

    // What a frame asks of thousands of objects comes first, so that it lies in one line of the cache.
    GameObject* _parent = nullptr;  // the top of the tree for those that seem to have none
    mutable Place _world;
    bool _isActiveInHierarchy = false, _hasHeldArranger = false;
    mutable bool _isOnCanvas = false;
    mutable bool _hasMoved = true;  // then so have all below

public:
    int32_t layer = 0;  // 0 to 31; cameras choose by it

    static Ref<GameObject> Create(std::string name, Ref<GameObject> parent = {});
    /// Nothing of it or below it wakes before Wake is called, so that all can be set up first.
    static Ref<GameObject> CreateAsleep(std::string name, Ref<GameObject> parent = {});
    void Wake();

    GameObject(const GameObject&) = delete;
    ~GameObject();

    std::string name, tag;
    bool isPlacedByHand = false;  // its template has given its Layout, which the automatic layout then keeps
    bool keepsRevisions = false;  // what happens below it raises no Revision() above it

    int32_t InstanceId() const { return _id; }
    /// "Canvas/Window/title"
    std::string Path() const;

    // Activity

    /// Sets the flags of the whole tree first and then calls the hooks, parents before children.
    void SetActive(bool active);
    bool IsActive() const { return _isActive; }  // its own flag
    bool IsActiveInHierarchy() const { return _isActiveInHierarchy; }
    /// Another number each time that it is shown; 0 while it is hidden.
    uint32_t PresentShowing() const { return _isActiveInHierarchy ? _showing : 0; }

    // The tree

    Ref<GameObject> Parent() const { return _parent && _parent->_parent ? _parent : nullptr; }
    /// Nothing changes for its present parent, nor when either of them is being destroyed.
    void SetParent(Ref<GameObject> parent, bool keepWorldPlace = false);
    bool IsWithin(const GameObject& other) const;  // it is that one, or lies below it
    int32_t ChildCount() const { return int32_t(_children.size()); }
    Ref<GameObject> Child(int32_t index) const;     // empty when there is none
    std::vector<Ref<GameObject>> Children() const;  // a copy, for loops that change them
    int32_t SiblingIndex() const;
    /// Later ones are drawn on top. Beyond the ends means first or last.
    void SetSiblingIndex(int32_t index);
    /// "Window/title", active or not.
    Ref<GameObject> Find(std::string_view path) const;
    /// The first of this name anywhere below, depth first.
    Ref<GameObject> FindBelow(std::string_view childName, Search search = Search::AlsoInactive) const;

    /// Without copies, for walks that call no hook.
    std::span<const std::unique_ptr<GameObject>> OwnedChildren() const { return _children; }
    std::span<const std::unique_ptr<Component>> OwnedComponents() const { return _components; }

    /// Rises when something below is shown, hidden, made, moved in the tree or destroyed: layouts compare it.
    uint32_t Revision() const { return _revision; }
    /// Raises the revision of this and all above.
    void Revise();
    /// False as long as neither this nor anything below it has ever been an arranger: then a walk can pass it over.
    bool HasHeldArranger() const { return _hasHeldArranger; }

    // Components, by class or interface. Searches go in hierarchy order, begin with the object itself, active or not,
    // and give an empty Ref when there is none.

    template <class T> Ref<T> AddComponent();
    Ref<Component> AddComponent(const ComponentClass& componentClass);
    template <class T> Ref<T> GetComponent() const { return Typed<T>(FindOwn(detail::targetOf<T>)); }
    template <class T> Ref<T> GetComponentInChildren(Search search = Search::ActiveOnly) const {
        return Typed<T>(FindDownwards(detail::targetOf<T>, search));
    }
    template <class T> Ref<T> GetComponentInParent(Search search = Search::ActiveOnly) const {
        return Typed<T>(FindUpwards(detail::targetOf<T>, search));
    }
    template <class T> std::vector<Ref<T>> GetComponents() const { return Typed<T>(FindAll(detail::targetOf<T>, {})); }
    template <class T> std::vector<Ref<T>> GetComponentsInChildren(Search search = Search::ActiveOnly) const {
        return Typed<T>(FindAll(detail::targetOf<T>, search));
    }

    /// A component of a class that is only known at run time.
    struct Found {
        void* target = nullptr;
        const Tracked* component = nullptr;
    };
    Found FindOwn(const detail::RefTarget& target) const;
    Found FindDownwards(const detail::RefTarget& target, Search search) const;
    Found FindUpwards(const detail::RefTarget& target, Search search) const;

    // Its place: in its parent, and in the world

    Vector3 LocalPosition() const { return _local.position; }
    Quaternion LocalRotation() const { return _local.rotation; }
    Vector3 LocalScale() const { return _local.scale; }
    void SetLocalPosition(Vector3 position) { _local.position = position, MarkMoved(); }
    void SetLocalRotation(Quaternion rotation) { _local.rotation = rotation, MarkMoved(); }
    void SetLocalScale(Vector3 scale) { _local.scale = scale, MarkMoved(); }

    Vector3 Position() const { return InWorld().position; }
    Quaternion Rotation() const { return InWorld().rotation; }
    Vector3 Scale() const { return InWorld().scale; }  // the product of all scales above, whatever their turns
    Vector3 Forward() const { return Rotation() * Vector3::kForward; }
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);

    Vector3 ToWorld(Vector3 localPoint) const;
    Vector3 ToLocal(Vector3 worldPoint) const;

    // Its rectangle, for what is on a canvas

    /// It has one, or lies below one.
    bool IsOnCanvas() const { return InWorld(), _isOnCanvas; }
    const Layout& GetLayout() const { return _layout; }
    void SetLayout(const Layout& layout);
    Vector2 Size() const { return InWorld(), _size; }
    /// Moves all children by this much: how a view scrolls.
    void SetChildShift(Vector2 shift);
    Vector2 ChildShift() const { return _childShift; }

private:
    friend class Component;
    friend class ObjectTree;

    explicit GameObject(std::string objectName);

    template <class T> static Ref<T> Typed(Found found) {
        return found.target ? Ref<T>(*static_cast<T*>(found.target), *found.component) : nullptr;
    }
    template <class T> static std::vector<Ref<T>> Typed(const std::vector<Found>& all) {
        std::vector<Ref<T>> refs(all.size());
        for (size_t i = 0; i < all.size(); ++i) refs[i] = Typed<T>(all[i]);
        return refs;
    }
    /// Only its own without `below`.
    std::vector<Found> FindAll(const detail::RefTarget& target, std::optional<Search> below) const;
    void AddAll(const detail::RefTarget& target, std::optional<Search> below, std::vector<Found>& all) const;

    GameObject& Adopt(std::unique_ptr<GameObject> child);
    std::unique_ptr<GameObject> LeaveParent();
    Component& AttachComponent(const ComponentClass& componentClass);
    void SettleActivity();
    void UpdateActivityFlags(std::vector<Component*>& concerned);

    const Place& InWorld() const {
        if (_hasMoved) ComputePlace();
        return _world;
    }
    void MarkMoved() {
        if (!_hasMoved) MarkTreeMoved();
    }
    void SetPlaceInWorld(const Place& place);
    void ComputePlace() const;
    void MarkTreeMoved();
    void FindOwnCanvas();
    void NoteArranger();
    Vector3 PlaceByLayout() const;

    Place _local;
    std::vector<std::unique_ptr<GameObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    bool _isActive = true, _isAsleep = false, _isDying = false, _hasCanvas = false;
    uint32_t _revision = 0, _showing = 1;
    int32_t _id;
    mutable Vector2 _size;
    Layout _layout;
    Vector2 _childShift;
};

template <class T> Ref<T> GameObject::AddComponent() {
    T& component = static_cast<T&>(AttachComponent(ComponentClass::Of<T>()));
    component.Settle();
    return component;
}

/// Copies names, places, own flags, described fields and what the template wired; references into the original point
/// into the copy. A copy of a hidden object is hidden. An active one has run OnAwake and OnEnable before this returns.
Ref<GameObject> Instantiate(Ref<GameObject> original, Ref<GameObject> parent = {});
/// A copy at a place in the world, which it has before it wakes.
Ref<GameObject> Instantiate(Ref<GameObject> original, Vector3 position, Quaternion rotation,
                            Ref<GameObject> parent = {});

/// At the end of this frame; until then it lives on.
void Destroy(Ref<GameObject> object);
void Destroy(Ref<Component> component);
/// Calls every OnDisable of the tree, then every OnDestroy; then all Refs to it are empty. Memory stays until the end
/// of the frame, so a handler may destroy its own object and go on.
void DestroyNow(Ref<GameObject> object);
void DestroyNow(Ref<Component> component);
