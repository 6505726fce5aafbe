#pragma once

#include "engine/values/Format.h"

/// Fills the places of a translated text. One whose places are broken is logged by its id, and shown as it is.
std::string FormatTranslation(std::string_view stringId, std::string text, std::span<const FormatArgument> arguments);
