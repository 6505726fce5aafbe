/*
 * Sets the layer of an object and everything below it through QVCommon::ChangeLayer.
 */
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"

#include "client/DOduradira/Util/Scene/QVCommon.h"

void Set_LayerRecursively(Ref<GameObject> object, LayerType layer) {
    QVCommon::ChangeLayer(object, int32_t(layer), true);
}
