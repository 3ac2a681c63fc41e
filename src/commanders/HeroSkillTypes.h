// The skills that the hero and the commanders share, and the bonuses in percent that their levels add up to.
#pragma once
#include <span>

class Commander;

namespace HeroSkillTypes {

// Skills with the same effect form a group.
enum Group { Construction = 3, Research = 4, Troop_Training = 5, Troop_Load = 23 };

enum class SkillKind { Economic, Military, Trap };

struct HeroSkillDetail {
    int Rank, Group;
    SkillKind Kind;
    int BonusEquivalent;           // the type of bonus that the skill adds to
    const char *Name;              // text ID; followed by "ToolTip", that of its description
    const char *Icon;              // sprite name after "research_"
    const char *Details = nullptr; // the description's text ID, if it differs
};
std::span<const HeroSkillDetail> HeroSkillDetails(); // the first is skill 1

// The bonus of a group, in whole percent.
int GetBonusValue(int group); // the hero's
int GetBonusValue(const Commander &commander, int group);
// The bonus of one type.
float GetBonusEquivalentValue(int bonusType);
float GetBonusEquivalentValue(const Commander &commander, int bonusType);
// The same without the skill that adds to all resources.
float GetOwnBonusValue(const Commander &commander, int bonusType);

} // namespace HeroSkillTypes
