#pragma once

#include <variant>

#include "client/DOduradira/JCoreSingleton.h"
#include "engine/assets/AssetCatalog.h"
#include "engine/content/Content.h"
#include "engine/sound/SoundClip.h"
#include "engine/values/OrderedMap.h"

/// A picture of the content, by the name that an Image or a Sprite takes; empty for none.
struct Texture {
    std::string picture;
    bool operator==(const Texture&) const = default;
};

/// A text of the content, or none.
struct TextAsset {
    std::shared_ptr<const std::string> text;
    bool operator==(const TextAsset&) const = default;
};

/// Downloads the content that is not built in, and loads assets by name. What is missing or broken gives none.
///
///     a template   Ref<GameObject>   "ClanPop"      templates/…/ClanPop.txt
///     a picture    Texture           "icon/gold"    pictures/icon/gold.svg
///     a sound      SoundClip         "1400.wav"     sounds/1400.wav
///     a table      TextAsset         "tables/Item"  tables/Item.tsv
///
/// Loads of what was downloaded are counted, and each wants its Release; a `checkObj` does that when it is hidden.
class JResources : public JCoreSingleton<JResources> {
public:
    static constexpr char ASSET_ALL_LABEL[] = "asset_all";

    struct ResourcePathInfo {
        std::string assetName, path, extension;  // "icon/gold", "pictures/icon/gold", ".svg"
    };

    // Downloading

    /// Brings the catalogue of the host's folder of that number up to date, and finds out what is missing here.
    Routine Initialize(bool isEditor, int32_t cdnNum);
    bool IsInitAddressable() const { return _isInitAddressable; }
    int64_t GetTotalDownloadSize() const;  // bytes
    /// Tells 0 to 1, and nothing when there is nothing to download.
    Routine Download(Callback<float> onProgress = {});
    /// Since Initialize began, a size could not be had or a download broke off: content is missing, whatever size and
    /// progress say.
    bool HasFailed() const { return _hasFailed; }

    // Assets

    template <class T> T LoadAssetInBundle(std::string_view assetName, Ref<GameObject> checkObj = {}) {
        return As<T>(LoadCounted(assetName, checkObj));
    }
    template <class T> T LoadAssetInResourcesFolder(std::string_view assetName) {
        return As<T>(Read(GetPathInfo(assetName, true)));
    }
    template <class T> static T LoadAsset(std::string_view assetName) {
        return Instance()->LoadAssetInBundle<T>(assetName);
    }
    /// The hidden original, not a copy.
    Ref<GameObject> LoadOBJ(std::string_view prefabPath) { return LoadAssetInBundle<Ref<GameObject>>(prefabPath); }
    /// `icon->picture = JResources::LoadTexture(row.icon, Object());`
    static std::string LoadTexture(std::string_view assetName, Ref<GameObject> checkObj = {});

    /// Among what is built in (`isOrg`), or what was downloaded. Null when it is not there; good for this call only.
    const ResourcePathInfo* GetPathInfo(std::string_view assetName, bool isOrg);
    /// Of the loads that are not yet released.
    int32_t ReferenceCount(std::string_view assetName) const;
    /// One load.
    void Release(std::string_view assetName);
    /// All loads of it.
    template <class T> static void ReleaseAsset(const T& asset) { Instance()->ReleaseAll(asset); }

    // Objects

    /// A new object from the template of that name, or from the class of that name where there is none.
    Ref<GameObject> Load(std::string_view assetName, Ref<GameObject> parent = {});
    /// For what may be absent, of which Load would log an error.
    Ref<GameObject> LoadIfThere(std::string_view assetName, Ref<GameObject> parent = {});
    void Unload(Ref<GameObject> instance);

    /// The one scene beside the main scene. Does nothing while there is one.
    Routine LoadScene(std::string sceneName);
    /// Deletes all pools with it.
    Routine UnloadScene();
    bool IsSceneLoaded() const { return bool(_scene); }
    /// Nothing of it runs any more; it is still there.
    void StopScene() {
        if (_scene) _scene->SetActive(false);
    }

    /// Frees the pictures that are no longer drawn.
    static Routine UnloadUnusedAssets();
    void UnloadUnusedAssetsImmediate() { StartRoutine(UnloadUnusedAssets()); }

    void Clear() override;

private:
    using Asset = std::variant<std::monostate, Ref<GameObject>, Texture, SoundClip, TextAsset>;

    struct LoadedAssetInfo {
        Asset asset;
        int32_t referenceCnt = 0;
    };

    template <class T> static T As(const Asset& asset) {
        const T* typed = std::get_if<T>(&asset);
        return typed ? *typed : T();
    }

    Routine CR_FindMissing();
    void Fail(std::string_view reason);

    void IndexContent();
    void IndexFolder(const std::string& folder);
    static Asset Read(const ResourcePathInfo* info);
    Asset LoadCounted(std::string_view assetName, Ref<GameObject> checkObj);
    void ReleaseAll(const Asset& asset);

    AssetCatalog _catalog{""};
    OrderedMap<std::string, int64_t> _downloadSizes;  // by key of the catalogue
    bool _isInitAddressable = false, _hasFailed = false;

    OrderedMap<std::string, ResourcePathInfo> _builtIn, _downloaded;  // by name
    ContentWatch _content;
    OrderedMap<std::string, LoadedAssetInfo> _loaded;
    Ref<GameObject> _scene;

    FIELDS(JResources);
};
