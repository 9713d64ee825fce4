#include "engine/controls/TextField.h"

#include "engine/controls/SpriteText.h"
#include "engine/input/Input.h"
#include "support/ControlsTest.h"

namespace gh {
namespace {

using testing::ElementsAre;

class TextFieldTest : public ControlsTest {
protected:
    TextFieldTest() {
        field.onCommit.Add([this](TextField& sender) { seen.push_back("commit " + sender.Text()); });
    }

    TextField& field = Make("Name field \"old\"\n  Channel_Text text \"hint\"").Get<TextField>("");
    std::vector<std::string> seen;
};

TEST_F(TextFieldTest, GoesFromFocusThroughEditsToTheCommit) {
    ui.placeholderForKeyboard = [] { return "Your name"; };
    field.onFocus.Add([&] {
        seen.push_back("focus " + ui.KeyboardPlaceholder());
        field.SetText("");
    });
    field.validate = [](TextField&, const std::string& text, int&) { return text.substr(0, 2); };
    field.onChange.Add([&] { seen.push_back("edit " + field.Get<SpriteText>("Text").Text()); });

    Finger::Tap(field);
    Finger::Type("abc");
    Finger::Tap(field);
    Finger::Erase(3);
    Finger::Done();
    EXPECT_THAT(seen, ElementsAre("focus Your name", "edit ab", "edit a", "edit ", "commit "));
    EXPECT_FALSE(field.HasFocus());
}

TEST_F(TextFieldTest, TheButtonBesideItSubmitsWhatIsTypedOrAsksForIt) {
    field.Submit();
    EXPECT_THAT(seen, ElementsAre("commit old"));
    field.SetText("");
    field.Submit();
    EXPECT_EQ(seen.size(), 1);
    EXPECT_TRUE(field.HasFocus());
}

TEST_F(TextFieldTest, TakesWhatItsKeyboardAndItsLengthAllow) {
    struct Case {
        const char *words, *typed, *text;
    };
    const Case cases[] = {
        {"", "a\nb\x7F한", "ab한"},
        {"keyboard=numbers", "-1a2", "12"},
        {"\"ab\" maxLength=4", "c😀", "abc"},
        {"\"abc\" maxLength=2", "d", "abc"},
    };
    for (const auto& [words, typed, text] : cases) {
        TextField& other = Make(std::string("Other field ") + words).Get<TextField>("");
        ui.SetFocus(&other);
        Finger::Type(typed);
        EXPECT_EQ(other.Text(), text);
    }
}

TEST_F(TextFieldTest, EditsWholeCharactersAtTheCaret) {
    field.SetText("a😀b😀");
    ui.SetFocus(&field);
    for (const auto key : {KeyStroke::Key::Left, KeyStroke::Key::Left, KeyStroke::Key::Erase, KeyStroke::Key::Right}) {
        InputQueue::Strike({key});
    }
    Finger::Type("c");
    EXPECT_EQ(field.Text(), "abc😀");
    EXPECT_EQ(field.Caret(), 3);
}

TEST_F(TextFieldTest, LosesTheFocusWithoutACommit) {
    const std::function<void()> ways[] = {
        [&] { InputQueue::Strike({KeyStroke::Key::Cancel}); },
        [&] { Finger::TapAt(Pixel(0, 200)); },
        [&] {
            Finger::Back();
            EXPECT_FALSE(Input::BackKeyWentDown());
        },
        [&] { field.SetControlIsEnabled(false); },
    };
    for (const auto& leave : ways) {
        Finger::Tap(field);
        leave();
        Step();
        EXPECT_THROW(Finger::Done(), UnreachableError);
    }
    ui.SetFocus(&field);
    EXPECT_FALSE(field.HasFocus());
    EXPECT_THAT(seen, testing::IsEmpty());
}

}  // namespace
}  // namespace gh
