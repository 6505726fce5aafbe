#pragma once

#include <optional>
#include <string>
#include <vector>

struct ItemInfo;

/// Whether he will find it there when he has bought or won it.
bool ComesByPost(const ItemInfo& item);
/// Says what he got in place of tickets for which he had no room.
std::optional<std::string> InsteadOf(const std::vector<ItemInfo>& promised, const std::vector<ItemInfo>& received);
/// For goods that have just come. Who has to look for some of them in his post hears of it.
void GiveThanks(std::string text, bool isInPost, float seconds);
