#include "city/scene/BuildingAnimator.h"
#include "city/scene/CityMap.h"
#include <cmath>

void BuildingAnimator::SetPictures(const QStringList &sprites) {
    if (std::exchange(sprites_, sprites) != sprites && sprites.isEmpty()) Show(); // clears what was shown
}

void BuildingAnimator::Step(double time) {
    const auto frame = [](const QString &sprite, int frames, double step) {
        return sprite + '_' + QString::number(1 + static_cast<int>(step) % frames);
    };
    const auto put = [this](const QString &sprite, QPointF foot) { Add(sprite, CityMap::CornerOf(sprite, foot)); };
    for (const QString &sprite : std::as_const(sprites_)) {
        const std::vector<CityMap::Mark> &marks = CityMap::Get().sprites[sprite].marks;
        for (std::size_t i = 0; i < marks.size(); ++i) {
            const auto &[what, at] = marks[i];
            const double own = time + static_cast<double>(i) * 0.43; // keeps neighbours out of step
            if (what == "smoke")
                for (int puff = 0; puff < 5; ++puff) {
                    const double age = Part(time / 4.4 + puff * 0.2);
                    const QPointF drift(20 * age * age + 2 * std::sin(age * 7), -46 * age);
                    Add("smoke", at + drift, 11 + 25 * age, (1 - age) * std::min(1., age * 8));
                }
            else if (what == "flag")
                put(frame(what, 8, own * 12), at);
            else if (what == "worker" || what == "soldier")
                put(frame(what, 6, own * 6), at);
            else if (what == "load") // up and down on its rope
                put(what, at - QPointF(0, 17 - 17 * std::cos(own * 0.8)));
            else if (what == "fire")
                Add(what, at, 17 + 2 * std::sin(own * 11), 0.45 + 0.15 * std::sin(own * 17));
            else if (what == "star")
                Add("glint", at, 14, (std::sin(own * 1.3) - 0.6) * 2.5);
            else if (what == "alarm") {
                if (isAlarmed) Add(what, at, 80, 0.5 + 0.45 * std::sin(time * 5));
            } else if (i + 1 < marks.size() && marks[i + 1].what == what) { // walks to the next mark and back
                const double way = Part(own / 14) * 2;
                put(what + (way < 1 ? "_2" : "_1"), at + (marks[i + 1].at - at) * (way < 1 ? way : 2 - way));
                ++i;
            }
        }
    }
    if (hasFireworks) AddFireworks(time);
    if (isOnFire)
        for (const QPointF place : {QPointF(4, -74), {58, -40}, {-60, -24}, {-150, 50}, {160, 72}})
            AddFire(place, Part(0.37 * place.x()));
    AddMoments();
    Show();
}

void BuildingAnimator::AddMoments() {
    if (const double age = (FrameLoop::Now() - touchedAt_) / 0.4; age < 1)
        Add("glint", {0, -26}, 120 - 50 * age, 0.9 - 0.9 * age);
    if (!IsFinishing()) return;
    if (std::exchange(isFinished_, false)) finishedAt_ = FrameLoop::Now();
    const double age = (FrameLoop::Now() - finishedAt_) / finishSeconds;
    constexpr int puffs = 12, sparks = 16;
    for (int puff = 0; puff < puffs; ++puff) { // around the foot of the walls
        const double turn = puff * 2 * M_PI / puffs, far = 34 + 44 * std::sqrt(age);
        const QPointF place(far * std::cos(turn), 0.55 * far * std::sin(turn) - 14 * age);
        Add("smoke", breadth * place, breadth * (24 + 26 * age), 1 - age);
    }
    for (int spark = 0; spark < sparks; ++spark) {
        const double turn = spark * 2.4, far = (30 + spark * 3) * std::sqrt(age);
        const QPointF place(far * std::cos(turn), -46 + far * std::sin(turn) - 30 * age + 60 * age * age);
        Add("glint", breadth * place, breadth * (20 - 8 * age), 1.5 - 1.5 * age);
    }
}

void BuildingAnimator::AddFireworks(double time) {
    constexpr int rockets = 3, sparks = 24;
    static constexpr const char *colours[] = {"fire", "glint", "alarm"};
    for (int rocket = 0; rocket < rockets; ++rocket) {
        const double moment = time / 2.4 + rocket / static_cast<double>(rockets), age = Part(moment);
        const double chance = std::floor(moment) * 2.4 + rocket; // a different place each time
        const QPointF burst(100 * std::sin(chance * 1.7), -205 - 45 * std::cos(chance * 2.9));
        for (int spark = 0; spark < sparks; ++spark) {
            const double turn = spark * 2 * M_PI / sparks, far = (spark % 2 ? 72 : 44) * std::sqrt(age);
            Add(colours[(rocket + spark % 2) % 3],
                burst + QPointF(far * std::cos(turn), far * std::sin(turn) + 26 * age * age), 20 - 9 * age,
                1.6 - 1.6 * age);
        }
    }
}

#include "moc_BuildingAnimator.cpp"
