#pragma once

#include <gmock/gmock.h>

#include "client/data/tables/Table.h"
#include "client/data/tables/TextsLoader.h"
#include "engine/values/Strings.h"

/// A linked set from these texts, by their file names; the other tables are empty.
inline std::shared_ptr<const Table> LoadTables(TextsLoader::Texts texts) {
    TextsLoader loader(std::move(texts));
    return Table::LoadAll(loader);
}

/// A table's text from a short form: "Id Name; 1 Ember; 2 _" has three lines, and an empty cell at its end.
inline std::string Tsv(std::string_view lines) {
    std::string text;
    for (const std::string_view line : Split(lines, "; ")) {
        std::vector<std::string_view> cells = Split(line, " ");
        for (std::string_view& cell : cells) cell = cell == "_" ? "" : cell;
        text += Join(cells, "\t") + "\n";
    }
    return text;
}
