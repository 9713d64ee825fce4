#include <gmock/gmock.h>

#include <filesystem>
#include <set>

#include "engine/base/Folders.h"
#include "engine/io/Files.h"

namespace gh {
namespace {

// The texts of the form "Class::Operation" that follow `lead` in the sources of a folder.
std::set<std::string> OperationsNamedIn(std::string_view folder, const std::string& lead) {
    constexpr std::string_view kNameCharacters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_:";
    std::set<std::string> names;
    for (const auto& file : std::filesystem::recursive_directory_iterator(Folders::Get().content / ".." / folder)) {
        if (!file.is_regular_file() || file.path().stem() == "PendingNamesTest" || file.path().stem() == "PerRunTest")
            continue;
        const std::string text = Files::ReadText(file.path()).value();
        for (size_t at = text.find(lead + '"'); at != text.npos; at = text.find(lead + '"', at + 1)) {
            const size_t start = at + lead.size() + 1, end = text.find_first_not_of(kNameCharacters, start);
            const std::string name = text.substr(start, end - start);
            if (name.find("::") != name.npos && text[end] == '"' && std::isupper(name[0])) names.insert(name);
        }
    }
    return names;
}

// That a built operation was not counted as pending always holds, so such a test would check nothing.
TEST(PendingNamesTest, TestsNameOnlyOperationsThatAreStillPending) {
    std::set<std::string> built = OperationsNamedIn("tests", "");
    for (const std::string& name : OperationsNamedIn("src", "Pending(")) built.erase(name);
    EXPECT_THAT(built, testing::IsEmpty()) << "Let the tests that name these check what the operations really do.";
}

}  // namespace
}  // namespace gh
