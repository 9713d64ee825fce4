/*
 * Parses template text, instantiates it and compares the objects with what the text says. Dial is
 * a component with a field of each kind under test, registered under its name so that the text can
 * ask for it. The tests go on to copies and their references, templates that use other templates,
 * scenes with several roots and, at the end, a table of faulty texts with the messages they must
 * give.
 */
#include "engine/scene/Template.h"

#include "engine/base/Error.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Layers.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::StartsWith;
using testing::ThrowsMessage;

class Dial : public Component {
public:
    enum class Side { Left, Right };

    // Lists the fields that the text may set by name. Those given through Copied() have no such
    // name: `caption` is filled from a quoted word in ReadWords().
    void Fields(FieldList& field) override {
        field("value", value);
        field("smooth", smooth);
        field("side", side, {"left", "right"});
        field("tint", tint);
        field("partner", partner);
        field("marks", marks);
        field.Copied(caption);
    }
    void ReadWords(std::span<const TemplateWord> words) override {
        for (const TemplateWord& word : words) {
            // A word that is not quoted text is none of Dial's, and is refused so that a
            // misspelling does not pass unnoticed. With several texts the last one stays.
            if (!word.IsText()) word.Refuse();
            caption = word.value;
        }
    }
    // Notes whether the other root can already be found at the moment of waking.
    void Awake() override { sawLastRoot = GameObject::FindInScenes("Last") != nullptr; }

    float value = 0;
    bool smooth = false;
    Side side = Side::Left;
    Color tint;
    Ref<Dial> partner;
    std::vector<Ref<GameObject>> marks;
    std::string caption;
    bool sawLastRoot = false;
};

const TemplateComponent<Dial> registered("Dial");

std::vector<std::string> ChildNames(const GameObject& parent) {
    std::vector<std::string> names;
    for (const GameObject* child : parent.Children()) names.push_back(child->name);
    return names;
}

using TemplateTest = EngineTest;

TEST_F(TemplateTest, DescribesObjectsAndTheirComponents) {
    // The range keeps its leading zero, so it gives Slot_09 and Slot_10. "another" asks for a
    // second object on a path that is already taken, and "+" continues the line above it, so both
    // lines describe one Dial.
    GameObject& root = Make(R"(
        Panel  layer=MODELESS  # a comment
          Row/Slot_{09..10}  off at=1,2 z=-3 scale=2 tag=slot
            Icon
          "Sort "  Dial "Say \"hi\"\n" value=0.5 smooth
            +      side=right tint=#FF000080 stopped
          Row/Slot_10  another)");

    EXPECT_THAT(ChildNames(root), ElementsAre("Row", "Sort "));
    EXPECT_THAT(ChildNames(root.Get("Row")), ElementsAre("Slot_09", "Slot_10", "Slot_10"));
    // Two children have this name; the first one answers, and it carries the settings from the
    // range line.
    const GameObject& slot = root.Get("Row/Slot_10");
    EXPECT_FALSE(slot.ActiveSelf());
    EXPECT_EQ(slot.localPosition, (Vector3{1, 2, -3}));
    EXPECT_EQ(slot.localScale, (Vector3{2, 2, 2}));
    EXPECT_EQ(slot.tag, "slot");
    // Only the panel names a layer; the icon has it from there, through the row and the slot.
    EXPECT_EQ(slot.Get("Icon").layer, NameToLayer("MODELESS"));

    const Dial& dial = root.Get<Dial>("Sort ");
    EXPECT_EQ(dial.caption, "Say \"hi\"\n");
    EXPECT_EQ(dial.value, 0.5f);
    EXPECT_TRUE(dial.smooth);
    EXPECT_EQ(dial.side, Dial::Side::Right);
    // The last two hex digits are the alpha: 80 is 128.
    EXPECT_EQ(dial.tint, Color::FromBytes(255, 0, 0, 128));
    EXPECT_FALSE(dial.Enabled());
}

TEST_F(TemplateTest, AnInstanceIsIndependentAndItsReferencesStayInsideIt) {
    const auto parsed = Template::Parse("Pair\n  A Dial partner=../B marks=.,..\n  B Dial value=1", "pair.ui");
    GameObject& first = parsed->Instantiate();
    // Changed before the second instance is made, to show that the change does not reach the
    // template: the second one still reads 1.
    first.Get<Dial>("B").value = 2;
    GameObject& second = parsed->Instantiate();
    GameObject& copyOfA = first.Get("A").Instantiate();

    EXPECT_EQ(second.name, "Pair(Clone)");
    EXPECT_EQ(second.Get<Dial>("A").partner, &second.Get<Dial>("B"));
    EXPECT_EQ(second.Get<Dial>("A").partner->value, 1);
    EXPECT_THAT(second.Get<Dial>("A").marks, ElementsAre(&second.Get("A"), &second));
    // The copy's "." now means the copy itself, while ".." lies outside what was copied and goes
    // on pointing to the first instance.
    EXPECT_THAT(copyOfA.GetComponent<Dial>()->marks, ElementsAre(&copyOfA, &first));
    EXPECT_FALSE(parsed->Root().Get<Dial>("A").IsAwake());
}

TEST_F(TemplateTest, UsesAndAmendsAnotherTemplate) {
    // The resolver passes itself on, so a used template can use others in turn. Any path but
    // "Knob" yields a template that uses itself, which has to end in an error and not in endless
    // parsing.
    const Template::Resolver resolve = [&](std::string_view path) {
        return Template::Parse(path == "Knob" ? "Knob Dial value=1 smooth\n  Cap" : "Loop use=Loop", path, resolve);
    };
    GameObject& root =
        Template::Parse("Desk\n  Left Dial value=2 use=Knob\n    Cap off", "desk", resolve)->Instantiate();

    EXPECT_EQ(root.Get("Left").GetComponents<Dial>().size(), 1u);
    // What the using line says wins over the used template even though it stands before use=Knob:
    // the value is 2, while `smooth` comes from Knob. Both describe the same Dial, so there is one
    // and not two.
    EXPECT_EQ(root.Get<Dial>("Left").value, 2);
    EXPECT_TRUE(root.Get<Dial>("Left").smooth);
    EXPECT_FALSE(root.Get("Left/Cap").ActiveSelf());
    EXPECT_THAT([&] { resolve("Loop"); }, ThrowsMessage<FormatError>(StartsWith("Loop:1: the template \"Loop\" uses")));
}

TEST_F(TemplateTest, TheRootsOfASceneWakeWhenAllAreThere) {
    const auto roots = Template::Parse("First Dial\nLast", "scene")->InstantiateAsScene(3);

    // First wakes before Last in order, yet finds it, so the roots are all in place before any
    // wakes.
    EXPECT_TRUE(roots[0]->GetComponent<Dial>()->sawLastRoot);
    EXPECT_EQ(roots[1]->name, "Last");
    EXPECT_EQ(roots[1]->Scene(), 3);
}

TEST_F(TemplateTest, AMistakeNamesFileAndLine) {
    std::string deep = "A\n ";
    // With the final "a" this makes a path of 201 names, deeper than a tree may be.
    for (int i = 0; i < 200; ++i) deep += "a/";
    // Messages are compared by their beginning. Lines count from 1, blank and faulty ones
    // included. In the case of the repeated "B", the group makes no object, so both lines mean the
    // same path. The three nested ranges would give 99 * 99 * 99 = 970,299 objects at the
    // innermost level, and the line that goes too far is the one named.
    const std::pair<std::string, std::string> cases[] = {
        {"", "t.ui:1: the template has no object"},
        {"A\n  B buton", "t.ui:2: unknown word \"buton\""},
        {"A Dial\n + valeu=1", "t.ui:2: unknown setting \"valeu\""},
        {"A Dial value=much", "t.ui:1: \"much\" is not a number"},
        {"A Dial side=up", "t.ui:1: side cannot be \"up\"; choose one of: left right"},
        {"A Dial tint=red", "t.ui:1: \"red\" is not a colour"},
        {"A\n B Dial partner=..\n C", "t.ui:2: there is no Dial at \"..\""},
        {"A Dial marks=../..", "t.ui:1: there is no object at"},
        {"A at=1", "t.ui:1: \"1\" is not x,y"},
        {"A layer=SKY", "t.ui:1: there is no layer"},
        {"A use=Nothing", "t.ui:1: there is no template"},
        {"A\n    B\n  C", "t.ui:3: the indentation matches no line above"},
        {"A\n\tB", "t.ui:2: use blanks"},
        {"A\n \"B\\", "t.ui:2: the closing quote is missing"},
        {"+ off", "t.ui:1: there is no line to continue"},
        {"A//B", "t.ui:1: an object needs a name"},
        {"A\n B .primay", "t.ui:2: the styles have no \".primay\""},
        {"A sprite color=$glod", "t.ui:1: the styles have no \"$glod\""},
        {"A .dialog\n @butons", "t.ui:2: no frame above has the place @butons"},
        {"A\n () off", "t.ui:2: unknown word \"off\""},
        {"() row", "t.ui:1: a root is an object"},
        {"A\n ../B", "t.ui:2: the path leads out of the root"},
        {"A\n B\n () row\n  B", "t.ui:4: \"B\" has been described already"},
        {"A\n B pin=up", "t.ui:2: \"up\" is no side"},
        {"A\n B/C at=1,1\n  .. w=10", "t.ui:3: an object is laid out inside one that it holds"},
        {"A{1..", "t.ui:1: the closing brace is missing"},
        {"A{0..2000000000}", "t.ui:1: {0..2000000000} is no usable range"},
        {"A{1..99}\n B{1..99}\n  C{1..99}", "t.ui:3: the template has too many objects"},
        {deep + "a", "t.ui:2: the tree is too deep"},
    };
    for (const auto& [text, message] : cases) {
        EXPECT_THAT([&] { Template::Parse(text, "t.ui"); }, ThrowsMessage<FormatError>(StartsWith(message))) << text;
    }
}

}  // namespace
}  // namespace gh
