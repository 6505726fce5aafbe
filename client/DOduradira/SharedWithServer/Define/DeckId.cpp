#include "client/DOduradira/SharedWithServer/Define/DeckId.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId.h"

std::string DeckId::GetDummyDeckName(int32_t presetIndex) {
    return JTableManager::Get_StringFormat(StringId::Str_UI_Dragon_PresetName, {presetIndex + 1});
}
