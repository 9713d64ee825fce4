/*
 * Lays out the notice panel according to which pages the player can use, and ties its opening and
 * closing to the icons it covers. UpdateState closes the panel, places the usable buttons from
 * left to right while counting them, and sizes the frame by that count. PopupOn wraps the base
 * version to switch the new mark and the attendance icon along with the panel.
 */
#include "lobby/icons/NoticeSideIcon.h"

#include "engine/io/Settings.h"
#include "features/events/CinnabarWebEvent.h"
#include "features/events/CinnabarWebEventIcon.h"
#include "features/guides/screens/HelpPopupState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/icons/LinkSideIcons.h"
#include "net/QFServerManager.h"
#include "platform/CinnabarManager.h"
#include "platform/QFWebView.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/widgets/BTSprite.h"

namespace gh {
namespace {

// By the number of buttons before it, or in it.
constexpr float kNoticeButtonX[] = {-182, -57, 68, 193};
// Indexed by the final count, which UpdateState brings to between 2 and 4. Two buttons give a
// width of 294, four give 586.
constexpr float kNoticeFrameWidth[] = {0, 248, 294, 440, 586};
constexpr Vector3 kNoticeFramePlace[] = {{0, 0, 0}, {-180, 0, 1}, {-120, 0, 1}, {-60, 0, 1}, {0, 0, 1}};

void OnButtonNotice() {
    CinnabarManager::IsNoticeBadge = false;
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::Notification, 0);
    CinnabarManager::OnForcedShowNotice();
}

void OnButtonHelp() {
    HelpPopupState::OnOpen(HelpMenu::All);
}

void OnButtonCafe(const POINTER_INFO& pointer) {
    CafeSideIcon::OpenFanPage(pointer);
}

// The result goes into both the settings key and the default page, so the two stay in step: JPN
// gives social-page-japan, and a language without a case of its own gives global.
std::string_view SocialRegion() {
    const std::string& language = UserDataManager::CommonData().currentLanguage();
    return language == "KOR" ? "korea" : language == "JPN" ? "japan" : language == "ZHO" ? "china" : "global";
}

void OnButtonFaceBook() {
    QFWebView::Instance().OpenWithURLString(Settings::Get(
        Format("social-page-{0}", SocialRegion()), Format("https://social.glimmerhold.example/{0}", SocialRegion())));
    VillageSideIconManager::Instance().HideAllSideIconPopup();
}

}  // namespace

bool NoticeSideIcon::IsbUseableCafe() {
    return CafeSideIcon::IsbUseable();
}

// Governs two buttons: the forum itself and the one at Popup/03FaceBook.
bool NoticeSideIcon::IsUseableForum() {
    return !QFServerManager::IsChinaUser() && !QFServerManager::IsInReview();
}

void NoticeSideIcon::UpdateState() {
    // Must precede the base UpdateState, which ends in ForcedHide. That clears the open flag
    // without PopupOn, and a later close would then return early and leave the attendance icon
    // hidden.
    HidePopup();  // What the open panel has hidden comes back.
    SideIconPopup::UpdateState();
    SetType(IconType::Notice);
    int count = 0;
    PlaceButton("Popup/01notice", count++, OnButtonNotice);
    PlaceButton("Popup/02Guide", count++, OnButtonHelp);
    // True adds 1, which keeps a place for the page. When the forum is usable, one of the two
    // pages is always shown, so the next button gets place 3, at x 193. With the cafe alone the
    // count ends at 3 and the frame is 440 wide.
    count += ShowPlayersPage();
    SetActive("Popup/03FaceBook", IsUseableForum());
    if (IsUseableForum()) PlaceButton("Popup/03FaceBook", count++, OnButtonFaceBook);
    auto& frame = Get<Sprite>("Popup/Frame");
    frame.SetSize(kNoticeFrameWidth[count], frame.height);
    frame.Object().localPosition = kNoticeFramePlace[count];
    UpdateNoticeNewIcon(false);
}

// The place indexes kNoticeButtonX directly, so it must lie between 0 and 3.
void NoticeSideIcon::PlaceButton(std::string_view path, int place, Action action) {
    BindTap(path, std::move(action), kChoose);
    Get(path).localPosition = {kNoticeButtonX[place], 0, 0};
}

bool NoticeSideIcon::ShowPlayersPage() {
    // The cafe takes precedence, so at most one of the two pages is visible and one place is
    // enough for both.
    const bool hasCafe = IsbUseableCafe(), hasForum = !hasCafe && IsUseableForum();
    SetActive("Popup/04CafeIcon", hasCafe);
    BindInput("Popup/04CafeIcon", OnButtonCafe);
    SetActive("Popup/05ForumIcon", hasForum);
    BindInput("Popup/05ForumIcon", CinnabarManager::OnButtonForum);
    return hasCafe || hasForum;
}

void NoticeSideIcon::OnTap() {
    SideIconPopup::OnTap();
    // The base tap has already toggled the panel, so this applies only to a tap that opened it
    // while its button was partly out of the list's view.
    if (IsOpen() && IsClipped()) VillageSideIconManager::Instance().MovePositionByType(IconType::Notice, true);
}

// The panel lies where the icons of the attendance and the web events are.
void NoticeSideIcon::PopupOn(bool isOn) {
    // Keeps the side effects below to real changes of state, and must be tested before the base
    // call updates the flag.
    if (isOn == IsOpen()) return;
    UpdateNoticeNewIcon(isOn);
    SideIconPopup::PopupOn(isOn);
    CinnabarWebEventIcon* webEvent = CinnabarWebEvent::EventIcon();
    if (isOn && webEvent && !CinnabarWebEvent::GetEventData(CinnabarWebEvent::kAllPages).empty())
        webEvent->Object().SetActive(false);
    VillageNotificationMarkCenter::Instance().SetAttendanceIconActive(!isOn);
}

void NoticeSideIcon::UpdateNoticeNewIcon(bool isOn) {
    SetActive("Popup/01notice/Notice_New_Icon", isOn && _value > 0);
}

}  // namespace gh
