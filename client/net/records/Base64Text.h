#pragma once

#include <string>

/// Bytes, as JSON holds them.
using Base64Text = std::string;
