// Panels inside a window, one for each kind of thing that it shows. One line makes a panel known, beside its class:
//
//     static const Panel<BuildingContentType> panel(BuildingContentType::Castle, "Client/City/UIWindowCastle.qml");
//
// A panel is a Component. It fills the place that the window has for it, is made on first use and then kept, and is
// active only while it is the one that is seen. One with an implicit height needs no more, and the place says so by its
// own, so that the window can be as low as what it shows:
//
//     _panels.Show(*_buildingHolder, Panel<BuildingContentType>::FileOf(type)); // Panels _panels;
#pragma once
#include "platform/Component.h"
#include <map>

template<class Kind> class Panel {
  public:
    Panel(Kind kind, const char *qmlFile) { Files()[kind] = qmlFile; }
    static QString FileOf(Kind kind) { // empty for one that has none yet
        const auto file = Files().find(kind);
        return file == Files().end() ? QString() : file->second;
    }

  private:
    static std::map<Kind, QString> &Files() {
        static std::map<Kind, QString> files;
        return files;
    }
};

class Panels {
  public:
    // The panel of that file, not shown yet; none when it cannot be made, which is logged.
    Component *Get(QQuickItem &place, const QString &file);
    // The same as the only one that is seen.
    Component *Show(QQuickItem &place, const QString &file);
    template<class T> T *Show(QQuickItem &place, const QString &file) { return dynamic_cast<T *>(Show(place, file)); }
    void Hide();

  private:
    std::map<QString, Component *> panels_; // their place owns them
};
