#include "tests/gallery/Samples.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "engine/Component.h"

std::vector<DataEvolutionSet*> GreatLines() {
    std::vector<DataEvolutionSet*> great;
    for (auto& [id, line] : ChangePlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic) {
        if (line.CharacterType() == CharacterType::Uncommon) great.push_back(&line);
    }
    return great;
}

namespace {

/// While its exhibit is open, dragons could grow beyond the level that their grade allows, so that some stand there.
class HighCeiling : public Component {
public:
    void OnAwake() override { _usual = SetEarned(970); }
    void OnDisable() override { SetEarned(_usual); }

private:
    static BigInt SetEarned(BigInt levels) {
        AssetCountable& earned = *ChangePlayerData().Get<SubPlayerData_Asset>().Find(AssetId::Asset_DragonMaxLevel);
        const BigInt before = earned.Count();
        earned.Apply_Set(std::move(levels));
        return before;
    }

    BigInt _usual;

    FIELDS(HighCeiling);
};
COMPONENT(HighCeiling);

}  // namespace
