/*
 * Merges two word files into one table, where a repeated key keeps its first row.
 */
#include "client/data/tables/SubTable_ProhibitedWord.h"

TABLE(SubTable_ProhibitedWord, .files = {"ProhibitedWord", "ProhibitedHiddenWord"}, .repeated = Repeated::FirstWins);
