/*
 * Joins two word files; a word in both keeps its first row.
 */
#include "client/data/tables/system/SubTable_ProhibitedWord.h"

TABLE(SubTable_ProhibitedWord, .files = {"ProhibitedWord", "ProhibitedHiddenWord"}, .repeated = Repeated::FirstWins);
