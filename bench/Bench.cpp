#include "bench/Bench.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <map>
#include <vector>

#include <fmt/core.h>
#include <malloc.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

constexpr int kRuns = 15;
constexpr double kShortestRun = 0.01;  // seconds
constexpr double kLeeway = 1.3;        // ratios of times differ so much from machine to machine, and from hour to hour

int failures = 0;

std::map<std::string_view, void (*)()>& All() {
    static std::map<std::string_view, void (*)()> all;
    return all;
}

double SecondsPerCall(const std::function<void()>& work) {
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    for (int calls = 0, more = 1;; more = calls) {
        for (int i = 0; i < more; ++i) work();
        calls += more;
        const double seconds = std::chrono::duration<double>(Clock::now() - start).count();
        if (seconds >= kShortestRun) return seconds / calls;
    }
}

void Report(const Comparison& comparison, double measured, double limit, const char* unit) {
    const double ratio = measured / limit;
    const bool isOver = ratio > comparison.allowed;
    failures += isOver;
    fmt::print("{:<64}{:>10.2f} {:<4}{:>10.2f}{:>9.3f}{:>9.3f}{}\n", comparison.name, measured, unit, limit, ratio,
               comparison.allowed, isOver ? "  TOO MUCH" : "");
    std::fflush(stdout);
}

void ReportTimes(Comparison comparison, double measured, double limit) {
    comparison.allowed *= kLeeway;
    const auto [unit, perSecond] = measured < 1e-6   ? std::pair{"ns", 1e9}
                                   : measured < 1e-3 ? std::pair{"µs", 1e6}
                                                     : std::pair{"ms", 1e3};
    Report(comparison, measured * perSecond, limit * perSecond, unit);
}

void CompareInTurns(const Comparison& comparison, const std::function<void()>& measured,
                    const std::function<double()>& limitSeconds) {
    std::vector<double> times, limits;
    for (int run = 0; run < kRuns; ++run) {
        times.push_back(SecondsPerCall(measured));
        limits.push_back(limitSeconds());
    }
    ReportTimes(comparison, std::ranges::min(times) / comparison.count, std::ranges::min(limits) / comparison.count);
}

/// In a process of its own, so that none measures the heap that another has left.
bool PassesAlone(void (*run)()) {
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0) {
        run();
        std::exit(failures ? 1 : 0);
    }
    int status = 0;
    return child > 0 && waitpid(child, &status, 0) == child && status == 0;
}

}  // namespace

Benchmark::Benchmark(std::string_view name, void (*run)()) { All()[name] = run; }

void Compare(const Comparison& comparison, const std::function<void()>& measured, const std::function<void()>& limit) {
    CompareInTurns(comparison, measured, [&] { return SecondsPerCall(limit); });
}

void Compare(const Comparison& comparison, const std::function<void()>& measured, double limitSeconds) {
    CompareInTurns(comparison, measured, [&] { return limitSeconds; });
}

void CompareTaken(const Comparison& comparison, std::vector<double> seconds, double limitSeconds) {
    ReportTimes(comparison, Median(std::move(seconds)), limitSeconds);
}

void CompareMemory(const Comparison& comparison, const std::function<std::shared_ptr<const void>()>& make,
                   size_t limitBytes) {
    const double before = MegabytesInUse();
    const std::shared_ptr<const void> made = make();
    Report(comparison, MegabytesInUse() - before, double(limitBytes) / 1e6, "MB");
}

void ExpectWithin(std::string_view name, double measured, double least, double most) {
    const bool isOutside = !(measured >= least && measured <= most);
    failures += isOutside;
    fmt::print("{:<64}{:>10.2f}{:>15.6g} to {:<9.6g}{}\n", name, measured, least, most, isOutside ? "  OUTSIDE" : "");
    std::fflush(stdout);
}

double MegabytesInUse() {
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / 1e6;
}

double Median(std::vector<double> values) {
    std::ranges::sort(values);
    return values[values.size() / 2];
}

double SecondsOfThisThread() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

int main(int count, char** arguments) {
    // Else a loop of new and delete may measure how the system hands out pages.
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_MMAP_MAX, 0);
    const std::string_view word = count > 1 ? arguments[1] : "";
    fmt::print("{:<64}{:>10} {:<4}{:>10}{:>9}{:>9}\n", "name", "measured", "unit", "limit", "ratio", "allowed");
    int found = 0;
    bool hasFailed = false;
    for (const auto& [name, run] : All()) {
        if (name.find(word) == std::string_view::npos) continue;
        ++found;
        if (!PassesAlone(run)) hasFailed = true;
    }
    if (found == 0) fmt::print(stderr, "No benchmark has \"{}\" in its name\n", word);
    return hasFailed || found == 0 ? 1 : 0;
}
