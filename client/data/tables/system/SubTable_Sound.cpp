/*
 * Joins two sound files and indexes their rows by full file name.
 */
#include "client/data/tables/system/SubTable_Sound.h"

TABLE(SubTable_Sound, .files = {"Sound", "System_Sound"}, .columns = {{"Type", "type", AsNumber}});

void SubTable_Sound::OnLoaded() {
    // Entries of an earlier load would point at its rows.
    _byFileName.clear();
    for (const SubTableItem_Sound& sound : *this) _byFileName.Add(sound.FullFileName(), &sound);
}
