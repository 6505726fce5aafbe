#pragma once

// All that a screen of the client is written against.

#include "engine/Component.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/layout/AutoLayout.h"
#include "engine/layout/LayoutRole.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CellList.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/Gauge.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Stack.h"
#include "engine/widgets/Toggle.h"
