/*
 * Adds the content's revision to a count of its own, so that a rise of either makes a memo drop
 * its answers when next asked.
 */
#include "engine/draw/Memo.h"

#include "engine/content/Content.h"

namespace detail {
namespace {

uint32_t timesForgotten = 0;

}  // namespace

uint32_t MemoRevision() { return Content::Revision() + timesForgotten; }

void ForgetMemos() { ++timesForgotten; }

}  // namespace detail
