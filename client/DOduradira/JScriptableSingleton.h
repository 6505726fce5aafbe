#pragma once

#include <memory>
#include <string>

#include "engine/base/Fields.h"
#include "engine/base/TypeName.h"
#include "engine/objects/PerWorld.h"

class JScriptableSingletonBase {
public:
    virtual ~JScriptableSingletonBase() = default;

protected:
    /// Its fields have been read, and it is not yet the Instance.
    virtual void OnLoad() {}

    /// Throws std::runtime_error for a file that is missing or wrong.
    static void Read(const std::string& path, const Type& type, void* record);
};

/// A record of authored values: `class InGameConfig : public JScriptableSingleton<InGameConfig>` is read from the
/// content's config/InGameConfig.json at the first `InGameConfig::Instance()`.
template <class T> class JScriptableSingleton : public JScriptableSingletonBase {
public:
    static std::string DefaultResourcePath() { return std::string(TypeName(typeid(T))); }
    /// Where an author puts it.
    static std::string DefaultCreateResourcePath() { return "config/" + DefaultResourcePath() + ".json"; }

    /// Good until the next Create or Clear. Throws as Create does.
    static T& Instance() {
        if (!*_instance) Create();
        return **_instance;
    }

    /// Reads it anew. When that fails it throws, and nothing is stored.
    static void Create() {
        auto record = std::make_unique<T>();
        Read(DefaultCreateResourcePath(), kType<T>, record.get());
        static_cast<JScriptableSingleton&>(*record).OnLoad();
        *_instance = std::move(record);
    }

    static void Clear() { _instance->reset(); }

private:
    static inline PerWorld<std::shared_ptr<T>> _instance;  // shared, since T is still incomplete here
};
