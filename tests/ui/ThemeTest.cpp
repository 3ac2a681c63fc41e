#include "ui/theme/Theme.h"
#include "TestMain.h"
#include <QImage>
#include <cmath>

namespace {

double Brightness(const QColor &colour) {
    const auto part = [](double share, double value) { return share * std::pow(value, 2.2); };
    return part(0.2126, colour.redF()) + part(0.7152, colour.greenF()) + part(0.0722, colour.blueF());
}
double Contrast(const QColor &one, const QColor &other) { // as in the Web's guidelines (WCAG)
    const auto [dark, bright] = std::minmax({Brightness(one), Brightness(other)});
    return (bright + 0.05) / (dark + 0.05);
}

using ThemeTest = GameTest;

TEST_F(ThemeTest, TextsStandOutInSunlight) {
    for (const QColor &tone : {Theme::ink, Theme::softInk, Theme::ready, Theme::missing, Theme::link})
        EXPECT_GT(Contrast(tone, Theme::paper), 4) << tone.name().toStdString();
    for (const char *kind : {"gold", "green", "red", "blue", "purple", "plain"}) {
        const QImage button(QString(":/assets/pictures/frames/button-%1.png").arg(kind));
        ASSERT_FALSE(button.isNull()) << kind;
        const bool isGold = kind == std::string("gold");
        EXPECT_GT(Contrast(isGold ? Theme::ink : Theme::light, button.pixelColor(button.rect().center())), 3) << kind;
    }
}

} // namespace
