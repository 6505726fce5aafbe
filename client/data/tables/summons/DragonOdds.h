#pragma once

#include "client/data/tables/dragons/SubTable_EvolutionSet.h"

// How likely each dragon is among those of its grade. The screen prints these shares, and the server rolls them.

using DragonLines = std::vector<const SubTableItem_EvolutionSet*>;

/// In percent, for the lines of one grade in their order; 0 for one without a weight.
using DragonShares = std::vector<double> (*)(const Table& tables, const DragonLines& lines);

/// The four elements are alike, and within one each counts by its own weight.
std::vector<double> SharesOfMerge(const Table& tables, const DragonLines& lines);
/// As in a merge, but by the weights of the summoning circle.
std::vector<double> SharesOfSummon(const Table& tables, const DragonLines& lines);
/// An egg has one element.
std::vector<double> SharesOfEgg(const Table& tables, const DragonLines& lines);
