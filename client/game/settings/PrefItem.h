#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/device/Preferences.h"

/// One preference on the device. It keeps no value of its own, so after the store is erased it reads as its default.
class PrefItem {
public:
    const std::string Key;
    Event<> OnValueChanged;

protected:
    explicit PrefItem(std::string key) : Key(std::move(key)) {}
};

/// A bool is stored as 1 or 0, and only 1 is true. An enumeration is stored by name, or by number where it has none;
/// a text that is neither reads as the number 0, not as the default.
template <class T> class PrefItemOf : public PrefItem {
public:
    PrefItemOf(std::string key, T defaultValue) : PrefItem(std::move(key)), _default(std::move(defaultValue)) {}
    /// For a default that depends on the device, which is not known before the program runs.
    PrefItemOf(std::string key, std::invocable auto findDefault)
        : PrefItem(std::move(key)), _findDefault(findDefault) {}

    T DefaultValue() const { return _findDefault ? _findDefault() : _default; }
    T Value() const { return Read(DefaultValue()); }

    /// Neither writes nor tells when it reads as this already. It does not wait for the disk.
    void SetValue(const T& value) {
        if (value == Value()) return;
        Write(value);
        OnValueChanged.Raise();
    }

private:
    T Read(const T& fallback) const {
        if constexpr (std::is_same_v<T, bool>) {
            return Preferences::GetInt(Key, fallback) == 1;
        } else if constexpr (std::is_same_v<T, int32_t>) {
            return Preferences::GetInt(Key, fallback);
        } else if constexpr (std::is_same_v<T, float>) {
            return Preferences::GetFloat(Key, fallback);
        } else {
            T value{};
            ParseValue(Preferences::GetString(Key, PrintValue(fallback)), value);
            return value;
        }
    }

    void Write(const T& value) const {
        if constexpr (std::is_integral_v<T>) {
            Preferences::SetInt(Key, value);
        } else if constexpr (std::is_same_v<T, float>) {
            Preferences::SetFloat(Key, value);
        } else {
            Preferences::SetString(Key, PrintValue(value));
        }
    }

    T _default{};
    T (*_findDefault)() = nullptr;
};

using PrefItemBool = PrefItemOf<bool>;
using PrefItemInt = PrefItemOf<int32_t>;
using PrefItemFloat = PrefItemOf<float>;
using PrefItemString = PrefItemOf<std::string>;
template <NamedEnum Enum> using PrefItemEnum = PrefItemOf<Enum>;
