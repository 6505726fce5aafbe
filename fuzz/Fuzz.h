#pragma once

#include <string_view>

/// `FUZZ(Json) { … input … }` in Json_fuzz.cpp. Nothing may crash, leak, hang or throw, whatever `input` holds.
#define FUZZ(Name)                                    \
    static void Fuzz(std::string_view input);         \
    static const FuzzTarget kFuzzTarget(#Name, Fuzz); \
    static void Fuzz(std::string_view input)

struct FuzzTarget {
    FuzzTarget(std::string_view name, void (*run)(std::string_view input));
};
