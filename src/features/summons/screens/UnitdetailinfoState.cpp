#include "features/summons/screens/UnitdetailinfoState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/base/Time.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Input.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/events/screens/OneYearAnniversaryEventPremiumPopupState.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "features/summons/HeroLines.h"
#include "features/summons/OneMoreOffer.h"
#include "features/summons/SummonBackdrop.h"
#include "features/summons/SummonPointGauge.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "features/summons/screens/ContinualGachaResultPopupState.h"
#include "ui/AlignCenterObjects.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

using enum CHAR_ANI_STATE;

const PopupClass<UnitdetailinfoState> registered("Popup_UnitDetailInfo", kFullScreen);

constexpr std::string_view kBackground = "HeroInfoUI/00Background/Background", kStage = "HeroInfoUI/10UnitActor",
                           kBalloon = "HeroInfoUI/12HeroSpeak",
                           kHelpButton = "HeroInfoUI/05BasicInfoText/00Title/Button_Help";
constexpr float kWaitForWords = 0.5f, kWaitForGuide = 1;
constexpr float kCostSize = 28;
constexpr float boxHeight = 56;  // Of the balloon, without its words.

void Restart(const ScreenPart& screen, std::string_view effect) {
    auto* particles = screen.Find<ParticleSystem>(effect);
    if (!particles) return;
    particles->Object().SetActive(true);
    particles->Stop();
    particles->Play();
}

// The screen beneath lists one hero more by now, and goes back to where the player was in the list.
void ReturnToHeroList() {
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    const UnitScrollList* list = hall.IsOpen() ? hall.UnitList() : nullptr;
    if (list && list->PrevScrollPosition > 0) {
        hall.isNeedReturnScrollPosition = true;
    } else if (Game::IsStackedSubGameState(PartySelectUIPopupState::kId)) {
        Game::Popup<PartySelectUIPopupState>().SetNeedRefreshUnitList();
    }
}

// The first day's gift of the anniversary is a hero, and leads to the reward.
void GoOnWithAnniversary() {
    auto& event = Game::Popup<OneYearAnniversaryEventPremiumPopupState>();
    if (event.IsOpen() && event.bUnitSummon_Day1) event.Tutorial_OpenGetRewardPopup_1Day();
}

}  // namespace

// --- Opening and closing

UnitdetailinfoState::UnitdetailinfoState() {
    bars = {.goods = false, .frame = true};
}

void UnitdetailinfoState::InitTextTable() {
    HeroLines::Instance().Load(LocalizedText::GetLanguageCode());
}

void UnitdetailinfoState::OpenPopup(HeroPresentation hero) {
    auto& display = Game::Popup<UnitdetailinfoState>();
    if (!display.IsOpen()) {
        Game::Push<UnitdetailinfoState>(std::move(hero));
    } else {
        display.given = std::move(hero);
        display.ShowHero();
    }
}

void UnitdetailinfoState::LoadTexture() {
    SummonBackdrop::Load(*this, kBackground);
}

void UnitdetailinfoState::UnLoadTexture() {
    SummonBackdrop::Unload(*this, kBackground);
}

void UnitdetailinfoState::Start() {
    display_.Bind(*RootObj());
    BindTap("00Close_Button", &UnitdetailinfoState::OnCloseButton);
    BindTap("00Next_Button", &UnitdetailinfoState::OnCloseButton);
    BindTap("Skip/SkipButton", &UnitdetailinfoState::OnSkipButton);
    BindTap(std::string(kStage) + "/Touch", &UnitdetailinfoState::OnNextHeroInfoAnimation);
    BindClick("Button_Discuss/Button", [this] { UnitReviewExtendPopupState::OnOpen(given.unit); });
    HelpPopupState::SetHelpBtn(Find("HeroInfoUI/05BasicInfoText"), "00Title/Button_Help/HelpButton",
                               HelpPopupState::MenuIndex::Hero_Trance, "00Title");
    ShowHero();
}

void UnitdetailinfoState::End() {
    display_.Release();
    ClassUpUIPopupState::oneMore.ticketFragmentID = ClassUpUIPopupState::oneMore.itemID = 0;
    ReturnToHeroList();
}

void UnitdetailinfoState::OnCloseButton() {
    if (bWaitBless) return;
    CloseAndRun([next = given.next, sequence = given.sequence] {
        if (sequence && sequence->IsSeries() && sequence->IsCompleted()) {
            ContinualGachaResultPopupState::OpenPopup(sequence->NewItemList());
            if (QFChatUI* chat = QFChatUI::Instance()) chat->TriggerNotifyCoroutine(QFChatUI::GotType::Ticket);
        } else if (sequence) {
            sequence->NextAction();
        }
        if (next) next();
        GoOnWithAnniversary();
    });
}

// A tap beside the controls closes it too.
void UnitdetailinfoState::InputListener() {
    if (Input::PrimaryWentDown()) m_wasPressed = !Game::DidAnyHitUI();
    if (!Input::PrimaryWentUp() || !std::exchange(m_wasPressed, false)) return;
    if (!Game::DidAnyHitUI() && Time::ExactRealtime() >= closableFrom_) OnCloseButton();
}

// --- Showing the hero

void UnitdetailinfoState::ShowHero() {
    const QFUnitInstance& hero = *given.unit;
    m_wasPressed = bWaitBless = false;
    closableFrom_ = Time::ExactRealtime() + given.preventClosing;

    display_.Show(given.unit, given.changedValues);
    SetText("HeroInfoUI/01Title/Text/Text_Name", hero.GetName());
    SetText("HeroInfoUI/01Title/Text/Text_Plus", Format("+{0}", hero.powerup_lv));
    SetActive("HeroInfoUI/01Title/Text/Text_Plus", hero.powerup_lv > 0);
    Get<AlignCenterObjects>("HeroInfoUI/01Title/Text").UpdatePosition(AlignCenterObjects::HideType::Self);
    SetActive(kHelpButton, hero.Bless_Cnt() > 0);
    ShowSummonPointGauge(*this, given.unitMazePoint, given.addUnitMazePoint);
    ShowParticle();
    ShowMixMax();
    ShowTranscendence();
    ShowSeries();
    ShowOneMore();

    unitScriptIndex = 0;
    SetActive(kBalloon, false);
    model_.Show(hero.ImgId(), ActorSetting::UI_SIMPLE, Get(kStage), 0, hero.Bless_Cnt() > 0);
    OnNextHeroInfoAnimation();
    if (given.showParticle) MakeEntrance();
}

void UnitdetailinfoState::ShowParticle() const {
    const Unit::PurposeType purpose = given.unit->Purpose();
    SetActive("01EvolutionAni/02ParticleEff", given.showParticle);
    SetActive("01EvolutionAni/02ParticleEff/Hero_summon_complete_legend", false);
    SetActive("01EvolutionAni/02ParticleEff/Hero_summon_complete_mythology", false);
    if (!given.showParticle) return;
    Restart(*this, "01EvolutionAni/02ParticleEff/Particle_ground_glow");
    if (purpose == Unit::PurposeType::HERO_LEGEND)
        Restart(*this, "01EvolutionAni/02ParticleEff/Hero_summon_complete_legend");
    if (purpose == Unit::PurposeType::HERO_GOD)
        Restart(*this, "01EvolutionAni/02ParticleEff/Hero_summon_complete_mythology");
}

void UnitdetailinfoState::MakeEntrance() const {
    model_.Play({CHAR_ANI_SELECT_LOOP, CHAR_ANI_SELECT_DOWN, given.isTranscend ? CHAR_ANI_CHEER : CHAR_ANI_IDLE});
}

void UnitdetailinfoState::ShowMixMax() const {
    SetActive("Result_max", given.bMaterialIsEvolutionMonster);
    if (!given.bMaterialIsEvolutionMonster) return;
    auto& banner = Get<Animation>("Result_max");
    banner.Play("04HiperDevil_Result_Max");
    banner.PlayQueued("04HiperDevil_Result_MaxLoop");
}

// What it has gained, in up to three lines.
void UnitdetailinfoState::ShowTranscendence() const {
    std::string words;
    const auto add = [&](std::string_view gain, std::string_view key) {
        const auto found = given.changedValues.find(gain);
        if (found == given.changedValues.end()) return;
        words += (words.empty() ? "" : "\n") + LocalizedText::Get(key, static_cast<int32_t>(found->second));
    };
    if (given.isTranscend) {
        add("lv", "QFTranscendResultPanel_LevelAdd");
        add("bless", "QFTranscendResultPanel_BlessAdd");
        add("bless_active", "QFTranscendResultPanel_StatAdd");
    }
    SetActive("03Transcend", !words.empty());
    if (words.empty()) return;
    SetText("03Transcend/Text", words);
    auto& banner = Get<Animation>("03Transcend");
    banner.Play("Transcend_Succes_Text");
    banner.PlayQueued("Transcend_Succes_Text_Loop");
}

void UnitdetailinfoState::ShowSeries() const {
    const GainSequence* series = given.sequence && given.sequence->IsSeries() ? given.sequence : nullptr;
    const bool isLast = !series || series->IsCompleted();
    SetActive("00Close_Button", isLast);
    SetActive("00Next_Button", !isLast);
    SetActive("Skip", series != nullptr && !isLast);
    SetActive("HeroInfoUI/Gacha_Number_Left", series != nullptr);
    if (series)
        SetTextById("HeroInfoUI/Gacha_Number_Left", "UnitdetailinfoState_ContinueGacha",
                    series->MaxCount() - series->Count(), series->MaxCount());
}

// --- What it does and says

void UnitdetailinfoState::OnNextHeroInfoAnimation() {
    model_.PlayNext();
    if (given.isTranscend || given.isMixed) return;
    GameUI::DelayedAction(
        [this, speaker = given.unit] {
            if (speaker == given.unit) ShowUnitScript();
        },
        kWaitForWords);
}

void UnitdetailinfoState::ShowUnitScript() {
    const std::string_view words = HeroLines::Instance().Of(given.unit->Row().img_id, unitScriptIndex++);
    SetActive(kBalloon, !words.empty());
    if (words.empty()) return;
    const ObjectPart balloon(Get(kBalloon));
    balloon.SetText("Text", words);
    const auto& text = balloon.Get<SpriteText>("Text");
    balloon.Get<Sprite>("Box").height = boxHeight + text.BaseLineHeight() * static_cast<float>(text.DisplayLineCount());
    balloon.Get<Animation>("").Play();
}

void UnitdetailinfoState::SetBlessUnitGuideWait() {
    bWaitBless = true;
    GameUI::DelayedAction(
        [this, blessed = given.unit] {
            if (blessed != given.unit) return;
            bWaitBless = false;
            GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "UnitdetailinfoState_BlessGuide", "Common_No",
                                                        "Common_Yes",
                                                        [] { HelpPopupState::OnOpen(HelpMenu::Hero_Trance); });
        },
        kWaitForGuide);
}

// --- The rest of the series

void UnitdetailinfoState::OnSkipButton() {
    if (bWaitBless) return;
    CloseAndRun([sequence = given.sequence] {
        AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::SUMMON_UNIT, sequence->Count());
        ContinualGachaResultPopupState::OpenPopup(sequence->NewItemList());
        if (QFChatUI* chat = QFChatUI::Instance()) chat->TriggerNotifyCoroutine(QFChatUI::GotType::Ticket);
        sequence->CheckGuildMission();
    });
}

// --- One more

void UnitdetailinfoState::ShowOneMore() const {
    const bool isSeries = given.sequence && given.sequence->IsSeries();
    std::optional<OneMoreOffer> offer;
    if (given.good && !isSeries) offer = OneMoreOffer::OfShop(*given.good);
    if (given.isByTicket) offer = OneMoreOffer::OfTicket();
    SetActive("Button_SummonMore", offer.has_value());
    if (!offer) return;

    const ObjectPart more(Get("Button_SummonMore"));
    more.Get<CurrencyText>("Button_Ok/Currency").SetCost(offer->goods, offer->price, offer->rscId, kCostSize);
    auto& owned = more.Get<CurrencyText>("Owned/Amount");
    offer->rscId == 0 ? owned.SetOwned(offer->goods) : owned.SetOwned(offer->goods, offer->owned, offer->rscId);
    SummonLimit::Show(more, "Text_Limit_vorad", offer->limit, offer->limitedId);
    more.CloseFor("Button_Ok", LocalizedText::Get(offer->reasonAgainst));
    more.BindTap("Button_Ok", offer->summon);
}

}  // namespace gh
