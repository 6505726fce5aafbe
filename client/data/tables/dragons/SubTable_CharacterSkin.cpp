#include "client/data/tables/dragons/SubTable_CharacterSkin.h"

TABLE(SubTable_CharacterSkin, .columns = {{"VoiceId{0-3}", "voiceId_List"}});
