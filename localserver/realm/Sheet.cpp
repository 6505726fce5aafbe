/*
 * Reads a tab-separated project file into rows of cells; a missing file gives no rows.
 */
#include "localserver/realm/Sheet.h"

#include "engine/content/Content.h"
#include "engine/device/Files.h"
#include "engine/values/Strings.h"

std::vector<std::vector<std::string>> ReadSheet(std::string_view file) {
    const std::string text = Files::ReadText(Content::InProject("localserver/" + std::string(file))).value_or("");
    std::vector<std::vector<std::string>> rows;
    size_t columns = 0;
    for (const std::string_view line : Split(text, "\n")) {
        const auto cells = Split(line, "\t");
        if (line.starts_with('#')) continue;
        // The first line without a # only sets the width: after three names, a line of two or four
        // cells is dropped.
        if (columns == 0) {
            columns = cells.size();
        } else if (cells.size() == columns) {
            rows.emplace_back(cells.begin(), cells.end());
        }
    }
    return rows;
}
