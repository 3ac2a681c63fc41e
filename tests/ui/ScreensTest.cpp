#include "GameScene.h"
#include "localization/Localization.h"
#include "platform/QtInternals.h"
#include "session/StartSceneManager.h"
#include "ui/controls/Button.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/ScreenManager.h"
#include <QDirIterator>
#include <QMetaProperty>
#include <QRegularExpression>

namespace {

// References to controls that the QML file should have set, but hasn't.
QStringList UnsetReferences(const QQuickItem *root) {
    QStringList unset;
    const QMetaObject *type = root->metaObject();
    const int first = type->inherits(&Component::staticMetaObject) ? Component::staticMetaObject.propertyCount()
                                                                   : type->propertyCount();
    for (int i = first; i < type->propertyCount(); ++i) {
        const QMetaProperty property = type->property(i);
        const bool isReference = property.metaType().flags() & QMetaType::PointerToQObject;
        if (isReference && property.isStored() && property.isWritable() && !property.read(root).value<QObject *>())
            unset.append(QString("%1.%2").arg(type->className(), property.name()));
    }
    for (const QQuickItem *child : root->childItems()) unset += UnsetReferences(child);
    return unset;
}

void FindButtons(QQuickItem &root, std::vector<Button *> &found) {
    if (!root.isVisible() || !root.isEnabled() || QtInternals::IsCulled(root)) return; // lists keep spare rows
    if (auto *button = qobject_cast<Button *>(&root)) found.push_back(button);
    for (QQuickItem *child : root.childItems()) FindButtons(*child, found);
}

struct ScreensTest : GameScene {};

// Covers new screens automatically: each must open without warnings, with all its controls, pictures and texts.
TEST_F(ScreensTest, EveryScreenOpens) {
    ClearWarnings();
    EnterGame();
    for (QQuickItem *scene : Scenes::Stage()->childItems()) EXPECT_THAT(UnsetReferences(scene), testing::IsEmpty());
    EXPECT_THAT(Warnings(), testing::Each("All NTP servers failed."));
    ASSERT_FALSE(ScreenAsset::All().empty());
    for (const auto &[name, asset] : ScreenAsset::All()) {
        SCOPED_TRACE(name.toStdString());
        ClearWarnings();
        ScreenManager *screens = ScreenManager::Instance();
        screens->OpenScreen<BaseScreen>(name, {});
        EXPECT_TRUE(PassUntil([&] { return screens->Current && screens->Current->objectName() == name; }, 2));
        time.Advance(1);
        if (!screens->Current) continue;
        EXPECT_THAT(UnsetReferences(screens->Current), testing::IsEmpty());
        EXPECT_THAT(Warnings(), testing::IsEmpty());
        const QPointer<BaseScreen> opened = screens->Current;
        for (int page = 0; page < 2 && opened && screens->Current == opened; ++page) { // some have a previous page
            BackKey::Press();
            time.Advance(1);
        }
        EXPECT_FALSE(opened && screens->Current == opened) << "the back key closes it, or asks";
        screens->HideAll();
        time.Advance(1);
        EXPECT_EQ(screens->GetActiveWindows(), 0);
    }
}

// Steps for screenshots open screens by name, without the object that a player would have selected. Their buttons must
// still not crash the game.
TEST_F(ScreensTest, ScreensOpenedByNameBearTaps) {
    EnterGame();
    ScreenManager &screens = *ScreenManager::Instance();
    for (const auto &[name, asset] : ScreenAsset::All()) {
        SCOPED_TRACE(name.toStdString());
        if (asset.opening == ScreenAsset::WithSubject) {
            EXPECT_THROW(screens.OpenScreen(name), std::invalid_argument);
            continue;
        }
        const auto errors = ReportedErrors().size();
        for (std::size_t i = 0, count = 1; i < count; ++i) {
            screens.HideAll();
            time.Advance(0.3);
            screens.OpenScreen(name);
            time.Advance(0.3);
            if (!screens.Current) break;
            std::vector<Button *> buttons;
            FindButtons(*screens.Current, buttons);
            count = buttons.size();
            if (i < count) buttons[i]->Click();
            time.Advance(0.3);
        }
        EXPECT_EQ(ReportedErrors().size(), errors);
    }
}

TEST_F(ScreensTest, ATapBesideAWindowClosesItAndNoQuestion) {
    EnterGame();
    ScreenManager &screens = *ScreenManager::Instance();
    auto *beside = screens.overlay->findChild<Button *>();
    ASSERT_TRUE(beside);
    for (const auto &[name, closes] : {std::pair("Modal - Support", true), std::pair("Promo Pack", true),
                                       std::pair("Modal - Tavern Gifts", true), std::pair("General Popup", false)}) {
        screens.OpenScreen(name);
        time.Advance(2);
        ASSERT_TRUE(screens.Current) << name;
        beside->Click();
        time.Advance(1);
        EXPECT_EQ(!screens.Current, closes) << name;
    }
}

// Includes texts that are rarely shown.
TEST_F(ScreensTest, EveryTextExists) {
    static const QRegularExpression use(R"re(qsTrId\("(\w+)"\))re");
    int found = 0;
    for (QDirIterator files(":/Client", {"*.qml"}, QDir::Files, QDirIterator::Subdirectories); files.hasNext();) {
        QFile file(files.next());
        ASSERT_TRUE(file.open(QIODevice::ReadOnly));
        const QString text = file.readAll();
        for (const QRegularExpressionMatch &match : use.globalMatch(text)) {
            EXPECT_FALSE(Localization::Text(match.captured(1)).isEmpty()) << match.captured(1).toStdString();
            ++found;
        }
    }
    EXPECT_GT(found, 100);
}

} // namespace
