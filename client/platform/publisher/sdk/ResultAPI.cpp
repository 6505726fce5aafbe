/*
 * Turns the SDK's "resultAPI" objects into typed results, and results back into JSON or a line for
 * the log. Numbers are checked against the names of the two enumerations, so that a result read
 * here holds known members.
 */
#include "client/platform/publisher/sdk/ResultAPI.h"

#include "engine/formats/JsonTree.h"

namespace {

/// Empty for a number that no member has.
std::string_view NameOf(ResultAPI::Code code) {
    // The cases come from the same list as the enumeration. Two names with one value there would
    // not compile, as the switch would have a duplicate case.
    switch (code) {
#define CODE(name, value) \
    case ResultAPI::Code::name: return #name;
#include "client/platform/publisher/sdk/ResultCodes.inc"
#undef CODE
    }
    return {};
}

template <class Enum> Enum MemberOr(const JsonTree& number, Enum unknown) {
    // A null number counts as 0. For an ErrorCode, 10 gives NOT_OWNED, while 13 has no name and
    // gives UNKNOWN.
    const Enum member{number.IsNull() ? 0 : number.AsInt(int32_t(unknown))};
    return NameOf(member).empty() ? unknown : member;
}

}  // namespace

ResultAPI ResultAPI::From(const JsonTree& json) {
    if (!json.IsObject()) return {ErrorCode::UNKNOWN, Code::CommonUnknown, "no result", "no result"};
    return {MemberOr(json["errorCode"], ErrorCode::UNKNOWN), MemberOr(json["code"], Code::CommonUnknown),
            json["errorMessage"].AsText("SUCCESS"), json["message"].AsText("SUCCESS"), json["latencyMs"].AsInt64()};
}

JsonTree ResultAPI::toJson() const {
    return JsonTree::Object({{"errorCode", int32_t(errorCode)},
                             {"code", int32_t(code)},
                             {"errorMessage", errorMessage},
                             {"message", message},
                             {"latencyMs", latencyMs}});
}

std::string ResultAPI::toString() const {
    std::string text = "ResultAPI { errorCode = " + std::string(NameOf(errorCode)) +
                       ", Code = " + std::string(NameOf(code)) + ", msg = " + errorMessage;
    // A latency of 0 is taken as not measured and left out.
    if (latencyMs != 0) text += ", latencyMs = " + std::to_string(latencyMs);
    return text + " }\n";
}
