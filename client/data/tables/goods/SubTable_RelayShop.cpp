/*
 * Indexes the steps of the relay shops by product id once the rows are loaded.
 */
#include "client/data/tables/goods/SubTable_RelayShop.h"

#include "engine/base/Log.h"

TABLE(SubTable_RelayShop, .columns = {{"Order", "step"}});

void SubTable_RelayShop::OnLoaded() {
    // Cleared first, so that a second load keeps no pointers from the one before.
    dicProductItem.clear();
    for (const auto& [group, steps] : Groups()) {
        for (const Row* step : steps) {
            // Add refuses a product id that it has already: the step met first stays, and the
            // later one is only logged.
            if (dicProductItem.Add(step->productId, step)) continue;
            Log::Error("have same product id : " + std::to_string(step->productId));
        }
    }
}
