#pragma once

#include <deque>

#include "engine/templates/Line.h"

class GameObject;

namespace detail::templates {

/// One text, applied to one object.
struct Use {
    GameObject* top;  // what its top line stands for
    int depth;        // a use with a smaller number lies further out, and what it says counts
};

/// All of one template. Texts are found from the outside in, so each new use is the innermost.
class Uses {
public:
    const Use& Add(GameObject& top) { return _all.emplace_back(Use{&top, int(_all.size())}); }

private:
    std::deque<Use> _all;
};

struct Mention {
    const Line* line;
    const Use* use;
};

/// An object that is not made yet, with all lines of all texts that speak of it.
struct Outline {
    std::string name;
    std::vector<Mention> mentions;  // the innermost first
    std::vector<Outline> children;

    /// One object of this line, whatever its count.
    static Outline Of(const Line& line, const Use& use);
    /// Lays a text under it: what it has said so far now adds to the objects of that text.
    void BeginAs(const Line& top, const Use& use);
};

}  // namespace detail::templates
