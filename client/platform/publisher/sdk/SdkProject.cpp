/*
 * Answers a native layer's questions about plugin folders and the project's identity, all worked
 * out from the content paths. The ids are hashes of the data path, so the same path gives the same
 * id again and a moved installation gets another.
 */
#include "client/platform/publisher/sdk/SdkProject.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/device/Application.h"
#include "engine/formats/Guid.h"
#include "engine/formats/Hash.h"

namespace {

std::string DataPath() { return Content::InProject("content"); }

std::string PlatformName() {
    const RuntimePlatform platform = Application::Info().platform;
    return platform == RuntimePlatform::Android ? "Android" : platform == RuntimePlatform::IPhone ? "IPhone" : "Other";
}

}  // namespace

std::vector<std::string> OrlixPluginDirectory::OrlixServiceSearchPath() {
    return {Content::InProject("."), DataPath() + "/PlatformOrlix"};
}

std::vector<std::string> OrlixPluginDirectory::OrlixPluginsSearchPath() {
    std::vector<std::string> folders = OrlixServiceSearchPath();
    // Keeps the order of the service folders, so the project's own "plugins" comes before the one
    // in PlatformOrlix.
    for (std::string& folder : folders) folder += "/plugins";
    return folders;
}

std::string OrlixEngineProjectID::GenerateGUIDFromString(std::string_view text) {
    return Guid::FromBytes(Sha1(text)).ToString();
}

std::string OrlixEngineProjectID::GetProjectID() { return GenerateGUIDFromString(DataPath()); }

std::string OrlixEngineProjectID::GetProjectIDWithPlatform() {
    // The platform's name is joined to the path before hashing, which gives each of the three
    // names its own id for one path.
    const std::string id = GenerateGUIDFromString(DataPath() + PlatformName());
    Log::Info(id);
    return id;
}
