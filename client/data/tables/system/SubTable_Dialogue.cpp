/*
 * Gathers ShowTag_0 and ShowTag_1 into one list of tags.
 */
#include "client/data/tables/system/SubTable_Dialogue.h"

TABLE(SubTable_Dialogue, .columns = {{"ShowTag_{0-1}", "showTagList"}});
