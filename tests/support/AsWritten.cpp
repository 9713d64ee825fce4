#include "support/AsWritten.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <set>

#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

// SUITE/NAME.txt; of a test with a parameter, that is the name.
std::filesystem::path FileOfTest() {
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    const std::string name = test.name();
    return Folders::Get().content.parent_path() / "tests/written" / test.test_suite_name() /
           (name.substr(name.rfind('/') + 1) + ".txt");
}

// The lines of one text that the other lacks.
std::string LinesMissingIn(const std::string& other, const std::string& text, std::string_view mark) {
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

}  // namespace

void ExpectAsWritten(const std::string& seen) {
    const auto file = FileOfTest();
    if (std::getenv("WRITE")) return Files::WriteText(file, seen, Files::Access::Usual);
    const std::string written = Files::ReadText(file).value_or("");
    EXPECT_TRUE(seen == written) << LinesMissingIn(seen, written, "- ") << LinesMissingIn(written, seen, "+ ")
                                 << "If this is meant, write " << file << " anew with scripts/written.";
}

}  // namespace gh
