#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// `BENCH(Routines) { … Compare(…); }`
#define BENCH(Name)                                          \
    static void Bench##Name();                               \
    static const Benchmark kBench##Name(#Name, Bench##Name); \
    static void Bench##Name()

struct Benchmark {
    Benchmark(std::string_view name, void (*run)());
};

struct Comparison {
    std::string name;
    double allowed;    // the run fails when measured / limit is above this, and with times above 1.3 times this
    double count = 1;  // of the things that one call does; the times are printed for one of them
};

/// Times both in turns, and prints the quickest of each and their ratio: whatever else the machine does only adds to a
/// time.
void Compare(const Comparison& comparison, const std::function<void()>& measured, const std::function<void()>& limit);

/// Against a time in place of other work.
void Compare(const Comparison& comparison, const std::function<void()>& measured, double limitSeconds);

/// Of times that the benchmark has taken itself, the median against that time.
void CompareTaken(const Comparison& comparison, std::vector<double> seconds, double limitSeconds);

/// What `make` takes from the heap and holds in its result, against so many bytes.
void CompareMemory(const Comparison& comparison, const std::function<std::shared_ptr<const void>()>& make,
                   size_t limitBytes);

/// A figure that shall lie between two others. The run fails when it doesn't.
void ExpectWithin(std::string_view name, double measured, double least, double most);

/// On the heap.
double MegabytesInUse();

double Median(std::vector<double> values);

/// Of work, so that a busy machine doesn't count.
double SecondsOfThisThread();

/// Keeps the compiler from dropping the work that led to this value.
template <class T> void Keep(const T& value) { asm volatile("" : : "r,m"(value) : "memory"); }
