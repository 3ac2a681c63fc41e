// Reads what a window shows, for tests that compare windows.
#pragma once
#include "platform/QtInternals.h"
#include <QQuickItem>

template<class Control> void FindVisible(QQuickItem &root, std::vector<Control *> &found) {
    if (!root.isVisible() || QtInternals::IsCulled(root)) return; // lists keep spare rows
    if (auto *control = qobject_cast<Control *>(&root)) found.push_back(control);
    for (QQuickItem *child : root.childItems()) FindVisible(*child, found);
}
template<class Control> std::vector<Control *> AllIn(QQuickItem &root) {
    std::vector<Control *> found;
    FindVisible(root, found);
    return found;
}

// Sorted; also those in list rows that the player would have to scroll to.
QStringList TextsIn(QQuickItem &window);

// How the window's class calls the item, such as "_title", or else the types of the item and of what contains it.
std::string NameOf(const QQuickItem &item);

QStringList Without(QStringList texts, const QStringList &others);
