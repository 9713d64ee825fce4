#include <regex>
#include <vector>

#include "app/Game.h"
#include "app/PopupTable.h"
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

// The popup of CONTRIBUTING.md. The template is read from there.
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

std::vector<int32_t> bought;
const ResetAtRunEnd registered(bought);

class SouvenirPopupState : public PopupWith<SouvenirsOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::CHEAT_POPUP_EQUIP_STATE;

    void Start() override {
        BindClick("Popup/Close_Button", [this] { CloseAndRun(given.onClosed); });
        auto& souvenirs = Records<SouvenirRow>("Popup/Souvenirs");
        souvenirs.OnTap("Buy_Button", [](auto* souvenir) { bought.push_back(souvenir->id); });
        souvenirs.Show(given.souvenirs);
    }
};

std::string TemplateOfTheGuide() {
    const std::string guide = Files::ReadText(Folders::Get().content.parent_path() / "CONTRIBUTING.md").value();
    std::smatch lines;
    if (!std::regex_search(guide, lines, std::regex("\n(    Popup_Souvenirs\n(    .+\n)+)"))) return "";
    const std::string text = std::regex_replace(lines.str(1), std::regex("(^|\n)    "), "$1");
    return std::regex_replace(text, std::regex("key=SouvenirPopupState_(\\w+)"), "\"$1\"");
}

class SouvenirPopupTest : public SeasonedTest {
protected:
    SouvenirPopupTest() {
        Enter(Game::PLAY_STATE);
        auto popup = std::make_unique<SouvenirPopupState>();
        PopupTable::Instance().Put(SouvenirPopupState::kId, std::move(popup));
        Resources::Provide("Prefabs/ModelessPopupUIs/" + Popup().PrefabName(),
                           Template::Parse(TemplateOfTheGuide(), "Popup_Souvenirs"));
    }

    static SouvenirPopupState& Popup() { return Game::Popup<SouvenirPopupState>(); }
    static bool IsSeen(std::string_view path) { return GameUI::uiCommonUI()->Get(path).ActiveInHierarchy(); }
};

TEST_F(SouvenirPopupTest, SellsFromAListAndForgetsItsOpenerAlsoWhenThatOpensItAnew) {
    const auto openEmpty = [] { Game::Push<SouvenirPopupState>({}); };
    const Souvenir shell{1, "A shell", 1200}, crown{2, "A paper crown", 30};
    Game::Push<SouvenirPopupState>({{&shell, &crown}, openEmpty});
    RunFor(0.5);
    EXPECT_THAT(ScreenTexts(), IsSupersetOf({"Title", "A shell", "x1,200", "A paper crown", "x30"}));
    Tap("1/Buy_Button");
    EXPECT_THAT(bought, ElementsAre(2));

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
