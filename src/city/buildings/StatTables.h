// The tables of "Modal - Stats": what each level of a building or a research gives, or the bonuses of a commander.
#pragma once
#include <QStringList>
#include <optional>
#include <vector>

class AllianceResearch;
class Commander;

struct StatTable {
    struct Row {
        QString name;         // a heading, a bonus, or the number of the level
        QStringList values;   // at most five
        bool isNamed = false; // names need more room than levels
        bool isHeader = false;
        bool isCurrent = false; // the player's own level
        bool isStriped = false;
    };
    QString title = {}, subject = {}, description = {}; // subject: only if the title doesn't name it
    std::vector<Row> rows = {};

    void AddTitle(const QString &name);
    void AddHeader(const QStringList &headers); // of the value columns, which follow the level
    void AddLevel(int level, int currentLevel, const QStringList &values);
    void AddNamed(int index, const QString &name, const QString &value);

    static bool Exists(int buildingType); // false for the gold mine
    static StatTable OfBuilding(int buildingType, int level);
    static StatTable OfLord(const Commander &commander, std::optional<int> presetSlot = {}); // or of a preset
    static StatTable OfResearch(int research);
    static StatTable OfAllianceResearch(const AllianceResearch &research);
    static StatTable OfAllianceExpertise(const AllianceResearch &research);
};
