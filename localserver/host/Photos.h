#pragma once

#include "localserver/host/HttpHost.h"

/// "1001.png" is the photo that the player with this number has in the social network.
HttpHost::Answer PhotoOf(const std::string& file);
