/*
 * Both actions end here, in one call to Show with the whole list.
 */
#include "client/ui/framework/scene/CompSetActiveObject.h"

#include <algorithm>

#include "client/ui/framework/Show.h"

COMPONENT(CompSetActiveObject);

void CompSetActiveObject::SetAll(bool isActive) const { Show(i_SetActiveTarget_GoArray, isActive); }
