#include <cmath>
#include <cstring>
#include <memory>
#include <stdexcept>

#include <simdjson.h>
#include <strings.h>

#include "engine/formats/Json.h"
#include "engine/formats/JsonTree.h"
#include "engine/formats/Path.h"
#include "engine/values/Unicode.h"

namespace {

using Kind = Type::Kind;
using Source = simdjson::ondemand::value;
using SourceKind = simdjson::ondemand::json_type;

[[noreturn]] void Fail(const std::string& trouble) { throw std::runtime_error(trouble); }

[[noreturn]] void FailToFit(const Type& type) {
    if (type.kind == Kind::TextView) Fail("a string_view cannot keep what is read");
    if (type.kind == Kind::Text) Fail("expected a text");
    Fail("expected " + (type.IsLeaf() ? type.Name() : type.kind == Kind::List ? "a list" : "an object"));
}

/// The digits of a number of any size. The parser checks only the numbers that it converts itself.
std::string_view DigitsOf(Source& source) {
    const std::string_view token = source.raw_json_token();
    const char* next = token.data();  // a bracket or comma follows the token at the latest
    const auto skipDigits = [&] {
        if (*next < '0' || *next > '9') Fail("a malformed number");
        while (*next >= '0' && *next <= '9') ++next;
    };
    if (*next == '-') ++next;
    if (*next == '0') {
        ++next;
    } else {
        skipDigits();
    }
    if (*next == '.') {
        ++next;
        skipDigits();
    }
    if (*next == 'e' || *next == 'E') {
        next += next[1] == '+' || next[1] == '-' ? 2 : 1;
        skipDigits();
    }
    const std::string_view digits(token.data(), next);
    if (token.find_first_not_of(" \t\r\n", digits.size()) != token.npos) Fail("a malformed number");
    return digits;
}

void CheckNull(Source& source) {
    if (!source.is_null().value()) Fail("a malformed null");
}

/// The short way for most of what an answer holds. False leaves the source unread.
bool ReadPlainNumber(Source& source, const Type& type, void* value) {
    if (type.kind == Kind::Real) {
        return type.size == sizeof(double) && !source.get_double().get(*static_cast<double*>(value));
    }
    int64_t number = 0;
    if (type.kind != Kind::Signed || type.size < sizeof(int32_t) || source.get_int64().get(number)) return false;
    if (type.size == sizeof(int64_t)) {
        std::memcpy(value, &number, sizeof number);
    } else {
        if (!std::in_range<int32_t>(number)) FailToFit(type);
        *static_cast<int32_t*>(value) = int32_t(number);
    }
    return true;
}

/// What ParseValue is too strict for: 3.0 or 1e3 as an integer, and a float so small that it is 0.
bool ReadOddNumber(std::string_view digits, const Type& type, void* value) {
    double number = 0;
    if (!ParseValue(digits, number) || std::abs(number) >= 0x1p53) return false;
    if (type.kind != Kind::Real && number != std::trunc(number)) return false;
    return ParseValue(type, PrintValue(int64_t(number)), value);
}

void ReadNumber(Source& source, const Type& type, void* value) {
    if (ReadPlainNumber(source, type, value)) return;
    const std::string_view digits = DigitsOf(source);
    if (!ParseValue(type, digits, value) && !ReadOddNumber(digits, type, value)) FailToFit(type);
}

void ReadNull(const Type& type, void* value) {
    switch (type.kind) {
        case Kind::Text: return static_cast<std::string*>(value)->clear();
        case Kind::List:
        case Kind::Optional:
        case Kind::Map: return type.resize(value, 0);
        default:
            if (type.IsLeaf()) FailToFit(type);
    }
}

/// By the key as it is written, up to its closing quote. Keys mostly come in the order of the fields, so the search
/// begins at `next`, behind the last one found.
const Field* FindAsWritten(const Record& record, std::string_view keyOnwards, size_t& next) {
    for (size_t tries = record.fields.size(); tries != 0; --tries) {
        if (next == record.fields.size()) next = 0;
        const Field& field = record.fields[next++];
        const size_t size = field.name.size();
        if (size < keyOnwards.size() && keyOnwards[size] == '"' && keyOnwards.starts_with(field.name) &&
            field.IsData()) {
            return &field;
        }
    }
    return nullptr;
}

const Field* FindInAnyCase(const Record& record, std::string_view key) {
    const Field* found = nullptr;
    for (const Field& field : record.fields) {
        if (!field.IsData() || field.name.size() != key.size()) continue;
        if (field.name == key) return &field;
        if (!found && strncasecmp(field.name.data(), key.data(), key.size()) == 0) found = &field;
    }
    return found;
}

/// The memory of one reading, which a thread keeps for its next. An OnRead that reads JSON itself gets a second one.
struct Workspace {
    static constexpr size_t kLargestKept = 1 << 20;

    simdjson::ondemand::parser parser;
    std::string text;
};

}  // namespace

namespace detail {

class JsonReader {
public:
    explicit JsonReader(Workspace& workspace) : _workspace(workspace) {}

    ReadResult ReadText(std::string_view text, const Type& type, void* value) {
        // Within brackets a lone number, and no value at all, are read like everything else.
        _workspace.text.reserve(text.size() + 2 + simdjson::SIMDJSON_PADDING);
        _workspace.text.assign("[").append(text).append("]").append(simdjson::SIMDJSON_PADDING, ' ');
        try {
            simdjson::ondemand::document document =
                _workspace.parser.iterate(_workspace.text.data(), text.size() + 2, _workspace.text.size());
            return {.isEmpty = !ReadDocument(document, type, value)};
        } catch (const std::exception& trouble) {
            return {.error = _path.Describe(trouble.what())};
        }
    }

private:
    /// False when it holds no value.
    bool ReadDocument(simdjson::ondemand::document& document, const Type& type, void* value) {
        int count = 0;
        bool hasValue = false;
        for (Source source : document.get_array()) {
            if (++count > 1) Fail("more than one value");
            hasValue = source.type() != SourceKind::null;
            hasValue ? Read(source, type, value) : CheckNull(source);
        }
        if (document.current_location().error() != simdjson::OUT_OF_BOUNDS) Fail("something follows the value");
        if (!hasValue && type.kind == Kind::Optional) type.resize(value, 0);
        return hasValue;
    }

    void Read(Source& source, const Type& type, void* value) {
        const SourceKind kind = source.type();
        if (&type == &kType<JsonTree>) {
            *static_cast<JsonTree*>(value) = ReadTree(source);
        } else if (kind == SourceKind::null) {
            CheckNull(source);
            ReadNull(type, value);
        } else if (type.IsLeaf()) {
            ReadLeaf(source, kind, type, value);
        } else if (type.kind == Kind::Optional) {
            type.resize(value, 0);
            type.resize(value, 1);
            Read(source, *type.element, type.at(value, 0));
        } else if (type.kind == Kind::Record && kind == SourceKind::object) {
            ReadRecord(source, type.record(), value);
        } else if (type.kind == Kind::Map && kind == SourceKind::object) {
            ReadMap(source, type, value);
        } else if (type.kind == Kind::List && kind == SourceKind::array) {
            ReadList(source, type, value);
        } else {
            FailToFit(type);
        }
    }

    static void ReadLeaf(Source& source, SourceKind kind, const Type& type, void* value) {
        if (type.kind == Kind::TextView) FailToFit(type);
        if (kind == SourceKind::number) return ReadNumber(source, type, value);
        if (kind == SourceKind::boolean && type.kind == Kind::Flag) {
            *static_cast<bool*>(value) = source.get_bool();
        } else if (kind != SourceKind::string || !ParseValue(type, source.get_string(), value)) {
            FailToFit(type);
        }
    }

    void ReadRecord(Source& source, const Record& record, void* value) {
        _path.Enter();
        size_t next = 0;
        for (simdjson::ondemand::field member : source.get_object()) {
            const std::string_view keyOnwards(member.key().raw(), std::to_address(_workspace.text.cend()));
            const Field* field = FindAsWritten(record, keyOnwards, next);
            const std::string_view key = field ? field->name : member.unescaped_key().value();
            if (!field) field = FindInAnyCase(record, key);
            _path.MoveTo(key);
            field ? Read(member.value(), *field->type, field->In(value)) : Check(member.value());
        }
        _path.Leave();
        if (record.afterRead) record.afterRead(value);
    }

    void ReadMap(Source& source, const Type& type, void* map) {
        if (type.key->kind == Kind::TextView) FailToFit(*type.key);
        type.resize(map, 0);
        ForMembers(source, [&](std::string_view key, Source& member) {
            void* value = type.entry(map, key);
            if (!value) Fail("expected a key of " + type.key->Name());
            Read(member, *type.element, value);
        });
    }

    void ReadList(Source& source, const Type& type, void* list) {
        type.resize(list, 0);
        ForItems(source, [&](size_t index, Source& item) {
            type.resize(list, index + 1);
            if (index >= type.count(list)) Fail("too many items");
            Read(item, *type.element, type.at(list, index));
        });
    }

    JsonTree ReadTree(Source& source) {
        JsonTree tree;
        switch (source.type()) {
            case SourceKind::null: CheckNull(source); break;
            case SourceKind::boolean: return source.get_bool().value();
            case SourceKind::number: return {JsonTree::Kind::Number, std::string(DigitsOf(source))};
            case SourceKind::string: return source.get_string().value();
            case SourceKind::array:
                tree = JsonTree::List();
                ForItems(source, [&](size_t, Source& item) { tree.Add(ReadTree(item)); });
                break;
            case SourceKind::object:
                tree = JsonTree::Object();
                ForMembers(source, [&](std::string_view key, Source& member) { tree.Set(key, ReadTree(member)); });
                break;
        }
        return tree;
    }

    /// Walks what nobody wants, since the parser would pass over damage in it.
    void Check(Source& source) {
        switch (source.type()) {
            case SourceKind::null: return CheckNull(source);
            case SourceKind::boolean: source.get_bool().value(); return;
            case SourceKind::number: DigitsOf(source); return;
            case SourceKind::string: source.get_string().value(); return;
            case SourceKind::array: return ForItems(source, [&](size_t, Source& item) { Check(item); });
            case SourceKind::object:
                return ForMembers(source, [&](std::string_view, Source& member) { Check(member); });
        }
    }

    template <class F> void ForItems(Source& source, F visit) {
        _path.Enter();
        size_t index = 0;
        for (Source item : source.get_array()) {
            _path.MoveTo(index);
            visit(index++, item);
        }
        _path.Leave();
    }

    template <class F> void ForMembers(Source& source, F visit) {
        _path.Enter();
        for (simdjson::ondemand::field member : source.get_object()) {
            const std::string_view key = member.unescaped_key();
            _path.MoveTo(key);
            visit(key, member.value());
        }
        _path.Leave();
    }

    Workspace& _workspace;
    Path _path;
};

}  // namespace detail

ReadResult FromJson(std::string_view text, const Type& type, void* value) {
    thread_local std::unique_ptr<Workspace> spare;
    std::unique_ptr<Workspace> workspace = spare ? std::move(spare) : std::make_unique<Workspace>();
    ReadResult result = detail::JsonReader(*workspace).ReadText(WithoutByteOrderMark(text), type, value);
    if (text.size() <= Workspace::kLargestKept) spare = std::move(workspace);
    return result;
}
