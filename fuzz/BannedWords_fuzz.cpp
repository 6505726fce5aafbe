/*
 * Checks the word filter against a small table of its own. For valid UTF-8, masking must keep the
 * length in UTF-16 units and leave text without a banned word as it was; other input need only be
 * survived.
 */
#include <cstdlib>

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/TextsLoader.h"
#include "client/data/tables/system/BadWordFilter.h"
#include "engine/World.h"
#include "engine/values/Unicode.h"
#include "fuzz/Fuzz.h"

namespace {

const BadWordFilter& Filter() {
    const World world;
    // The second word lies within the first, and the ligature folds into two letters.
    TextsLoader loader({{"ProhibitedWord", "Id\tType\ntoad\t0\nad\t0\nﬁ\t0\n똥\t0\nslug\t1\n"}});
    JTableManager::SetRootTable(Table::LoadAll(loader));
    return BadWordFilter::Instance();
}

}  // namespace

/// What players type, with words that overlap and grow when they are folded.
FUZZ(BannedWords) {
    static const BadWordFilter& kFilter = Filter();
    kFilter.ContainsHiddenBadWord(input);
    const std::string masked = kFilter.MaskBadWords(input, '*');
    if (!IsValidUtf8(input)) return;
    if (ToUtf16(masked).size() != ToUtf16(input).size()) std::abort();
    if (!kFilter.ContainsBadWord(input) && masked != input) std::abort();
}
