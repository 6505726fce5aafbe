/*
 * Gathers the four voice columns of a skin into one list and builds its model's name.
 */
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"

#include "engine/values/Format.h"

TABLE(SubTable_CharacterSkin, .columns = {{"VoiceId{0-3}", "voiceId_List"}});

std::string SubTableItem_CharacterSkin::ModelPath() const { return Format("UI_{0}_Prefab", {prefabName}); }
