#include <fcntl.h>
#include <gmock/gmock.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <regex>

#include "engine/codes/Png.h"
#include "engine/io/Files.h"
#include "engine/text/JSONObject.h"
#include "engine/text/Strings.h"
#include "support/TempFolder.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

// Starts the program, as ./play does, on a machine without a display (support/Main.cpp).
class ProgramTest : public testing::Test {
protected:
    struct Outcome {
        int status = -1;
        std::string output;
    };

    // With `killAt`, the program gets the signal as soon as it has printed that text.
    Outcome Run(std::vector<std::string> arguments, std::string_view typed = {}, std::string_view killAt = {},
                int signal = SIGKILL) {
        const std::string input = folder.Path() / "typed";
        Files::WriteText(input, typed);
        arguments.insert(arguments.begin(), {"glimmerhold", "--data", folder.Path() / "phone"});
        std::vector<char*> argv;
        for (std::string& argument : arguments) argv.push_back(argument.data());
        argv.push_back(nullptr);

        int ends[2];
        EXPECT_EQ(pipe2(ends, O_CLOEXEC), 0);
        posix_spawn_file_actions_t streams;
        posix_spawn_file_actions_init(&streams);
        posix_spawn_file_actions_addopen(&streams, STDIN_FILENO, input.c_str(), O_RDONLY, 0);
        posix_spawn_file_actions_adddup2(&streams, ends[1], STDOUT_FILENO);
        posix_spawn_file_actions_adddup2(&streams, ends[1], STDERR_FILENO);
        char* noEnvironment[] = {nullptr};
        pid_t child = 0;
        const int error = posix_spawn(&child, "/proc/self/exe", &streams, nullptr, argv.data(), noEnvironment);
        posix_spawn_file_actions_destroy(&streams);
        close(ends[1]);

        Outcome outcome;
        char chunk[4096];
        for (ssize_t count; (count = read(ends[0], chunk, sizeof chunk)) > 0;) {
            outcome.output.append(chunk, count);
            if (killAt.empty() || !Strings::Contains(outcome.output, killAt)) continue;
            kill(child, signal);
            killAt = {};
        }
        close(ends[0]);
        int status = 0;
        if (error == 0 && waitpid(child, &status, 0) == child && WIFEXITED(status))
            outcome.status = WEXITSTATUS(status);
        return outcome;
    }

    static std::string PlayerIn(const Outcome& outcome) {
        std::smatch found;
        return std::regex_search(outcome.output, found, std::regex("Logged in as player (\\d+)")) ? found.str(1)
                                                                                                  : "nobody";
    }

    TempFolder folder;
};

TEST_F(ProgramTest, ReachesTheVillageAndKnowsTheGuestAgain) {
    const auto picture = folder.Path() / "door.png", sound = folder.Path() / "door.wav";

    const Outcome first =
        Run({"--until", "village", "--date", "2026-12-27 23:58", "--walk",
             "size 500x900; tap Options; tap X; size 800x600", "--picture", picture, "--sound", sound});
    const Outcome second = Run({"--until=village"});

    EXPECT_EQ(first.status, 0) << first.output;
    EXPECT_THAT(first.output, AllOf(HasSubstr(" bundles, "), HasSubstr("State entered: village"), HasSubstr("Options]"),
                                    Not(HasSubstr("Error")), Not(HasSubstr("Warning"))));
    EXPECT_EQ(Png::Decode(Files::Read(picture).value()).value().width, 800);
    const Bytes heard = Files::Read(sound).value();
    EXPECT_TRUE(AsText(heard).starts_with("RIFF"));
    EXPECT_GT(std::ranges::count_if(heard, [](uint8_t byte) { return byte != 0; }), std::ssize(heard) / 2);
    EXPECT_EQ(status(folder.Path() / "phone").permissions(), std::filesystem::perms::owner_all);
    const auto record = folder.Path() / "phone/standin-players" / (PlayerIn(first) + ".json");
    const JSONObject account = JSONObject::Parse(Files::ReadText(record).value());
    EXPECT_NEAR(account["player"]["created"].Int64(), 1798444680, 60) << "two minutes before the server's midnight";
    EXPECT_EQ(second.status, 0) << second.output;
    EXPECT_THAT(second.output, Not(HasSubstr("Download")));
    EXPECT_EQ(PlayerIn(second), PlayerIn(first));
    EXPECT_NE(PlayerIn(first), "nobody");
}

TEST_F(ProgramTest, TellsTheSameBattleForTheSameSeedAndThenGoesOnToTheNextStage) {
    const auto battleOf = [this](const char* seed) {
        const Outcome outcome = Run({"--until", "result", "--seed", seed});
        EXPECT_EQ(outcome.status, 0) << outcome.output;
        EXPECT_THAT(outcome.output,
                    AllOf(HasSubstr("Next battle]"), Not(HasSubstr("Error")), Not(HasSubstr("Warning"))));
        return outcome.output.substr(std::min(outcome.output.find("State entered: battle"), outcome.output.size()));
    };

    const std::string first = battleOf("7");
    std::filesystem::remove_all(folder.Path() / "phone");

    EXPECT_THAT(first, AllOf(HasSubstr("The Mill Road, wave 3"), HasSubstr("(falls)"), HasSubstr("is won")));
    EXPECT_EQ(battleOf("7"), first);
    EXPECT_THAT(battleOf("7"), HasSubstr("Hopper Meadow, wave 1"));
}

TEST_F(ProgramTest, StartsCleanlyAfterAKillAtAnyStep) {
    for (const char* moment : {"The server is", "Downloading the game data", " bundles, ", "Logging in", "Logged in"}) {
        Run({"--until", "village"}, {}, moment);
    }

    const Outcome outcome = Run({"--until", "village"});

    EXPECT_EQ(outcome.status, 0) << outcome.output;
    EXPECT_THAT(outcome.output, Not(HasSubstr("Error")));
}

TEST_F(ProgramTest, LeavesAStorageToTheClientThatHasIt) {
    std::filesystem::create_directory(folder.Path() / "phone");
    const Descriptor other = Files::Claim(folder.Path() / "phone");
    const Outcome outcome = Run({"--until", "title"});
    EXPECT_EQ(outcome.status, 1);
    EXPECT_THAT(outcome.output, HasSubstr("it runs already with"));
}

TEST_F(ProgramTest, TellsWhereToTurnWhenItCannotKeepAnything) {
    Files::WriteText(folder.Path() / "phone", "no folder");
    EXPECT_THAT(Run({"--until", "title"}).output, HasSubstr("phone can't be made. Name another folder with --data."));
}

TEST_F(ProgramTest, IsPlayedOnTheTerminalWhereThereIsNoDisplay) {
    const std::string wayToName(71, '\n');  // At most; at the name's field an empty line does nothing.
    const Outcome outcome =
        Run({"--seed", "3"}, "OK\nYes\nfly\nTap to start\n" + wayToName + "1\nback\n1\nWilma\n\nquit\n");

    EXPECT_EQ(outcome.status, 0);
    EXPECT_THAT(
        outcome.output,
        AllOf(HasSubstr("terms of service"), HasSubstr("There is no \"fly\" to tap."),
              HasSubstr("> Long ago a star fell on the valley, and its light never went out.\n[1 Skip]\n"),
              HasSubstr("> Pnir: You have come a long way to be stepped on.\n> "),
              HasSubstr("\n[1 Odile Marsh: Flood of Stars (lit up: tap here)]\n> "), HasSubstr("The battle is won."),
              HasSubstr("[1 Wilma (typing)]\n"), HasSubstr("A welcome gift for you"), Not(HasSubstr("State entered"))));
}

TEST_F(ProgramTest, OnTheTerminalCtrlCEndsTheGameAsQuitDoes) {
    EXPECT_EQ(Run({}, {}, "Enter goes on.", SIGINT).status, 0);
}

TEST_F(ProgramTest, OnTheTerminalEachEmptyLineLetsOneMoreThingGoOnAndNothingElseDoes) {
    const struct {
        std::string way, reading, second, third;
    } cases[] = {
        {"Adventure\nJewel Dungeon\nForm your party\nBrenna Coalhart, Fire, Lv.40, +5, 6 stars\n"
         "Sir Aldwin Hale, Light, Lv.40, +5, 6 stars\nAuto-repeat\n",
         "look\nlook\nlook\nlook\nhold 1\nhold 1\n1\nOK\n1\n\nscroll 1\nfly\n", "99/100 points", "98/100 points"},
        {"Adventure\nHell\nNormal\nfurther left\nfurther left\nBramble Vale\nThe Mill Road\nX\nAuto-repeat\n",
         "look\nlook\nlook\nhold Mail\nMail\n\nX\nfly\n", "99/100 points", "98/100 points"},
        {"Hero\nTamsin Ashgrove, Fire, Lv.28, 5 stars, blessed\nEquipment\nSteel Sword\nPower up\n"
         "How far to repeat\nOK\nTo +10\nRepeat up to 10 times\nOK\nRepeat up to 10 times\n",
         "look\nlook\nback\nhold 1\nfly\n101\n", "Attempts left: 8", "Attempts left: 7"},
    };
    for (const auto& [way, reading, second, third] : cases) {
        std::filesystem::remove_all(folder.Path() / "phone");
        const std::string output = Run({"--account", "seasoned", "--seed", "5", "--date", "2030-01-01 12:00"},
                                       "OK\nYes\n\nX\nX\nX\nX\n" + way + reading + "\n" + reading + "quit\n")
                                       .output;
        EXPECT_THAT(output, AllOf(HasSubstr(second), Not(HasSubstr(third))));
    }
}

TEST_F(ProgramTest, OnTheTerminalALostFarmingBattleSaysThatTheRunGoesOn) {
    const std::string output = Run({"--account", "seasoned", "--seed", "5", "--date", "2030-01-01 12:00"},
                                   "OK\nYes\n\nX\nX\nOptions\nGame settings\nfurther down\n"
                                   "Keep repeating battles after a defeat\nOK\nX\nAdventure\nEquipment Dungeon\n2\n"
                                   "Form your party\nOld Saltmarsh\nStart\nlook\nGo\nAuto-repeat\n\nGo\n\nquit\n")
                                   .output;
    EXPECT_THAT(output, AllOf(HasSubstr("as many forge keys as you can"), HasSubstr("\nEnter fights again.\n> "),
                              Not(HasSubstr("Form your party  X"))));
    EXPECT_THAT(output.substr(output.rfind("The battle is lost.")), Not(HasSubstr("Enter fights again.")))
        << "there are no keys for it";
}

TEST_F(ProgramTest, OnTheTerminalAnEmptyLineLeadsThroughAFightToTheNextChoice) {
    const std::string hold = "hold Start\n";  // That only tells.
    const std::string way = "OK\nYes\n\nX\nAdventure\nBramble Vale\nThe Mill Road\n" + hold + "Start\n";
    const auto start = std::chrono::steady_clock::now();
    const Outcome outcome = Run({"--account", "novice", "--seed", "5", "--date", "2030-01-01 12:00"},
                                way + "3\n4\n103\n103\n103\n\nhold 5\n\n5\n" + std::string(9, '\n') + "quit\n");
    const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;

    EXPECT_THAT(
        outcome.output,
        AllOf(HasSubstr("Enemies: Moss Hopper (Wood, 100%), Puddle Wisp (Water, 100%)\n"),
              HasSubstr("Odile Marsh: [5 Mending Rain, in 4]  [6 Clear Spring, in 5]\n"),
              HasSubstr("The Mill Road, wave 3 of 3"), HasSubstr("\nCooldown: 4 turns\n>   Your Burr Oakhand"),
              HasSubstr(">   Your Odile Marsh uses Mending Rain"), HasSubstr("The battle is won. You lost nobody.\n"),
              HasSubstr("Next battle]"), Not(HasSubstr("There is no"))));
    for (const auto& record : std::filesystem::directory_iterator(folder.Path() / "phone/standin-players")) {
        const JSONObject account = JSONObject::Parse(Files::ReadText(record).value());
        EXPECT_LE(account["last"].Int64() - account["player"]["created"].Int64(), taken.count() + 1)
            << "the fight's minutes pass for the player alone";
    }
}

TEST_F(ProgramTest, TellsTheAuthorOfAServerWhatMustBeInItsReplies) {
    const Outcome outcome = Run({"--reply-needs"});

    EXPECT_EQ(outcome.status, 0);
    EXPECT_THAT(outcome.output, HasSubstr("QFReqBattleFinishNormal\n    winner\n"));
}

TEST_F(ProgramTest, TellsWhatIsInTheWay) {
    const struct {
        std::vector<std::string> arguments;
        int status;
        const char* message;
    } cases[] = {
        {{"--until", "village", "--server", "https://127.0.0.1:1"}, 1, "The way to the village is blocked."},
        {{"--until", "village", "--keys", "/nowhere"}, 1, "/nowhere"},
        {{"--until", "title", "--walk", "tap Dragon"}, 1, "There is no \"Dragon\" to tap."},
        {{"--until", "title", "--picture", "/dev/null/title.png"}, 1, "title.png"},
        {{"--until", "title", "--walk", "hold 10,10; lift; drag 10,10 to 5000,10"}, 1, "\"5000\" is no number from 0"},
        {{"--until", "title", "--seed", "lucky"}, 1, "The seed \"lucky\" is no whole number"},
        {{"--until", "title", "--date", "soon"}, 1, "\"soon\" is no date"},
        {{"--until", "title", "--time-zone", "Mars/Olympus"}, 1, "There is no time zone \"Mars/Olympus\"."},
        {{"--untill", "village"}, 2, "There is no option --untill."},
        {{"--picture"}, 2, "--picture needs a value"},
        {{"--seed", "1", "--seed=2"}, 2, "--seed is given twice."},
        {{"--until", "title", "--walk", "tap Dragon", "--walk", "look"}, 1, "There is no \"Dragon\" to tap."},
    };
    for (const auto& [arguments, status, message] : cases) {
        const Outcome outcome = Run(arguments);
        EXPECT_EQ(outcome.status, status) << outcome.output;
        EXPECT_THAT(outcome.output, HasSubstr(message));
    }
}

}  // namespace
}  // namespace gh
