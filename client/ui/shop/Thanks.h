#pragma once

#include <string>

struct ItemInfo;

/// Whether he will find it there when he has bought or won it.
bool ComesByPost(const ItemInfo& item);
/// For goods that have just come. Who has to look for some of them in his post hears of it.
void GiveThanks(std::string text, bool isInPost, float seconds);
