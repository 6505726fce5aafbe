#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

class World;

/// A line that is wrong, an `expect` that fails, or something that a player could not do.
class DriveError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// One line of a script, with the frames that it takes; `help` lists what it may say. Answers what the line prints.
std::string Drive(World& world, std::string_view line);

/// All lines, and answers what they print. The first error begins with "name:line: " and ends with what was printed.
std::string DriveScript(World& world, std::string_view script, std::string_view name = "script");
