/*
 * Turns a row's string id into a message through Text, handing on the parameter when there is one.
 */
#include "client/data/tables/system/SubTable_Error.h"

#include "client/DOduradira/Text.h"

TABLE(SubTable_Error, .files = {"ErrorString"}, .columns = {{"ErrorCode", "id"}, {"Str_Id", "strId"}});

std::string SubTableItem_Error::GetMessage() const { return Text(strId); }

std::string SubTableItem_Error::GetMessage(std::string_view param) const { return Text(strId, param); }
