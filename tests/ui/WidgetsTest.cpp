#include "TestMain.h"
#include "bonuses/Bonuses.h"
#include "bonuses/UIBonusListing.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "core/ServerClock.h"
#include "localization/TermTranslator.h"
#include "platform/QtInternals.h"
#include "state/Resource.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Toggle.h"
#include "ui/widgets/AmountControl.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/Rows.h"
#include "ui/widgets/TabsControl.h"
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <QVariantAnimation>

namespace {

using Row = UIComponentDynamicValuesRow;

// All visible items of this type below an item.
template<class Item> std::vector<Item *> Seen(const QQuickItem &item) {
    std::vector<Item *> all;
    for (QQuickItem *child : item.childItems()) {
        if (!child->isVisible() || QtInternals::IsCulled(*child)) continue;
        if (auto *found = dynamic_cast<Item *>(child)) all.push_back(found);
        for (Item *found : Seen<Item>(*child)) all.push_back(found);
    }
    return all;
}

class WidgetsTest : public GameTest {
  protected:
    WidgetsTest() {
        TermTranslator::Install();
        ClearWarnings();
        engine.addImportPath("qrc:/");
        window.resize(450, 800);
        window.show();
    }
    ~WidgetsTest() override { EXPECT_THAT(Warnings(), testing::IsEmpty()); }

    template<class Item> Item &Show(const QByteArray &qml) {
        QQmlComponent component(&engine);
        component.setData("import QtQuick\nimport Client.Bonuses\nimport Client.Ui\n" + qml, {});
        auto *item = qobject_cast<Item *>(component.create());
        if (!item) throw std::runtime_error(component.errorString().toStdString());
        item->setParent(&window);
        item->setParentItem(window.contentItem());
        return *item;
    }

    QQmlEngine engine;
    QQuickWindow window;
};

TEST_F(WidgetsTest, AListOfTenThousandRowsMakesOnlyThoseInSight) {
    auto &list = Show<ScrollList>("ScrollList { width: 400; height: 600; spacing: 6; delegate: ValueRow {} }");
    QSet<Row *> rows;
    list.Fill<Row>(10'000, [&](Row &row, int i) {
        rows.insert(&row);
        row.SetForDarkText("Player", QString::number(i));
    });
    const auto top = [&] { return dynamic_cast<Row *>(list.itemAt(10, list.contentY() + 1)); };
    window.grabWindow();
    ASSERT_TRUE(top());
    EXPECT_EQ(top()->width(), 400);
    for (int i = 0; i < 400; ++i) {
        list.setContentY(i * 50 + i % 7);
        window.grabWindow();
        ASSERT_EQ(top()->_normalText->text(), QString::number(int(list.contentY() + 1) / 50));
    }
    EXPECT_LE(rows.size(), 600 / 50 + 3);

    // Filled again with other data, it keeps its position.
    list.setContentY(5000);
    list.Fill<Row>(5'000, [&](Row &row, int i) { row.SetForDarkText("Player", "new " + QString::number(i)); });
    window.grabWindow();
    EXPECT_EQ(list.contentY(), 5000);
    EXPECT_EQ(top()->_normalText->text(), "new 100");

    list.CenterOnItem(2'000, 0);
    EXPECT_EQ(list.contentY(), 2'000 * 50 + 22 - 300);
    list.CenterOnItem(4'999, 0);
    EXPECT_EQ(list.contentY(), 5'000 * 50 - 6 - 600) << "no further than the end";
    list.setHeight(30);
    list.CenterOnItem(100, 0);
    EXPECT_EQ(list.contentY(), 100 * 50) << "what is longer than the view is read from its beginning";
}

TEST_F(WidgetsTest, AnItemIsCenteredAsFarAsTheEndsAllow) {
    auto &area = Show<QQuickFlickable>("ScrollArea { width: 300; height: 400; spacing: 0\n"
                                       "    Repeater { model: 20; Card { width: 300; height: 100 } } }");
    window.grabWindow();
    const auto items = Seen<Frame>(*area.contentItem());
    ASSERT_EQ(items.size(), 20u);
    for (const auto &[item, y] : {std::pair{10, 850}, {10, 850}, {0, 0}, {19, 1600}}) {
        CenterOnItem(area, *items[item], 0);
        EXPECT_EQ(area.contentY(), y) << item;
    }
    area.setHeight(5000); // all of it fits
    CenterOnItem(area, *items[19], 0);
    EXPECT_EQ(area.contentY(), 0);
}

// The details of a chosen tile take room from the grid, and get their final height a moment later.
TEST_F(WidgetsTest, AChosenTileStaysInSight) {
    auto &grid =
        Show<ScrollGrid>("ScrollGrid { width: 400; height: 600; tileWidth: 92; tileHeight: 92; delegate: Card {} }");
    grid.Fill(40, [](QQuickItem &, int) {});
    window.grabWindow();
    grid.KeepVisible(22); // in the sixth row
    for (const int height : {200, 400}) grid.setHeight(height);
    auto &scroll = *grid.findChild<QVariantAnimation *>("scroll");
    scroll.setCurrentTime(scroll.duration());
    EXPECT_EQ(grid.contentY(), 200);
}

TEST_F(WidgetsTest, RowsComeAndGoWithTheirNumber) {
    for (const char *qml :
         {"ScrollList { width: 400; height: 600; delegate: ValueRow {} }",
          "ScrollGrid { width: 400; height: 600; delegate: ValueRow {} }", "Column { RowRepeater { ValueRow {} } }"}) {
        auto &view = Show<QQuickItem>(qml);
        auto *rows = dynamic_cast<FilledRows *>(&view);
        for (QQuickItem *child : view.childItems())
            if (!rows) rows = dynamic_cast<FilledRows *>(child);
        ASSERT_TRUE(rows) << qml;
        for (const int count : {0, 3, 5, 1, 4}) {
            rows->Fill<Row>(count,
                            [=](Row &row, int i) { row.SetForDarkText("", QString("%1/%2").arg(i).arg(count)); });
            window.grabWindow();
            QStringList shown;
            for (const Row *row : Seen<Row>(view)) shown.append(row->_normalText->text());
            QStringList expected;
            for (int i = 0; i < count; ++i) expected.append(QString("%1/%2").arg(i).arg(count));
            shown.sort();
            EXPECT_EQ(shown, expected) << qml;
        }
    }
}

TEST_F(WidgetsTest, ValueRowsShowNowAndNext) {
    auto &row = Show<Row>("ValueRow {}");
    const auto values = [&] { // the two values, "-" if hidden
        return QStringList{row._normalText->isVisible() ? row._normalText->text() : "-",
                           row._greenText->isVisible() ? row._greenText->text() : "-"};
    };
    const struct {
        UpgradeStatRowData data;
        QStringList values;
    } stats[] = {
        {{"", "Power", 300, 1500, false, false}, {"1,200", "1,500"}},
        {{"", "Power", 0.5, 1500, false, false}, {"0", "1,500"}},
        {{"", "Power", 2000, 1500, false, false}, {"0", "1,500"}},
        {{"", "Power", 0.25, 0, true, false}, {"-", "0.25%"}},
        {{"", "Power", 1250.7f, 0, false, false}, {"-", "1,250"}},
        {{"", "Power", 0, 0, false, false}, {"-", "-"}},
        {{"", "Time", 90, 60, false, true}, {"01:30", "01:00"}},
    };
    for (const auto &[data, expected] : stats) {
        row.SetForUpgradeStat(data);
        EXPECT_EQ(values(), expected) << data.UpgradeValue << " " << data.TotalValue;
    }
    row.SetForBonus(Bonuses::FasterRallyPreparation, 30);
    EXPECT_EQ(values(), QStringList({"-", "+30 sec"}));
    row.SetForCommanderItemUpgrade(Bonuses::MarchSpeed, 12, 15, true);
    EXPECT_EQ(values(), QStringList({"", "+15%"}));
}

TEST_F(WidgetsTest, EveryBonusThatHasAnIconFindsItsPicture) {
    for (int id = 0; id < Bonuses::count; ++id) {
        const QString icon = Bonuses::GetBonusImageDetails(id).value_or("");
        EXPECT_TRUE(icon.isEmpty() || !Pictures::Draw({icon, {24, 24}}).isNull()) << id;
    }
}

TEST_F(WidgetsTest, ARequirementFollowsThePlayersResources) {
    auto &row = Show<Row>("ValueRow {}");
    const auto have = [](int amount) {
        Game::setResource(Resource(json::value{{"type", int(ResourcesTypes::WOOD)},
                                               {"amount", amount},
                                               {"updated_at", 0},
                                               {"production", 0},
                                               {"productionBonus", 0},
                                               {"capacityBonus", 0},
                                               {"capacity", 9000}}));
    };
    auto data = std::make_shared<UpgradeRequirementRowData>();
    data->IconName = "wood";
    data->Resource = {ResourcesTypes::WOOD, 500};
    int changes = 0;
    data->StatusChanged = [&] { ++changes; };
    have(200);
    row.SetForUpgradeRequirement(Row::Resource, data);
    EXPECT_FALSE(data->Status);
    EXPECT_TRUE(row._actionArea->isVisible());
    have(600);
    time.Advance(1);
    EXPECT_TRUE(data->Status);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(row._statusIcon->sprite(), "check_dropshadow");
    EXPECT_FALSE(row._actionArea->isVisible());

    // The storage may be too small for the upgrade.
    const QString limit = "Capacity: 9,000";
    for (const auto &[needed, isTooMuch] : {std::pair(9000, false), std::pair(9001, true)}) {
        data->Resource = {ResourcesTypes::WOOD, needed};
        time.Advance(1);
        EXPECT_EQ(row._itemName->text().contains(limit), isTooMuch) << needed;
    }

    // Filled with something else, it no longer follows the resource.
    row.SetForDarkText("Name", "1");
    have(0);
    time.Advance(2);
    EXPECT_EQ(row._itemName->text(), "Name");
    EXPECT_FALSE(data->Status);
}

TEST_F(WidgetsTest, ATimeThatRunsDownIsMetAtItsEnd) {
    auto &row = Show<Row>("ValueRow {}");
    auto data = std::make_shared<UpgradeRequirementRowData>();
    data->Text = "Builder";
    data->Resource = {0, 3};
    row.SetForUpgradeRequirement(Row::TimerInProgress, data);
    for (const char *left : {"Builder 00:03", "Builder 00:02", "Builder 00:01"}) {
        EXPECT_EQ(row._itemName->text(), left);
        EXPECT_TRUE(data->IgnoreStatus);
        time.Advance(1);
    }
    EXPECT_EQ(row._itemName->text(), "Finished");
    EXPECT_TRUE(data->Status);
}

TEST_F(WidgetsTest, AnAmountIsTheSameOnSliderAndField) {
    auto &amount = Show<AmountControl>("AmountPicker {}");
    amount.SetRange(0, 5000);
    const auto type = [&](const char *text) {
        amount.inputField->setText(text);
        emit amount.inputField->editingFinished();
        return std::pair(amount.Value(), amount.inputField->text());
    };
    using testing::Pair;
    EXPECT_THAT(type("1200"), Pair(1200, "1,200"));
    EXPECT_THAT(type("1,200"), Pair(1200, "1,200"));
    EXPECT_THAT(type("1,2005"), Pair(5000, "5,000"));
    EXPECT_THAT(type("1,20"), Pair(120, "120"));
    EXPECT_THAT(type("\u0661\u0662\u0660\u0660"), Pair(1200, "1,200")); // on an Arabic keyboard
    QLocale::setDefault(QLocale("ar_EG"));                              // which has other separators, too
    EXPECT_THAT(type("1,300"), Pair(1300, "1,300"));
    EXPECT_THAT(type("1\u066C200"), Pair(1200, "1,200"));
    QLocale::setDefault(QLocale::c());
    EXPECT_THAT(type("99999999999"), Pair(5000, "5,000")); // "all of them"
    EXPECT_THAT(type("1 200"), Pair(1200, "1,200"));
    EXPECT_THAT(type("99999"), Pair(5000, "5,000"));
    EXPECT_THAT(type("abc"), Pair(5000, "5,000"));
    EXPECT_THAT(type("-3"), Pair(5000, "5,000"));
    amount.addButton->Click();
    EXPECT_EQ(amount.Value(), 5000);
    window.requestActivate();
    amount.inputField->forceActiveFocus();
    EXPECT_EQ(amount.inputField->text(), "") << "typing begins anew";
    amount.inputField->setFocus(false);
    EXPECT_EQ(amount.inputField->text(), "5,000") << "nothing was typed";
    amount.slider->setValue(7);
    EXPECT_EQ(amount.inputField->text(), "7");
    amount.inputField->forceActiveFocus();
    amount.inputField->setText("12");
    EXPECT_EQ(amount.Value(), 12) << "a price beside it already fits";
    amount.inputField->setText("");
    EXPECT_EQ(amount.Value(), 7) << "as before";
    amount.inputField->setText("12");
    amount.SetValue(12); // some windows repeat it
    amount.inputField->setText("");
    EXPECT_EQ(amount.Value(), 7);
    amount.inputField->setText("12");
    amount.SetRange(0, 4000);
    EXPECT_EQ(amount.inputField->text(), "12") << "the player goes on typing";
    amount.SetRange(0, 10);
    EXPECT_EQ(amount.inputField->text(), "10") << "as the price beside it says";
    amount.inputField->setText("15");
    amount.SetRange(0, 4000);
    amount.inputField->setFocus(false);
    EXPECT_EQ(amount.Value(), 10);
    amount.inputField->forceActiveFocus();
    amount.inputField->setText("20");
    amount.SetValue(5); // fewer are needed by now
    EXPECT_EQ(amount.inputField->text(), "5");
}

TEST_F(WidgetsTest, ACountdownRunsInSightAndEndsOnce) {
    auto &label = Show<Countdown>("Countdown {}");
    int ends = 0;
    const auto begin = [&](int seconds) {
        label.CountTo(Game::ServerNow() + std::chrono::seconds(seconds), [&] { ++ends; });
    };
    begin(3);
    for (const char *left : {"00:03", "00:02", "00:01"}) {
        EXPECT_EQ(label.text(), left);
        EXPECT_EQ(ends, 0);
        time.Advance(1);
    }
    time.Advance(5);
    EXPECT_EQ(ends, 1);

    begin(10);
    label.setVisible(false);
    time.Advance(60);
    EXPECT_EQ(ends, 1) << "nobody sees it";
    label.setVisible(true);
    time.Advance(0.1);
    EXPECT_EQ(ends, 2);
    begin(10);
    label.Stop("over");
    time.Advance(60);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(label.text(), "over");
    begin(-1);
    time.Advance(60);
    EXPECT_EQ(ends, 2) << "it is no news";
    EXPECT_EQ(label.text(), "");
}

TEST_F(WidgetsTest, OnlyAPlayersTapChoosesATab) {
    auto &tabs = Show<TabsControl>("TabBar { tabs: ['A', 'B', 'C'] }");
    std::vector<int> chosen;
    QObject::connect(&tabs, &TabsControl::chosen, [&](int tab) { chosen.push_back(tab); });
    const auto on = [&] {
        QString all;
        for (const Toggle *tab : Seen<Toggle>(tabs)) all += tab->isOn() ? tab->text() : QString();
        return all;
    };
    window.grabWindow();
    EXPECT_EQ(on(), "A");
    Seen<Toggle>(tabs)[1]->Click();
    EXPECT_EQ(on(), "B");
    tabs.SetCurrent(2);
    EXPECT_EQ(on(), "C");
    EXPECT_THAT(chosen, testing::ElementsAre(1));
    QObject::connect(&tabs, &TabsControl::chosen, [&] { tabs.SetCurrent(2); }); // a tab that the player can't open
    Seen<Toggle>(tabs)[0]->Click();
    EXPECT_EQ(on(), "C");
}

TEST_F(WidgetsTest, StarsCompareTheBonusesOfABattle) {
    auto &row = Show<UIBonusListing>("BonusComparison {}");
    const auto tells = [&](double attacker, double defender, ReportBattleSide player) {
        row.Set("Attack", attacker, defender, player);
        const Image *mark = row.attackerDiferential->isVisible()   ? row.attackerDiferential
                            : row.defenderDiferential->isVisible() ? row.defenderDiferential
                                                                   : nullptr;
        const char *lead = !mark ? "" : mark->rotation() == 0 ? " ahead" : " behind";
        return QString("%1:%2%3").arg(row.attackerStars).arg(row.defenderStars).arg(lead);
    };
    using enum ReportBattleSide;
    EXPECT_EQ(tells(0, 0, Attacker), "0:0");
    EXPECT_EQ(tells(0.15, 0.05, Attacker), "1:0");
    EXPECT_EQ(tells(0.25, 0.15, Attacker), "2:1");
    EXPECT_EQ(tells(0.4, 0.3, Attacker), "3:2");
    EXPECT_EQ(tells(0.4, 0.4, Defender), "3:3");
    EXPECT_EQ(tells(0.12, 0.18, Attacker), "1:1 behind");
    EXPECT_EQ(tells(0.12, 0.18, Defender), "1:1 ahead");
    EXPECT_EQ(tells(0.9, 1, Defender), "3:3 ahead");
}

} // namespace
