#pragma once

#include <gmock/gmock.h>

#include "client/data/tables/Table.h"
#include "client/data/tables/TextsLoader.h"

/// A linked set from these texts, by their file names; the other tables are empty.
inline std::shared_ptr<const Table> LoadTables(TextsLoader::Texts texts) {
    TextsLoader loader(std::move(texts));
    return Table::LoadAll(loader);
}
