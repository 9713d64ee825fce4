#include "support/AsWritten.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <optional>
#include <set>

#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

// SUITE/NAME.txt; of a test with a parameter, that is the name.
std::string FileOfTest() {
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    const std::string name = test.name();
    return Format("written/{0}/{1}.txt", test.test_suite_name(), name.substr(name.rfind('/') + 1));
}

}  // namespace

std::string LinesMissingIn(std::string_view other, std::string_view text, std::string_view mark) {
    const auto others = Strings::LinesInPlace(other);
    std::multiset<std::string_view> known(others.begin(), others.end());
    std::string missing;
    for (const std::string_view line : Strings::LinesInPlace(text)) {
        if (const auto found = known.find(line); found != known.end())
            known.erase(found);
        else
            missing.append(mark).append(line).append("\n");
    }
    return missing;
}

void ExpectAsWritten(const std::string& seen) {
    ExpectAsWritten(seen, FileOfTest());
}

void ExpectAsWritten(const std::string& seen, std::string_view file) {
    const auto tests = Folders::Get().content.parent_path() / "tests";
    if (const char* folder = std::getenv("WRITE")) {
        const auto path = (*folder == '/' ? std::filesystem::path(folder) : tests) / file;
        create_directories(path.parent_path());
        return Files::WriteText(path, seen, Files::Purpose::Share);
    }
    const auto path = tests / file;
    const std::optional<std::string> written = Files::ReadText(path);
    const std::string known = written.value_or("");
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    EXPECT_TRUE(seen == written)
        << LinesMissingIn(seen, known, "- ") << LinesMissingIn(known, seen, "+ ")
        << Format("If this is meant, write tests/{0} anew:\n    WRITE=1 scripts/test '' '{1}.{2}'", file,
                  test.test_suite_name(), test.name());
}

}  // namespace gh
