/*
 * Checks that trees and records survive being printed and read again, and that what FromJson
 * accepts is JSON for the tree's parser too.
 */
#include "engine/formats/Json.h"

#include <cstdlib>

#include "engine/formats/JsonTree.h"
#include "fuzz/Fuzz.h"
#include "fuzz/Sample.h"

FUZZ(Json) {
    JsonTree tree;
    const bool isJson = JsonTree::Parse(input, tree);
    // Holds after a failed parse as well, for whatever the tree then contains.
    if (JsonTree::Parse(tree.ToString()) != tree) std::abort();

    Sample sample, again;
    if (!FromJson(input, sample)) return;
    if (!isJson) std::abort();
    if (!FromJson(ToJson(sample), again) || ToJson(again) != ToJson(sample)) std::abort();
}
