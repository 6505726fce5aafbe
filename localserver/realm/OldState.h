#pragma once

#include <string>

class Realm;

/// Servers used to keep everything in one JSON file beside the present one. Empty when there is none.
std::string OldStateBeside(const std::string& stateFile);
/// Within a Change.
void TakeOverOldState(Realm& realm, const std::string& oldFile);
