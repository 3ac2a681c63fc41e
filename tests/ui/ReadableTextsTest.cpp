#include "GameScene.h"
#include "SubjectWindows.h"
#include "WindowTexts.h"
#include "core/utils/Text.h"
#include "localization/Localization.h"
#include "platform/QtInternals.h"
#include "platform/Scenes.h"
#include "ui/controls/Label.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/widgets/TabsControl.h"
#include <QRegularExpression>
#include <private/qquickitemview_p.h>
#include <private/qquicktext_p_p.h>
#include <ranges>
#include <set>

namespace {

// Why players can't read the whole text as it is meant, or nothing.
const char *FaultOf(Label &label, const QRegularExpression &names) {
    if (Localization::CurrentLanguage().code == "ar") { // devices draw it in fonts of different heights
        static const QRegularExpression isolated("\u2068[^\u2069]*\u2069");
        const QString others = QString(label.text()).remove(isolated);
        return Utils::HasArabicGlyphs(others) && others.contains(names) ? "would reorder a name like '[DE] Max'"
                                                                        : nullptr;
    }
    constexpr int smallest = 11;   // 9 points on the smallest phones
    constexpr double overhang = 5; // badges stick out of their buttons
    if (label.truncated()) return "is cut off";
    if (QQuickTextPrivate::get(&label)->fontInfo.pixelSize() < smallest) return "is tiny";
    const QRectF text = label.mapRectToScene(label.boundingRect());
    for (const QQuickItem *area = label.parentItem(); area != Scenes::Stage(); area = area->parentItem()) {
        if (qobject_cast<const QQuickFlickable *>(area)) break; // scrolls
        const QRectF room = area->mapRectToScene(area->boundingRect());
        if (text.left() < room.left() - overhang || text.right() > room.right() + overhang) return "leaves its place";
    }
    return nullptr;
}

// Arranges what is visible, as a window does before it is drawn.
void LayOut(QQuickItem &root) {
    if (!root.isVisible()) return;
    const bool isList = qobject_cast<QQuickItemView *>(&root);
    if (isList) root.ensurePolished(); // creates its rows
    for (QQuickItem *child : root.childItems()) LayOut(*child);
    if (!isList) root.ensurePolished(); // places children side by side
}

struct ReadableTextsTest : GameScene {
    // Checks what has been opened, with all its tabs, and closes it.
    void Check(const QString &name) {
        tabs = nullptr;
        for (int tab = 0; tab == 0 || (tabs && tab < tabs->tabs().size()); ++tab) {
            if (tab > 0) tabs->choose(tab);
            time.Advance(0.7);
            LayOut(*ScreenManager::Instance());
            CheckTexts(*ScreenManager::Instance(), name + ", " + Localization::CurrentLanguage().name);
        }
        ScreenManager::Instance()->HideAll();
        time.Advance(0.5);
    }

    // Includes list rows that exist only after scrolling to them.
    void CheckTexts(QQuickItem &root, const QString &place) {
        if (!root.isVisible() || QtInternals::IsCulled(root)) return;
        if (!tabs) tabs = qobject_cast<TabsControl *>(&root);
        auto *label = qobject_cast<Label *>(&root);
        if (const char *fault = label && !label->text().isEmpty() ? FaultOf(*label, names) : nullptr)
            ADD_FAILURE() << place.toStdString() << ": \"" << label->text().toStdString() << "\" " << fault << " in "
                          << NameOf(*label);
        for (QQuickItem *child : root.childItems()) CheckTexts(*child, place);
        auto *list = qobject_cast<QQuickItemView *>(&root);
        for (double y = list ? list->height() : 0; y > 0 && y < list->contentHeight(); y += list->height()) {
            list->setContentY(list->originY() + y);
            LayOut(*list);
            CheckTexts(*list->contentItem(), place);
        }
    }

    QPointer<TabsControl> tabs; // of the open window
    QRegularExpression names;   // of players
};

// Covers new windows, texts and languages automatically. The last language is English, which other tests expect.
TEST_F(ReadableTextsTest, EveryLanguageHasRoomInEveryWindow) {
    server.world.player["presets"].as_object()["commander"] = {{"1", {{"1", {{"name", std::string(20, 'W')}}}}}};
    QStringList people{ConvertJson::ToString(server.world.user["name"])};
    for (const json::value &name : server.world.map["names"].as_array()) people += ConvertJson::ToString(name);
    for (const json::value &member : server.world.alliance["members"].as_array())
        people += ConvertJson::ToString(member.at("name"));
    names.setPattern("\\b(" + people.join('|') + ")\\b");
    EnterGame();
    GameManager::OpenKingdomView();
    time.Advance(3);
    const std::vector<NamedWindow> windows = AllSubjectWindows(server);
    const std::set<QString> exceptions = {
        "Widgets",                         // for developers
        "Modal - Commander Assign Skills", // has too many buttons until its door has chosen a skill
    };
    for (const TranslationFile::Language &language : std::views::reverse(Localization::Languages())) {
        Localization::SetLanguage(language.name);
        Localization::TextsChanged();
        for (const auto &[name, asset] : ScreenAsset::All()) {
            if (exceptions.contains(name)) continue;
            ScreenManager::Instance()->OpenScreen<BaseScreen>(name, {});
            Check(name);
        }
        for (const auto &[name, open] : windows) {
            open();
            Check(name);
        }
    }
}

} // namespace
