#pragma once

#include "localserver/host/HttpHost.h"

class Realm;

/// "1001.png" is the photo that the player with this number has in the social network.
HttpHost::Answer PhotoOf(const std::string& file);
/// Every photo that the realm's cards and lines name lies here, and this server's address is new with each start.
void MovePhotosTo(const std::string& address, Realm& realm);
