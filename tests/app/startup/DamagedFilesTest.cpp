/*
 * Plays a whole first run up to the village, damages some of the files it has left, and demands
 * that the next start gets to the village again. The damage is done inside Restart, between the
 * two runs. Each choice is drawn from dice seeded by the test's parameter, and what was done is
 * gathered in damages_, which is printed on failure.
 */
#include <filesystem>

#include "core/Security.h"
#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "net/QFSecManager.h"
#include "support/HostileReply.h"
#include "support/Seeds.h"
#include "support/StartupTest.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

namespace fs = std::filesystem;

// A full disk, a bad card, another program or a curious player has been at the files of the phone since the last run.
class DamagedFilesTest : public StartupTest, public testing::WithParamInterface<uint32_t> {
protected:
    // The paths are gathered before anything is touched, since Damage deletes files and a
    // directory should not change under its iterator. Sorting makes the order independent of the
    // file system, so that a seed hits the same files again. The key is loaded ahead of the damage
    // because WithOddRecords works with QFSecManager's keys.
    void DamageSome() {
        std::vector<fs::path> files;
        for (const auto& entry : fs::recursive_directory_iterator(Folders::Get().data)) {
            if (entry.is_regular_file()) files.push_back(entry.path());
        }
        std::ranges::sort(files);
        QFSecManager::LoadKey();
        for (const fs::path& file : files) {
            if (dice_.OneIn(3)) Damage(file);
        }
    }

    // The way in may lead over dialogs about what is lost.
    void RunToTitleOverDialogs() {
        // Ten rounds at most, so that a dialog which keeps coming back fails the test instead of
        // hanging it.
        for (int left = 10; left > 0; --left) {
            const auto dialog = [] { return Game::IsStarted() && Game::CountSubGameStateStack() > 0; };
            const auto title = [] { return Game::GameState == Game::TITLE_STATE && CanTap(kTouch); };
            ASSERT_TRUE(RunUntil([&] { return dialog() || title(); }, 120)) << ScreenText();
            if (title()) return;
            damages_ += "dialog: " + PopupText("Popup/Text_Notice") + "\n";
            RunFor(1);
            const std::string_view only = "Popup/OneConfirm_Button";
            // A dialog with one button has it under another path than the confirming button of a
            // dialog with two.
            Tap(CanTap(only) ? only : "Popup/Confirm_Button");
            RunFor(1);
        }
        FAIL() << "the dialogs do not end:\n" << damages_;
    }

    std::string damages_;

private:
    void Damage(const fs::path& file) {
        enum class Kind { Empty, CutShort, Flipped, OtherJSON, OddRecords, Gone };
        using enum Kind;
        // OddRecords is listed twice and so comes up in 2 of 7 draws.
        const Kind kind = dice_.Pick({Empty, CutShort, Flipped, OtherJSON, OddRecords, OddRecords, Gone});
        Bytes bytes = *Files::Read(file);
        // Noted before the damage, with the number of the kind: "preferences.dat 4" means
        // OddRecords.
        damages_ +=
            file.lexically_relative(Folders::Get().data).string() + ' ' + std::to_string(static_cast<int>(kind)) + "\n";
        // -1 for an empty file, which keeps the loop of Flipped from drawing an index.
        const int last = static_cast<int>(bytes.size()) - 1;
        switch (kind) {
            case Empty: return Files::Write(file, {});
            case CutShort: bytes.resize(bytes.size() / 2); return Files::Write(file, bytes);
            case Flipped:
                for (int i = 0; last >= 0 && i < 3; ++i) bytes[dice_.Between(0, last)] ^= 1 << dice_.Between(0, 7);
                return Files::Write(file, bytes);
            // Texts of the wrong shape, the last of them cut off.
            case OtherJSON: return Files::WriteText(file, dice_.Pick({"null", "[]", "{}", "7", "\"x\"", "[[[[[["}));
            case OddRecords: return Files::Write(file, WithOddRecords(std::move(bytes)));
            case Gone: return Files::Delete(file);
        }
    }

    // Of preferences, each record is a text of its own.
    Bytes WithOddRecords(Bytes bytes) {
        // Plain JSON is tried first, then enciphered records. A file that is neither comes back
        // unchanged, although damages_ lists it.
        if (auto plain = JSONObject::TryParse(AsText(bytes))) return ToBytes(Odd(std::move(*plain)).Print());
        const auto text = Security::DecryptBytes(bytes, QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
        auto records = text ? JSONObject::TryParse(AsText(*text)) : std::nullopt;
        if (!records) return bytes;
        for (const std::string& name : records->Keys()) {
            JSONObject& record = *records->GetField(name);
            // The record is a string holding JSON, so it is parsed, altered and printed back into
            // a string; the outer object stays well formed.
            record = Odd(JSONObject::Parse(record.Str())).Print();
        }
        return Security::EncryptBytes(AsBytes(records->Print()), QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
    }

    JSONObject Odd(JSONObject json) {
        return HostileReply::WithOddValues(HostileReply::WithFault(std::move(json), dice_), dice_);
    }

    Dice dice_{GetParam()};
};

TEST_P(DamagedFilesTest, TheNextStartLeadsToTheVillage) {
    RunToTitle();
    TouchAndRunToVillage();
    Restart([this] { DamageSome(); });
    // Caught here so that the list of damages is still printed after an exception.
    try {
        RunToTitleOverDialogs();
        TouchAndRunToVillage();
    } catch (const std::exception& error) {
        ADD_FAILURE() << error.what();
    }
    if (HasFailure()) ADD_FAILURE() << damages_;
}

INSTANTIATE_TEST_SUITE_P(, DamagedFilesTest, Seeds(3), SeedName);

}  // namespace
}  // namespace gh
