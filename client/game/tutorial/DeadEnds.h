#pragma once

struct SubTableItem_Tutorial;

/// The player lacks what the step's quest takes, or has done all of it before: nothing that he does would end it. Never
/// while anything is under way that may still count.
bool IsDeadEnd(const SubTableItem_Tutorial& step);
