#pragma once

#include <string>

#include "engine/draw/Picture.h"

/// The text of the first code in a picture; empty when there is none.
std::string ReadQrCode(const Pixels& picture);
