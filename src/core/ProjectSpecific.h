// Where the sibling games look different: colours by key (assets/settings/colors.json), and parts that only some of
// them show. Both go into the control that they are about:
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
QColor GetProjectColorByKey(const QString &key); // white for a key that does not exist
}

class ProjectSpecificColor : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString colorKey MEMBER ColorKey NOTIFY colorKeyChanged)
    Q_PROPERTY(QColor activeColor READ ActiveColor NOTIFY colorKeyChanged) // for what changes its colour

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
    Q_PROPERTY(QList<bool> boolValues MEMBER BoolValues) // one for each game, by its number

  public:
    QList<bool> BoolValues = QList<bool>(10, false);
    bool IsActive() const;

  protected:
    void Awake() override;
};
