#include <cmath>

#include <fmt/core.h>

#include "engine/formats/Json.h"
#include "engine/formats/JsonTree.h"
#include "engine/formats/Path.h"
#include "engine/values/Unicode.h"

namespace {

using Kind = Type::Kind;

class JsonWriter {
public:
    std::string Take() { return std::move(_text); }

    void Write(const Type& type, const void* value) {
        switch (type.kind) {
            case Kind::Flag:
            case Kind::Signed:
            case Kind::Unsigned: _text += PrintValue(type, value); return;
            case Kind::Enumeration: return Write(*type.element, value);
            case Kind::Real: return WriteReal(type, value);
            case Kind::Text: return WriteText(*static_cast<const std::string*>(value));
            case Kind::TextView: return WriteText(*static_cast<const std::string_view*>(value));
            case Kind::Parsed: return WriteParsed(type, value);
            case Kind::Record: return WriteRecord(type.record(), value);
            case Kind::List: return WriteList(type, value);
            case Kind::Map: return WriteMap(type, value);
            case Kind::Optional:
                if (type.count(value) != 0) return Write(*type.element, type.At(value, 0));
                [[fallthrough]];
            case Kind::Reference:
            case Kind::Event: _text += "null"; return;
        }
    }

private:
    void Open(char bracket) {
        _path.Enter();
        _text += bracket;
    }

    /// Every item ends with a comma, and the last one's gives way to the bracket.
    void Close(char bracket) {
        if (_text.back() == ',') _text.pop_back();
        _text += bracket;
        _path.Leave();
    }

    void WriteItem(const Type& type, const void* value) {
        Write(type, value);
        _text += ',';
    }

    void WriteMember(std::string_view key, const Type& type, const void* value) {
        WriteText(key);
        _text += ':';
        WriteItem(type, value);
    }

    void WriteRecord(const Record& record, const void* value) {
        Open('{');
        for (const Field& field : record.fields) {
            if (field.IsData()) WriteMember(field.name, *field.type, field.In(value));
        }
        Close('}');
    }

    void WriteList(const Type& type, const void* list) {
        Open('[');
        for (size_t i = 0, count = type.count(list); i < count; ++i) WriteItem(*type.element, type.At(list, i));
        Close(']');
    }

    void WriteMap(const Type& type, const void* map) {
        Open('{');
        for (const auto& [key, value] : type.EntriesOf(map)) {
            WriteMember(PrintValue(*type.key, key), *type.element, value);
        }
        Close('}');
    }

    void WriteReal(const Type& type, const void* value) {
        const double number =
            type.size == sizeof(float) ? *static_cast<const float*>(value) : *static_cast<const double*>(value);
        if (std::isnan(number)) return WriteText("NaN");
        if (std::isinf(number)) return WriteText(number > 0 ? "Infinity" : "-Infinity");
        _text += PrintValue(type, value);
    }

    void WriteParsed(const Type& type, const void* value) {
        if (&type == &kType<JsonTree>) return WriteTree(*static_cast<const JsonTree*>(value));
        if (!type.isNumber) return WriteText(type.print(value));
        _text += type.print(value);
    }

    void WriteTree(const JsonTree& tree) {
        switch (tree.GetKind()) {
            case JsonTree::Kind::Null: _text += "null"; return;
            case JsonTree::Kind::Flag:
            case JsonTree::Kind::Number: _text += tree.ToString(); return;
            case JsonTree::Kind::Text: return WriteText(tree.AsText());
            case JsonTree::Kind::List: return WriteList(kType<std::vector<JsonTree>>, &tree.Items());
            case JsonTree::Kind::Object: return WriteMap(kType<OrderedMap<std::string, JsonTree>>, &tree.Members());
        }
    }

    void WriteText(std::string_view text) {
        if (!IsValidUtf8(text)) return WriteText(ToValidUtf8(std::string(text)));  // or nobody could read the whole
        _text += '"';
        for (const char c : text) {
            switch (c) {
                case '"': _text += "\\\""; break;
                case '\\': _text += "\\\\"; break;
                case '\b': _text += "\\b"; break;
                case '\f': _text += "\\f"; break;
                case '\n': _text += "\\n"; break;
                case '\r': _text += "\\r"; break;
                case '\t': _text += "\\t"; break;
                default:
                    if (uint8_t(c) >= ' ') {
                        _text += c;
                    } else {
                        _text += fmt::format("\\u{:04x}", int(c));
                    }
            }
        }
        _text += '"';
    }

    std::string _text;
    detail::Path _path;
};

}  // namespace

std::string ToJson(const Type& type, const void* value) {
    JsonWriter writer;
    writer.Write(type, value);
    return writer.Take();
}
