#pragma once

namespace gh {

class StandInPhone;

// Each teaches the stand-in phone the calls of one Java class.
namespace PhoneModules {

// Activity.cpp
void AddActivity(StandInPhone& phone);
void AddKeyboard(StandInPhone& phone);
void AddWebView(StandInPhone& phone);

// AccountPlatform.cpp
void AddAccountPlatform(StandInPhone& phone);

// Services.cpp
void AddActiveUser(StandInPhone& phone);
void AddPush(StandInPhone& phone);
void AddPromotions(StandInPhone& phone);
void AddOfferwall(StandInPhone& phone);
void AddGameService(StandInPhone& phone);

}  // namespace PhoneModules
}  // namespace gh
