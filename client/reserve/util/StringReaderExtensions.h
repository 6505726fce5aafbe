#pragma once

#include <sstream>

/// Lets it read another text from the start, also after it has met the end of the last.
inline void Reset(std::istringstream& reader, std::string text) {
    reader.clear();
    reader.str(std::move(text));
}
