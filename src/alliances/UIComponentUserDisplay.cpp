#include "alliances/UIComponentUserDisplay.h"
#include "account/AccountDoors.h"
#include "alliances/AllianceMember.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"

UserDisplayData UserDisplayData::Heading(const QString &title, const QString &actionText,
                                         std::function<void()> action) {
    UserDisplayData data;
    data.Title = title;
    data.ActionText = actionText;
    data.Action = std::move(action);
    return data;
}

UserDisplayData UserDisplayData::Player(const AllianceMember &member, std::int64_t place, std::int64_t points) {
    UserDisplayData data = Group(place, member.AllianceAcronym, member.Name, points, member.CountryCode);
    data.IsHighlighted = Game::m_User && member.UserId == Game::m_User->Id;
    data.Face = FaceOf(member);
    data.OnTap = [member] { OpenPlayer(member); };
    return data;
}

QString UserDisplayData::FaceOf(const AllianceMember &member) {
    return member.AvatarId > 0 ? User::AvatarSprite(member.Side, member.AvatarId) : QString();
}

void UserDisplayData::OpenPlayer(const AllianceMember &member) {
    AccountDoors::OpenUserMenu({.AvatarId = member.AvatarId,
                                .UserId = member.UserId,
                                .UserName = member.Name,
                                .PlayerSide = member.Side,
                                .AllianceId = member.AllianceId,
                                .AllianceAcronym = member.AllianceAcronym,
                                .AllianceName = member.AllianceName,
                                .AllianceStatus = member.AllianceStatus,
                                .TextToCopy = {},
                                .CountryCode = member.CountryCode});
}

UserDisplayData UserDisplayData::Player(const AllianceMember &member, std::int64_t place) {
    return Player(member, place, member.Value);
}

UserDisplayData UserDisplayData::Group(std::int64_t place, const QString &acronym, const QString &name,
                                       std::int64_t points, const QString &flag) {
    UserDisplayData data;
    data.Rank = place > 0 ? Utils::FormatNumber(place) : "-";
    data.Name = WithAcronym(acronym, name);
    data.Points = Utils::FormatNumber(points);
    data.Flag = flag;
    return data;
}

QString UserDisplayData::FormatLastSeen(int days) {
    if (days >= 2) return Label::Marked(ScriptLocalization::LastSeenOnline(), {{"{DAYS}", QString::number(days), "b"}});
    const QString today = ScriptLocalization::LastSeeonOnlineToday();
    const qsizetype value = std::max(today.indexOf(':'), today.indexOf(QChar(0xFF1A))) + 1; // or a full-width colon
    return Label::Marked(today.left(value) + "<b>" + today.mid(value) + "</b>");
}

void UIComponentUserDisplay::Set(const UserDisplayData &data) {
    const bool isHeading = !data.Title.isEmpty();
    _header->setVisible(isHeading);
    _member->setVisible(!isHeading);
    if (isHeading) return _header->Set(data.Title, data.ActionText, data.Action);

    _door->setVisible(data.OnTap && !data.IsRemoved);
    _door->SetButtonActions(data.OnTap);
    _rank->setText(data.Rank);
    _name->setText(data.Name);
    _points->setText(data.Points);
    _flag->setSprite(data.Flag);
    _face->setSprite(data.Face);
    _lastSeen->setText(data.Note);
    _lastSeen->setTone(data.NoteTone);
    _activeIndicator->setVisible(data.IsOnline);
    _backgroundMyPlayer->setVisible(data.IsHighlighted);
    _overlay->setVisible(data.IsRemoved);

    _actionButton->setVisible(data.Action && !data.IsRemoved);
    _actionButton->setText(data.ActionText);
    _actionButton->SetButtonActions(data.Action);

    _toggle->setVisible(data.Registration.has_value());
    if (!data.Registration) return _toggle->SetButtonActions({});
    const bool isOn = data.Registration->IsOn;
    _toggle->setIsOn(isOn);
    _toggle->setEnabled(data.Registration->IsEnabled);
    _toggle->SetButtonActions([toggle = _toggle, isOn, onTap = data.Registration->OnTap] {
        toggle->setIsOn(isOn);
        if (onTap) onTap(!isOn);
    });
}

#include "moc_UIComponentUserDisplay.cpp"
