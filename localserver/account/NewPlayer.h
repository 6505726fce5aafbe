#pragma once

/// What an account begins as.
enum class NewPlayer {
    Newcomer,  // has a hatchling, and learns all else in his lessons
    Beginner,  // knows the lessons, and has his first great dragon
    Rich       // has come far: the RichAccount
};
