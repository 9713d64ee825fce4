#include "features/guides/screens/GameGuidePopupState.h"

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Error.h"
#include "engine/scene/Template.h"
#include "engine/text/Format.h"
#include "engine/words/Says.h"
#include "features/guides/GameGuideNoti.h"
#include "features/guides/requests/QFReqGameGuideReward.h"
#include "features/guides/screens/GameGuideUI.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/stages/requests/QFReqStatisticStageInfo.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<GameGuidePopupState> registered("Popup_GameGuide");

constexpr std::string_view kGuides = "01BaseGuide/ScrollList", kHelp = "01BaseGuide/02TextBox/Help_Button";

struct GameGuideBtn : ScreenComponent<> {
    void Show(GameGuideDB::GuidePage* page) { SetText("Text", page->guideTitle); }
};

}  // namespace

// --- Ways in

void GameGuidePopupState::OnOpen(DUNGEON_CATEGORY category) {
    if (!Game::gameGuideDB().GetGuidePageByDungeonCategory(category)) return;
    Game::Popup<GameGuidePopupState>().currentDungeonCategory = category;
    Game::Push<GameGuidePopupState>();
}

void GameGuidePopupState::OnNotiGameGuide(DUNGEON_CATEGORY category) {
    const GameGuideDB& guides = Game::gameGuideDB();
    if (!guides.IsGuideNotiByDungeonCategory(category)) return;
    const int32_t guideCategory = guides.GetGuidePageByDungeonCategory(category)->guideCategory;
    UserDataManager::CurrentUserData()->gameGuideNoti->Save(guideCategory);
    OnOpen(category);
}

void GameGuidePopupState::OnNotiGameGuideReward(GameObject* mark, DUNGEON_CATEGORY category) {
    if (!mark) return;
    mark->SetActive(Game::gameGuideDB().IsGuideRewardByDungeonCategory(category));
    const int32_t crystals = Game::RSC().general->game_guide_reward;
    ObjectPart(mark).SetText("Text", std::to_string(crystals));
    Says::On(*mark, LocalizedText::Get("GameGuidePopupState_ReadingPays") + " " +
                        QFGoodsTypeInstance::GetCountedName(QFGoodsType::Type::CRYSTAL, crystals));
}

// --- The screen

void GameGuidePopupState::Start() {
    bars.emplace();
    knowsTopUnits_ = false;
    BindClick("01BaseGuide/02TextBox/Detail_Button", [this] { StartRoutine(ShowDetails()); });
    BindClick("02InfoGuide/00Button_Back", &GameGuidePopupState::ShowSummary);
    BindClick(kHelp, [this] { OnHelp(); });

    auto& guides = Records<GameGuideBtn>(kGuides);
    guides.OnTap("", [this](GameGuideDB::GuidePage* page) { Choose(page); });
    std::vector<GameGuideDB::GuidePage*> pages;
    for (const auto& page : Game::gameGuideDB().GetGuidePage()) pages.push_back(page.get());
    guides.Show(pages);
    if (pages.empty()) return;
    guides.ScrollTo(&Page());
    ShowSummary();
}

GameGuideDB::GuidePage& GameGuidePopupState::Page() const {
    auto* page = Game::gameGuideDB().GetGuidePageByDungeonCategory(currentDungeonCategory);
    if (!page) throw NullReferenceError("there is no guide to show");
    return *page;
}

void GameGuidePopupState::Choose(GameGuideDB::GuidePage* page) {
    currentDungeonCategory = page->DungeonCategory();
    ShowSummary();
}

void GameGuidePopupState::ShowSummary() {
    ShowSide(/*details=*/false);
    ViewOf("01BaseGuide/Object", "base").Show(Page().basePage);
    Records<GameGuideBtn>(kGuides).Select(&Page());
    SetActive(kHelp, HelpPopupState::Knows(HelpPopupState::MenuIndex{Page().helpMenu}));
    OnNotiGameGuideReward(Find("01BaseGuide/02TextBox/GameGuide_Crystal"), currentDungeonCategory);
}

Routine GameGuidePopupState::ShowDetails() {
    if (Page().isTopUnit && !knowsTopUnits_) {
        const auto reply = QFNetwork::RequestPacket<QFReqStatisticStageInfo>();
        co_await reply->Finished();
        if (!reply->isSucces) co_return;
        knowsTopUnits_ = true;
    }
    ShowSide(/*details=*/true);
    auto& view = ViewOf("02InfoGuide/Object", "info");
    view.Show(Page().infoPage);
    std::vector<const GameGuideDB::GuideListItem*> rows;
    for (const auto& row : Page().infoPage.listItems) rows.push_back(&row);
    view.Records<GameGuideRow>("scrollList").Show(rows);
    if (Page().isReward) QFNetwork::RequestPacket<QFReqGameGuideReward>(Page().guideCategory);
}

void GameGuidePopupState::ShowSide(bool details) {
    SetActive("01BaseGuide", !details);
    SetActive("02InfoGuide", details);
}

// The instance of the chosen guide's template, which hides those of the others.
GameGuideUI& GameGuidePopupState::ViewOf(std::string_view holder, std::string_view side) {
    GameObject& parent = Get(holder);
    const std::string name = Format("{0}_{1}", Page().guideCategory, side);
    for (GameObject* view : parent.Children()) view->SetActive(view->name == name);
    if (auto* view = parent.FindOptional<GameGuideUI>(name)) return *view;

    const auto model = ContentsManager::Load<Template>("Prefabs/GameGuide/" + name);
    if (!model) throw NullReferenceError("the guide has no template " + name);
    GameObject& view = model->Instantiate(&parent);
    view.name = name;
    return view.GetOrAddComponent<GameGuideUI>();
}

void GameGuidePopupState::OnHelp() const {
    HelpPopupState::OnOpen(HelpPopupState::MenuIndex{Page().helpMenu}, /*isShortcut=*/true);
}

}  // namespace gh
