/*
 * Connects the FUZZ macro to libFuzzer. Each target's static object compares its name with
 * FUZZ_TARGET before main, and the one that matches gets all the inputs.
 */
#include "fuzz/Fuzz.h"

#include <cstdint>
#include <cstdio>
#include <cstdlib>

#include "engine/base/Log.h"

namespace {

// Null before any constructor runs, so the order in which the targets are built doesn't matter.
void (*chosen)(std::string_view input) = nullptr;

}  // namespace

FuzzTarget::FuzzTarget(std::string_view name, void (*run)(std::string_view input)) {
    const char* wanted = std::getenv("FUZZ_TARGET");
    if (wanted && name == wanted) chosen = run;
}

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    if (!chosen) {
        std::fputs("There is no such fuzz target: see fuzz/*_fuzz.cpp\n", stderr);
        std::exit(2);
    }
    Log::SetEnabled(false);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    chosen({reinterpret_cast<const char*>(data), size});
    return 0;
}
