#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/formats/Xml.h"

/// Records as XML text and back. The forms with an `errorLog` tell a failure there and answer empty or null; the others
/// throw std::runtime_error. For any thread.
class XmlUtil {
public:
    /// Makes the tables of T's fields, and of all within them, ahead of their first use.
    template <class T> static void Init_XmlSerializer() { Prepare(kType<T>); }

    template <class T> static std::string Serialize(const T& value) { return ToXml(value); }
    template <class T> static std::string Serialize(const T* value, std::string& errorLog, bool indent) {
        return Serialize(value, {.isIndented = indent}, errorLog);
    }
    template <class T> static std::string Serialize(const T* value, XmlStyle settings, std::string& errorLog) {
        return SerializeInternal(kType<T>, value, settings, errorLog);
    }

    /// Null for the empty text.
    template <class T> static std::unique_ptr<T> Deserialize(std::string_view xml) {
        std::string errorLog;
        std::unique_ptr<T> value = Deserialize<T>(xml, errorLog);
        if (!value && !xml.empty()) Fail(errorLog);
        return value;
    }
    /// A T with string_view fields needs `kept`.
    template <class T>
    static std::unique_ptr<T> Deserialize(std::string_view xml, std::string& errorLog, KeptTexts* kept = nullptr) {
        auto value = std::make_unique<T>();
        return Read(xml, kType<T>, value.get(), errorLog, kept) ? std::move(value) : nullptr;
    }

    /// What the FIELDS line leaves out has its initial value in the copy.
    template <class T> static std::unique_ptr<T> Clone(const T& value) { return Deserialize<T>(Serialize(value)); }

private:
    static void Prepare(const Type& type);
    static std::string SerializeInternal(const Type& type, const void* value, XmlStyle settings, std::string& errorLog);
    static bool Read(std::string_view xml, const Type& type, void* value, std::string& errorLog, KeptTexts* kept);
    [[noreturn]] static void Fail(const std::string& errorLog);
};
