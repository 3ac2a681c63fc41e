// The time to create each of the theme's controls. A screen has 50 to 200 of them and should open in under 50 ms.
#include "ui/theme/Theme.h"
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <benchmark/benchmark.h>

static void Create(benchmark::State &state, const char *qml) {
    QQmlEngine engine;
    engine.addImportPath("qrc:/");
    QQmlComponent component(&engine);
    component.setData(QByteArray("import Client.Ui\n") + qml, {});
    for (auto _ : state) delete component.create();
}

BENCHMARK_CAPTURE(Create, label, "Label { text: 'Alliance' }");
BENCHMARK_CAPTURE(Create, sprite, "SpriteImage { sprite: 'gold' }");
BENCHMARK_CAPTURE(Create, frame, "Card { width: 100; height: 60 }");
BENCHMARK_CAPTURE(Create, button, "Button { text: 'Upgrade'; icon: 'gold' }");
BENCHMARK_CAPTURE(Create, progress_bar, "ProgressBar { fillAmount: 0.5; text: '50%' }");
BENCHMARK_CAPTURE(Create, input_field, "InputField { placeholder: 'Name' }");
BENCHMARK_CAPTURE(Create, window, "WindowFrame { title: 'Alliance'; width: 400; height: 600 }");

int main(int count, char **words) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(count, words);
    Theme::TextFont(); // loads the font, which happens only once
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
}
