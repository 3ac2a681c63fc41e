// One value for the attacker and the defender, side by side. Drawn by ReportComparison.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Label.h"

class UIReportComparison : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _attackerValueLabel)
    SCENE_REF(Label, _nameLabel)
    SCENE_REF(Label, _defenderValueLabel)
    SCENE_REF(QQuickItem, _separator)

  public:
    struct Value {
        QString Text;
        Label::Tone Tone = Label::Ink;
    };
    void Set(const QString &name, const Value &attacker, const Value &defender, bool isLast);
};
