// What "Modal - Stats" shows: for each level of a building or a research what it gives, or what a commander adds.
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
        bool isNamed = false; // a name needs more room than a level
        bool isHeader = false;
        bool isCurrent = false; // the player's own level
        bool isStriped = false;
    };
    QString title = {}, subject = {}, description = {}; // a subject where the title names none
    std::vector<Row> rows = {};

    void AddTitle(const QString &name);
    void AddHeader(const QStringList &headers); // of the values, which stand behind the level
    void AddLevel(int level, int currentLevel, const QStringList &values);
    void AddNamed(int index, const QString &name, const QString &value);

    static bool Exists(int buildingType); // the gold mine gives nothing by its level
    static StatTable OfBuilding(int buildingType, int level);
    static StatTable OfLord(const Commander &commander, std::optional<int> presetSlot = {}); // with a preset's skills
    static StatTable OfResearch(int research);
    static StatTable OfAllianceResearch(const AllianceResearch &research);
    static StatTable OfAllianceExpertise(const AllianceResearch &research);
};
