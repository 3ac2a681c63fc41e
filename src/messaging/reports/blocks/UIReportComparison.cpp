#include "messaging/reports/blocks/UIReportComparison.h"

void UIReportComparison::Set(const QString &name, const Value &attacker, const Value &defender, bool isLast) {
    _nameLabel->setText(name);
    _attackerValueLabel->setText(attacker.Text);
    _attackerValueLabel->setTone(attacker.Tone);
    _defenderValueLabel->setText(defender.Text);
    _defenderValueLabel->setTone(defender.Tone);
    _separator->setVisible(!isLast);
}

#include "moc_UIReportComparison.cpp"
