#pragma once

#include <string>
#include <string_view>

/// Puts their signs in place of character references: "&lt;", "&#39;", "&#x27;". Once, so "&amp;lt;" becomes "&lt;".
/// What is none stays.
std::string DecodeHtml(std::string_view text);
