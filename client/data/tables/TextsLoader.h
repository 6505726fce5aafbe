#pragma once

#include "client/data/tables/SubTable.h"

/// Loads from texts that lie in memory, by their file names.
class TextsLoader : public iTableLoader {
public:
    using Texts = OrderedMap<std::string, std::string>;

    explicit TextsLoader(Texts texts) : _texts(std::move(texts)) {}

    bool Load(std::string_view fileName, std::string& text) override {
        text = _texts.ValueOr(fileName);
        return _texts.Contains(fileName);
    }

private:
    Texts _texts;
};
