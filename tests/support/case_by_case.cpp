// Each case has a process of its own, also when many are run by hand: much of the game is there once, and lives as long
// as its process.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <iostream>

namespace {

bool passesAlone(const std::string& name) {
    std::cout.flush();
    std::fflush(stdout);
    const pid_t process = fork();
    if (process == 0) {
        GTEST_FLAG_SET(filter, name);
        for (const char* ofAll : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"}) unsetenv(ofAll);
        std::exit(RUN_ALL_TESTS());
    }
    int status = -1;
    return process > 0 && waitpid(process, &status, 0) == process && status == 0;
}

struct CaseByCase : testing::EmptyTestEventListener {
    void OnTestProgramStart(const testing::UnitTest& all) override {
        if (all.test_to_run_count() < 2) return;
        std::string failed;
        for (int i = 0; i < all.total_test_suite_count(); ++i) {
            const testing::TestSuite& suite = *all.GetTestSuite(i);
            for (int j = 0; j < suite.total_test_count(); ++j) {
                const testing::TestInfo& it = *suite.GetTestInfo(j);
                const std::string name = std::string(suite.name()) + "." + it.name();
                if (it.should_run() && !passesAlone(name)) failed += "\n    " + name;
            }
        }
        std::cout << "\n"
                  << all.test_to_run_count() << " cases, "
                  << (failed.empty() ? "all passed" : "of which failed:" + failed) << "\n";
        std::exit(!failed.empty());
    }
};

const bool isAppended = (testing::UnitTest::GetInstance()->listeners().Append(new CaseByCase), true);

}  // namespace
