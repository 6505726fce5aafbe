#pragma once

#include <string>
#include <vector>

#include "client/data/player/goods/ItemInfo.h"

struct MailInfo;

/// Its rewards. The server writes a list or a single one as JSON, and may wrap that in a JSON string; what can't be
/// read gives none.
std::vector<ItemInfo> ParseItems(const MailInfo& mail);
/// The first of its rewards that lets the player pick a dragon; 0 for none.
int32_t FindDragonItem(const MailInfo& mail);
std::vector<ItemInfo> RunesAmong(std::vector<ItemInfo> rewards);

/// How long it can still be received, in the player's language.
std::string RemainText(const MailInfo& mail);
