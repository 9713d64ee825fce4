#include <regex>
#include <vector>

#include "SampleOpening.h"
#include "app/Game.h"
#include "engine/assets/Resources.h"
#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "engine/scene/Template.h"
#include "lobby/GameUIResourceBar.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/CurrencyText.h"

// The popup of CONTRIBUTING.md, whose template is read from there. EveryPopupTest opens it too.
namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsSupersetOf;

struct Souvenir {
    int32_t id;
    std::string field_name;
    int32_t price;
};

struct SouvenirsOpening {
    std::vector<const Souvenir*> souvenirs;
    std::function<void()> onClosed;
};

struct SouvenirRow : ScreenComponent<> {
    void Show(const Souvenir* souvenir) {
        SetText("Text_Name", souvenir->field_name);
        Get<CurrencyText>("Buy_Button/Cost").SetCost(QFGoodsType::Type::CRYSTAL, souvenir->price);
    }
};

class SouvenirPopupState : public PopupWith<SouvenirsOpening> {
public:
    static constexpr SUB_GAME_STATE kId{400};

    std::vector<int32_t> bought;

    void Start() override {
        BindClick("Popup/Close_Button", [this] { CloseAndRun(given.onClosed); });
        auto& souvenirs = Records<SouvenirRow>("Popup/Souvenirs");
        souvenirs.OnTap("Buy_Button", [this](auto* souvenir) { bought.push_back(souvenir->id); });
        souvenirs.Show(given.souvenirs);
    }
};

const PopupClass<SouvenirPopupState> registered("Popup_Souvenirs");

std::string TemplateOfTheGuide() {
    const std::string guide = Files::ReadText(Folders::Get().content.parent_path() / "CONTRIBUTING.md").value();
    std::smatch lines;
    if (!std::regex_search(guide, lines, std::regex("\n(    Popup_Souvenirs\n(    .+\n)+)"))) return "";
    const std::string text = std::regex_replace(lines.str(1), std::regex("(^|\n)    "), "$1");
    return std::regex_replace(text, std::regex("key=SouvenirPopupState_(\\w+)"), "\"$1\"");
}

void ProvideTemplate() {
    Resources::Provide("Prefabs/ModelessPopupUIs/Popup_Souvenirs",
                       Template::Parse(TemplateOfTheGuide(), "Popup_Souvenirs"));
}

const Souvenir kShell{1, "A shell", 1200}, kCrown{2, "A paper crown", 30};

const SampleOpening souvenirs(SouvenirPopupState::kId, [] {
    ProvideTemplate();
    Game::Push<SouvenirPopupState>({{&kShell, &kCrown}});
});

class SouvenirPopupTest : public SeasonedTest {
protected:
    SouvenirPopupTest() {
        Enter(Game::PLAY_STATE);
        ProvideTemplate();
    }

    static SouvenirPopupState& Popup() { return Game::Popup<SouvenirPopupState>(); }
    static bool IsSeen(std::string_view path) { return GameUI::uiCommonUI()->Get(path).ActiveInHierarchy(); }
};

TEST_F(SouvenirPopupTest, SellsFromAListAndForgetsItsOpenerAlsoWhenThatOpensItAnew) {
    const auto openEmpty = [] { Game::Push<SouvenirPopupState>({}); };
    Game::Push<SouvenirPopupState>({{&kShell, &kCrown}, openEmpty});
    RunFor(0.5);
    EXPECT_THAT(ScreenTexts(), IsSupersetOf({"Title", "A shell", "Crystal x1,200", "A paper crown", "Crystal x30"}));
    Tap("1/Buy_Button");
    EXPECT_THAT(Popup().bought, ElementsAre(2));

    Tap("Popup/Close_Button");
    RunFor(0.5);
    EXPECT_THAT(ScreenTexts(), testing::Contains("SoldOut"));
    EXPECT_TRUE(Popup().given.souvenirs.empty() && !Popup().given.onClosed);
    Tap("Popup/Close_Button");
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
}

TEST_F(SouvenirPopupTest, ADialogKeepsTheBarsOfWhatItCovers) {
    Popup().bars = {.points = {GameUI::SetVisiblePetPUI}, .titleKey = "Common_Shop"};
    constexpr std::string_view kPetPoints = "InfoUIGroup/IconGroup/Group/PetPointGroup", kTitle = "InfoUIGroup/UItitle";
    Game::Push<SouvenirPopupState>({});
    EXPECT_TRUE(IsSeen(kPetPoints) && IsSeen(kTitle));
    GameUI::OpenMessagePopup("News", "A hero has come.");
    EXPECT_TRUE(IsSeen(kPetPoints) && IsSeen(kTitle));
    Game::PopSubGameState();
    EXPECT_TRUE(IsSeen(kPetPoints) && IsSeen(kTitle));
    Game::PopSubGameState();
    EXPECT_FALSE(IsSeen(kPetPoints) || IsSeen(kTitle));
}

}  // namespace
}  // namespace gh
