/*
 * Loads a text asset and fills the caller's record through its Type, which must describe that very
 * record, since the void pointer carries no type to check.
 */
#include "client/DOduradira/JScriptableSingleton.h"

#include "engine/assets/Resources.h"
#include "engine/formats/Json.h"

void JScriptableSingletonBase::Read(const std::string& path, const Type& type, void* record) {
    const std::optional<std::string> text = Resources::LoadText(path);
    if (!text) throw std::runtime_error("there is no " + path);
    if (const ReadResult read = FromJson(*text, type, record); !read)
        throw std::runtime_error(path + ": " + read.error);
}
