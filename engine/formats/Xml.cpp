#include "engine/formats/Xml.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/core.h>
#include <pugixml.hpp>

#include "engine/formats/Path.h"

namespace {

using Kind = Type::Kind;
using Element = pugi::xml_node;

constexpr const char* kEntryName = "i";
constexpr const char* kKeyName = "k";
constexpr const char* kValueName = "v";

/// The name of an element that is no field.
std::string_view ElementName(const Type& type) {
    switch (type.kind) {
        case Kind::Flag: return "boolean";
        case Kind::Signed: return type.size == sizeof(int64_t) ? "long" : "int";
        case Kind::Unsigned: return type.size == sizeof(uint64_t) ? "unsignedLong" : "unsignedInt";
        case Kind::Real: return type.size == sizeof(float) ? "float" : "double";
        case Kind::Text:
        case Kind::TextView: return "string";
        case Kind::Enumeration: {
            if (!type.names) return ElementName(*type.element);
            const std::string_view name = type.names().Name();
            return name.substr(name.rfind(':') + 1);
        }
        case Kind::Record: return type.record().name;
        case Kind::Optional: return ElementName(*type.element);
        case Kind::List: return "list";
        case Kind::Map: return "map";
        default: return "value";
    }
}

bool IsKeyBefore(const Type& type, const void* a, const void* b) {
    switch (type.kind) {
        case Kind::Enumeration: return IsKeyBefore(*type.element, a, b);
        case Kind::Signed: return ReadInteger(type, a) < ReadInteger(type, b);
        case Kind::Unsigned: return uint64_t(ReadInteger(type, a)) < uint64_t(ReadInteger(type, b));
        default: return PrintValue(type, a) < PrintValue(type, b);
    }
}

class XmlWriter {
public:
    XmlWriter(std::string& text, XmlStyle style) : _text(text), _isIndented(style.isIndented) {
        _text = style.hasDeclaration ? R"(<?xml version="1.0" encoding="utf-8"?>)" : "";
    }

    void Write(std::string_view name, const Type& type, const void* value) {
        if (type.kind == Kind::Optional && type.count(value) != 0) return Write(name, *type.element, type.At(value, 0));
        switch (type.kind) {
            case Kind::Record: return Nest(name, [&] { WriteFields(type.record(), value); });
            case Kind::List: return Nest(name, [&] { WriteItems(type, value); });
            case Kind::Map: return Nest(name, [&] { WriteEntries(type, value); });
            default:
                BeginLine();
                _text.append("<").append(name);
                if (!type.IsLeaf()) {
                    _text += R"( nil="true" />)";
                    return;
                }
                _text += '>';
                WriteText(PrintValue(type, value));
                _text.append("</").append(name).append(">");
        }
    }

    void Write(const Type& type, const void* value) { Write(ElementName(type), type, value); }

private:
    void BeginLine() {
        if (_isIndented && !_text.empty()) _text.append("\n").append(_path.Depth() * 2, ' ');
    }

    template <class F> void Nest(std::string_view name, F writeContent) {
        BeginLine();
        _text.append("<").append(name).append(">");
        const size_t start = _text.size();
        _path.Enter();
        writeContent();
        _path.Leave();
        if (_text.size() == start) {
            _text.insert(start - 1, " /");
        } else {
            BeginLine();
            _text.append("</").append(name).append(">");
        }
    }

    void WriteFields(const Record& record, const void* value) {
        for (const Field& field : record.fields) {
            if (field.IsData()) Write(field.name, *field.type, field.In(value));
        }
    }

    void WriteItems(const Type& type, const void* list) {
        for (size_t i = 0, count = type.count(list); i < count; ++i) Write(*type.element, type.At(list, i));
    }

    void WriteEntries(const Type& type, const void* map) {
        std::vector<Type::Entry> entries = type.EntriesOf(map);
        if (type.isSortedInXml) {
            std::sort(entries.begin(), entries.end(),
                      [&](const auto& a, const auto& b) { return IsKeyBefore(*type.key, a.key, b.key); });
        }
        for (const Type::Entry& entry : entries) {
            Nest(kEntryName, [&] {
                Nest(kKeyName, [&] { Write(*type.key, entry.key); });
                Nest(kValueName, [&] { Write(*type.element, entry.value); });
            });
        }
    }

    void WriteText(std::string_view text) {
        for (const char c : text) {
            switch (c) {
                case '&': _text += "&amp;"; break;
                case '<': _text += "&lt;"; break;
                case '>': _text += "&gt;"; break;
                case '\0': _text += "\uFFFD"; break;
                default:
                    if (uint8_t(c) >= ' ' || c == '\t' || c == '\n' || c == '\r') {
                        _text += c;
                    } else {
                        _text += fmt::format("&#x{:X};", int(c));
                    }
            }
        }
    }

    std::string& _text;
    bool _isIndented;
    detail::Path _path;
};

[[noreturn]] void FailAtXml(const std::string& trouble) { throw std::runtime_error(trouble); }

Element Expect(Element element, std::string_view name) {
    if (element.name() != name) FailAtXml(fmt::format("expected <{}>", name));
    return element;
}

/// This node, or the first behind it that is an element.
Element FirstElement(Element node) {
    while (node && node.type() != pugi::node_element) node = node.next_sibling();
    return node;
}

Element FirstWithin(Element parent) { return FirstElement(parent.first_child()); }
Element Behind(Element element) { return FirstElement(element.next_sibling()); }

std::string TextOf(Element element, const Type& type) {
    if (FirstWithin(element)) FailAtXml("expected a value, not elements");
    std::string text;
    for (const pugi::xml_node piece : element.children()) text += piece.value();
    if (type.kind == Kind::Text || type.kind == Kind::TextView) return text;
    text.erase(text.find_last_not_of(" \t\r\n") + 1);
    return text.erase(0, text.find_first_not_of(" \t\r\n"));
}

class XmlReader {
public:
    explicit XmlReader(KeptTexts* kept) : _kept(kept) {}

    ReadResult ReadDocument(const pugi::xml_document& document, const Type& type, void* value) {
        try {
            if (Behind(document.document_element())) FailAtXml("more than one root");
            ReadNamed(document.document_element(), type, value);
            return {};
        } catch (const std::exception& trouble) {
            return {.error = _path.Describe(trouble.what())};
        }
    }

private:
    void ReadNamed(Element element, const Type& type, void* value) {
        Read(Expect(element, ElementName(type)), type, value);
    }

    void Read(Element element, const Type& type, void* value) {
        switch (type.kind) {
            case Kind::Record: return ReadRecord(element, type.record(), value);
            case Kind::List:
            case Kind::Map: return ReadItems(element, type, value);
            case Kind::Optional:
                type.resize(value, 0);
                if (element.attribute("nil").as_bool()) return;
                type.resize(value, 1);
                return Read(element, *type.element, type.at(value, 0));
            case Kind::Reference:
            case Kind::Event: return;
            default:
                if (!ParseValue(type, LeafText(element, type), value)) FailAtXml("expected " + type.Name());
        }
    }

    /// Good until the next call, or for a string_view as long as the kept texts.
    std::string_view LeafText(Element element, const Type& type) {
        if (type.kind != Kind::TextView) return _leafText = TextOf(element, type);
        if (!_kept) FailAtXml("nothing keeps the text of a string_view");
        return _kept->emplace_front(TextOf(element, type));
    }

    void ReadRecord(Element element, const Record& record, void* value) {
        _path.Enter();
        for (Element child = FirstWithin(element); child; child = Behind(child)) {
            const Field* field = record.Find(child.name());
            if (!field) continue;
            _path.MoveTo(field->name);
            Read(child, *field->type, field->In(value));
        }
        _path.Leave();
        if (record.afterRead) record.afterRead(value);
    }

    void ReadItems(Element element, const Type& type, void* container) {
        type.resize(container, 0);
        _path.Enter();
        size_t index = 0;
        for (Element child = FirstWithin(element); child; child = Behind(child), ++index) {
            _path.MoveTo(index);
            type.kind == Kind::Map ? ReadEntry(child, type, container, index) : ReadItem(child, type, container, index);
        }
        _path.Leave();
    }

    void ReadItem(Element element, const Type& type, void* list, size_t index) {
        type.resize(list, index + 1);
        if (index >= type.count(list)) FailAtXml("too many items");
        ReadNamed(element, *type.element, type.at(list, index));
    }

    void ReadEntry(Element entry, const Type& type, void* map, size_t index) {
        const Element key = Expect(FirstWithin(Expect(entry, kEntryName)), kKeyName);
        void* value = type.entry(map, LeafText(Expect(FirstWithin(key), ElementName(*type.key)), *type.key));
        if (!value) FailAtXml("expected a key of " + type.key->Name());
        if (index >= type.count(map)) FailAtXml("the key is there already");
        ReadNamed(FirstWithin(Expect(Behind(key), kValueName)), *type.element, value);
    }

    KeptTexts* _kept;
    std::string _leafText;
    detail::Path _path;
};

}  // namespace

std::string ToXml(const Type& type, const void* value, XmlStyle style) {
    thread_local std::string buffer;  // keeps the room that it has grown to
    XmlWriter(buffer, style).Write(type, value);
    return buffer;
}

ReadResult FromXml(std::string_view text, const Type& type, void* value, KeptTexts* kept) {
    // Line breaks stay as they are written, and a text of nothing but blanks stays, too.
    constexpr unsigned kOptions = pugi::parse_escapes | pugi::parse_cdata | pugi::parse_ws_pcdata_single;
    pugi::xml_document document;
    const pugi::xml_parse_result parsed = document.load_buffer(text.data(), text.size(), kOptions, pugi::encoding_utf8);
    if (!parsed) return {.error = fmt::format("byte {}: {}", parsed.offset, parsed.description())};
    return XmlReader(kept).ReadDocument(document, type, value);
}
