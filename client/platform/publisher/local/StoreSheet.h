#pragma once

#include "client/platform/publisher/local/PublisherScreen.h"

struct SubTableItem_Product;

/// The sheet on which the store asks before it sells: goods, price, Buy and Cancel.
void ShowStoreSheet(const SubTableItem_Product& product, std::string_view price, PublisherScreen::Answer onAnswer);
