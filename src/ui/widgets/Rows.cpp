#include "ui/widgets/Rows.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include <QDateTime>
#include <QLocale>

void UIComponentListHeader::Set(const QString &text, const QString &icon) {
    _title->setText(text);
    _icon->setSprite(icon);
    _icon->setVisible(!icon.isEmpty());
    _button->setVisible(false);
}

void UIComponentListHeader::Set(const QString &text, const QString &buttonText, std::function<void()> action) {
    Set(text);
    _button->setText(buttonText);
    _button->setVisible(static_cast<bool>(action));
    _button->SetButtonActions(std::move(action));
}

void BonusItem::SetupForPercentage(const QString &name, int value, int upgrade) {
    Show(name, QString::number(value) + "%", upgrade > 0 ? "+" + Utils::FormatNumber(upgrade) + "%" : QString());
}

void BonusItem::Setup(const QString &name, int value, int upgrade) {
    Show(name, Utils::FormatNumber(value), upgrade > 0 ? "+" + Utils::FormatNumber(upgrade) : QString());
}

void BonusItem::Setup(const QString &name, const QString &upgrade) { Show(name, {}, upgrade); }

void BonusItem::Show(const QString &name, const QString &value, const QString &upgrade) {
    bonusNameLabel->setText(name);
    bonusValueLabel->setText(value);
    bonusValueLabel->setVisible(!value.isEmpty());
    upgradeValueLabel->setText(upgrade);
    upgradeValueLabel->setVisible(!upgrade.isEmpty());
    upgradeArrow->setVisible(!upgrade.isEmpty());
}

void UIComponentUtcTime::OnEnable() {
    timer_ = FrameLoop::Ticker(1, [this] { _utcTime->setText(Describe(Game::ServerNow())); });
}

QString UIComponentUtcTime::Describe(DateTime time) {
    const QDateTime inUtc = QDateTime::fromSecsSinceEpoch(Utils::ToUnixTime(time), Qt::UTC);
    const QLocale culture(Localization::CurrentLanguage().code);
    const QString day = Utils::IsGreaterFirst(culture)
                            ? inUtc.toString("M月d日")
                            : inUtc.toString("dd ") + culture.monthName(inUtc.date().month(), QLocale::ShortFormat);
    return "UTC " + day + inUtc.toString(" HH:mm");
}

void UITroopSelectorOverlay::SetState(State state) {
    setVisible(state != State::None);
    noTroops->setVisible(state == State::NoTroops);
    noReinforcements->setVisible(state == State::NoEmbassy);
    for (Button *button : {startMarchButton, autoSelectTroopsButton})
        if (button) button->setEnabled(state == State::None);
}

#include "moc_Rows.cpp"
