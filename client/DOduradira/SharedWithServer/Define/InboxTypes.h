#pragma once

#include "engine/base/Names.h"

enum class InboxSenderType { Me, Other, Admin, OnTime, ServerAction, OrlixItem };
NAMES(InboxSenderType, Me, Other, Admin, OnTime, ServerAction, OrlixItem);

/// Who owns a mailbox.
enum class InboxUsedType { My, Admin };
NAMES(InboxUsedType, My, Admin);

enum class InboxStateType { Normal, Received, Expired, Recovered };
NAMES(InboxStateType, Normal, Received, Expired, Recovered);
