#include "client/DOduradira/Services/JResources.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResourceChecker.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "engine/assets/Resources.h"
#include "engine/draw/Draw.h"

COMPONENT(JResources);

namespace {

constexpr std::string_view kTemplates = "templates/", kPictures = "pictures/", kSounds = "sounds/", kTables = "tables/";

std::string_view LastStep(std::string_view path) { return path.substr(path.rfind('/') + 1); }

std::string AssetNameOf(const std::string& path, const std::string& extension) {
    if (path.starts_with(kTemplates)) return std::string(LastStep(path));
    if (path.starts_with(kPictures)) return path.substr(kPictures.size());
    if (path.starts_with(kSounds)) return path.substr(kSounds.size()) + extension;
    return path;
}

bool IsTemplateOrClass(std::string_view name) { return Templates::Has(name) || ComponentClass::Find(name); }

/// A wrong text is logged, and gives none.
Ref<GameObject> Guarded(auto build) {
    try {
        return build();
    } catch (const TemplateError&) {
        Log::Caught("JResources");
        return nullptr;
    }
}

}  // namespace

// The content is its own table of names.

void JResources::IndexContent() {
    if (!_content.HasChanged()) return;
    _builtIn.clear();
    _downloaded.clear();
    for (const std::string_view folder : {kTemplates, kPictures, kSounds, kTables}) {
        IndexFolder(std::string(folder.substr(0, folder.size() - 1)));
    }
}

void JResources::IndexFolder(const std::string& folder) {
    for (const std::string& entry : Content::List(folder)) {
        const size_t dot = entry.rfind('.');
        const std::string path = folder + '/' + entry.substr(0, dot);
        if (dot == std::string::npos) {
            IndexFolder(path);
            continue;
        }
        const std::string extension = entry.substr(dot), name = AssetNameOf(path, extension);
        (_catalog.Has(path + extension) ? _downloaded : _builtIn).Add(name, {name, path, extension});
    }
}

const JResources::ResourcePathInfo* JResources::GetPathInfo(std::string_view assetName, bool isOrg) {
    IndexContent();
    const auto& names = isOrg ? _builtIn : _downloaded;
    if (const ResourcePathInfo* info = names.Find(assetName)) return info;
    // Folders before the name of a template mean nothing: "GUI/Prefab/PopSynopsis".
    const ResourcePathInfo* info = names.Find(LastStep(assetName));
    return info && info->path.starts_with(kTemplates) ? info : nullptr;
}

// Assets

JResources::Asset JResources::Read(const ResourcePathInfo* info) {
    if (!info) return {};
    if (info->path.starts_with(kPictures)) return Texture{info->assetName};
    if (info->path.starts_with(kSounds)) return SoundClip::Load(info->assetName);
    if (info->path.starts_with(kTemplates)) {
        const Ref<GameObject> original = Guarded([&] { return Templates::Original(info->assetName); });
        return original ? Asset(original) : Asset();
    }
    std::optional<std::string> text = Resources::LoadText(info->path + info->extension);
    return text ? TextAsset{std::make_shared<const std::string>(std::move(*text))} : Asset();
}

JResources::Asset JResources::LoadCounted(std::string_view assetName, Ref<GameObject> checkObj) {
    LoadedAssetInfo* loaded = _loaded.Find(assetName);
    if (!loaded) {
        const ResourcePathInfo* downloaded = _isInitAddressable ? GetPathInfo(assetName, false) : nullptr;
        if (!downloaded) return Read(GetPathInfo(assetName, true));
        Asset asset = Read(downloaded);
        if (asset == Asset()) return asset;
        loaded = _loaded.Add(assetName, {std::move(asset)});
    }
    ++loaded->referenceCnt;
    if (checkObj) QVCommon::GetComponent<JResourceChecker>(checkObj)->Add(std::string(assetName));
    return loaded->asset;
}

std::string JResources::LoadTexture(std::string_view assetName, Ref<GameObject> checkObj) {
    return Instance()->LoadAssetInBundle<Texture>(assetName, checkObj).picture;
}

int32_t JResources::ReferenceCount(std::string_view assetName) const { return _loaded.ValueOr(assetName).referenceCnt; }

void JResources::Release(std::string_view assetName) {
    LoadedAssetInfo* loaded = _loaded.Find(assetName);
    if (loaded && --loaded->referenceCnt == 0) _loaded.Remove(assetName);
}

void JResources::ReleaseAll(const Asset& asset) {
    for (const auto& [name, loaded] : _loaded) {
        if (loaded.asset == asset) _loaded.Remove(name);
    }
}

// Objects

Ref<GameObject> JResources::LoadIfThere(std::string_view assetName, Ref<GameObject> parent) {
    const std::string_view name = LastStep(assetName);
    return IsTemplateOrClass(name) ? Guarded([&] { return BuildObject(name, parent); }) : nullptr;
}

Ref<GameObject> JResources::Load(std::string_view assetName, Ref<GameObject> parent) {
    if (!IsTemplateOrClass(LastStep(assetName)))
        Log::Error(fmt::format("[JResources] There is no template {}", assetName));
    return LoadIfThere(assetName, parent);
}

void JResources::Unload(Ref<GameObject> instance) { Destroy(instance); }

Routine JResources::LoadScene(std::string sceneName) {
    if (_scene || !Content::Has("scenes/" + sceneName + ".txt")) co_return;
    _scene = Scene::Add(sceneName);
    if (_scene) _scene->SetActive(true);
    co_await NextFrame();  // in which it starts
}

Routine JResources::UnloadScene() {
    if (!_scene) co_return;
    if (!JPool::IsNull()) JPool::Instance()->Delete_PoolAll();
    Destroy(_scene);
    co_await NextFrame();
    co_await UnloadUnusedAssets();
}

Routine JResources::UnloadUnusedAssets() {
    co_await NextFrame();
    Draw::FreeUnused();
}

void JResources::Clear() {
    _catalog = AssetCatalog("");  // takes the downloads out of the content at once
    JCoreSingleton::Clear();
}
