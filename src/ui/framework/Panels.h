// Panels inside a window, one for each kind of content. One line beside its class registers a panel:
//
//     static const Panel<BuildingContentType> panel(BuildingContentType::Castle, "Client/City/UIWindowCastle.qml");
//
// A panel is a Component. It fills the item that the window provides as its place, is created on first use and then
// kept, and is active only while it is visible. If it has an implicit height, the place takes that over, so that the
// window can be as low as its content:
//
//     panels_.Show(*_buildingHolder, Panel<BuildingContentType>::FileOf(type)); // Panels panels_;
#pragma once
#include "platform/Component.h"
#include <map>

template<class Kind> class Panel {
  public:
    Panel(Kind kind, const char *qmlFile) { Files()[kind] = qmlFile; }
    static QString FileOf(Kind kind) { // empty if it has none yet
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
    // Returns the panel of this file without showing it; null for an empty file name.
    Component *Get(QQuickItem &place, const QString &file);
    // The same, but shows it and hides the others.
    Component *Show(QQuickItem &place, const QString &file);
    template<class T> T *Show(QQuickItem &place, const QString &file) { return dynamic_cast<T *>(Show(place, file)); }
    void Hide();

  private:
    std::map<QString, Component *> panels_; // owned by their place
};
