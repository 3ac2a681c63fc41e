#include "Fingers.h"
#include "TestMain.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "overlay/TextLinks.h"
#include "state/PlayerNames.h"
#include "ui/controls/Button.h"
#include "ui/controls/CityColours.h"
#include "ui/controls/Image.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"
#include "ui/controls/Pictures.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Slider.h"
#include "ui/controls/Taps.h"
#include "ui/controls/Toggle.h"
#include "ui/theme/Theme.h"
#include <QClipboard>
#include <QDesktopServices>
#include <QFile>
#include <QKeyEvent>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <QThread>
#include <QVariantAnimation>
#include <private/qinputmethod_p.h>
#include <private/qquickdeliveryagent_p_p.h>
#include <private/qquicktext_p_p.h>
#include <private/qquickwindow_p.h>
#include <qpa/qplatforminputcontext.h>
#include <random>

namespace {

class Browser : public QObject {
    Q_OBJECT

  public:
    Browser() {
        for (const char *scheme : schemes) QDesktopServices::setUrlHandler(scheme, this, "Open");
    }
    ~Browser() override {
        for (const char *scheme : schemes) QDesktopServices::unsetUrlHandler(scheme);
    }
    QStringList opened;

  private slots:
    void Open(const QUrl &url) { opened.append(url.toString()); }

  private:
    static constexpr const char *schemes[] = {"https", "http", "mailto", "file", "javascript"};
};

// Composes words like the keyboard of a phone: they belong to the text only when the player goes on to the next one.
class Keyboard : public QPlatformInputContext {
  public:
    explicit Keyboard(QQuickWindow &window) : window_(window) { Current() = this; }
    ~Keyboard() override { Current() = nullptr; }

    void Compose(const QString &word) {
        word_ = word;
        isComposing_ = true;
        QInputMethodEvent event(word, {});
        QCoreApplication::sendEvent(window_.activeFocusItem(), &event);
    }
    void Continue(const QString &letters) { Compose(word_ + letters); }
    bool isValid() const override { return true; }
    void commit() override {
        if (!std::exchange(isComposing_, false)) return;
        QInputMethodEvent event;
        event.setCommitString(word_);
        QCoreApplication::sendEvent(window_.activeFocusItem(), &event);
    }
    void reset() override { word_.clear(); }

  private:
    static QPlatformInputContext *&Current() {
        return QInputMethodPrivate::get(QGuiApplication::inputMethod())->testContext;
    }
    QQuickWindow &window_;
    QString word_; // also after a commit, as the player may still correct it
    bool isComposing_ = false;
};

// A window that shows controls from QML text, written as in a screen.
class ControlsTest : public GameTest {
  protected:
    ControlsTest() {
        ClearWarnings();
        engine.addImportPath("qrc:/");
        window.resize(450, 800);
        window.show();
    }

    template<class Item = QQuickItem> Item *Show(const QByteArray &qml) {
        QQmlComponent component(&engine);
        component.setData("import QtQuick\nimport Client.Ui\n" + qml, {});
        auto *item = qobject_cast<Item *>(component.create());
        EXPECT_TRUE(item) << component.errorString().toStdString();
        item->setParent(&window);
        item->setParentItem(window.contentItem());
        Pass(1); // players see it before they tap
        return item;
    }
    void Pass(double seconds) { // a frame drawn before and after
        QQuickWindowPrivate::get(&window)->polishItems();
        time.Advance(seconds);
        QQuickWindowPrivate::get(&window)->polishItems();
    }
    void Finger(QEvent::Type what, const QPointF &at) {
        const Qt::MouseButton button = what == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton;
        QMouseEvent event(what, at, at, button, what == QEvent::MouseButtonRelease ? Qt::NoButton : Qt::LeftButton, {});
        QCoreApplication::sendEvent(&window, &event);
    }
    void Tap(const QPointF &at) {
        Finger(QEvent::MouseButtonPress, at);
        Finger(QEvent::MouseButtonRelease, at);
    }
    void TapInARow(const QPointF &at, int taps, double pause) {
        for (; taps > 0; --taps) {
            Tap(at);
            Pass(pause);
        }
    }
    void Type(const QString &text) {
        for (const QChar letter : text) {
            QKeyEvent event(QEvent::KeyPress, letter == '\n' ? Qt::Key_Return : Qt::Key_unknown, {}, letter);
            QCoreApplication::sendEvent(&window, &event);
        }
    }

    QQmlEngine engine;
    QQuickWindow window;
    TouchWatch touches{window};
};

TEST_F(ControlsTest, QuickTouchesOfAFingerAllCount) {
    auto *button = Show<Button>("Button { width: 100; height: 50 }");
    auto *slider = Show<Slider>("Slider { y: 100; width: 244 }");
    int taps = 0;
    button->SetButtonActions([&] { ++taps; });
    Fingers fingers(window);
    for (int tap = 0; tap < 4; ++tap) fingers.Tap({50, 25});
    EXPECT_EQ(taps, 4);
    fingers.Tap({122, 120});
    fingers.Press({122, 120});
    fingers.Move({240, 120});
    fingers.Release();
    EXPECT_EQ(slider->value(), 1) << "drawn right after a tap";
}

TEST_F(ControlsTest, WhoTapsOnBuysNothingOnceNothingIsLeftToUse) {
    auto *use = Show<Button>("Button { width: 100; height: 50; spends: 'item'; kind: ButtonControl.Green }");
    auto *price = Show<Button>("Button { width: 100; height: 50; visible: false; spends: 'gold' }");
    int used = 0, bought = 0;
    use->SetButtonActions([&] {
        use->setVisible(++used < 3);
        price->setVisible(used == 3);
    });
    price->SetButtonActions([&] { ++bought; });
    for (const auto &[taps, pause] : {std::pair(9, 0.3), {4, 0.5}}) {
        used = bought = 0;
        use->setVisible(true);
        price->setVisible(false);
        Pass(1);
        TapInARow({50, 25}, taps, pause);
        EXPECT_EQ(used, 3);
        EXPECT_EQ(bought, 0) << pause;
        Pass(0.3);
        TapInARow({50, 25}, 1, 0);
        EXPECT_EQ(bought, 1) << "after a short pause";
    }
}

TEST_F(ControlsTest, WhoTapsOnBuildsOnlyWhatANewScreenHasShownForAMoment) {
    auto *house = Show<Button>("Button { width: 100; height: 50; text: 'House' }");
    auto *build = Show<Button>("Button { width: 100; height: 50; text: 'Build'; spends: 'silver'; visible: false; "
                               "kind: ButtonControl.Green }");
    int built = 0;
    house->SetButtonActions([&] {
        Taps::OnScreen();
        build->setVisible(true);
    });
    build->SetButtonActions([&] { ++built; });
    for (const double pause : {0.5, 0.6}) { // the screen grows for 0.2 s
        TapInARow({50, 25}, 2, pause);
        EXPECT_EQ(built, pause > 0.5 ? 1 : 0) << pause;
        build->setVisible(false);
        Pass(1);
    }
}

TEST_F(ControlsTest, QuickTapsPayOnce) {
    auto *price = Show<Button>("Button { width: 200; height: 50; spends: 'gold' }");
    int bought = 0;
    price->SetButtonActions([&] { ++bought; });
    TapInARow({50, 25}, 9, 0.2);
    EXPECT_EQ(bought, 1);
    Pass(0.2);
    for (const qreal end : {20, 180}) TapInARow({end, 25}, 1, 0.1); // with two thumbs
    EXPECT_EQ(bought, 2);
    Pass(1);
    for (int tap = 0; tap < 2; ++tap) { // with a slow finger
        Finger(QEvent::MouseButtonPress, {50, 25});
        Pass(0.6);
        Finger(QEvent::MouseButtonRelease, {50, 25});
        Pass(0.5);
    }
    EXPECT_EQ(bought, 3);
    Pass(1);
    price->setLoading(true);
    Pass(1);
    price->setLoading(false);
    Pass(0.2);
    TapInARow({50, 25}, 1, 0.4);
    EXPECT_EQ(bought, 3) << "nobody has seen the reply yet";
    TapInARow({50, 25}, 1, 0);
    EXPECT_EQ(bought, 4);
}

TEST_F(ControlsTest, ATapIsForWhatThePlayerCouldSee) {
    auto *button = Show<Button>("Button { width: 100; height: 50; text: 'Use' }");
    const struct {
        const char *what;
        std::function<void()> change;
        int taps;
    } changes[] = {{"nothing", [] {}, 2},
                   {"a number", [&] { button->setText("Use 2"); }, 2},
                   {"nothing that is ever drawn",
                    [&] {
                        button->setText("Buy");
                        button->setText("Use 2");
                    },
                    2},
                   {"its text", [&] { button->setText("Buy"); }, 1},
                   {"what it costs", [&] { button->setCost("100"); }, 1},
                   {"what it is for", [&] { button->setSpends("Helmet"); }, 1},
                   {"whether it can be used", [&] { button->setDimmed(true); }, 1}};
    for (const auto &[what, change, expected] : changes) {
        int taps = 0;
        const auto act = [&] {
            if (++taps == 1) change();
        };
        button->SetButtonActions(act, act);
        TapInARow({50, 25}, 2, 0.25);
        EXPECT_EQ(taps, expected) << what;
        Pass(1);
    }
}

TEST_F(ControlsTest, APriceThatThePlayerHasChosenCanBePaidAtOnce) {
    auto *more = Show<Button>("Button { width: 100; height: 50 }");
    auto *price = Show<Button>("Button { y: 100; width: 100; height: 50; spends: 'gold'; cost: '10' }");
    int bought = 0;
    more->SetButtonActions([&] { price->setCost("20"); });
    price->SetButtonActions([&] { ++bought; });
    TapInARow({50, 25}, 1, 0.2);
    TapInARow({50, 125}, 1, 1);
    EXPECT_EQ(bought, 1);
    price->setCost("30");
    Pass(0.2);
    TapInARow({50, 125}, 1, 0);
    EXPECT_EQ(bought, 1) << "it has risen by itself";
    price->setVisible(false);
    Pass(1);
    price->setVisible(true);
    Pass(0.4);
    TapInARow({50, 125}, 1, 0);
    EXPECT_EQ(bought, 2) << "it came up where no other button was tapped";
}

TEST_F(ControlsTest, WhoTapsOnAndOnIsHeard) {
    auto *choice = Show<Button>("Button { width: 200; height: 50; text: 'Max' }");
    int taps = 0;
    choice->SetButtonActions([&] { choice->setText(++taps % 2 ? "Clear" : "Max"); });
    TapInARow({50, 25}, 4, 0.4);
    EXPECT_EQ(taps, 4);
    TapInARow({50, 25}, 8, 0.2);
    EXPECT_GE(taps, 7);
}

TEST_F(ControlsTest, TheSheetShowsEveryControlWithoutAWarning) {
    Show("ControlSheet {}");
    const QImage page = window.grabWindow();
    EXPECT_THAT(Warnings(), testing::IsEmpty());
    // The window's background has an even colour, at this scale, too.
    const QColor paper = page.pixelColor(40, 64);
    EXPECT_GT(paper.red(), 230);
    for (int x = 40; x < 90; ++x) {
        const QColor here = page.pixelColor(x, 64);
        ASSERT_LT(std::abs(here.red() - paper.red()) + std::abs(here.blue() - paper.blue()), 8) << x;
    }
}

TEST_F(ControlsTest, EverySpriteOfTheTableCanBeDrawn) {
    QFile table(":/assets/icons/sprites.txt");
    ASSERT_TRUE(table.open(QIODevice::ReadOnly));
    int sprites = 0;
    while (!table.atEnd()) {
        const QByteArray line = table.readLine();
        if (line.startsWith('#')) continue;
        const QString name = line.split(' ').first();
        const QImage image = Pictures::Draw({name, {24, 24}});
        ASSERT_FALSE(image.isNull()) << line.toStdString();
        int drawn = 0;
        for (int i = 0; i < 24 * 24 && i < image.width() * image.height(); ++i)
            drawn += image.pixelColor(i % image.width(), i / image.width()).alpha() > 0;
        EXPECT_GT(drawn, 24) << line.toStdString();
        ++sprites;
    }
    EXPECT_GT(sprites, 0);
    EXPECT_THAT(Warnings(), testing::IsEmpty());
}

TEST_F(ControlsTest, AThingWithoutAPictureShowsThatOfItsKind) {
    const QSize size(40, 40);
    EXPECT_EQ(Pictures::Draw({"token_grind_neverseen", size}), Pictures::Draw({"token_grind_*", size}));
    EXPECT_NE(Pictures::Draw({"token_grind_neverseen", size}), Pictures::Draw({"token_*", size}));
    EXPECT_THAT(Warnings(), testing::IsEmpty());
}

TEST_F(ControlsTest, TheOwnCityHasTheColoursOfThePlayersSide) {
    Show("Row { Repeater { model: ['castle_5', 'city', 'barracks_5', 'flag_1']; "
         "SpriteImage { width: 100; height: 100; sprite: modelData } } }");
    const auto isRed = [this](int column) { // more red roofs and cloth than blue ones
        const QImage page = window.grabWindow();
        int red = 0;
        for (int x = column * 100; x < column * 100 + 100; ++x)
            for (int y = 0; y < 100; ++y) {
                const QColor here = page.pixelColor(x, y);
                red += here.red() > 2 * here.blue() && here.red() > 2 * here.green();
                red -= here.blue() > 2 * here.red();
            }
        return red > 0;
    };
    for (const PlayerSide side : {PlayerSide::North, PlayerSide::South, PlayerSide::North}) {
        Pictures::SetSide(side);
        for (int column = 0; column < 4; ++column) EXPECT_EQ(isRed(column), side == PlayerSide::South) << column;
    }
}

TEST_F(ControlsTest, AnAnimationsPicturesStayHoweverManyOthersAreInUse) {
    window.grabWindow();
    const auto large = Pictures::FindSprite(window, {"DE", {4200, 4200}, Pictures::Fit::Stretch}); // 70 MB
    const std::weak_ptr<QSGTexture> first = Pictures::FindSprite(window, {"flag_1", {96, 96}});
    ASSERT_TRUE(Pictures::FindSprite(window, {"flag_2", {96, 96}}));
    EXPECT_FALSE(first.expired());
}

TEST_F(ControlsTest, AnUnknownSpriteIsEmptyAndLoggedOnce) {
    Show("Row { Repeater { model: 3; SpriteImage { sprite: 'no_such_thing' } } }");
    window.grabWindow();
    EXPECT_THAT(Warnings(), testing::ElementsAre(
                                testing::Truly([](const QString &text) { return text.contains("no_such_thing"); })));
}

TEST_F(ControlsTest, AButtonIsClickedWhereTheFingerLeavesIt) {
    auto *button = Show<Button>("Button { x: 100; y: 100; width: 100; text: 'Go' }");
    int clicks = 0;
    QObject::connect(button, &Button::clicked, [&] { ++clicks; });
    const QPointF inside(150, 120), outside(300, 400);

    Tap(inside);
    EXPECT_EQ(clicks, 1);

    Finger(QEvent::MouseButtonPress, inside);
    EXPECT_TRUE(button->pressed());
    Finger(QEvent::MouseMove, outside);
    EXPECT_FALSE(button->pressed());
    Finger(QEvent::MouseButtonRelease, outside);
    EXPECT_EQ(clicks, 1) << "the finger slid off";

    const QPointF edge(198, 120), rolled = edge + QPointF(12, -6);
    Finger(QEvent::MouseButtonPress, edge);
    Finger(QEvent::MouseMove, rolled);
    Finger(QEvent::MouseButtonRelease, rolled);
    EXPECT_EQ(clicks, 2) << "a thumb that rolls";

    button->setWidth(300);
    Finger(QEvent::MouseButtonPress, inside);
    Finger(QEvent::MouseMove, inside + QPointF(100, 0));
    Finger(QEvent::MouseButtonRelease, inside + QPointF(100, 0));
    EXPECT_EQ(clicks, 2) << "a swipe";

    button->setDimmed(true);
    Pass(1); // time to see the change
    Tap(inside);
    EXPECT_EQ(clicks, 3) << "a dimmed button still tells why";

    button->setLoading(true);
    Tap(inside);
    button->setLoading(false);
    button->setEnabled(false);
    Tap(inside);
    EXPECT_EQ(clicks, 3);
}

TEST_F(ControlsTest, ASolidFrameKeepsTouchesFromWhatLiesBehind) {
    auto *item = Show("Item {"
                      "    ButtonControl { objectName: 'behind'; width: 200; height: 200 }"
                      "    Panel { width: 200; height: 100 }"
                      "}");
    int clicks = 0;
    QObject::connect(item->findChild<Button *>("behind"), &Button::clicked, [&clicks] { ++clicks; });
    Tap({100, 50});
    EXPECT_EQ(clicks, 0);
    Tap({100, 150});
    EXPECT_EQ(clicks, 1);
}

TEST_F(ControlsTest, ADimmedButtonHasAnActionOfItsOwn) {
    auto *button = Show<Button>("Button { width: 100; text: 'Go' }");
    std::string done;
    button->SetButtonActions([&] { done += "go "; }, [&] { done += "why not "; });
    Tap({50, 20});
    button->setDimmed(true);
    Pass(1); // time to see the change
    Tap({50, 20});
    button->SetButtonActions([&] { done += "new "; });
    Tap({50, 20});
    button->setDimmed(false);
    Pass(1);
    Tap({50, 20});
    EXPECT_EQ(done, "go why not new ");

    // Guides wait while a button is held, but not after it has been deleted.
    Finger(QEvent::MouseButtonPress, {50, 20});
    EXPECT_TRUE(Button::IsAnyHeld.Value());
    delete button;
    EXPECT_FALSE(Button::IsAnyHeld.Value());

    for (const auto &[kind, x] : {std::pair("Button", 150), {"import Client.Items\nItemTile", 250}}) {
        auto *picture = Show<Button>(QByteArray(kind) + " { width: 300 }");
        Finger(QEvent::MouseButtonPress, QPointF(x, 20)); // not as a quick second tap, which counts nowhere
        EXPECT_FALSE(picture->pressed()) << "it does nothing";
        picture->SetButtonActions([] {});
        Finger(QEvent::MouseMove, QPointF(x, 20));
        EXPECT_TRUE(picture->pressed());
        Finger(QEvent::MouseButtonRelease, QPointF(x, 20));
        delete picture;
    }
}

TEST_F(ControlsTest, WhoeverScrollsAListTapsNothingOnIt) {
    auto *list = Show<ScrollList>("ScrollList { width: 300; height: 400; delegate: Button {} }");
    QStringList clicked;
    list->Fill<Button>(1000, [&](Button &button, int i) {
        button.setText(QString::number(i));
        button.SetButtonActions([&] { clicked.append(button.text()); });
    });
    window.grabWindow();
    Pass(1);
    Tap({50, 20});
    EXPECT_EQ(clicked, QStringList("0"));
    Finger(QEvent::MouseButtonPress, {50, 300});
    for (int y = 290; y > 80; y -= 10) Finger(QEvent::MouseMove, {50, qreal(y)});
    EXPECT_GT(list->contentY(), 100);
    Finger(QEvent::MouseButtonRelease, {50, 80});
    EXPECT_EQ(clicked, QStringList("0"));
    EXPECT_FALSE(Button::IsAnyHeld.Value());

    list->cancelFlick();
    list->setContentY(540); // ten rows further
    window.grabWindow();
    time.Advance(1);
    Tap({50, 20});
    EXPECT_EQ(clicked, QStringList({"0", "10"}));
}

TEST_F(ControlsTest, ALinkOfAPlayerOpensOnlyWebPages) {
    Browser browser;
    const Subscription opener = Label::linkTapped.Subscribe(OpenLink);
    auto *text = Show<Label>("LinkText { text: '<a href=\"x\">x</a>' }");
    for (const char *link : {"https://a.example/b", "javascript:alert(1)", "file:///etc/passwd", "mailto:a@b.example"})
        emit text->linkActivated(link);
    EXPECT_THAT(browser.opened, testing::ElementsAre("https://a.example/b"));
}

TEST_F(ControlsTest, AShortTapOnALinkInAListOpensIt) {
    QStringList opened;
    const Subscription opener = Label::linkTapped.Subscribe([&](const QString &link) { opened.append(link); });
    Show<QQuickItem>(R"(ScrollArea {
        y: 200; width: 300; height: 100
        LinkText { text: "<a href='there'>A link</a>" }
        Item { width: 1; height: 300 }
    })");
    window.grabWindow();
    Fingers(window).Tap({10, 210});
    EXPECT_EQ(opened, QStringList("there"));
}

TEST_F(ControlsTest, TranslatorsMarksBecomeMarkupAndAllElseStaysText) {
    EXPECT_EQ(Label::Marked("1 < 2 <script>\n<color=#FF0000><b>R</b></color> <link=a\"b>"),
              "1 &lt; 2 &lt;script&gt;<br><font color=\"#FF0000\"><b>R</b></font> &lt;link=a&quot;b&gt;");
    auto *text = Show<Label>("LinkText {}");
    text->setText(Label::Marked("<link=openMap?kingdom=12&x=30&y=41><u>There</u></link>"));
    EXPECT_EQ(text->linkAt(5, text->height() / 2), "openMap?kingdom=12&x=30&y=41");
}

TEST_F(ControlsTest, AButtonIsHitAroundItsEdgesIfItIsSmallAndOnItsBadge) {
    auto *button =
        Show<Button>("RoundButton { x: 100; y: 100; width: 28; height: 28; Badge { x: 20; y: -20; text: '3' } }");
    int clicks = 0;
    QObject::connect(button, &Button::clicked, [&] { ++clicks; });
    Tap({94, 114});
    EXPECT_EQ(clicks, 1);
    Tap({88, 114});
    EXPECT_EQ(clicks, 1);
    Tap({131, 86});
    EXPECT_EQ(clicks, 2);
}

TEST_F(ControlsTest, AButtonKeepsAFrameThatTheScreenChose) {
    auto *plain = Show<Button>("Button { kind: ButtonControl.Green }");
    plain->setEnabled(false);
    EXPECT_EQ(plain->frame(), "button-off");
    plain->setEnabled(true);
    EXPECT_EQ(plain->frame(), "button-green");

    auto *bare = Show<Button>("ButtonControl { frame: '' }");
    bare->setEnabled(false);
    EXPECT_EQ(bare->frame(), "");
}

TEST_F(ControlsTest, TextsOfPlayersAreNoMarkup) {
    auto *label = Show<Label>("Label { text: '<b>Rain</b> <img src=\"file:///x\">' }");
    auto *marked = Show<Label>("Label { markup: true; text: '<b>Rain</b>' }");
    EXPECT_GT(label->width(), 3 * marked->width());
}

TEST_F(ControlsTest, JapaneseAndChineseWordsStayWhole) {
    const struct {
        QString text;
        int letters; // per line
        QStringList lines;
    } cases[] = {{"対モンスター行軍速度", 8, {"対モンスター", "行軍速度"}},
                 {"敵のモンスター", 5, {"敵の", "モンスター"}},
                 {"どちらも建てましょう", 8, {"どちらも", "建てましょう"}},
                 {"最初の1週間", 5, {"最初の", "1週間"}},
                 {"对怪物行军速度", 6, {"对怪物行军", "速度"}},
                 {"王国王国王国王国", 5, {"王国王国", "王国王国"}}};
    for (const auto &[text, letters, expected] : cases) {
        auto *label = Show<Label>("Paragraph { font.pixelSize: 20 }");
        label->setWidth(20 * letters + 2);
        label->setText(text);
        const QTextLayout &layout = QQuickTextPrivate::get(label)->layout;
        QStringList lines;
        for (int i = 0; i < layout.lineCount(); ++i) {
            const QTextLine line = layout.lineAt(i);
            lines += layout.text().mid(line.textStart(), line.textLength()).remove(QChar(0x2060));
        }
        EXPECT_EQ(lines, expected);
        EXPECT_EQ(label->text(), text) << "without marks, to be copied";
    }
}

TEST_F(ControlsTest, FrenchMarksHaveTheirSpace) {
    Localization::SetLanguage("French");
    const std::pair<QString, QString> cases[] = {{"Points: 40", "Points~: 40"},
                                                 {"À l'aide ! Qui vient ?", "À l'aide~! Qui vient~?"},
                                                 {"« Oui »", "«~Oui~»"},
                                                 {"Oui\u00A0: tu reçois:", "Oui~: tu reçois~:"},
                                                 {"10:30 ou 11:00 :) http://a.fr", "10:30 ou 11:00~:) http://a.fr"}};
    const auto drawn = [](Label *label) {
        return QQuickTextPrivate::get(label)->layout.text().replace(QChar::Nbsp, u'~');
    };
    for (const auto &[text, expected] : cases)
        for (const char *kind : {"Label {}", "Label { markup: true }"}) {
            auto *label = Show<Label>(kind);
            label->setText(text);
            EXPECT_EQ(drawn(label), expected) << kind;
        }
    auto *link = Show<Label>("Label { text: '<a href=\"a ?b: c\">Ann</a>: <b>Or:</b>&nbsp;2\u202F000'; markup: true }");
    EXPECT_EQ(drawn(link), "Ann~: Or~:~2~000");
    EXPECT_EQ(link->linkAt(5, 5), "a ?b: c");
}

TEST_F(ControlsTest, TurkishPercentSignsStandFirst) {
    Localization::SetLanguage("Turkish");
    auto *label = Show<Label>("Label { text: '<a href=\"5%\">+ 5%</a> 1.234,5 % %20 2 %30 G%C3%BC'; markup: true }");
    EXPECT_EQ(QQuickTextPrivate::get(label)->layout.text(), "+ %5 %1.234,5 %20 2 %30 G%C3%BC");
    EXPECT_EQ(label->linkAt(5, 5), "5%");
    label = Show<Label>("Label {}");
    for (const char *device : {"fr", "pl", "de_CH"}) { // with blanks or apostrophes between thousands
        QLocale::setDefault(QLocale(device));
        const QString number = Utils::FormatNumber(1234567);
        label->setText("+ " + number + "%");
        EXPECT_EQ(QQuickTextPrivate::get(label)->layout.text(), "+ %" + number);
    }
    QLocale::setDefault(QLocale::c());
}

TEST_F(ControlsTest, ArabicTextsKeepTheOrderWithinNumbers) {
    const QString word = "النقاط: ";
    QStringList numbers{"-12",          "+10%",          "20%",         "+ 5",         "4 / 5",
                        "1.2k / 3,400", "04:08 / 05:00", "23:39-00:09", "#112:320:470"};
    Localization::SetLanguage("Arabic");
    for (const char *device : {"fr", "pl", "de_CH"}) { // with blanks or apostrophes between thousands
        QLocale::setDefault(QLocale(device));
        numbers += {Utils::FormatNumber(1234567), Utils::FormatOutOf(1800, 12345)};
    }
    QLocale::setDefault(QLocale::c());
    for (const QString &number : numbers) {
        auto *label = Show<Label>("Label {}");
        label->setText(word + number);
        const QTextLayout &layout = QQuickTextPrivate::get(label)->layout;
        const int first = static_cast<int>(layout.text().indexOf(number)), end = first + int(number.size());
        for (int i = first + 1; i < end - 1; ++i)
            EXPECT_LT(layout.lineAt(0).cursorToX(i), layout.lineAt(0).cursorToX(i + 1)) << number.toStdString();
        EXPECT_EQ(label->text(), word + number) << "without marks, to be copied";
    }
    auto *battle = Show<Label>("Label {}");
    battle->setText("UTC 29 ديسمبر 23:39-00:09");
    const QTextLayout &dates = QQuickTextPrivate::get(battle)->layout;
    double after = dates.lineAt(0).naturalTextWidth() + 1;
    for (const QString part : {"UTC", "29", "23"}) { // from right to left
        const double place = dates.lineAt(0).cursorToX(static_cast<int>(dates.text().indexOf(part)));
        EXPECT_LT(place, after) << part.toStdString();
        after = place;
    }
    for (const QString name : {"<RAV> Ottokar", "<RAV> محمد"})
        for (const bool isMarkup : {false, true}) {
            auto *label = Show<Label>("Label {}");
            label->setMarkup(isMarkup);
            label->setText(word + (isMarkup ? name.toHtmlEscaped() : name));
            const QTextLayout &layout = QQuickTextPrivate::get(label)->layout;
            const auto placeOf = [&layout](QChar c) {
                return layout.lineAt(0).cursorToX(static_cast<int>(layout.text().indexOf(c)));
            };
            EXPECT_LT(placeOf('<'), placeOf('R')) << name.toStdString();
            EXPECT_LT(placeOf('R'), placeOf('>')) << name.toStdString();
        }
    auto *alliance = Show<Label>("Label {}");
    alliance->setText(WithAcronym("RAV", "أسد!"));
    const QTextLayout &words = QQuickTextPrivate::get(alliance)->layout;
    const auto end = static_cast<int>(words.text().indexOf('!'));
    EXPECT_LT(words.lineAt(0).cursorToX(end), words.lineAt(0).cursorToX(end - 2)) << "as without the short name";
}

TEST_F(ControlsTest, ANameDoesNotTurnTheSentenceAroundIt) {
    for (const QString name : {"Kim", "أسد", "דוד"}) {
        auto *label = Show<Label>("Label {}");
        label->setText(ScriptLocalization::AllianceKickReinforcedMemberDescription().replace("{Player}", name));
        EXPECT_TRUE(label->text().contains(name));
        EXPECT_FALSE(QQuickTextPrivate::get(label)->layout.text().isRightToLeft()) << name.toStdString();
        auto *field = Show<InputField>("InputField {}");
        field->setText(label->text());
        EXPECT_FALSE(field->text().contains(QChar(0x2068))) << "the marks are only for labels";
        const double height = label->implicitHeight();
        label->setText(field->text());
        EXPECT_EQ(label->implicitHeight(), height) << "the marks take no room";
    }
    EXPECT_EQ(Label::Marked("<link=x?id={ID}>حلف</link>", {{"{ID}", "7"}}), "<a href=\"x?id=7\">حلف</a>");
}

TEST_F(ControlsTest, WhatPlayersWriteNeitherCoversNorTurnsOtherWords) {
    const QString tone("\u0E49\u200C"); // with a joiner, which doesn't end the pile
    std::vector<std::pair<QString, QString>> cases{{"ก" + tone.repeated(40) + "ก", "ก" + tone.repeated(5) + "ก"},
                                                   {"\u202EAnn", "Ann"}};
    for (const QString whole : {"مُحَمَّدٌ", "می\u200Cخواهم", "שִּׁ֣יר", "क्षत्रियों", "ที่นี่น้ำ", "လျှော့်", "Vie\u0323\u0302t",
                                "❤️\u200D🔥 1️⃣ 👩🏽\u200D🚀"})
        cases.emplace_back(whole, whole);
    for (const auto &[text, expected] : cases) {
        auto *label = Show<Label>("Label {}");
        label->setText(text);
        EXPECT_EQ(QQuickTextPrivate::get(label)->layout.text(), expected);
    }
}

TEST_F(ControlsTest, NeighboursHaveTheSizeOfTheSmallest) {
    auto *row = Show(R"(Row {
        SameTextSize {}
        Repeater {
            model: ["Mail", "Commanders and their gear", "Items"]
            Label {
                required property string modelData
                width: 80
                text: modelData
                font.pixelSize: 15
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 6
            }
        }
    })");
    std::vector<Label *> labels;
    for (QQuickItem *item : row->childItems())
        if (auto *label = qobject_cast<Label *>(item)) labels.push_back(label);
    const auto sizes = [&] {
        window.grabWindow(); // updates the layout
        std::vector<int> all;
        for (const Label *label : labels) all.push_back(label->font().pixelSize());
        return all;
    };
    const std::vector<int> small = sizes();
    ASSERT_EQ(small.size(), 3U);
    EXPECT_LT(small[0], 12);
    EXPECT_THAT(small, testing::Each(small[0]));
    labels[1]->setText("Gear");
    EXPECT_THAT(sizes(), testing::Each(15)) << "there is room again";
    labels[1]->setText("Commanders and their gear");
    labels[1]->setParentItem(nullptr); // as in a row that is being removed
    EXPECT_THAT(sizes(), testing::Each(15)) << "it is no neighbour any more";
}

TEST_F(ControlsTest, ThreeButtonsShareTheirLineByTheirWords) {
    auto *grid = Show(R"(ButtonGrid {
        width: 368
        Button { icon: "scout_icon"; text: "Spähen" }
        Button { icon: "rally_icon"; text: "Sammelangriff" }
        Button { icon: "attack_icon"; text: "Angreifen" }
    })");
    window.grabWindow();
    const QList<QQuickItem *> buttons = grid->childItems();
    for (const QQuickItem *button : buttons) EXPECT_TRUE(button->property("hasRoom").toBool()) << "for its icon";
    EXPECT_EQ(buttons[2]->x() + buttons[2]->width(), 368);
    buttons[1]->setVisible(false);
    window.grabWindow();
    EXPECT_EQ(buttons[0]->width(), 180);
    EXPECT_EQ(buttons[2]->width(), 180);

    grid = Show(R"(ButtonGrid {
        width: 368
        Button { icon: "mail"; text: "Envoyer un message" }
        Button { text: "Inviter dans l’alliance" }
        Button { icon: "superWonderEvent"; text: "Donner un titre" }
    })");
    window.grabWindow();
    for (const QQuickItem *button : grid->childItems())
        for (const QQuickItem *part : button->childItems())
            if (const auto *text = qobject_cast<const Label *>(part))
                EXPECT_FALSE(text->truncated())
                    << "icons without room take none from the words: " << qPrintable(text->text());
}

TEST_F(ControlsTest, AColourGoesBeforeATone) {
    auto *caption = Show<Label>("Caption { color: Qt.rgba(0, 1, 0, 1); text: 'a' }");
    EXPECT_EQ(caption->color(), QColor(Qt::green));
    caption->setTone(Label::Missing); // a tone that is set later replaces the colour
    EXPECT_EQ(caption->color(), Theme::missing);
    EXPECT_EQ(Show<Label>("Caption { tone: Label.Light }")->color(), Theme::light);
}

TEST_F(ControlsTest, AProgressBarStaysBetweenEmptyAndFull) {
    auto *bar = Show<ProgressBar>("ProgressBar {}");
    for (const auto &[given, shown] : {std::pair{0.4, 0.4}, {-1.0, 0.0}, {7.0, 1.0}, {std::nan(""), 0.0}}) {
        bar->setFillAmount(given);
        EXPECT_EQ(bar->fillAmount(), shown) << given;
    }
}

TEST_F(ControlsTest, ABarGrowsThroughItsEndForEachNewLevel) {
    auto *bar = Show<ProgressBar>("ProgressBar {}");
    int levels = 0;
    QObject::connect(bar, &ProgressBar::levelReached, [&] { ++levels; });
    const struct {
        const char *what;
        std::size_t owner;
        int level;
        qreal amount;
        int levels;
        bool isAtOnce;
    } steps[] = {{"the first", 1, 14, 0.9, 0, true},
                 {"the same again", 1, 14, 0.9, 0, true},
                 {"more", 1, 14, 0.95, 0, false},
                 {"a new level", 1, 15, 0.1, 1, false},
                 {"many levels at once", 1, 40, 1, 2, false},
                 {"another's progress", 2, 50, 0.5, 0, true},
                 {"less", 2, 50, 0.2, 0, true}};
    for (const auto &step : steps) {
        levels = 0;
        bar->ShowProgress(step.owner, step.level, step.amount);
        EXPECT_EQ(bar->fillAmount() == step.amount, step.isAtOnce) << step.what;
        Pass(4);
        EXPECT_EQ(bar->fillAmount(), step.amount) << step.what;
        EXPECT_EQ(levels, step.levels) << step.what;
    }

    levels = 0;
    bar->ShowProgress(2, 51, 0.1);
    Pass(0.3);
    bar->ShowProgress(2, 51, 0.15); // while it still fills to its end
    Pass(4);
    EXPECT_EQ(bar->fillAmount(), 0.15);
    EXPECT_EQ(levels, 1);

    bar->ShowProgress(2, 52, 0.1);
    Pass(0.5);
    EXPECT_GT(bar->flash(), 0);
    bar->setVisible(false); // the window closes, and opens for another
    bar->ShowProgress(3, 60, 1);
    bar->setVisible(true);
    EXPECT_EQ(bar->fillAmount(), 1);
    EXPECT_EQ(bar->flash(), 0);
    Pass(4);
    EXPECT_EQ(bar->fillAmount(), 1);
}

TEST_F(ControlsTest, ASliderFollowsTheFingerInSteps) {
    auto *slider = Show<Slider>("Slider { width: 244; minimum: 10; maximum: 50; step: 5 }"); // 200 pixels to move
    int moved = 0;
    QObject::connect(slider, &Slider::moved, [&] { ++moved; });
    EXPECT_EQ(slider->value(), 10);
    Finger(QEvent::MouseButtonPress, {22 + 100, 20});
    EXPECT_EQ(slider->value(), 30);
    Finger(QEvent::MouseMove, {22 + 108, 20}); // not yet a step further
    EXPECT_EQ(moved, 1);
    Finger(QEvent::MouseMove, {900, 20});
    EXPECT_EQ(slider->value(), 50);
    EXPECT_EQ(slider->fillAmount(), 1);
    slider->setMaximum(20);
    EXPECT_EQ(slider->value(), 20);
    slider->setMaximum(0); // nothing to choose from
    EXPECT_EQ(slider->value(), 10);
    EXPECT_EQ(moved, 2);
}

TEST_F(ControlsTest, PlayersCanScrollFromASlider) {
    auto *list = Show<ScrollList>("ScrollList { width: 244; height: 100; model: 9; delegate: Slider { width: 244 } }");
    list->setPressDelay(0); // as if the finger had rested a moment
    window.grabWindow();
    Fingers fingers(window);
    const auto *slider = qobject_cast<Slider *>(list->itemAtIndex(1));
    ASSERT_TRUE(slider);
    const QPointF middle = slider->mapToScene({122, 20});
    auto &delivery = *QQuickItemPrivate::get(window.contentItem())->deliveryAgentPrivate();
    const auto drag = [&](QPointF way) {
        fingers.Press(middle);
        for (int step = 1; step <= 10; ++step) {
            fingers.Move(middle + way * step / 10);
            delivery.flushFrameSynchronousEvents(&window); // Qt delivers moves once per frame
        }
        fingers.Release();
    };
    drag({50, 10});
    EXPECT_NEAR(slider->value(), 0.75, 0.01);
    list->setPressDelay(50); // a short tap ends before Qt passes it on
    fingers.Tap(middle);
    list->setPressDelay(0);
    EXPECT_NEAR(slider->value(), 0.5, 0.01);
    EXPECT_EQ(list->contentY(), 0);
    drag({10, -50});
    EXPECT_NEAR(slider->value(), 0.5, 0.01);
    EXPECT_GT(list->contentY(), 0);
}

TEST_F(ControlsTest, ASecondTapDoesNotMoveTheSliderThatTheFirstHasBroughtUp) {
    auto *troops = Show<Button>("Button { width: 244; height: 40 }");
    auto *slider = Show<Slider>("Slider { width: 244; visible: false }");
    troops->SetButtonActions([&] {
        troops->setVisible(false);
        slider->setVisible(true);
    });
    Fingers fingers(window);
    for (int tap = 0; tap < 2; ++tap) fingers.Tap({122, 20});
    EXPECT_EQ(slider->value(), 0);
    fingers.Press({122, 20});
    fingers.Move({172, 20});
    fingers.Release();
    EXPECT_NEAR(slider->value(), 0.75, 0.01) << "drawn right after the tap";
    time.Advance(1);
    fingers.Tap({122, 20});
    EXPECT_NEAR(slider->value(), 0.5, 0.01);
}

// As behind the window for stamina, which closes once it has brought enough for the march.
TEST_F(ControlsTest, WhoeverTapsOnDoesNotMoveTheSliderBehindTheButton) {
    auto *slider = Show<Slider>("Slider { width: 244 }");
    auto *use = Show<Button>("Button { width: 244; height: 40 }");
    use->SetButtonActions([&] { use->setLoading(true); });
    Fingers fingers(window);
    time.Advance(2);
    fingers.Tap({122, 20});
    time.Advance(0.15);
    use->setVisible(false);
    Taps::OnScreen();
    for (int tap = 0; tap < 6; ++tap) {
        time.Advance(0.15);
        fingers.Tap({122, 20});
        EXPECT_EQ(slider->value(), 0) << tap;
    }
    time.Advance(1);
    fingers.Tap({122, 20});
    EXPECT_NEAR(slider->value(), 0.5, 0.01);
}

TEST_F(ControlsTest, ASecondTapDoesNotBeginToWriteInTheFieldThatTheFirstHasBroughtUp) {
    auto *troops = Show<Button>("Button { width: 244; height: 40 }");
    auto *field = Show<InputField>("InputField { width: 244; visible: false }");
    troops->SetButtonActions([&] {
        troops->setVisible(false);
        field->setVisible(true);
    });
    Fingers fingers(window);
    for (int tap = 0; tap < 2; ++tap) fingers.Tap({122, 20});
    EXPECT_FALSE(field->hasActiveFocus());
    time.Advance(1);
    fingers.Tap({122, 20});
    EXPECT_TRUE(field->hasActiveFocus());
}

struct ListTest : ControlsTest {
    ScrollList *list = Show<ScrollList>("ScrollList { width: 200; height: 300; delegate: Label { height: 36 } }");

    void Fill(const std::vector<int> &numbers) {
        list->Fill<Label>(KeysOf(numbers, std::identity()), [numbers](Label &row, int i) {
            row.setText(QString::number(numbers[static_cast<std::size_t>(i)]));
        });
        list->forceLayout();
    }
    // Fills the list with numbered rows, beginning with `first`.
    void Fill(int first, std::size_t count) {
        std::vector<int> numbers(count);
        std::iota(numbers.begin(), numbers.end(), first);
        Fill(numbers);
    }
    static constexpr int pitch = 36 + 6; // of the rows, with the space between them

    bool Turn(int angle) { // the wheel; a notch has 120
        QWheelEvent event({100, 100}, {100, 100}, {}, {0, angle}, {}, {}, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(list, &event);
        return event.isAccepted();
    }

    // The topmost row, and how many pixels of it are cut off.
    QString Top() {
        const auto *row = qobject_cast<Label *>(list->itemAt(10, list->contentY() + 10));
        return row ? QString("%1 %2").arg(row->text()).arg(list->contentY() - row->y()) : "none";
    }
};

TEST_F(ListTest, RowsThatComeInLeaveWhatIsReadInItsPlace) {
    Fill(100, 50);
    EXPECT_EQ(Top(), "100 0");
    Fill(90, 60);
    EXPECT_EQ(Top(), "90 0") << "at the very top, the player sees what is new";
    list->setContentY(list->contentY() + 10 * pitch + 5);
    Fill(80, 70);
    EXPECT_EQ(Top(), "100 5");
    list->positionViewAtEnd();
    Fill(80, 60);
    EXPECT_TRUE(list->isAtYEnd()) << "no gap remains where the last rows were";
    ReturnToStart(*list);
    EXPECT_EQ(Top(), "80 0");

    list->followsEnd = true;
    ReturnToStart(*list);
    Fill(80, 80);
    EXPECT_EQ(qobject_cast<Label *>(list->itemAt(10, list->contentY() + 290))->text(), "159");
    list->setContentY(list->contentY() - 100);
    const QString before = Top();
    Fill(80, 90);
    EXPECT_EQ(Top(), before) << "the player reads further up";

    list->Fill<Label>(20, [](Label &row, int i) { row.setHeight(i < 19 ? 36 : 280); });
    ReturnToStart(*list);
    EXPECT_TRUE(list->isAtYEnd()) << "a last row that is longer than the others is shown to its end";
    list->itemAtIndex(19)->setHeight(290);
    QQuickWindowPrivate::get(&window)->polishItems();
    EXPECT_TRUE(list->isAtYEnd()) << "also if it grows later";
}

TEST_F(ListTest, OthersMayComeGoAndMoveAroundWhatIsRead) {
    std::mt19937 random;
    std::vector<int> numbers(60);
    std::iota(numbers.begin(), numbers.end(), 0);
    Fill(numbers);
    list->setContentY(list->contentY() + 30 * pitch + 5);
    for (int next = 60; next < 1000; ++next) {
        const auto any = [&] { return numbers.begin() + static_cast<int>(random() % numbers.size()); };
        const auto isRead = [&, top = Top()](int number) { return top == QString("%1 5").arg(number); };
        if (const auto row = any(); !isRead(*row)) numbers.erase(row);
        if (const auto row = any(); !isRead(*row) && next % 3 == 0) std::iter_swap(row, numbers.begin() + 3);
        numbers.insert(any(), next);
        const QString before = Top();
        Fill(numbers);
        ASSERT_EQ(Top(), before) << next;
        for (int i = 0; i < std::ssize(numbers); ++i)
            if (const auto *row = qobject_cast<Label *>(list->itemAtIndex(i)))
                ASSERT_EQ(row->text(), QString::number(numbers[static_cast<std::size_t>(i)])) << next;
    }
}

TEST_F(ControlsTest, ARowIsNeverFilledFromBeyondTheNewData) {
    auto *list = Show<ScrollList>("ScrollList { width: 200; height: 300; delegate: Button { height: 36 } }");
    std::vector<int> data(30);
    const auto fill = [&] {
        list->Fill<Button>(data.size(), [&](Button &row, int i) {
            EXPECT_LT(i, std::ssize(data));
            row.SetButtonActions([] {});
        });
    };
    fill();
    Pass(1);
    Fingers fingers(window);
    fingers.Press({100, 100}); // the list then keeps rows that are out of sight, too
    while (!Button::IsAnyHeld) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    data.resize(8);
    fill();
    fingers.Release();
}

TEST_F(ControlsTest, AListInAScrolledAreaTakesSwipes) {
    const auto *area = Show<ScrollArea>("ScrollArea { width: 200; height: 300;"
                                        "ScrollList { width: 200; height: 80; orientation: ListView.Horizontal;"
                                        "             delegate: Button { width: 80 } }"
                                        "Item { width: 200; height: 900 } }");
    auto *list = area->findChild<ScrollList *>();
    list->Fill<Button>(9, [](Button &, int) {});
    Pass(1);
    Fingers fingers(window);
    fingers.Press({190, 40});
    for (int x = 180; x > 0; x -= 10) {
        QThread::msleep(5);
        QCoreApplication::processEvents(); // the list passes the touch on late
        fingers.Move({qreal(x), 40});
    }
    EXPECT_GT(list->contentX(), 0);
    fingers.Release();
}

TEST_F(ControlsTest, RowsOfAScrolledColumnStayInTheirPlacesToo) {
    auto *area = Show<ScrollArea>(R"(ScrollArea { width: 200; height: 300
        Label { width: 200; height: 50 } RowRepeater { Label { width: 200; height: 36 } } })");
    auto *rows = area->findChild<RowRepeater *>();
    ASSERT_TRUE(rows);
    const auto placeAfter = [&](std::size_t first, std::size_t count) { // of row 20
        FilledRows::Keys keys(first + count);
        keys.erase(keys.begin(), keys.begin() + static_cast<int>(first));
        rows->Fill(keys, {});
        rows->parentItem()->ensurePolished();
        return rows->itemAt(static_cast<int>(20 - first))->mapToItem(area, QPointF()).y();
    };
    const qreal place = placeAfter(5, 40);
    EXPECT_EQ(placeAfter(4, 41), place + 44) << "at the top, the player sees what is new";
    area->setContentY(700);
    const qreal read = placeAfter(4, 41);
    for (const std::size_t first : {2, 9, 0, 12}) EXPECT_EQ(placeAfter(first, 50 - first), read) << first;
    placeAfter(15, 6);
    EXPECT_EQ(area->contentY(), area->contentHeight() - area->height()) << "no gap remains where the last rows were";
}

TEST_F(ListTest, ItStaysThereWhateverTheHeightsOfNewRows) {
    const auto fill = [this](int added, int height) {
        const auto show = [=](Label &row, int i) {
            row.setText(QString::number(i - added));
            row.setHeight(i < added ? height : 80);
        };
        FilledRows::Keys keys(static_cast<std::size_t>(5 + added));
        std::ranges::reverse(keys);
        list->Fill<Label>(keys, show);
        list->forceLayout();
    };
    for (const int height : {20, 50, 300}) {
        list->Fill(0, {});
        fill(0, 0);
        ReturnToStart(*list);
        list->setContentY(list->contentY() + 5);
        fill(12, height);
        EXPECT_EQ(Top(), "0 5") << height;
    }
}

TEST_F(ListTest, AShorterListShowsItsFirstRows) {
    const auto fill = [this](std::size_t count) {
        list->Fill<Label>(count, [](Label &row, int) { row.setHeight(230); });
    };
    for (const std::size_t left : {1, 2, 3}) {
        fill(5);
        list->forceLayout();
        list->positionViewAtEnd();
        fill(left);
        ReturnToStart(*list);
        QQuickWindowPrivate::get(&window)->polishItems();
        EXPECT_TRUE(list->itemAtIndex(0)) << left;
        EXPECT_TRUE(left == 1 || list->itemAtIndex(1)) << left;
    }
}

TEST_F(ListTest, PlayersReachItsLastRow) {
    list = Show<ScrollList>(R"(ScrollList { width: 200; height: 300; delegate: Column {
        Label { width: 200; height: 100 } Label { width: 200; height: 50 } } })");
    constexpr int count = 6;
    for (int headed = 0; headed < 1 << count; ++headed) { // each bit is a row with a heading
        list->Fill(count, [=](QQuickItem &row, int i) { row.childItems().first()->setVisible(headed & 1 << i); });
        ReturnToStart(*list);
        for (int frame = 0; frame < 8; ++frame) {
            const qreal end = list->originY() + std::max(0.0, list->contentHeight() - list->height());
            list->setContentY(std::min(list->contentY() + 200, end));
            time.Advance(0.02);
            QQuickWindowPrivate::get(&window)->polishItems();
        }
        EXPECT_TRUE(list->itemAtIndex(count - 1)) << headed;
    }
}

TEST_F(ListTest, ItFindsARowAmongOthersOfAnyHeight) {
    list->Fill<Label>(40, [](Label &row, int i) { row.setHeight(20 + i * 7 % 5 * 60); });
    for (const int index : {25, 12, 30, 3}) {
        list->CenterOnItem(index, 0);
        const QQuickItem *row = list->itemAtIndex(index);
        ASSERT_TRUE(row) << index;
        EXPECT_NEAR(row->y() + row->height() / 2, list->contentY() + list->height() / 2, 1) << index;
    }
    list->CenterOnItem(25);
    ReturnToStart(*list);
    EXPECT_EQ(list->findChild<QVariantAnimation *>()->state(), QVariantAnimation::Stopped) << "or it would move on";
}

TEST_F(ListTest, AWheelScrollsAsFarAsItTurnsHoweverFast) {
    Fill(0, 50);
    for (int i = 0; i < 16; ++i) EXPECT_TRUE(Turn(-15));
    EXPECT_EQ(list->contentY(), 144);
    for (int i = 0; i < 16; ++i) Turn(15);
    EXPECT_EQ(list->contentY(), 0);
    EXPECT_FALSE(Turn(120)) << "at its end, a view around it may scroll";
}

TEST_F(ListTest, PullingPastItsEndAsksForMoreOnceAtATime) {
    Fill(0, 50);
    int asked = 0;
    Completion<int> answer;
    struct Load {
        static Routine<> Run(int &asked, Completion<int> answer) {
            ++asked;
            co_await answer;
        }
    };
    LoadOnPull(
        *list, ScrollEnd::Top, [] { return true; }, [&] { return Load::Run(asked, answer); });
    const auto pull = [&](int distance) {
        Finger(QEvent::MouseButtonPress, {100, 20});
        for (int y = 20; y <= 20 + distance; y += 10) Finger(QEvent::MouseMove, {100, 1.0 * y});
        Finger(QEvent::MouseButtonRelease, {100, 20.0 + distance});
    };
    pull(30);
    EXPECT_EQ(asked, 0) << "not far enough";
    pull(240);
    pull(240);
    EXPECT_EQ(asked, 1);
    answer.Complete(1);
    time.Advance(1);
    pull(240);
    EXPECT_EQ(asked, 2);
    time.Advance(2);
    Turn(120);
    EXPECT_EQ(asked, 3) << "a wheel can't pull";
}

TEST_F(ListTest, TheHeightsOfRowsDontMatterForAPull) {
    int asked = 0;
    struct Load {
        static Routine<> Run(int &asked) {
            ++asked;
            co_return;
        }
    };
    LoadOnPull(
        *list, ScrollEnd::Bottom, [] { return true; }, [&] { return Load::Run(asked); });
    const std::vector<int> few{20, 20, 70, 70, 70}, more{100, 50, 80, 30, 80}; // only the first leave room in the list
    for (const std::vector<int> &heights : {few, more}) {
        list->Fill<Label>(heights.size(),
                          [heights](Label &row, int i) { row.setHeight(heights[static_cast<std::size_t>(i)]); });
        list->forceLayout();
        list->positionViewAtEnd();
        asked = 0;
        Finger(QEvent::MouseButtonPress, {100, 270});
        for (int y = 270; y >= 20; y -= 10) Finger(QEvent::MouseMove, {100, 1.0 * y});
        Finger(QEvent::MouseButtonRelease, {100, 20});
        EXPECT_EQ(asked, 1) << heights.front();
    }
}

TEST_F(ListTest, AListComesToRestAfterAPull) {
    const std::vector<int> heights{80, 70, 70, 70}; // without the first row, all seem to have room in the list
    list->Fill<Label>(heights.size(), [&](Label &row, int i) { row.setHeight(heights[static_cast<std::size_t>(i)]); });
    list->forceLayout();
    int changes = 0;
    QObject::connect(list, &QQuickItemView::contentHeightChanged, [&] { ++changes; });
    Finger(QEvent::MouseButtonPress, {100, 290});
    for (const int y : {270, 250, 10}) Finger(QEvent::MouseMove, {100, 1.0 * y});
    Finger(QEvent::MouseButtonRelease, {100, 10});
    EXPECT_GT(list->contentY(), heights[0]);
    QQuickWindowPrivate::get(&window)->polishItems();
    EXPECT_LT(changes, 10);
}

TEST_F(ListTest, RowsThatNeverComeToRestDontStopTheGame) {
    list->Fill<Label>(3, [](Label &row, int) { row.setHeight(40); });
    list->forceLayout();
    int layouts = 0;
    QObject::connect(list, &QQuickItemView::contentHeightChanged, [&] {
        ASSERT_LT(++layouts, 5000) << "hangs";
        QQuickItem *row = list->itemAtIndex(0);
        row->setHeight(row->height() == 40 ? 60 : 40);
    });
    list->itemAtIndex(0)->setHeight(60);
    QQuickWindowPrivate::get(&window)->polishItems();
    EXPECT_GT(layouts, 0);
}

TEST_F(ListTest, AShortListFollowsTheFingerSteadily) {
    // Its height is that of its rows, as in many windows.
    QObject::connect(list, &QQuickItemView::contentHeightChanged, list,
                     [this] { list->setHeight(list->contentHeight()); });
    list->Fill<Label>(4, [](Label &row, int i) { row.setHeight(i == 0 ? 150 : 100); });
    const auto layOut = [this] { QQuickWindowPrivate::get(&window)->polishItems(); };
    layOut();
    Finger(QEvent::MouseButtonPress, {100, 50});
    for (int y = 60; y <= 400; y += 10) {
        const qreal before = list->contentY();
        Finger(QEvent::MouseMove, {100, 1.0 * y});
        layOut();
        EXPECT_LE(list->contentY(), before) << y;
        EXPECT_EQ(list->height(), 468) << y;
    }
}

TEST_F(ControlsTest, WhatIsTypedReachesTheField) {
    auto *field = Show<InputField>("InputField { maximumLength: 5 }");
    int accepted = 0;
    QObject::connect(field, &InputField::accepted, [&] { ++accepted; });
    field->forceActiveFocus();
    Type("Ragnar");
    EXPECT_EQ(field->text(), "Ragna");
    Type("\n");
    EXPECT_EQ(accepted, 1);
    EXPECT_FALSE(field->hasActiveFocus()) << "the keyboard would stay";
    field->forceActiveFocus();
    // The game can still change the text after the player has typed.
    field->setText("Odo");
    Type("n");
    EXPECT_EQ(field->text(), "Odon");
}

TEST_F(ControlsTest, AnAreaTakesSeveralLinesUpToItsLimit) {
    auto *area = Show<InputField>("TextArea { maximumLength: 12 }");
    area->forceActiveFocus();
    Type("Dear\nRagnar");
    Type("!");
    EXPECT_EQ(area->text(), "Dear\nRagnar!");
    Type("?");
    EXPECT_EQ(area->text(), "Dear\nRagnar!") << "nothing goes in any more";
    // Excess text is removed where it was entered, in whole characters.
    QKeyEvent home(QEvent::KeyPress, Qt::Key_Home, {}), back(QEvent::KeyPress, Qt::Key_Backspace, {});
    QCoreApplication::sendEvent(&window, &back);
    QCoreApplication::sendEvent(&window, &home);
    QKeyEvent crown(QEvent::KeyPress, Qt::Key_unknown, {}, "\U0001F451");
    QCoreApplication::sendEvent(&window, &crown);
    EXPECT_EQ(area->text(), "Dear\nRagnar");
    QInputMethodEvent correction;
    correction.setCommitString("Dearest", -5, 4);
    QCoreApplication::sendEvent(area->input(), &correction);
    EXPECT_EQ(area->text(), "Deare\nRagnar") << "also where the keyboard corrects an earlier word";
    QMetaObject::invokeMethod(area->input(), "selectAll");
    QCoreApplication::sendEvent(&window, &back);
    EXPECT_FALSE(area->text().isNull()) << "the servers would get no text instead of an empty one";
}

TEST_F(ControlsTest, AWordThatIsStillComposedBelongsToTheText) {
    Keyboard keyboard(window);
    for (const char *type : {"InputField", "TextArea"}) {
        SCOPED_TRACE(type);
        auto *page = Show<QQuickItem>(QByteArray("Item { Button { id: send; y: 200; dimmed: !field.text } ") + type
                                      + " { id: field; maximumLength: 12; enterButton: send } }");
        auto *button = dynamic_cast<Button *>(page->childItems().value(0));
        auto *field = dynamic_cast<InputField *>(page->childItems().value(1));
        QStringList sent;
        button->SetButtonActions([&] { sent.append(field->text()); });
        field->forceActiveFocus();
        Type("I, ");
        QStringList texts;
        QObject::connect(field, &InputField::textChanged, [&] { texts.append(field->text()); });
        keyboard.Compose("Ragnar");
        Pass(0.1); // with the other thumb
        Tap({20, 220});
        EXPECT_EQ(texts.join('|'), "I, Ragnar") << "also not gone for a moment when the keyboard finishes the word";
        EXPECT_EQ(sent.join('|'), "I, Ragnar");
        EXPECT_EQ(field->hasActiveFocus(), QString(type) == "TextArea") << "the chat goes on";
        time.Advance(1);
        field->forceActiveFocus();
        keyboard.Compose(" the Great");
        Tap({20, 220});
        EXPECT_EQ(field->text(), "I, Ragnar th");
        EXPECT_EQ(sent.size(), 1) << "the player hasn't seen yet that it was too long";
        Tap({20, 220});
        EXPECT_EQ(sent.size(), 2);
        field->forceActiveFocus();
        field->setText({});
        keyboard.Compose("Odo");
        field->setText({});
        EXPECT_EQ(field->text(), "");
        keyboard.Continue("An");
        field->setFocus(false);
        EXPECT_EQ(field->text(), "An") << "not behind what the game has deleted";
        delete page;
    }
}

TEST_F(ControlsTest, AFieldTakesWholeCharactersThatCanBeSeen) {
    const struct {
        const char *field, *pasted, *text;
    } cases[] = {{"InputField { maximumLength: 5 }", "abcd\U0001F451", "abcd"},
                 {"TextArea { maximumLength: 5 }", "abcd\U0001F451", "abcd"},
                 {"InputField { maximumLength: 7 }", "\U0001F468\u200D\U0001F469\u200D\U0001F467", ""}, // a family
                 {"InputField {}", "\U0001F468\u200D\U0001F467", "\U0001F468\u200D\U0001F467"},
                 {"InputField {}", "Rag\r\nnar\tI\u200B\u202E\uFEFF\a", "Rag nar I"},
                 {"TextArea {}", "Rag\nnar\tI\u200B\u202E\uFEFF\a", "Rag\nnar I"},
                 {"InputField { content: InputFieldControl.Email }", " ann@example.com \n", "ann@example.com"},
                 {"InputField { content: InputFieldControl.Number }", "\u0661\u0662", "12"}};
    for (const auto &[qml, pasted, text] : cases) {
        auto *field = Show<InputField>(qml);
        field->forceActiveFocus();
        QGuiApplication::clipboard()->setText(pasted);
        QKeyEvent paste(QEvent::KeyPress, Qt::Key_V, Qt::ControlModifier);
        QCoreApplication::sendEvent(&window, &paste);
        EXPECT_EQ(field->text(), text) << qml;
        EXPECT_EQ(field->input()->property("text"), text) << qml;
        delete field;
    }
}

TEST_F(ControlsTest, TheEnterKeySendsAndAHiddenFieldTakesNoKeys) {
    auto *page = Show<QQuickItem>(R"(Item {
        TextArea { enterButton: send }
        InputField { enterButton: send; maximumLength: 5 } // too short only for the space behind the word
        Button { id: send }
    })");
    QStringList sent;
    for (const int i : {0, 1}) {
        auto *field = dynamic_cast<InputField *>(page->childItems().value(i));
        dynamic_cast<Button *>(page->childItems().value(2))->SetButtonActions([&] { sent.append(field->text()); });
        field->forceActiveFocus();
        Type("Hello \n");
        EXPECT_EQ(field->hasActiveFocus(), i == 0) << "the chat goes on";
        field->forceActiveFocus();
        QMetaObject::invokeMethod(field->input(), "selectAll");
        Type("\n");
        field->forceActiveFocus();
        field->setVisible(false);
        EXPECT_FALSE(field->hasActiveFocus());
    }
    EXPECT_EQ(sent.join('|'), "Hello |Hello |Hello|Hello");
}

TEST_F(ControlsTest, EscapeOnlyLeavesAField) {
    auto *field = Show<InputField>("InputField {}");
    field->forceActiveFocus();
    QKeyEvent event(QEvent::KeyPress, Qt::Key_Escape, {});
    QCoreApplication::sendEvent(&window, &event);
    EXPECT_FALSE(field->hasActiveFocus());
    EXPECT_TRUE(event.isAccepted()) << "or it would close the window around the field, too";
}

TEST_F(ControlsTest, ATappedButtonFindsWhatWasTyped) {
    auto *page = Show<QQuickItem>("Item { InputField {} Button { y: 100 } }");
    auto *field = dynamic_cast<InputField *>(page->childItems().value(0));
    auto *button = dynamic_cast<Button *>(page->childItems().value(1));
    QString typed, found;
    QObject::connect(field, &InputField::editingFinished, [&] { typed = field->text(); });
    QObject::connect(button, &Button::clicked, [&] { found = typed; });
    field->forceActiveFocus();
    Type("25");
    Tap({20, 20}); // on the field itself, which keeps the focus
    Type("0");
    Tap({20, 120});
    EXPECT_EQ(found.size(), 3) << found.toStdString();
    EXPECT_FALSE(field->hasActiveFocus()) << "the keyboard would stay";
}

TEST_F(ControlsTest, WhoTouchesTheFieldWritesOnAlsoOnASplitScreen) {
    window.setPosition(30, 200);
    auto *field = Show<InputField>("InputField { width: 244 }");
    int ends = 0;
    QObject::connect(field, &InputField::editingFinished, [&] { ++ends; });
    field->forceActiveFocus();
    Fingers fingers(window);
    fingers.Tap({122, 20});
    EXPECT_EQ(ends, 0);
    fingers.Tap({122, 200});
    EXPECT_EQ(ends, 1);
}

TEST_F(ControlsTest, ATapTurnsASwitchAndOnlyTurnsATabOn) {
    auto *toggle = Show<Toggle>("Switch {}");
    auto *tab = Show<Toggle>("Tab { y: 100 }");
    for (const bool on : {true, false}) {
        Tap({20, 15});
        EXPECT_EQ(toggle->isOn(), on);
        Tap({20, 120});
        EXPECT_TRUE(tab->isOn());
    }
}

TEST_F(ControlsTest, TextsHaveAFaceForEachLetter) {
    Theme::LoadFonts(); // the game's own fonts
    const Label *name = Show<Label>(R"(Label { text: "Žofie" })");
    auto *greeting = Show<Label>("Label {}");
    greeting->setText("Žofie, 王国 مملكة");
    QCoreApplication::processEvents();
    for (const Label *label : {name, const_cast<const Label *>(greeting)})
        for (const QGlyphRun &run : QQuickTextPrivate::get(const_cast<Label *>(label))->layout.glyphRuns())
            EXPECT_FALSE(run.glyphIndexes().contains(0)) << label->text().toStdString();
}

} // namespace

#include "ControlsTest.moc"
