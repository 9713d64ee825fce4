#include <vector>

#include "app/Game.h"
#include "app/PopupTable.h"
#include "engine/assets/Resources.h"
#include "engine/scene/Template.h"
#include "lobby/GameUIResourceBar.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/CurrencyText.h"

// The popup of CONTRIBUTING.md, as it is written there.
namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsSupersetOf;

struct Souvenir {
    int32_t id;
    std::string name;
    int32_t price;
};

struct SouvenirsOpening {
    std::vector<Souvenir> souvenirs;
    std::function<void()> onClosed;
};

struct SouvenirRow : ScreenComponent<> {
    void Show(const Souvenir& souvenir) {
        SetText("Text_Name", souvenir.name);
        Get<CurrencyText>("Buy_Button/Cost").SetCost(QFGoodsType::Type::CRYSTAL, souvenir.price);
    }
};

std::vector<int32_t> bought;

class SouvenirPopupState : public PopupWith<SouvenirsOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::BELEGEND_HELP_POPUP_STATE;

    void Start() override {
        PopupState::Start();
        BindClick("Popup/Close_Button", [this] { CloseAndRun(given.onClosed); });
        auto& souvenirs = Records<SouvenirRow>("Popup/Souvenirs");
        souvenirs.OnTap("Buy_Button", [](const Souvenir& souvenir) { bought.push_back(souvenir.id); });
        souvenirs.Show(given.souvenirs);
    }
};

constexpr const char* kTemplate = R"(
Popup_Souvenirs
  Popup                   .dialog
    Text_Title            .title "Souvenirs"
    Close_Button          .close
    Souvenirs             .records w=800 h=480
      Row                 .listrow wide
        Text_Name         .line .left
        Buy_Button        .primary 180x60
          Cost            .cost
      Empty               .empty "Sold out")";

class SouvenirPopupTest : public SeasonedTest {
protected:
    SouvenirPopupTest() {
        Enter(Game::PLAY_STATE);
        bought.clear();
        auto popup = std::make_unique<SouvenirPopupState>();
        PopupTable::Instance().Put(SouvenirPopupState::kId, std::move(popup));
        Resources::Provide("Prefabs/ModelessPopupUIs/" + Popup().PrefabName(),
                           Template::Parse(kTemplate, "Popup_Souvenirs"));
    }

    static SouvenirPopupState& Popup() { return Game::Popup<SouvenirPopupState>(); }
    static bool IsSeen(std::string_view path) { return GameUI::uiCommonUI()->Get(path).ActiveInHierarchy(); }
};

TEST_F(SouvenirPopupTest, SellsFromAListAndForgetsItsOpenerAlsoWhenThatOpensItAnew) {
    const auto openEmpty = [] { Game::Push<SouvenirPopupState>({}); };
    Game::Push<SouvenirPopupState>({{{1, "A shell", 1200}, {2, "A paper crown", 30}}, openEmpty});
    RunFor(0.5);
    EXPECT_THAT(ScreenTexts(), IsSupersetOf({"Souvenirs", "A shell", "x1,200", "A paper crown", "x30"}));
    Tap("1/Buy_Button");
    EXPECT_THAT(bought, ElementsAre(2));

    Tap("Popup/Close_Button");
    RunFor(0.5);
    EXPECT_THAT(ScreenTexts(), testing::Contains("Sold out"));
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
