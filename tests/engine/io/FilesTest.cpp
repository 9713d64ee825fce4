#include "engine/io/Files.h"

#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <thread>

#include "support/NearlyFullDisk.h"
#include "support/TempFolder.h"

namespace gh {
namespace {

TEST(FilesTest, WritesIntoNewFoldersAndTellsMissingFromUnreadable) {
    const TempFolder folder;
    const auto path = folder.Path() / "a/b/file";
    EXPECT_FALSE(Files::Read(path));
    EXPECT_GT(Files::FreeSpace(path), 0u);

    Files::WriteText(path, "\xEF\xBB\xBFtext");
    EXPECT_EQ(Files::ReadText(path), "text");
    EXPECT_EQ(Files::Size(path), 7u);
    Files::Write(path, {});
    EXPECT_EQ(Files::Read(path), Bytes());
    EXPECT_THROW(Files::Read(path.parent_path()), FileError);
    EXPECT_THROW(Files::WriteText(path / "below", ""), FileError);

    Files::Delete(path);
    Files::Delete(path);
    EXPECT_FALSE(Files::Exists(path));
}

TEST(FilesTest, WhatPeopleAskForGoesThroughLinksAndIntoPipes) {
    const TempFolder folder;
    const auto pipe = folder.Path() / "pipe", link = folder.Path() / "link";
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    std::filesystem::create_symlink("pipe", link);
    const Descriptor end(open(pipe.c_str(), O_RDWR));
    Files::WriteText(link, "text", Files::Purpose::Share);
    std::string arrived(5, 0);
    ASSERT_TRUE(std::filesystem::is_fifo(link));
    arrived.resize(read(end.Get(), arrived.data(), arrived.size()));
    EXPECT_EQ(arrived, "text");

    const auto file = folder.Path() / "file";
    for (const char* text : {"a longer text", "text"}) Files::WriteText(file, text, Files::Purpose::Share);
    EXPECT_EQ(Files::ReadText(file), "text");
}

TEST(FilesTest, AFullDiskLeavesTheOldContentAndNothingElse) {
    const TempFolder folder;
    const auto path = folder.Path() / "file";
    Files::WriteText(path, "old");
    const auto writeTooMuch = [&] {
        const NearlyFullDisk disk(1024);
        Files::Write(path, Bytes(5000));
    };
    EXPECT_THAT(writeTooMuch, testing::Throws<FileError>(testing::Property(&FileError::IsDiskFull, true)));
    EXPECT_EQ(Files::ReadText(path), "old");
    EXPECT_EQ(std::ranges::distance(std::filesystem::directory_iterator(folder.Path())), 1);
}

TEST(FilesTest, TheNextWriteClearsAwayWhatAKilledOneLeft) {
    const TempFolder folder;
    Files::WriteText(folder.Path() / "file", "old");
    const auto dieHalfway = [&] {
        const NearlyFullDisk disk(1024);
        std::signal(SIGXFSZ, [](int) { std::_Exit(9); });
        Files::Write(folder.Path() / "file", Bytes(5000));
    };
    EXPECT_EXIT(dieHalfway(), testing::ExitedWithCode(9), "");
    EXPECT_EQ(Files::ReadText(folder.Path() / "file"), "old");

    Files::WriteText(folder.Path() / "other", "");
    EXPECT_EQ(std::ranges::distance(std::filesystem::directory_iterator(folder.Path())), 2);
}

TEST(FilesTest, TwoWritersOfOneFolderKeepOutOfEachOthersWay) {
    const TempFolder folder;
    const auto keepWriting = [&](std::string name) {
        for (int round = 0; round < 20; ++round) {
            Files::WriteText(folder.Path() / name, name);
            EXPECT_EQ(Files::ReadText(folder.Path() / name), name);
        }
    };
    const std::jthread other(keepWriting, "first");
    keepWriting("second");
}

}  // namespace
}  // namespace gh
