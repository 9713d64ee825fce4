#pragma once

#include <memory>

#include "lobby/icons/ISideIcon.h"

namespace gh {

struct WebEventData;

// The village's icon of a web event. It counts down to its beginning and then to its end, and opens its page.
class CinnabarWebEventIcon : public ISideIcon {
public:
    static std::shared_ptr<WebEventData> web_event();  // The first that has the icon, as last heard; or none.
    static void AskForNews();                          // Then the badge says whether that one has any.

    void SetBadge(bool isNew) const { SetActive("New_Icon", isNew); }

    void OnAdded() override;
    void UpdateByTimer() override;

protected:
    void OnTap() override;
};

}  // namespace gh
