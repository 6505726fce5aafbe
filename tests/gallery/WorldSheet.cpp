#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/ui/views/ISet.h"
#include "tests/gallery/Samples.h"

namespace {

/// The keeper, the art of worlds and elements, lists that number themselves, and who could serve a dragon.
class WorldSheet : public Component {
public:
    void OnStart() override { Bind<const DataEvolutionSet*>(*servants, GreatLines().front()); }

private:
    Ref<GameObject> servants;

    FIELDS(WorldSheet, servants);
};
COMPONENT(WorldSheet);

}  // namespace
