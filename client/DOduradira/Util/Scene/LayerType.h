/*
 * Numbers the layers, and registers their names for lookup by text. The values are stored in
 * objects as plain integers.
 */
#pragma once

#include "engine/base/Names.h"

/// The client's names for the layers of objects, by which cameras choose what they show.
enum class LayerType {
    NONE = -1,
    Default,
    UI = 5,
    // Counts on from 8 without a gap, up to 31 for JTouchInput. A name put in between would shift
    // all that follow.
    BackgroundBase = 8,
    BackgroundMiddle,
    BackgroundTop,
    Shadow,
    Default2,
    InGameOver,
    InGameOver2,
    InGameOver3,
    InGameGUI,
    InGameGUI2,
    OverEffect,
    SpecialSoloEffect,
    UI_3D,
    UI_3DOver,
    UIOver,
    UIOver_3D,
    UIOver_3DOver,
    UIOver2,
    UITalkingScene,
    UITalkingScene_3D,
    UITalkingScene_3DOver,
    UITop,
    WallCollider,
    JTouchInput
};
// Must list the same names as the enumeration.
NAMES(LayerType, NONE, Default, UI, BackgroundBase, BackgroundMiddle, BackgroundTop, Shadow, Default2, InGameOver,
      InGameOver2, InGameOver3, InGameGUI, InGameGUI2, OverEffect, SpecialSoloEffect, UI_3D, UI_3DOver, UIOver,
      UIOver_3D, UIOver_3DOver, UIOver2, UITalkingScene, UITalkingScene_3D, UITalkingScene_3DOver, UITop, WallCollider,
      JTouchInput);
