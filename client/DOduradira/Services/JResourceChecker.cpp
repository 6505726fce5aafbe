#include "client/DOduradira/Services/JResourceChecker.h"

#include "client/DOduradira/Services/JResources.h"

COMPONENT(JResourceChecker);

void JResourceChecker::OnDisable() {
    const std::vector<std::string> names = std::exchange(_assetNames, {});
    if (JResources::IsNull()) return;
    for (const std::string& name : names) JResources::Instance()->Release(name);
}
