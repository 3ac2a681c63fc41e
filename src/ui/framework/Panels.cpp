#include "ui/framework/Panels.h"
#include "platform/SceneItems.h"

Component *Panels::Get(QQuickItem &place, const QString &file) {
    if (const auto kept = panels_.find(file); kept != panels_.end()) return kept->second;
    if (file.isEmpty()) return nullptr;
    auto *panel = &dynamic_cast<Component &>(*SceneItems::Make(file, place, [&](QQuickItem &item) {
        item.setVisible(false);
        item.setSize(place.size());
    }));
    const auto fill = [panel, &place] { panel->setSize(place.size()); };
    QObject::connect(&place, &QQuickItem::widthChanged, panel, fill);
    QObject::connect(&place, &QQuickItem::heightChanged, panel, fill);
    QObject::connect(panel, &QQuickItem::implicitHeightChanged, &place, [panel, &place] {
        if (panel->isVisible()) place.setImplicitHeight(panel->implicitHeight());
    });
    return panels_[file] = panel;
}

Component *Panels::Show(QQuickItem &place, const QString &file) {
    Component *shown = Get(place, file);
    for (const auto &[name, panel] : panels_)
        if (panel != shown) panel->setVisible(false);
    if (shown) shown->setVisible(true);
    place.setImplicitHeight(shown ? shown->implicitHeight() : 0);
    return shown;
}

void Panels::Hide() {
    for (const auto &[name, panel] : panels_) panel->setVisible(false);
}
