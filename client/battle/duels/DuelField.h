#pragma once

#include "client/battle/control/CompBattleController.h"

class CompGUIStateGroup;

/// Where the teams of a duel stand, how they get there, and which have fallen.
namespace DuelField {

constexpr float kEntersFrom = 10;  // metres behind his place

struct Place {
    Vector3 position;
    Quaternion rotation;
};

/// The places of a formation, seen from where it is put. A template that is missing or too small leaves the last ones
/// beside each other.
std::vector<Place> PlacesOf(const std::string& formation, Vector3 position, Quaternion rotation, size_t count,
                            const Ref<GameObject>& owner);

/// A newcomer enters from `from`. Who is still alive glides to his place. Others stay as they are.
void Bring(CompBattleController& battle, const std::shared_ptr<PartyMember>& member, const Place& to, Vector3 from,
           float seconds);

/// The fallen of the round before leave, and nothing flies any more.
void Clear();

/// A mark for each team of a side: "On" until it has fallen, then "Off".
void ShowPoints(const std::vector<Ref<CompGUIStateGroup>>& points, int32_t fallen);

/// A stage that no table has.
SharedStage MakeStage(int32_t music);

}  // namespace DuelField
