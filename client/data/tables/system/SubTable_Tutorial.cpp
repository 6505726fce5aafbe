/*
 * Maps tutorial columns to fields. Tirgger and Forcus must match the spelling in the data.
 * Trigger, quest and action are read as numbers, so their enumerators must keep their values.
 */
#include "client/data/tables/system/SubTable_Tutorial.h"

TABLE(SubTable_Tutorial, .columns = {{"Tirgger", "trigger", AsNumber},
                                     {"Quest", "quest", AsNumber},
                                     {"ActionType", "actionType", AsNumber},
                                     {"ButtonLock", "buttonLockList"},
                                     {"DescAnchor", "anchor"},
                                     {"Forcus", "focus", As<ParseParts<'/'>>},
                                     {"Save", "isSave"}});
