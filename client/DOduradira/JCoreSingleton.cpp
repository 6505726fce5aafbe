/*
 * Finds or makes the root that all services hang below, and builds each service there. The root is
 * found by its name, which is held per world.
 */
#include "client/DOduradira/JCoreSingleton.h"

#include "client/DOduradira/JKernel.h"

COMPONENT(JCoreSingletonBase);

std::string& JCoreSingletonBase::ParentName() {
    struct Name {
        std::string text = "JCoreSingleton";
    };
    static PerWorld<Name> name;
    return name->text;
}

Ref<GameObject> JCoreSingletonBase::Build(const ComponentClass& service) {
    Ref<GameObject> root = Scene::Find(ParentName());
    if (!root) {
        root = GameObject::Create(ParentName());
        // Registered with the kernel, the root survives changes of scene and goes at the next
        // reset.
        if (JKernel::Instance()) JKernel::Instance()->DontDestroyOnLoad(root);
    }
    const std::string prefab = std::string(service.Name()) + "_Prefab";
    return BuildObject(Templates::Has(prefab) ? prefab : service.Name(), root);
}
