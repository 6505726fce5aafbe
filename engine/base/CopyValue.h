#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Type.h"

/// Turns a reference of the original into the one that the copy shall have.
using Relink = detail::AnyRef (*)(detail::AnyRef original);

/// Copies what is described, to any depth. Of an event that is what a template wired.
void CopyValue(const Type& type, void* to, const void* from, Relink relink = nullptr);
void CopyFields(const Record& record, void* to, const void* from, Relink relink = nullptr);
