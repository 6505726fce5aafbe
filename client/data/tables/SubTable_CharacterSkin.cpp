/*
 * Gathers the numbered columns VoiceId0 to VoiceId3 into voiceId_List.
 */
#include "client/data/tables/SubTable_CharacterSkin.h"

TABLE(SubTable_CharacterSkin, .columns = {{"VoiceId{0-3}", "voiceId_List"}});
