#include "features/jewels/screens/JewelMixPage.h"

#include "app/Game.h"
#include "core/UtilColor.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "player/GoodsRows.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

constexpr Color kNothing = Color::FromBytes(206, 184, 162);

bool IsGrown(const QFJewelInstance& jewel) {
    return jewel.powerup_lv >= GeneralData::jewel_powerup_lv_max && RowOf(jewel).Color() != Jewel::JEWEL_COLOR::RAINBOW;
}

}  // namespace

void JewelMixPage::Show() {
    HelpPopupState::SetHelpBtn(popup_.RootObj(), "JewelUI/HelpButton", kind_.help);
}

// --- What can be chosen

bool JewelMixPage::IsTarget(const QFJewelInstance& jewel) const {
    return IsGrown(jewel);
}

bool JewelMixPage::IsMaterial(const QFJewelInstance& jewel) const {
    return IsGrown(jewel) && !jewel.IsExistExtraOption() && !jewel.IsLegend();
}

// --- What it would bring

void JewelMixPage::Update() {
    const bool hasMaterials = !popup_.MaterialJewels().empty();
    if (!Target() || hasMaterials) m_currentState = ALCHEMY_STATE::READY;
    if (m_currentState == ALCHEMY_STATE::READY) popup_.PlayEffect({});
    popup_.SetActive("JewelUI/01Left/03Target", m_currentState == ALCHEMY_STATE::SUCCESS);
    ShowWork(kind_.goods, Target() ? Price() : 0, WhyNot());
    if (!Target())
        AskForTarget();
    else if (hasMaterials)
        ShowChange(Gained().empty() ? LocalizedText::Get(kind_.noneKey) : Gained(), "?");
    else
        ShowResult(ResultText());
}

std::string JewelMixPage::ResultText() const {
    const bool hasFailed = m_currentState == ALCHEMY_STATE::FAIL;
    if (!hasFailed && !Gained().empty()) return GainedColor() + Gained();
    return Util::GetColorTag(kNothing) + LocalizedText::Get(hasFailed ? FailureKey() : kind_.noneKey);
}

std::string JewelMixPage::WhyNot() const {
    if (!Target()) return LocalizedText::Get(kind_.words.targetKey);
    if (popup_.MissingMaterials() == 0) return "";
    return LocalizedText::Get("JewelManagementPopupState_NoEnoughJewelForCombineAlchmy", Target()->powerup_lv,
                              popup_.MissingMaterials());
}

int32_t JewelMixPage::Price() const {
    return (*Game::RSC().general).*kind_.price;
}

// --- Doing it

void JewelMixPage::OnWork() {
    if (!CanPay(Price())) return;
    if (Gained().empty()) return StartMix();
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Warning", kind_.askKey, "Common_Cancel", "Common_Confirm",
                                                GameUI::Final([popup = Ref(popup_.RootObj()), this] {
                                                    if (popup) StartMix();
                                                }));
}

void JewelMixPage::StartMix() const {
    popup_.Work([this] { return Send(Target()->id, popup_.MaterialIds()); });
}

void JewelMixPage::PlayMixed(ALCHEMY_STATE result) {
    if (!Target()) return;
    popup_.PlayResult("JewelCombine_Success", Format("{0}_1", kind_.effect), [this, result] {
        const bool isSuccess = result == ALCHEMY_STATE::SUCCESS;
        m_currentState = result;
        Update();
        popup_.PlayEffect(Format(isSuccess ? "{0}_complete" : "{0}_failure", kind_.effect));
        if (!isSuccess) QFSound::PlaySE("request09");
        PlayOnSheet();
        OnResult();
    });
}

}  // namespace gh
