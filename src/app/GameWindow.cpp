#include "app/GameWindow.h"
#include "core/GameSwitcher.h"
#include "platform/Device.h"
#include "platform/Scenes.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/controls/PictureCache.h"
#include "ui/controls/Pictures.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BackKey.h"
#include <QGuiApplication>
#include <QInputMethod>
#include <QKeyEvent>
#include <QtMath>

constexpr int stageWidth = 450, stageHeight = 800;

extern const char pictures_sum[]; // the checksum of all pictures

// The game's icon. It comes from the cache, since Qt searches for plugins when it reads the first picture file, which
// would slow down the start.
static QPixmap FindIcon() {
    const QString file =
        ":/assets/pictures/games/" + GameSwitcherSettings::Instance().ActiveGameData().ShortName + ".png";
    const QByteArray key = file.toUtf8() + pictures_sum;
    QImage icon = PictureCache::Find(key);
    if (icon.isNull()) {
        icon = QImage(file);
        PictureCache::Add(key, icon);
    }
    return QPixmap::fromImage(icon);
}

GameWindow::GameWindow() : stage_(new QQuickItem(contentItem())) {
    engine_.addImportPath("qrc:/");
    engine_.setIncubationController(incubationController());
    stage_->setTransformOrigin(QQuickItem::TopLeft);
    Scenes::SetStage(&engine_, stage_);
    setColor(Qt::black);
    setMinimumSize({225, 400});
    resize(stageWidth, stageHeight);
    setIcon(FindIcon());
    covered_ = Device::CoveredEdges.Subscribe([this](const QMargins &) { FitStage(); });
    keyboard_ = Device::KeyboardHeight.Subscribe([this](int) { LiftStage(); });
    held_ = Button::IsAnyHeld.Subscribe([this](bool) { LiftStage(); });
    connect(this, &QQuickWindow::activeFocusItemChanged, this, &GameWindow::LiftStage);
    // Frees graphics memory while hidden, which Qt would otherwise keep.
    setPersistentGraphics(false);
    setPersistentSceneGraph(false);
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, [this](Qt::ApplicationState state) {
        if (state <= Qt::ApplicationHidden) releaseResources();
    });
#ifndef Q_OS_ANDROID // there, Qt counts in other units, and misses a keyboard for which the window doesn't move
    const QInputMethod *keyboard = QGuiApplication::inputMethod();
    connect(keyboard, &QInputMethod::keyboardRectangleChanged, this,
            [keyboard] { Device::KeyboardHeight.Set(qCeil(keyboard->keyboardRectangle().height())); });
#endif
}

GameWindow::~GameWindow() {
    held_.End();   // deleting a held button changes IsAnyHeld
    delete stage_; // before the engine, which created its scenes
}

void GameWindow::resizeEvent(QResizeEvent *event) {
    QQuickWindow::resizeEvent(event);
    FitStage();
}

// The back key works in the whole game, whichever item has the focus. Escape does the same as soon as it is pressed: if
// it drops a half-written Chinese or Japanese word, only its release arrives here.
void GameWindow::keyPressEvent(QKeyEvent *event) {
    if (event->key() != Qt::Key_Escape) return QQuickWindow::keyPressEvent(event);
    event->accept();
    if (!event->isAutoRepeat()) BackKey::Press();
}

void GameWindow::keyReleaseEvent(QKeyEvent *event) {
    if (event->key() != Qt::Key_Back) return QQuickWindow::keyReleaseEvent(event);
    event->accept();
    if (!event->isAutoRepeat()) BackKey::Press();
}

// Wide windows show the stage in the middle, at most 600 layout units wide.
void GameWindow::FitStage() {
    const qreal scale = Pictures::StageScale(*this), wide = std::min(width() / scale, 600.);
    stage_->setScale(scale);
    stage_->setSize({wide, height() / scale});
    stage_->setX((width() - wide * scale) / 2);
    stage_->setClip(wide < width() / scale); // frames extend beyond the edges of the stage
    for (QQuickItem *scene : stage_->childItems()) scene->setSize(stage_->size());
    const QMarginsF covered = Device::CoveredEdges.Value() - QMarginsF(stage_->x(), 0, stage_->x(), 0);
    Scenes::CoveredEdges.Set((covered | QMarginsF()) / scale);
    LiftStage();
}

// Moves the stage up so that the keyboard doesn't cover the focused field. After a tap outside the field, the stage
// stays until the keyboard and the finger are gone, so that the tap hits its target.
void GameWindow::LiftStage() {
    const QQuickItem *field = activeFocusItem();
    while (field && !qobject_cast<const InputField *>(field)) field = field->parentItem();
    if (Button::IsAnyHeld || (!field && Device::KeyboardHeight.Value() > 0)) return;
    if (field) KeepInView(*field);
    const qreal foot = field ? field->mapToItem(stage_, field->boundingRect().bottomLeft()).y() + 12 : 0;
    stage_->setY(std::min(0.0, height() - Device::KeyboardHeight.Value() - foot * stage_->scale()));
}

void GameWindow::FitScreen() {
    const int tall = std::min(stageHeight, screen()->availableSize().height() - 40); // 40 for the window's frame
    resize(tall * stageWidth / stageHeight, tall);
}

bool GameWindow::SavePicture(const QString &path) { return grabWindow().save(path); }

#include "moc_GameWindow.cpp"
