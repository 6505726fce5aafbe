#pragma once

#include <cstdint>

/// Names one life of an actor: a pooled one gets another with each. Not the uid of its party member.
enum class ActorUid : int64_t { None = -1 };
