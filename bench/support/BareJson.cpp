/*
 * Walks a whole JSON text with simdjson's on-demand parser and passes each key and scalar to Keep,
 * so that every value is really decoded. Text and parser are made once and shared by all calls of
 * the returned function; each call then parses from the start.
 */
#include "bench/support/BareJson.h"

#include <simdjson.h>

#include "bench/Bench.h"

static void Visit(simdjson::ondemand::value value) {
    using enum simdjson::ondemand::json_type;
    switch (value.type()) {
        case array:
            for (simdjson::ondemand::value item : value.get_array()) Visit(item);
            return;
        case object:
            for (simdjson::ondemand::field member : value.get_object()) {
                Keep(member.unescaped_key().value());
                Visit(member.value());
            }
            return;
        case number: return Keep(value.get_double().value());
        case string: return Keep(value.get_string().value());
        case boolean: return Keep(value.get_bool().value());
        case null: return Keep(value.is_null().value());
    }
}

std::function<void()> VisitingEveryValue(std::string_view json) {
    const auto text = std::make_shared<simdjson::padded_string>(json);
    const auto parser = std::make_shared<simdjson::ondemand::parser>();
    // The lambda owns its padded copy and the parser, so it may outlive the caller's text.
    return [text, parser] {
        simdjson::ondemand::document document = parser->iterate(*text);
        // The root has to be an object or an array: simdjson refuses a bare scalar here with an
        // exception.
        Visit(document.get_value());
    };
}
