#include "account/profile/UIModalChangePlayerName.h"
#include "account/AccountEvents.h"
#include "account/profile/ProfileContent.h"
#include "core/ChangeEvents.h"
#include "items/ItemEvents.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

static const ProfileContent content(PlayerProfileModal::PlayerName, "Client/Account/UIModalChangePlayerName.qml");

constexpr int shortest = 3, longest = 12;

QString UIModalChangePlayerName::ErrorOf(const QString &name) {
    if (name.size() < shortest || name.size() > longest) return Texts::UserChangeNameDescription();
    return name == Game::m_User->Name ? Texts::ChangeNameErrorMessageDifferent() : QString();
}

QString UIModalChangePlayerName::NewName() const { return _toSetName->text().trimmed(); } // keyboards add a space

void UIModalChangePlayerName::Awake() {
    _toSetName->setMaximumLength(longest);
    connect(_toSetName, &InputField::textChanged, this, &UIModalChangePlayerName::UpdateCharsLeftLabel);
    _action->SetActions([this] { _action->Use(NewName()); },
                        [this] { UINotification::ShowFailure(Texts::Error(), ErrorOf(NewName())); });
}

void UIModalChangePlayerName::OnEnable() {
    const auto showItem = [this] {
        _action->Set("changeName", Texts::ChangePlayerNameUseItemInfo(), Texts::ChangePlayerNameItemMissing());
    };
    KeepFresh(showItem, GameManager::OnRefreshPlayerItems);
    WhileActive(GameManager::UpdateUserName.Subscribe([this](bool isAccepted) {
        if (isAccepted && IsInFront(*this)) GameManager::OpenProfile(PlayerProfileModal::Profile);
    }));
    _toSetName->setText(Game::m_User->Name);
    const auto showName = [this] {
        _currentName->setText(Game::m_User->Name);
        UpdateCharsLeftLabel(); // the player has that name now
    };
    KeepFresh(showName, GameManager::OnRefreshUser);
}

void UIModalChangePlayerName::UpdateCharsLeftLabel() {
    _remainingChars->setText(QString("%1 / %2").arg(_toSetName->text().size()).arg(longest));
    _action->SetDimmed(!ErrorOf(NewName()).isEmpty());
}

#include "moc_UIModalChangePlayerName.cpp"
