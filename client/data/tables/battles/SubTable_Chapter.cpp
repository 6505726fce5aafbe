/*
 * Maps the chapter file's column names to fields; ChapterIndex becomes the key, and DescString the
 * counter element's text id.
 */
#include "client/data/tables/battles/SubTable_Chapter.h"

TABLE(SubTable_Chapter, .columns = {{"ChapterIndex", "id"},
                                    {"MapIndex", "mapIdx"},
                                    {"Attribute", "attributeId"},
                                    {"CounterAttribute", "counterAttributeId"},
                                    {"DescString", "counterAttributeText"}});
