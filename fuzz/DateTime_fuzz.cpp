/*
 * Checks that a DateTime or TimeSpan that can be parsed prints to text which parses to an equal
 * value.
 */
#include "engine/values/DateTime.h"

#include <cstdlib>

#include "fuzz/Fuzz.h"

namespace {

template <class T> void ReadPrintAndReadAgain(std::string_view text) {
    T first, second;
    if (T::Parse(text, first) && !(T::Parse(first.ToString(), second) && first == second)) std::abort();
}

}  // namespace

FUZZ(DateTime) {
    ReadPrintAndReadAgain<DateTime>(input);
    ReadPrintAndReadAgain<TimeSpan>(input);
}
