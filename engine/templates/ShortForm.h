#pragma once

#include "engine/objects/GameObject.h"

namespace detail::templates {
struct ValueReader;
}

/// A value as a template has written it, for a struct that has words of its own: a method
/// `void ReadShort(const ShortForm&)`, and `SHORT_FORM(Struct);` in its source.
/// Such a struct takes no objects, and stays as it is when no line speaks of it. All of these throw TemplateError.
class ShortForm {
public:
    using Reader = void (*)(void* value, const ShortForm& written);

    /// Null for a type without words of its own.
    static Reader ReaderOf(const Type& type);
    static bool Register(const Type& type, Reader reader);

    ShortForm(const detail::templates::ValueReader& reader, std::string_view text) : _reader(&reader), _text(text) {}

    std::string_view Text() const { return _text; }
    /// "On: a, b" is "On" and "a, b". Without the sign, the second is empty. Likewise for its first word, with ' '.
    std::pair<ShortForm, ShortForm> CutAt(char sign) const;
    /// None for an empty text.
    std::vector<ShortForm> Split(char sign) const;
    /// Another text on the same line.
    ShortForm With(std::string_view text) const { return {*_reader, text}; }

    /// Read as the value of a field; what a struct leaves out stays as in `value`.
    template <class T> T As(T value = {}) const { return Read(kType<T>, &value), value; }
    /// Read as the value of a list of Refs: at least one, unless it says `none`.
    std::vector<Ref<GameObject>> Objects() const;

    [[noreturn]] void Fail(std::string_view advice) const;

private:
    void Read(const Type& type, void* value) const;

    const detail::templates::ValueReader* _reader;
    std::string_view _text;
};

namespace detail {
template <class T> extern const bool kHasShortForm;
}

#define SHORT_FORM(Struct)                                          \
    template <>                                                     \
    const bool detail::kHasShortForm<Struct> = ShortForm::Register( \
        kType<Struct>, [](void* value, const ShortForm& written) { static_cast<Struct*>(value)->ReadShort(written); })
