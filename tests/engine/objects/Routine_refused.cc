// Never built: the compiler checks that it refuses exactly the lines that say so.
// Only a plain struct by reference as the first parameter of a function gets through: it looks like a method's object.
// expected-error@*:* + {{a routine outlives its caller}}

#include <map>

#include "engine/objects/Component.h"

struct Fighter : Component {
    Routine Values(int, std::string, std::vector<int>, Ref<Fighter>, Callback<bool>) { co_return; }
    Routine None() const { co_return; }

    Routine Text(const std::string&) { co_return; }               // expected-note {{requested here}}
    Routine Object(int, Fighter&) { co_return; }                  // expected-note {{requested here}}
    Routine Moved(std::string&&) { co_return; }                   // expected-note {{requested here}}
    Routine Pointer(Fighter*) { co_return; }                      // expected-note {{requested here}}
    Routine View(std::string_view) { co_return; }                 // expected-note {{requested here}}
    Routine Span(std::span<const int>) { co_return; }             // expected-note {{requested here}}
    static Routine Handle(const Ref<Fighter>&) { co_return; }     // expected-note {{requested here}}
    static Routine Map(const std::map<int, int>&) { co_return; }  // expected-note {{requested here}}
    static Routine Number(int&) { co_return; }                    // expected-note {{requested here}}
    static Routine Literal(const char*) { co_return; }            // expected-note {{requested here}}

    void Lambdas() {
        StartRoutine([this](int) -> Routine { co_await None(); }, 1);
        (void)[](const int&)->Routine { co_return; };  // expected-note {{requested here}}
    }
};
