// The colours and fonts of the whole game. Use these in screens, in C++ as in QML, instead of defining others.
#pragma once
#include <QColor>
#include <QFont>
#include <QObject>
#include <QtQml/qqmlregistration.h>

class Theme : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QColor upperPaper MEMBER upperPaper CONSTANT)
    Q_PROPERTY(QColor paper MEMBER paper CONSTANT)
    Q_PROPERTY(QColor ink MEMBER ink CONSTANT)
    Q_PROPERTY(QColor softInk MEMBER softInk CONSTANT)
    Q_PROPERTY(QColor light MEMBER light CONSTANT)
    Q_PROPERTY(QColor softLight MEMBER softLight CONSTANT)
    Q_PROPERTY(QColor gold MEMBER gold CONSTANT)
    Q_PROPERTY(QColor ready MEMBER ready CONSTANT)
    Q_PROPERTY(QColor missing MEMBER missing CONSTANT)
    Q_PROPERTY(QColor lightReady MEMBER lightReady CONSTANT)
    Q_PROPERTY(QColor lightMissing MEMBER lightMissing CONSTANT)
    Q_PROPERTY(QColor friendly MEMBER friendly CONSTANT)
    Q_PROPERTY(QColor edge MEMBER edge CONSTANT)
    Q_PROPERTY(QColor link MEMBER link CONSTANT)
    Q_PROPERTY(QFont textFont READ TextFont CONSTANT)
    Q_PROPERTY(QFont titleFont READ TitleFont CONSTANT)

  public:
    static inline const QColor upperPaper{0xfa, 0xed, 0xd1}, paper{0xf5, 0xe4, 0xc3}; // top and bottom of a sheet
    // On paper.
    static inline const QColor ink{0x40, 0x27, 0x14}, softInk{0x7d, 0x5f, 0x40};
    static inline const QColor ready{0x3a, 0x7d, 0x1c}, missing{0xb8, 0x2a, 0x1c}, link{0x1f, 0x63, 0x9c};
    // On wood and on buttons.
    static inline const QColor light{0xff, 0xf3, 0xd8}, softLight{0xd9, 0xc2, 0x9a}, gold{0xff, 0xce, 0x5c};
    static inline const QColor lightReady{0xa5, 0xe0, 0x62}, lightMissing{0xff, 0x86, 0x70};
    static inline const QColor friendly{0x8f, 0xd4, 0xff};

    // Around texts on pictures.
    static inline const QColor edge{0x30, 0x15, 0x05, 0xb0};

    // The fonts of texts and titles. Both come with the game, so that it looks the same everywhere.
    static const QFont &TextFont();
    static const QFont &TitleFont();
    // Call it before the first window is created: a font that is loaded later makes Qt lay out all texts again.
    static void LoadFonts();
    // Call it for every text that is shown: from the next frame on, there are fonts for all of its letters.
    Q_INVOKABLE static void loadFontsFor(const QString &text);
};
