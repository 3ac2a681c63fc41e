// The skills that the hero and the commanders share, and the sums that turn their levels into percent.
#pragma once
#include <span>

class Commander;

namespace HeroSkillTypes {

// What adds to what: the skills of one effect form a group.
enum Group { Construction = 3, Research = 4, Troop_Training = 5, Troop_Load = 23 };

enum class SkillKind { Economic, Military, Trap };

struct HeroSkillDetail {
    int Rank, Group;
    SkillKind Kind;
    int BonusEquivalent;           // the type of bonus that the skill adds to
    const char *Name;              // text term; with "ToolTip" at its end that of its description
    const char *Icon;              // sprite, behind "research_"
    const char *Details = nullptr; // which some spell otherwise
};
std::span<const HeroSkillDetail> HeroSkillDetails(); // the first is skill 1

// Of a group, in whole percent.
int GetBonusValue(int group); // the hero's
int GetBonusValue(const Commander &commander, int group);
// Of a type of bonus.
float GetBonusEquivalentValue(int bonusType);
float GetBonusEquivalentValue(const Commander &commander, int bonusType);
// The same without what the skill for all resources adds to each of them.
float GetOwnBonusValue(const Commander &commander, int bonusType);

} // namespace HeroSkillTypes
