#include "account/profile/UIPlayerHeader.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/notices/Clipboard.h"

void UIPlayerHeader::Awake() {
    const auto copyOnTap = [this](Button &button, const char *metric) {
        button.SetButtonActions([this, metric] {
            RequestManager::LogMetric(metric);
            StringExtensions::CopyToClipboard(_name->text(), ScriptLocalization::PlayerNameCopiedConfirmationText());
        });
    };
    copyOnTap(*_nameButton, "_copyNameOnNameTap");
    copyOnTap(*_copyButton, "_copyNameOnButton");
}

void UIPlayerHeader::Set(const PlayerProfile &profile) {
    _name->setText(profile.Name);
    _avatar->setSprite(User::AvatarSprite(profile.PlayerSide, static_cast<int>(profile.Avatar)));
    const bool isNorthern = profile.PlayerSide == PlayerSide::North;
    _city->setSprite(isNorthern ? "header_castle_north" : "header_castle_south");
    _sideFlag->setSprite(isNorthern ? "wavy_union_flag" : "wavy_confederate_flag");
    _countryFlag->setSprite(FlagOf(profile.PlayerCountryCode));
}

#include "moc_UIPlayerHeader.cpp"
