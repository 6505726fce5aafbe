#pragma once

#include "client/data/tables/SubTable.h"
#include "engine/content/Content.h"

/// Loads from tables/NAME.tsv of the content, built in or downloaded.
class ContentLoader : public iTableLoader {
public:
    bool Load(std::string_view fileName, std::string& text) override {
        std::optional<std::string> read = Content::Read("tables/" + std::string(fileName) + ".tsv");
        const bool isThere = read.has_value();
        text = std::move(read).value_or("");
        return isThere;
    }
};
