#include "client/data/tables/Table.h"
#include "client/data/tables/TextsLoader.h"
#include "engine/values/Strings.h"
#include "fuzz/Fuzz.h"

// Texts between form feeds, each with its name on its first line.
FUZZ(Tables) {
    TextsLoader::Texts texts;
    for (const std::string_view file : Split(input, "\f")) {
        const size_t nameEnd = file.find('\n');
        if (nameEnd != std::string_view::npos) texts[file.substr(0, nameEnd)] = file.substr(nameEnd + 1);
    }
    if (texts.empty()) return;
    TextsLoader loader(std::move(texts));
    try {
        Table::LoadAll(loader)->Check();
    } catch (const TableError&) {
    }
}
