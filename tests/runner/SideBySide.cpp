#include "runner/SideBySide.h"

#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <fstream>
#include <iostream>
#include <iterator>
#include <list>
#include <new>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "engine/text/Strings.h"

namespace gh {
namespace {

using Tests = std::vector<const testing::TestInfo*>;

constexpr size_t kTestsOfAProcess = 20;
constexpr double kLongestTest = 600;  // Seconds.

std::string NameOf(const testing::TestInfo& test) {
    return std::string(test.test_suite_name()) + '.' + test.name();
}

// Seconds of a process's life, without those in which it waited for a processor: how busy the machine is does not
// decide whether a test takes too long.
double AgeOf(const std::string& process) {
    const std::chrono::duration<double> now = std::chrono::steady_clock::now().time_since_epoch();
    double ran = 0, waited = 0;  // Nanoseconds.
    std::ifstream("/proc/" + process + "/schedstat") >> ran >> waited;
    return now.count() - waited / 1e9;
}

// What a process tells the first one, in memory that both see.
struct Progress {
    std::atomic<size_t> begun = 0;
    std::atomic<double> start = 0;  // Of the last that has begun.
    std::atomic<int> passed = 0;
    std::array<std::atomic<bool>, kTestsOfAProcess> failed = {};
};

class Reporter : public testing::EmptyTestEventListener {
public:
    explicit Reporter(Progress& progress) : progress_(progress) {}

private:
    void OnTestStart(const testing::TestInfo&) override {
        progress_.start = AgeOf("self");
        ++progress_.begun;
    }
    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (result.failed()) std::cout << result << std::endl;
    }
    void OnTestEnd(const testing::TestInfo& test) override {
        if (!test.result()->Failed()) return void(++progress_.passed);
        progress_.failed[progress_.begun - 1] = true;
        std::cout << "[  FAILED  ] " << NameOf(test) << std::endl;
    }

    Progress& progress_;
};

// Runs some of the tests.
class Process {
public:
    Process(Tests tests, int (*run)()) : tests_(std::move(tests)) {
        std::cout.flush();  // Or the new process would print it as well.
        id_ = fork();
        if (id_ == 0) std::exit(Run(run));
    }
    ~Process() {
        std::fclose(output_);
        munmap(&progress_, sizeof(Progress));
    }

    int Passed() const { return progress_.passed; }
    std::vector<std::string> Failed() const {
        std::vector<std::string> names;
        for (size_t i = 0; i < tests_.size(); ++i) {
            if (progress_.failed[i]) names.push_back(NameOf(*tests_[i]));
        }
        return names;
    }

    bool HasEnded() {
        if (waitpid(id_, &status_, WNOHANG) == id_) return true;
        if (progress_.begun > 0 && AgeOf(std::to_string(id_)) - progress_.start > kLongestTest) {
            isTooSlow_ = true;
            kill(id_, SIGKILL);
        }
        return false;
    }

    // Shows what it has printed, and returns the tests that a crash has left.
    Tests Conclude() {
        std::rewind(output_);
        for (int letter; (letter = std::fgetc(output_)) != EOF;) std::cout.put(static_cast<char>(letter));
        const size_t begun = std::max<size_t>(progress_.begun, 1);
        if (status_ != 0) {
            std::cout << "[  FAILED  ] " << NameOf(*tests_.at(begun - 1))
                      << (isTooSlow_ ? " takes too long\n" : " ends its process\n");
            progress_.failed[begun - 1] = true;
        }
        return Tests(tests_.begin() + static_cast<ptrdiff_t>(begun), tests_.end());
    }

private:
    int Run(int (*run)()) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        dup2(fileno(output_), STDOUT_FILENO);
        dup2(fileno(output_), STDERR_FILENO);
        std::string names;
        for (const testing::TestInfo* test : tests_) names += NameOf(*test) + ':';
        GTEST_FLAG_SET(filter, names);
        GTEST_FLAG_SET(repeat, 1);
        auto& listeners = testing::UnitTest::GetInstance()->listeners();
        delete listeners.Release(listeners.default_result_printer());
        listeners.Append(new Reporter(progress_));
        run();
        return 0;  // So any other status is that of a crash or a leak.
    }

    const Tests tests_;
    std::FILE* const output_ = std::tmpfile();
    Progress& progress_ =
        *new (mmap(nullptr, sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Progress;
    pid_t id_ = 0;
    int status_ = 0;
    bool isTooSlow_ = false;
};

// The tests that the arguments choose.
Tests ChosenTests() {
    GTEST_FLAG_SET(repeat, 0);
    (void)RUN_ALL_TESTS();
    Tests chosen;
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int s = 0; s < all.total_test_suite_count(); ++s) {
        const testing::TestSuite& suite = *all.GetTestSuite(s);
        for (int t = 0; t < suite.total_test_count(); ++t) {
            if (suite.GetTestInfo(t)->should_run()) chosen.push_back(suite.GetTestInfo(t));
        }
    }
    return chosen;
}

bool TakesLong(const testing::TestInfo* test) {
    const std::string_view file = test->file();
    return file.find("/tests/play/") != file.npos || file.ends_with("/TroubledLessonsTest.cpp");
}

// The longest come first, each by itself, so that no process is left with them at the end.
std::list<Tests> Deal(Tests tests) {
    std::ranges::stable_partition(tests, TakesLong);
    std::list<Tests> parts;
    for (const testing::TestInfo* test : tests) {
        const bool isFull = parts.empty() || parts.back().size() == kTestsOfAProcess || TakesLong(parts.back().back());
        if (isFull) parts.emplace_back();
        parts.back().push_back(test);
    }
    return parts;
}

}  // namespace

int RunTestsSideBySide(int processes, int (*run)()) {
    const Tests tests = ChosenTests();
    std::list<Tests> waiting = Deal(tests);
    std::list<Process> running;
    int passed = 0;
    std::vector<std::string> failed;
    const auto conclude = [&](Process& process) {
        if (!process.HasEnded()) return false;
        if (Tests left = process.Conclude(); !left.empty()) waiting.push_back(std::move(left));
        passed += process.Passed();
        std::ranges::move(process.Failed(), std::back_inserter(failed));
        return true;
    };
    const bool isWatched = isatty(STDOUT_FILENO);
    while (!waiting.empty() || !running.empty()) {
        for (; !waiting.empty() && std::ssize(running) < processes; waiting.pop_front())
            running.emplace_back(waiting.front(), run);
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        running.remove_if(conclude);
        if (!isWatched) continue;
        size_t done = passed + failed.size();
        for (const Process& process : running) done += process.Passed() + process.Failed().size();
        std::cout << done << " of " << tests.size() << " tests\r" << std::flush;
    }
    std::cout << passed << " passed, " << failed.size() << " failed" << (failed.empty() ? "" : ": ")
              << Strings::Join(failed, ", ") << std::endl;
    if (tests.empty()) std::cout << "No test there has such a name; scripts/test '' looks in all folders." << std::endl;
    return !failed.empty() || tests.empty();
}

}  // namespace gh
