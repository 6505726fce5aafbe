/*
 * Works out places inside a rectangle on the ground: its middle, its halves, the nearest point
 * within it and random spots.
 */
#include "client/battle/field/FieldArea.h"

#include <algorithm>
#include <limits>

#include "client/DOduradira/Util/Scene/QVCommon.h"

Vector3 FieldArea::Center() const {
    return {((*this)[Edge::Top] + (*this)[Edge::Botton]) / 2, 0, ((*this)[Edge::Left] + (*this)[Edge::Right]) / 2};
}

FieldArea FieldArea::OfGroup(int32_t group) const {
    FieldArea part = *this;
    // With the top at -4 and the bottom at 6 the middle is 1: group 1 gets -4 to 1, group 2 gets 1
    // to 6.
    if (group != 0) part[group == 1 ? Edge::Botton : Edge::Top] = Center().x;
    return part;
}

Vector3 FieldArea::Nearest(Vector3 place) const {
    const auto within = [this](float value, Edge low, Edge high) {
        return std::max((*this)[low], std::min((*this)[high], value));
    };
    return {within(place.x, Edge::Top, Edge::Botton), place.y, within(place.z, Edge::Left, Edge::Right)};
}

Vector3 FieldArea::RandomPlace() const {
    const float x = QVCommon::Rand((*this)[Edge::Top], (*this)[Edge::Botton]);
    return {x, 0, QVCommon::Rand((*this)[Edge::Left], (*this)[Edge::Right])};
}

Vector3 FieldArea::FreePlace(std::span<const Vector3> taken) const {
    constexpr int32_t kTries = 50;  // ten dragons find room beside each other
    std::array<Vector3, kTries> places;
    std::ranges::generate(places, [this] { return RandomPlace(); });
    // Takes the try whose nearest neighbour is farthest away. This sets no least distance; with
    // nobody there all tries are equal and the first wins.
    return *std::ranges::max_element(places, {}, [&](const Vector3& place) {
        float room = std::numeric_limits<float>::max();
        for (const Vector3& other : taken) room = std::min(room, (place - other).Length());
        return room;
    });
}
