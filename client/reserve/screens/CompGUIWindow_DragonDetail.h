/*
 * Declares a window without fields whose Enter and Exit do nothing but throw.
 */
#pragma once

#include "client/ui/framework/CompGUIWindow.h"
#include "engine/motion/Playing.h"

struct Stat;

/// Nothing opens it.
class CompGUIWindow_DragonDetail : public CompGUIWindow {
public:
    void Enter(bool isBack) override;
    void Exit() override;

    FIELDS(CompGUIWindow_DragonDetail);
};
