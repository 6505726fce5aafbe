#include "client/data/tables/Table.h"
#include "client/data/tables/TextsLoader.h"
#include "fuzz/Fuzz.h"

// The first line names the text that the rest is.
FUZZ(Tables) {
    const std::string_view name = input.substr(0, input.find('\n'));
    if (name.size() == input.size()) return;
    TextsLoader loader({{std::string(name), std::string(input.substr(name.size() + 1))}});
    try {
        Table table;
        for (const TableClass* tableClass : TableClass::All()) table.Load(*tableClass, loader);
        table.Contract();
        table.Check();
    } catch (const TableError&) {
    }
}
