#include "engine/templates/ShortForm.h"

#include "engine/templates/Quotes.h"
#include "engine/templates/Values.h"
#include "engine/values/Strings.h"

namespace {

[[clang::no_destroy]] constinit std::vector<std::pair<const Type*, ShortForm::Reader>> readers;

}  // namespace

bool ShortForm::Register(const Type& type, Reader reader) { return readers.emplace_back(&type, reader), true; }

ShortForm::Reader ShortForm::ReaderOf(const Type& type) {
    for (const auto& [registered, reader] : readers) {
        if (registered == &type) return reader;
    }
    return nullptr;
}

std::pair<ShortForm, ShortForm> ShortForm::CutAt(char sign) const {
    const size_t at = _text.find(sign);
    if (at == std::string_view::npos) return {*this, With("")};
    return {With(Trim(_text.substr(0, at))), With(Trim(_text.substr(at + 1)))};
}

std::vector<ShortForm> ShortForm::Split(char sign) const {
    std::vector<ShortForm> parts;
    for (const std::string_view part : detail::templates::SplitOutsideQuotes(_text, sign)) {
        if (!part.empty()) parts.push_back(With(part));
    }
    return parts;
}

std::vector<Ref<GameObject>> ShortForm::Objects() const {
    if (!_reader->findObjects || _text.empty()) Fail("names no object");
    return _reader->findObjects(_text);
}

void ShortForm::Fail(std::string_view advice) const { _reader->where.Fail("{}: {} {}", _reader->name, _text, advice); }

void ShortForm::Read(const Type& type, void* value) const { _reader->Read(type, value, _text); }
