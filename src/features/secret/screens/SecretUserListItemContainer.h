#pragma once

#include <memory>
#include <string>

#include "ui/ScreenPart.h"

namespace gh {

class SecretDungeonUserInfo;

// A participant of a secret dungeon, with the share of the damage. In an event a button changes between the score and
// the server.
class SecretUserListItemContainer : public ScreenComponent<> {
public:
    using Participant = std::shared_ptr<SecretDungeonUserInfo>;
    enum class InfoState { Percentage, Points, Server };

    void Show(const Participant& participant);  // None for an empty row.
    void Clear() { m_data = nullptr; }
    void ShowPhoto() const;  // Profiles arrive later.

private:
    void UpdateInfoText() const;
    std::string FigureFor(InfoState state) const;
    void OnInfoChangeButton();

    Participant m_data;
    InfoState infoState = InfoState::Percentage;
};

}  // namespace gh
