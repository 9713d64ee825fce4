#include <gmock/gmock.h>
#include <unistd.h>

#include <cstdio>

#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "engine/text/Format.h"
#include "support/TempFolder.h"

namespace gh {
namespace {

namespace fs = std::filesystem;

// A project whose client, quickly built, only tells where its sources are and how it was compiled.
class PlayScriptTest : public testing::Test {
protected:
    PlayScriptTest() {
        const fs::path project = Folders::Get().content.parent_path();
        fs::create_directories(Path("first/scripts"));
        for (const char* file : {"play", "scripts/common.sh"}) fs::copy(project / file, Path("first") / file);
        Files::WriteText(Path("first/CMakeLists.txt"), R"(
            cmake_minimum_required(VERSION 3.25)
            project(glimmerhold NONE)
            add_custom_target(glimmerhold COMMAND ${CMAKE_SOURCE_DIR}/compile ${CMAKE_SOURCE_DIR} VERBATIM))");
        Files::WriteText(Path("first/compile"), R"(#!/bin/sh
            echo "echo $(basename "$1") ${CCACHE_DISABLE:+uncached}" > glimmerhold && chmod +x glimmerhold)",
                         Files::Purpose::Share);
        fs::permissions(Path("first/compile"), fs::perms::owner_all);
    }

    fs::path Path(std::string_view name) const { return folder_.Path() / name; }

    // In the folder that holds the project's, and without what is set where the tests run.
    std::string Run(std::string_view command) {
        FILE* shell = popen(
            Format("cd '{0}' && env -i HOME='{0}' PATH=\"$PATH\" sh -c '{1}' 2>&1", folder_.Path().string(), command)
                .c_str(),
            "r");
        std::string output(4096, 0);
        output.resize(fread(output.data(), 1, output.size(), shell));
        pclose(shell);
        return output;
    }

private:
    TempFolder folder_;
};

TEST_F(PlayScriptTest, StartsWhereverItsFolderIsAndWhoeverHasBuiltIt) {
    if (access(Path("first/play").c_str(), X_OK) != 0) GTEST_SKIP() << "Nothing can be started in this machine's /tmp.";
    std::vector<std::pair<const char*, const char*>> cases = {
        {"first/play", "first\n"},
        {"ln -s first/play link; ./link", "first\n"},
        {"cp -r first second; second/play", "second\n"},
        {"mv second third; third/play", "third\n"},
        {"CCACHE_DIR=/dev/null first/play", "first uncached\n"},
    };
    if (geteuid() == 0) {
        cases.emplace_back("chmod a-w first; setpriv --bounding-set=-all --inh-caps=-all first/play", "uncached\n");
        cases.emplace_back("chown -R 1 third; third/play; stat -c %u third/build/play/glimmerhold", "third\n1\n");
    }
    for (const auto& [command, output] : cases) EXPECT_THAT(Run(command), testing::EndsWith(output)) << command;
}

}  // namespace
}  // namespace gh
