#include "engine/assets/Resources.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Finger.h"
#include "engine/scene/Template.h"
#include "support/GameTest.h"
#include "ui/AbstractTabPanel.h"
#include "ui/AlignCenterObjects.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"
#include "ui/QFSound.h"
#include "ui/SubMiniPopup.h"
#include "ui/rows/AbstractListItemContainer.h"
#include "ui/rows/MultiListItemContainer.h"
#include "ui/rows/RadioBtnListItemContainer.h"
#include "ui/rows/TextListItemContainer.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

using ScreenPartsTest = EngineTest;

struct Hint : SubMiniPopup {
    int inits = 0;
    void Init() override { ++inits; }
    void SetPosition() override { Object().localPosition.x = static_cast<float>(currentPosition); }
};
const TemplateComponent<Hint> hintWord("TestHint");

struct Panel : AbstractTabPanel {
    void update() override {}
};

struct Entry : AbstractListItemContainer {
    void update(const std::any& data) override { Object().SetActive(data.has_value()); }
};
const TemplateComponent<Entry> entryWord("TestEntry");

TEST_F(ScreenPartsTest, ASubPopupIsMadeOnceAndAgainWhenItIsGone) {
    Resources::Provide("Prefabs/ModelessPopupUIs/Hint", Template::Parse("Hint TestHint", "Hint"));
    GameObject& anchor = Make("Anchor");
    Ref<Hint> kept;
    const Hint& hint = SubMiniPopup::OnOpen(anchor, Hint::POSITION_STATE::LEFT, "Hint", kept);
    SubMiniPopup::OnOpen(anchor, Hint::POSITION_STATE::RIGHT, "Hint", kept);
    EXPECT_EQ(hint.inits, 1);
    EXPECT_EQ(anchor.Get("Hint").localPosition, (Vector3{3, 0, -1}));

    hint.Object().DestroyImmediate();
    EXPECT_EQ(SubMiniPopup::OnOpen(anchor, Hint::POSITION_STATE::TOP, "Hint", kept).inits, 1);
    EXPECT_EQ(anchor.ChildCount(), 1);
}

struct Row : ScreenComponent<> {
    int taps = 0;
    void OnTap() { ++taps; }
};

using ScreenPartTapTest = GameTest;

TEST_F(ScreenPartTapTest, ATapPlaysItsSoundAndReplacesTheOneBoundBefore) {
    auto& row = Make("Row layer=COMMON_GUI\n Buy button\n Name UIDynamicLabel").AddComponent<Row>();
    const auto soundsOfATap = [&] {
        Finger::Tap(row.Get("Buy"));
        return TakeSounds();
    };
    row.BindClick("Buy", &Row::OnTap);
    EXPECT_THAT(soundsOfATap(), testing::ElementsAre("UI_Button_Click"));
    row.BindTap("Buy", &Row::OnTap, Row::kChoose);
    EXPECT_THAT(soundsOfATap(), testing::ElementsAre("UI_Button_Choose"));
    row.BindTap("Buy", [&] { row.OnTap(); });
    EXPECT_THAT(soundsOfATap(), testing::ElementsAre("UI_Button_Click"));
    row.BindTap("Buy", [&] { QFSound::PlaySE("ItemReward"); });
    EXPECT_THAT(soundsOfATap(), testing::ElementsAre("ItemReward"));
    row.BindTap("Buy", &Row::OnTap, "Silence");
    EXPECT_THAT(soundsOfATap(), testing::ElementsAre(""));
    EXPECT_EQ(row.taps, 4);

    ObjectPart(row.Object()).SetText("Name", "Mira");
    EXPECT_EQ(row.Get<UIDynamicLabel>("Name").currentTxt, "Mira");
}

TEST_F(ScreenPartTapTest, WhatIsClosedTellsWhyAndIsNotCoveredByThat) {
    for (const float y : {-330.f, -440.f, 0.f}) {
        auto& row = Make("Row layer=COMMON_GUI\n Buy button").AddComponent<Row>();
        row.Object().localPosition.y = y;
        row.BindTap("Buy", &Row::OnTap);
        row.CloseFor("Buy", "Not on a Monday.");
        Finger::Tap(row.Get("Buy"));
        EXPECT_EQ(ToastText(), "Not on a Monday.");
        const auto& toast = GameUI::uiCommonUI()->Get<Sprite>("Toast/Body");
        EXPECT_FALSE(toast.WorldBounds().Intersects(row.Get<Sprite>("Buy").WorldBounds())) << y;

        row.CloseFor("Buy", "");
        Finger::Tap(row.Get("Buy"));
        EXPECT_EQ(row.taps, 1);
        row.Object().DestroyImmediate();
    }
}

TEST_F(ScreenPartsTest, ASubTabFindsItsPopupUntilAnOwnerEnds) {
    PopupState popup;
    GameObject& object = Make("Panels");
    auto &tab = object.AddComponent<Panel>(), &subTab = object.AddComponent<Panel>();
    tab.init(popup);
    subTab.init(tab);
    EXPECT_EQ(subTab.GetParentPopup(), &popup);
    tab.destroy();
    EXPECT_EQ(subTab.GetParentPopup(), nullptr);
}

TEST_F(ScreenPartsTest, EntriesSideBySideAreNumberedThroughTheListAndFilledInOrder) {
    auto& list = Make("List list").Get<ScrollList>("");
    auto& row =
        Make("Row MultiListItemContainer\n  {Left,Right} off TestEntry\n    sprite").Get<MultiListItemContainer>("");
    row.init(list, 1);
    row.update(std::vector<std::any>{7});
    EXPECT_EQ(row.Get<Entry>("Right").idx, 3);
    EXPECT_EQ(row.Get<Entry>("Right").ParentList.get(), &list);
    EXPECT_TRUE(row.Get("Left").ActiveSelf());
    EXPECT_FALSE(row.Get("Right").ActiveSelf());
    EXPECT_EQ(row.Get("Left").ChildCount(), 0);
}

TEST_F(ScreenPartsTest, ATextRowBreaksItsTextOrTakesItsSize) {
    const auto prefab = Resources::Load<Template>("Prefabs/ListItems/TextListItemContainer_SpecialSkill");
    auto& row = prefab->Instantiate().Get<TextListItemContainer>("");
    row.Init("Strikes all enemies in the front row twice", 200, 20);
    EXPECT_GT(row.txtText().DisplayLineCount(), 1);
    EXPECT_LE(row.txtText().TotalWidth(), 200);

    row.InitNoUseLineFeed("One\nTwo", 600, 40);
    EXPECT_EQ(row.ItemSize(), (Vector2{640, 100}));
}

TEST_F(ScreenPartsTest, RadioRowsJoinTheGroupThatTheyAreGiven) {
    GameObject& group = Make("Group\n  {A,B} RadioBtnListItemContainer\n    Button radio");
    auto &a = group.Get<RadioBtnListItemContainer>("A"), &b = group.Get<RadioBtnListItemContainer>("B");
    a.Init("First", true, {}, &group, 1);
    b.Init("Second", true, {}, &group);
    EXPECT_FALSE(a.GetRadioBtn().Value());
    a.Init("Again", true);
    EXPECT_FALSE(b.GetRadioBtn().Value());
    EXPECT_EQ(a.GetRadioBtn().Data<int>(), 1);
}

TEST_F(ScreenPartsTest, CentresTheObjectsThatCount) {
    using enum AlignCenterObjects::HideType;
    GameObject& group = Make(R"(Group AlignCenterObjects objects=A,B,Hidden/C spacing=10
  A        at=0,0 sprite 50x20 scale=2
  B        at=0,0 off sprite 40x20
  Hidden   at=0,0 off
    C      at=0,0 sprite 20x20 anchor=middle-left)");
    auto& row = group.Get<AlignCenterObjects>("");
    const struct {
        AlignCenterObjects::HideType type;
        float a, c;
    } cases[] = {{None, -40, 70}, {Self, -15, 45}, {All, 0, 45}};
    for (const auto& each : cases) {
        row.UpdatePosition(each.type);
        EXPECT_EQ(group.Get("A").localPosition.x, each.a);
        EXPECT_EQ(group.Get("Hidden/C").localPosition.x, each.c);
    }

    row.vertical = true;
    row.UpdatePosition(Self);
    EXPECT_EQ(group.Get("A").localPosition.y, 15);
}

}  // namespace
}  // namespace gh
