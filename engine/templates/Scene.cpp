#include "engine/templates/Scene.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/templates/Library.h"

using detail::templates::Library;

namespace {

struct Scenes {
    std::string present;
    std::optional<std::string> next;
    std::vector<Ref<GameObject>> kept;
};

Scenes& TheScenes() {
    [[clang::no_destroy]] static Scenes scenes;
    return scenes;
}

/// Asleep, and still on the shelf. Empty when it can't be built.
Ref<GameObject> Build(std::string_view name, std::string_view operation) {
    try {
        const detail::templates::Model& model = Library::Present().ModelOfScene(name);
        model.CheckBelow(nullptr);
        return ObjectTree::Copy(*model.object, ObjectTree::Shelf());
    } catch (...) {
        Log::Caught("Scene", operation);
        return nullptr;
    }
}

void Enter(GameObject& scene) {
    scene.SetParent(nullptr);
    scene.Wake();
}

bool IsSearched(const GameObject& object, Search search) {
    return search == Search::AlsoInactive || object.IsActiveInHierarchy();
}

/// The end of a path that begins with this very object.
Ref<GameObject> Follow(GameObject& object, std::string_view path, Search search) {
    const size_t slash = path.find('/');
    if (object.name != path.substr(0, slash) || !IsSearched(object, search)) return nullptr;
    if (slash == std::string_view::npos) return object;
    for (const auto& child : object.OwnedChildren()) {
        if (const auto found = Follow(*child, path.substr(slash + 1), search)) return found;
    }
    return nullptr;
}

Ref<GameObject> FindBelow(const GameObject& object, std::string_view path, Search search) {
    for (const auto& child : object.OwnedChildren()) {
        if (!IsSearched(*child, search)) continue;
        if (const auto found = Follow(*child, path, search)) return found;
        if (const auto found = FindBelow(*child, path, search)) return found;
    }
    return nullptr;
}

}  // namespace

void Scene::Load(std::string name) { TheScenes().next = std::move(name); }

Ref<GameObject> Scene::Add(std::string_view name) {
    const Ref<GameObject> scene = Build(name, "Add");
    if (!scene) return nullptr;
    scene->SetActive(false);
    Enter(*scene);
    return scene;
}

void Scene::Keep(Ref<GameObject> object) {
    std::vector<Ref<GameObject>>& kept = TheScenes().kept;
    std::erase_if(kept, [&](const Ref<GameObject>& one) { return !one || one == object; });
    kept.push_back(object);
    object->SetParent(nullptr, true);
}

const std::string& Scene::Name() { return TheScenes().present; }

Ref<GameObject> Scene::Find(std::string_view path, Search search) { return FindBelow(ObjectTree::Top(), path, search); }

void Scene::SwitchIfAsked() {
    Scenes& scenes = TheScenes();
    if (!scenes.next) return;
    std::string name = *std::exchange(scenes.next, std::nullopt);
    const Ref<GameObject> scene = Build(name, "Load");
    if (!scene) return;

    // Each is asked when its turn comes, since the hooks of one may keep or move another.
    for (const Ref<GameObject>& object : ObjectTree::Top().Children()) {
        if (object && !object->Parent() && std::ranges::count(scenes.kept, object) == 0) DestroyNow(object);
    }
    scenes.present = std::move(name);
    Enter(*scene);
}

void Scene::Reset() {
    TheScenes() = {};
    Library::Forget();
}
