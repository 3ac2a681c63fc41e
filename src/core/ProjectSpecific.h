// Differences in the look of the sibling games: colours by key (assets/settings/colors.json), and controls that only
// some games show. Both are placed inside the control that they affect:
//
//     Label { ProjectSpecificColor { colorKey: "Store - Tab Text" } }
//     Button { ProjectSpecificObject { boolValues: [true, false, false] } }
#pragma once
#include "core/GameSwitcher.h"
#include "platform/Component.h"
#include <QColor>

using ColorPalette = std::map<Qorn::GameSwitcher::Game, QColor>;
using ColorDictionary = std::map<QString, ColorPalette>;

namespace SingleClientManager {
extern ColorDictionary Palette;
}

namespace Utils {
QColor GetProjectColorByKey(const QString &key); // white for an unknown key
}

class ProjectSpecificColor : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString colorKey MEMBER ColorKey NOTIFY colorKeyChanged)
    Q_PROPERTY(QColor activeColor READ ActiveColor NOTIFY colorKeyChanged) // for controls that change their colour

  public:
    QString ColorKey = "-none-";
    QColor ActiveColor() const;
    void UpdateColor();

  signals:
    void colorKeyChanged();

  protected:
    void Start() override { UpdateColor(); }
};

class ProjectSpecificObject : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QList<bool> boolValues MEMBER BoolValues) // indexed by Game

  public:
    QList<bool> BoolValues = QList<bool>(10, false);
    bool IsActive() const;

  protected:
    void Awake() override;
};
