/*
 * Translates between a content's name and its number. Names go through Find on a field, numbers
 * through the key.
 */
#include "client/data/tables/system/SubTable_Contents.h"

TABLE(SubTable_Contents, .columns = {{"ContentsId", "contents"}});

int32_t SubTable_Contents::GetId(std::string_view contentsId) const {
    const Row* row = Find(&Row::contents, contentsId);
    return row ? row->id : 0;
}

std::string_view SubTable_Contents::GetContentsId(int32_t id) const {
    const Row* row = Get_Item(id);
    return row ? row->contents : "";
}
