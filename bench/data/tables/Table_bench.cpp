#include "client/data/tables/Table.h"

#include <fmt/core.h>

#include "bench/Bench.h"
#include "client/data/tables/ContentLoader.h"
#include "client/data/tables/TextsLoader.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "engine/values/Strings.h"

namespace {

TextsLoader::Texts TheGamesTexts() {
    Content::Mount(Content::InProject("content/bundle"));
    Content::Mount(Content::InProject("build/made/bundle"));
    TextsLoader::Texts texts;
    for (const std::string& file : Content::List("tables")) {
        texts.Add(file.substr(0, file.rfind('.')), Content::Read("tables/" + file).value());
    }
    return texts;
}

void SplitIntoCells(std::string_view text, std::vector<std::string_view>& cells) {
    size_t start = 0;
    for (size_t at = 0; at < text.size(); ++at) {
        if (text[at] != '\t' && text[at] != '\n') continue;
        cells.emplace_back(text.data() + start, at - start);
        start = at + 1;
    }
}

/// The game's stages again and again, under new keys.
TextsLoader StagesOf(const std::string& text, int32_t count) {
    const std::vector<std::string_view> lines = Split(Trim(text), "\n");
    std::string stages(lines[0]);
    for (int32_t key = 0; key < count; ++key) {
        const std::string_view line = lines[1 + size_t(key) % (lines.size() - 1)];
        stages += fmt::format("\n{}{}", 100000 + key, line.substr(line.find('\t')));
    }
    return TextsLoader({{"StageTable", stages}});
}

}  // namespace

BENCH(TablesOfTheGame) {
    const TextsLoader::Texts texts = TheGamesTexts();
    TextsLoader loader(texts);
    std::vector<std::string_view> cells;
    const auto split = [&] {
        for (const auto& [name, original] : texts) {
            std::string text;
            loader.Load(name, text);  // both sides pay for getting the text
            cells.clear();
            SplitIntoCells(text, cells);
            Keep(cells.data());
        }
    };
    Compare({"load and link all tables, against a split into cells", 3}, [&] { Keep(Table::LoadAll(loader)); }, split);

    size_t bytes = 0;
    for (const auto& [name, text] : texts) bytes += text.size();
    CompareMemory({"hold all tables, against their text", 4}, [&] { return Table::LoadAll(loader); }, bytes);
}

BENCH(TablesOfManyStages) {
    const TextsLoader::Texts texts = TheGamesTexts();
    TextsLoader many = StagesOf(texts.At("StageTable"), 100'000), few = StagesOf(texts.At("StageTable"), 1000);
    const auto load = [](TextsLoader& stages) { Table().Load(TableClass::Of<SubTable_StageTable>(), stages); };
    const auto loadFewOften = [&] {
        for (int32_t time = 0; time < 100; ++time) load(few);
    };
    Compare({"load a stage of 100,000, against one of 1,000", 1.5, 100'000}, [&] { load(many); }, loadFewOften);
}
