#include "ui/notices/UIComponentNotification.h"
#include "localization/Format.h"
#include "state/Game.h"
#include "state/User.h"

void UIComponentNotification::Set(Content content) {
    content_ = std::move(content);
    content_.unseen = nullptr; // the waiting one keeps it until the player has seen this
    emit contentChanged();
    // A prize takes the place of other news at once, and a tap may still be meant for these.
    OnMoved();
    _door->OnMoved();
}

// Speed-ups come as a number of seconds, after "2 x" where there are several.
static QString RewardText(const QString &icon, const QString &text) {
    if (!icon.contains("speedup_l")) return text;
    const qsizetype number = text.indexOf('x') + 1;
    bool isNumber = false;
    const int seconds = text.mid(number).trimmed().toInt(&isNumber);
    return isNumber ? text.left(number) + Utils::FormatTimeFriendlyShort(seconds) : text;
}

QVariantList UIComponentNotification::RowsOf(const Rewards &rewards) {
    QVariantList rows;
    for (const auto &[icon, text] : rewards) rows.append(QVariantMap{{"icon", icon}, {"text", RewardText(icon, text)}});
    return rows;
}

QString UIComponentNotification::Sprite() const {
    if (content_.iconName == "_empty") return {};
    if (content_.iconName != "advisor_circle") return content_.iconName;
    const PlayerSide side = Game::m_User ? Game::m_User->GetPlayerSide() : PlayerSide::South;
    return QString("%1_advisor_circle").arg(static_cast<int>(side));
}

#include "moc_UIComponentNotification.cpp"
