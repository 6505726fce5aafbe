#pragma once

#include <vector>

class DataEvolutionSet;

/// The rich player's great dragons. Each exhibit puts some of them into its own situations.
std::vector<DataEvolutionSet*> GreatLines();
