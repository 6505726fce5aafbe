#include "engine/device/Preferences.h"

#include "engine/device/Outside.h"
#include "engine/device/PreferenceStore.h"

namespace {

PreferenceStore& Store() { return Outside<PreferenceStore>(); }

template <class T> T Get(std::string_view key, auto fallback) {
    const T* const value = std::get_if<T>(Store().Find(key));
    return value ? *value : T(fallback);
}

}  // namespace

int32_t Preferences::GetInt(std::string_view key, int32_t fallback) { return Get<int32_t>(key, fallback); }
float Preferences::GetFloat(std::string_view key, float fallback) { return Get<float>(key, fallback); }

std::string Preferences::GetString(std::string_view key, std::string_view fallback) {
    return Get<std::string>(key, fallback);
}

void Preferences::SetInt(std::string_view key, int32_t value) { Store().Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Store().Set(key, value); }
void Preferences::SetString(std::string_view key, std::string_view value) { Store().Set(key, std::string(value)); }
bool Preferences::HasKey(std::string_view key) { return Store().Find(key) != nullptr; }
void Preferences::DeleteKey(std::string_view key) { Store().Delete(key); }
void Preferences::DeleteAllBut(std::span<const std::string_view> keys) { Store().DeleteAllBut(keys); }
bool Preferences::Save() { return Store().Save(); }
