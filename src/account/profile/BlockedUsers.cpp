#include "account/profile/BlockedUsers.h"
#include "localization/ScriptLocalization.h"
#include "messaging/mail/MailCommands.h"
#include "state/PlayerNames.h"
#include "ui/controls/Button.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;

void GameManager::AskToBlock(Button *button, const QString &allianceAcronym, const QString &userName, int userId) {
    const QString name = WithAcronym(allianceAcronym, userName);
    const auto block = [=, button = QPointer(button)] {
        Ask(button, button, BlockUser(userId, userName, allianceAcronym), [name](Node) {
            UINotification::Show(Texts::BlockedUserNotificationTitle(),
                                 Texts::BlockedUserNotificationMessage().replace("{PLAYER_NAME}", name), "banned");
        });
    };
    UIWindowGeneralPopup::Confirm(Texts::BlockUser(), Texts::BlockUserMessagePopUp().replace("{PLAYER_NAME}", name),
                                  block);
}

void GameManager::AskToUnblock(Button *button, int userId) {
    const auto unblock = [=, button = QPointer(button)] { Ask(button, button, UnblockUser(userId)); };
    UIWindowGeneralPopup::Confirm(Texts::UnblockUserPopUpTitle(), Texts::UnblockUserPopUpMessage(), unblock);
}
