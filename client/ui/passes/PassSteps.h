#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/ui/shop/BuyPopups.h"

struct ItemInfo;

/// The state of a step's reward on one track of a pass.
enum class PassState : int32_t { LOCK, UNLOCK, RECEIVE };  // closed, to be taken, taken

/// Closed beyond the ends.
PassState StateAt(std::span<const int32_t> states, int32_t step);
/// The first step that is closed, or their number.
int32_t FirstClosed(std::span<const int32_t> states);
bool HasOpen(std::span<const int32_t> states);
/// One of them, or all, which changes nothing but those that are open.
void Take(std::vector<int32_t>& states, int32_t step);
void TakeAll(std::vector<int32_t>& states);

/// Whether one of a track's open rewards comes by post: that of this step, or any with kAllOfPass.
bool BringsPost(std::span<const int32_t> states, std::span<const ItemInfo> rewards, int32_t step);

/// What a reward of the tables is worth to the player now.
ItemInfo PrizeOf(int32_t itemId, int64_t count);

/// Whether the player wants to open a closed step for this price.
PopBuyWithAsset::Question OpeningOf(int32_t step, std::string_view asset, const BigInt& price);

/// For an answer to the player's tap.
void PassToast(std::string_view stringId, float seconds = 3);
