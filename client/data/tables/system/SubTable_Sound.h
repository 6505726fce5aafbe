#pragma once

#include "client/data/tables/Table.h"

enum class eSoundType { Bgm, Sfx };

/// A piece of music or an effect.
struct SubTableItem_Sound {
    int32_t id = 0;
    eSoundType type = eSoundType::Bgm;
    std::string_view fileName;  // without its ending
    float volume = 0;
    float delay = 0;  // seconds

    std::string FullFileName() const { return std::string(fileName) + (type == eSoundType::Bgm ? ".ogg" : ".wav"); }
    FIELDS(SubTableItem_Sound, id, type, fileName, volume, delay);
};

class SubTable_Sound : public KeyedTable<&SubTableItem_Sound::id> {
public:
    using eType = eSoundType;

    /// The first row of "click.wav"; null when there is none.
    const SubTableItem_Sound* FindByFileName(std::string_view fullFileName) const {
        return _byFileName.ValueOr(fullFileName);
    }

private:
    void OnLoaded() override;

    OrderedMap<std::string, const SubTableItem_Sound*> _byFileName;
};
