#!/usr/bin/env python3
"""Generates the practice world: the game definitions and one player's kingdom, in the format of the game servers.

Run it after a change; it writes the JSON files in this folder, which the practice server sends. Times are relative to
the start of the server: "now+60" becomes a date, "unix+60" seconds since 1970. mail.json is written by hand.
"""
import json
import os
from math import floor, log10

STONE, WOOD, IRON, FOOD, SILVER = range(1, 6)
RESOURCES = {"stone": STONE, "wood": WOOD, "iron": IRON, "food": FOOD, "silver": SILVER}
INFANTRY, RANGED, CAVALRY, SIEGE = range(1, 5)
HOUR, DAY = 3600, 86400
LEVELS = 30
KINGDOM, SUPER_KINGDOM = 12, 500
GOLD = "61"


def steps(first, last, level, levels=LEVELS):
    """The value of a level, interpolated exponentially between the first and the last, rounded to two digits."""
    value = first * (last / first) ** ((level - 1) / max(levels - 1, 1))
    digits = max(floor(log10(value)) - 1, 0)
    return int(round(value / 10**digits)) * 10**digits


def by_level(make, levels=LEVELS):
    return {str(level): make(level) for level in range(1, levels + 1)}


# --- Buildings: time at the first and the last level, resources, requirements besides the castle, effects

(CASTLE, WALLS, PRISON_CAMP, STOREHOUSE, HOUSE, FARM, LUMBER_CAMP, IRON_MINE, QUARRY, BARRACKS, UNIVERSITY, HOSPITAL,
 WATCHTOWER, MARKETPLACE, GOLD_MINE, EMBASSY, HALL_OF_WAR) = range(1, 18)


def gain(of, level):
    """The difference between a level and the one below."""
    return of(level) - (of(level - 1) if level > 1 else 0)


def percent(name, least_level, level):
    """A bonus that grows by one percent per level, starting at least_level."""
    total = max(level - least_level + 1, 0)
    return {"bonuses": {name: 1}, "totalBonuses": {name: total}} if total else {}


def producer(resource_scale):
    return lambda n: {"production": steps(1200, 26000, n) * resource_scale // 10,
                      "capacity": steps(1500, 900000, n) * resource_scale // 10}


def march(n): return steps(400, 90000, n)
def marches(n): return 1 + n // 8
def helps(n): return 4 + n
def reinforce(n): return steps(500, 300000, n)
def vault(n): return steps(5000, 9000000, n)
def vault_silver(n): return vault(n) // 10 if n > 20 else 0
def trade(n): return steps(2000, 4000000, n)
def rally(n): return steps(2000, 900000, n)
def collection(n): return 4 + n // 3


BUILDINGS = {
    CASTLE: ((20, 40 * DAY), (STONE, WOOD, FOOD), WALLS, lambda n: {
        "marchCapacity": march(n), "activeMarchesCapacity": marches(n), "activeScoutMarchesCapacity": 1 + n // 10,
        "maxAllianceHelp": helps(n),
        "rewards": {"extraMarchCapacity": gain(march, n), "allianceHelp": gain(helps, n),
                    **({"marchesCapacity": 1} if n % 8 == 0 else {}),
                    **({"allRallyCapacity": 5000 * (n - 24)} if n > 24 else {})}}),
    WALLS: ((15, 25 * DAY), (STONE, IRON), None, lambda n: {"trapCapacity": steps(100, 40000, n),
                                                           **percent("troopAttack", 21, n)}),
    PRISON_CAMP: ((60, 10 * DAY), (STONE, IRON), WATCHTOWER, lambda n: {
        "capacity": steps(200, 60000, n), "imprisonedKilledPercentage": min(15 + n, 45),
        "resurrectCapacity": steps(20, 6000, n), "reviveTime": steps(6 * HOUR, HOUR, n)}),
    STOREHOUSE: ((15, 12 * DAY), (WOOD, STONE), None, lambda n: {
        "capacity": {**{str(r): vault(n) for r in (STONE, WOOD, IRON, FOOD)}, str(SILVER): vault_silver(n)},
        "rewards": {"resources": {**{str(r): gain(vault, n) for r in (STONE, WOOD, IRON, FOOD)},
                                  **({str(SILVER): gain(vault_silver, n)} if n > 20 else {})}}}),
    HOUSE: ((12, 9 * DAY), (WOOD, STONE), None, lambda n: {
        **producer(4)(n), "bonuses": {"trainingSpeed": 1, **({"troopAttack": 1} if n > 20 else {})},
        "totalBonuses": {"trainingSpeed": n, **({"troopAttack": n - 20} if n > 20 else {})}}),
    FARM: ((10, 8 * DAY), (WOOD,), None, producer(10)),
    LUMBER_CAMP: ((10, 8 * DAY), (FOOD,), None, producer(10)),
    IRON_MINE: ((14, 10 * DAY), (WOOD, FOOD), None, producer(5)),
    QUARRY: ((10, 8 * DAY), (WOOD, FOOD), None, producer(8)),
    BARRACKS: ((25, 15 * DAY), (WOOD, IRON), None, lambda n: {"capacity": steps(20, 4000, n),
                                                             **percent("troopDefense", 10, n)}),
    UNIVERSITY: ((30, 20 * DAY), (WOOD, STONE, SILVER), STOREHOUSE, lambda n: percent("researchSpeed", 1, n)),
    HOSPITAL: ((25, 14 * DAY), (WOOD, FOOD), BARRACKS, lambda n: {"capacity": steps(100, 50000, n),
                                                                 **percent("troopHealth", 21, n)}),
    WATCHTOWER: ((20, 12 * DAY), (STONE, WOOD), WALLS, lambda n: {"totalScout": steps(100, 30000, n),
                                                                 **percent("troopAttackDebuffInDefense", 22, n)}),
    MARKETPLACE: ((25, 12 * DAY), (WOOD, SILVER), STOREHOUSE, lambda n: {
        "totalResourceHelpCapacity": trade(n), "totalTax": 31 - n, "kingTax": round(10 - n * 0.3, 1),
        "rewards": {"resourceHelpCapacity": gain(trade, n), "taxReduction": 1}, **percent("tradeMarchSpeed", 21, n)}),
    GOLD_MINE: ((30, 2 * DAY), (STONE, WOOD), None, lambda n: {
        "totalCollectionLimit": collection(n), "rewards": {"collectionLimit": gain(collection, n)}}),
    EMBASSY: ((25, 14 * DAY), (WOOD, STONE), WALLS, lambda n: {
        "totalReinforceCapacity": reinforce(n), "rewards": {"reinforceCapacity": gain(reinforce, n)},
        **percent("troopDefense", 21, n)}),
    HALL_OF_WAR: ((40, 18 * DAY), (STONE, IRON, SILVER), EMBASSY, lambda n: {
        "totalRallyCapacity": rally(n), "rewards": {"rallyCapacity": gain(rally, n)}, **percent("troopAttack", 21, n)}),
}
SEVERAL = {HOUSE, FARM, LUMBER_CAMP, IRON_MINE, QUARRY, BARRACKS, HOSPITAL}
POWER = {building: 40 if building == CASTLE else 12 for building in BUILDINGS}


def price(resources, seconds, level):
    """The price grows with the time. Silver is scarce, so less of it is needed."""
    amount = steps(60 + 4 * seconds[0], 9 * seconds[1], level)
    return {str(r): amount // 5 if r == SILVER else amount for r in resources}


def building_level(building, n):
    seconds, resources, other, effects = BUILDINGS[building]
    level = {"time": steps(*seconds, n), "resources": price(resources, seconds, n), "buildings": {}, **effects(n)}
    if building != CASTLE:
        level["buildings"][str(CASTLE)] = n
    if other and n > 1:
        level["buildings"][str(other)] = n - 1
    if building == CASTLE and n > 20:
        level["requirements"] = {"items": [{"id": 301, "amount": 10 * (n - 20)}]}
    power = steps(POWER[building], 900 * POWER[building], n)
    level["rewards"] = {**level.get("rewards", {}), "power": power}
    if building == CASTLE:
        level["rewards"]["items"] = [{"101": 1 + n // 3}]
    level["totalPower"] = sum(steps(POWER[building], 900 * POWER[building], m) for m in range(1, n + 1))
    return level


def buildings():
    return {str(b): {"canDemolish": b in SEVERAL, "canBuildMoreThanOne": b in SEVERAL,
                     "levels": by_level(lambda n, b=b: building_level(b, n))} for b in BUILDINGS}


# --- Researches: a percentage that grows over thirty levels, or something that is unlocked step by step

# Each research with its prerequisites.
TREES = {
    "economy": {1: (), 3: (1,), 6: (1,), 2: (3,), 8: (3, 6), 4: (6,), 5: (2, 8), 7: (8, 4), 9: (5, 7)},
    "military": {
        10: (), 11: (10,), 12: (11,), 13: (11,), 14: (11,), 22: (11,), 18: (12,), 19: (13,), 20: (14,), 21: (22,),
        15: (18,), 16: (19,), 17: (20,), 23: (21,), 24: (15,), 25: (16,), 26: (17,), 27: (23,), 28: (24, 25),
        29: (26, 27), 30: (28,), 31: (28,), 32: (29,), 33: (29,), 64: (30,), 67: (31,), 61: (32,), 65: (64,), 68: (67,),
        62: (61,), 66: (65,), 69: (68,), 63: (62,), 70: (33,)},
    "combat": {34: (), 35: (34,), 36: (34,), 41: (35,), 38: (35, 36), 40: (36,), 37: (38,), 44: (37,), 43: (37,),
               42: (37,), 39: (43,), 46: (39,), 45: (39,)},
    "supply": {47: (), 48: (47,), 49: (48,), 50: (48,), 51: (48,), 53: (49, 50), 54: (50, 51), 52: (53, 54), 56: (52,),
               58: (52,), 57: (52,), 55: (52,), 59: (58, 57), 60: (59,)}}
TIERS = {2: (18, 19, 20, 21), 3: (24, 25, 26, 27), 4: (30, 31, 32, 33), 5: (66, 69, 63, 70)}
UNLOCKS = {38: (3, 1), 39: (1, 1), 40: (5, 1), 41: (5, 1), 45: (10, 20000), 46: (10, 10000), 34: (10, 50000),
           47: (1, 1), 52: (1, 1), 59: (1, 1), **{r: (1, 1) for tier in TIERS.values() for r in tier}}
TIER_OF = {r: tier for tier, researches in TIERS.items() for r in researches}
COMMANDER_OF = {28: 11, 37: 12}  # research: the commander that it unlocks


def researches():
    result = {}
    for tree, members_ in TREES.items():
        for research, before in members_.items():
            levels, amount = UNLOCKS.get(research, (LEVELS, 0))
            tier = TIER_OF.get(research, 0)

            def level(n):
                # How late in the game it is available, on a scale of thirty levels.
                stage = 6 * tier - 6 if tier else n if levels == LEVELS else n * LEVELS // (levels + 1)
                seconds = (60, 14 * DAY)
                made = {"timeToComplete": steps(*seconds, stage),
                        "rewards": {"power": steps(15, 8000, stage)},
                        "requirements": {"buildings": {str(UNIVERSITY): max(stage if amount else stage - 2, 1)},
                                         "resources": price((FOOD, WOOD) if tree == "economy" else (FOOD, IRON, SILVER),
                                                            seconds, stage)}}
                if before:
                    made["requirements"]["researches"] = {str(needed): 1 for needed in before}
                made.update({"benefits": amount, "totalBenefits": amount * n} if amount
                            else {"bonus": 1, "totalBonus": n})
                if research in COMMANDER_OF and n == 10:
                    made["rewards"]["commanders"] = [COMMANDER_OF[research]]
                return made
            result[str(research)] = by_level(level, levels)
    return dict(sorted(result.items(), key=lambda entry: int(entry[0])))


# --- Troops: four types in five tiers

def troops():
    shape = {INFANTRY: (5, 8, 10, 9, 1.1), RANGED: (9, 4, 5, 8, 1.0), CAVALRY: (7, 6, 7, 12, 1.5),
             SIEGE: (11, 2, 3, 16, 0.7)}
    costs = {INFANTRY: ("food", "iron"), RANGED: ("food", "wood"), CAVALRY: ("food", "silver"), SIEGE: ("wood", "iron")}
    result = []
    for tier in range(1, 6):
        for kind, (attack, defense, health, load, speed) in shape.items():
            growth = 1.6 ** (tier - 1)
            cost = {r: int(20 * growth * growth * (0.2 if r == "silver" else 1)) + 1 for r in costs[kind]}
            result.append({
                "type": kind, "tier": tier, "attack": min(attack // 2 + tier, 10),
                "defense": min(defense // 2 + tier, 10), "health": min(health // 2 + tier, 10), "speed": int(speed * 5), "upkeep": tier, "power": 2 * tier * tier,
                "load": int(load * growth), "realSpeed": round(speed * (1 + 0.05 * tier), 2),
                "trainRequirements": {"resources": cost, "time": 8 * tier * tier},
                "healRequirements": {"resources": {r: max(c // 3, 1) for r, c in cost.items()}, "time": 2.5 * tier},
                "liberateRequirements": {"liberationPass": tier}})
    return result


# --- Items: id, category, and the fields of that category; some with a price in gold

def items():
    catalogue, prices = {}, {}

    def add(first, category, entries, rarity=None):
        for number, (fields, gold) in enumerate(entries, first):
            catalogue[str(number)] = {"category": category, **fields, **({"rarity": rarity} if rarity else {})}
            if gold:
                prices[str(number)] = gold

    amounts = lambda *pairs, key="amount": [({key: amount}, gold) for amount, gold in pairs]
    times = ((300, 10), (900, 25), (HOUR, 80), (8 * HOUR, 500), (DAY, 1300))
    catalogue[GOLD] = {"category": "gold", "amount": 1}
    add(101, "speedUp", [({"seconds": s}, g) for s, g in times])
    for place, kind in enumerate(("upgrade", "research", "train", "healTroops")):
        add(111 + 10 * place, "speedUp", [({"type": kind, "seconds": s}, g and g * 9 // 10) for s, g in times], 2)
    add(151, "marchSpeedUp", [({"multiplier": 0.5, "weight": 1}, 100), ({"multiplier": 0.7, "weight": 2}, 180)], 2)
    add(153, "marchRecall", [({"weight": 1}, 60)])
    add(154, "teleport", [({"type": t, "weight": w}, g) for w, (t, g) in enumerate(
        (("beginner", 0), ("advanced", 1500), ("random", 500), ("super", 3000)), 1)], 3)
    add(158, "fortMap", [({"type": 20, "level": n}, 0) for n in (1, 3, 5)], 3)
    add(161, "instantUpgrade", [({"level": n}, 0) for n in (10, 20)], 4)
    add(163, "instantResearch", [({"type": r, "level": n}, 0) for r, n in ((1, 5), (38, 1))], 4)
    for place, (name, number) in enumerate(RESOURCES.items()):
        add(201 + 10 * place, "resources", [({"resourceType": number, "quantity": q}, g) for q, g in
                                            ((1000, 5), (10000, 40), (50000, 180), (500000, 1500))])
    add(251, "vipPoints", amounts((100, 100), (1000, 900), (5000, 0), (60000, 0)))
    add(255, "vipTime", amounts((HOUR, 50), (DAY, 200), (7 * DAY, 1000), (30 * DAY, 0), key="seconds"))
    add(259, "lordXp", amounts((500, 50), (5000, 400), (50000, 0)))
    add(262, "heroStamina", amounts((500, 100), (2000, 350)))
    add(264, "troopsItem", [({"type": t, "tier": n, "amount": 100}, 0) for t in range(1, 5) for n in (1, 3)], 2)
    add(272, "refreshMissions", [({"type": t, "amount": 1}, 30) for t in ("daily", "alliance", "vip")])
    for number, category, gold in (
            (281, "equipHeroPreset", 50), (282, "resetHeroPreset", 100), (283, "resetHeroSkills", 1000),
            (284, "resetMarchPreset", 100), (285, "changeName", 500), (286, "changeSide", 2000),
            (287, "arenaTicket", 50), (288, "resetCommanderSkills", 800)):
        add(number, category, [({"weight": 1}, gold)])
    for number, (category, gold) in enumerate((
            ("upgradeScroll", 120), ("goldenScroll", 200), ("bookOfWar", 50), ("bookOfWarPack", 1000),
            ("liberationPass", 0), ("liberationPassPack", 400), ("instantLiberationPass", 0),
            ("instantLiberationPassPack", 900)), 301):
        add(number, category, amounts((25 if category.endswith("Pack") else 1, gold)), 3)
    add(311, "lootChest", [({"type": t}, 0) for t in ("genericshopLootChest", "easterLootChest", "halloween",
                                                      "thanksgivingLootChest", "fortsAssaultGeneric")], 3)
    add(321, "lootCrateKey", [({"type": "SILVER"}, 60), ({"type": "GOLD"}, 250)])
    add(331, "token", [({"type": t, "event": "generic", "tokenRarity": r}, 0)
                       for t, r in (("shop", "common"), ("shop", "rare"), ("grind", ""), ("immigrate", ""))])
    add(335, "token", [({"type": "shop", "event": "christmas", "tokenRarity": r}, 0) for r in ("common", "rare")])
    add(341, "packGameToken", [({"amount": 1, "price": p, "goldValue": p}, 0) for p in (499, 1999, 9999)], 4)
    add(351, "chest", [({"type": t, "gameItems": [{"id": i, "amount": a} for i, a in contents]}, 0) for t, contents in (
        ("resourcesPack1", ((202, 2), (212, 2), (222, 2), (232, 2), (242, 2))),
        ("resourcesPack2", ((203, 2), (213, 2), (223, 2), (233, 2), (243, 2))),
        ("speedUpPack1", ((101, 5), (102, 3))), ("speedUpPack2", ((103, 5), (104, 1))))], 2)
    add(361, "equipmentChest", [({"type": t, "amount": a}, 0) for t, a in (
        ("equipmentChestSmall", 1), ("equipmentChestMedium", 3), ("commanderPartsChestSmall", 10))], 3)
    add(364, "suppliesChest", [({"type": t, "amount": a}, 0) for t, a in (
        ("suppliesChestSmall", 1), ("suppliesChestLarge", 5))])
    add(401, "equipmentPart", [({"equipmentId": n}, 0) for n in range(1, 37)], 2)
    add(441, "supplyPart", [({"supplyId": n}, 0) for n in range(1, 13)], 2)
    for commander in range(12):
        add(501 + 4 * commander, "commanderTalentParts", [
            ({"amount": 1, "icon": 1 + talent(commander, slot), "obtain": ["tavern", "events"], "convert": 570 + rarity_of(commander + 1)}, 0)
            for slot in range(4)], rarity_of(commander + 1))
    for rarity in range(1, 5):
        add(570 + rarity, "commanderUniversalTalentParts", amounts((1, 0)), rarity)
        add(580 + rarity, "rankPoints", amounts((10 * rarity, 0)), rarity)
    add(591, "bookmarkSlots", [({"amount": 5, "weight": 1}, 250)])
    for number, look, bonus, value, days in (
            (612, "winter", 14, 5, 7), (613, "spring", 10, 10, 7), (614, "golden", 13, 5, 30),
            (701, "halloween", 13, 5, 7), (761, "royal", 15, 10, 0), (762, "dragon", 13, 10, 0)):
        add(number, "castleSkin", [({"type": look, "bonusType": bonus, "bonusValue": value,
                                     **({"seconds": days * DAY} if days else {})}, 0)], 4)
    add(623, "vanityChat", [({"id": "623"}, 0)], 3)
    add(624, "vanityAvatar", [({"id": str(n), "side": 1 if n < 626 else 2}, 0) for n in range(624, 628)], 3)
    boosts = ("peaceShield", "foodProductionBooster", "woodProductionBooster", "stoneProductionBooster",
              "ironProductionBooster", "silverProductionBooster", "upkeepReductionBooster", "constructionSpeedBooster",
              "researchSpeedBooster", "trainingSpeedBooster", "gatheringSpeedBooster", "marchSizeBooster",
              "troopAttackBooster", "troopDefenseBooster", "troopHealthBooster", "troopAttackDebuffBooster",
              "troopDefenseDebuffBooster", "troopHealthDebuffBooster", "antiscoutBooster", "troopLoadBooster",
              "marchSpeedBooster", "monsterMarchSpeedBooster", "lordXpBooster", "trainingCapacityBooster",
              "troopHealingSpeedBooster", "staminaRecoverySpeedBooster", "allianceDonationsCapacity")
    in_packs = ("troopHealthBooster", "troopHealthDebuffBooster", "marchSpeedBooster", "trainingSpeedBooster",
                "constructionSpeedBooster", "researchSpeedBooster", "troopLoadBooster", "monsterMarchSpeedBooster")
    # Stamina comes back in whole points a second: a smaller bonus would change nothing.
    percents = {"peaceShield": 0, "antiscoutBooster": 0, "staminaRecoverySpeedBooster": 100}
    for place, boost in enumerate(boosts):
        sold, percent = boost not in in_packs, percents.get(boost, 20)
        add(801 + 2 * place, boost, [({"seconds": 8 * HOUR, "bonusValue": percent, "weight": 1}, 200 * sold),
                                     ({"seconds": DAY, "bonusValue": percent, "weight": 2}, 500 * sold)])
    return catalogue, prices


# --- Commanders with their skills, talents and ranks; their equipment and supplies

# The bonus that each talent increases, in the order of the talents' pictures and texts.
TALENTS = (13, 15, 9, 10, 49, 27, 55, 32, 17, 18, 16, 1)


def talent(commander, slot): return (commander + slot * 3) % len(TALENTS)


SPECS = ("Attack", "Defense", "Cavalry", "Infantry", "Ranged", "Siege", "Gathering", "Monsters", "Economy", "Rally",
         "Attack", "Defense")
#         skill: (bonus, required skills and their levels)
SKILLS = {2: (13, {}), 17: (15, {2: 2}), 16: (14, {2: 2}), 13: (19, {17: 3}), 12: (18, {17: 3}), 10: (16, {16: 3}),
          11: (17, {16: 3}), 46: (13, {13: 3, 10: 3}), 47: (9, {12: 2}), 45: (8, {47: 2}), 14: (10, {45: 2}),
          1: (4, {}), 6: (7, {1: 2}), 7: (5, {1: 2}), 8: (6, {6: 2}), 3: (3, {7: 3}), 4: (2, {7: 3}), 5: (1, {8: 3})}


def rarity_of(commander): return 2 + (commander - 1) % 3


def commanders():
    result = {}
    for number in range(1, 13):
        rarity = rarity_of(number)
        top = 40

        def points(level): return level + level // 5

        def power(level): return steps(50 * rarity, 4000 * rarity, level, top)
        made = {
            "countryCode": FLAGS[number], "rarity": rarity, "spec": SPECS[number - 1], "maxLevel": top, "maxRank": 4,
            "levels": by_level(lambda n: {
                "requiredXp": 0 if n == 1 else steps(200, 900000, n, top),
                "rewards": {"sp": gain(points, n), "power": gain(power, n)},
                "totalSkillPoints": points(n), "totalPower": power(n)}, top),
            "skills": {str(skill): {"bonusType": bonus, "maxLevel": 5,
                                    "levels": by_level(lambda n: n * (1 + rarity / 2), 5),
                                    "unlockedBy": {str(k): v for k, v in needs.items()}}
                       for skill, (bonus, needs) in SKILLS.items()},
            "talents": {str(slot): {"item": 501 + 4 * (number - 1) + slot - 1, "maxLevel": 10, "levels": by_level(
                lambda n: {"requirements": 10 * n, "bonuses": {str(TALENTS[talent(number - 1, slot - 1)]): n * rarity}}, 10)}
                for slot in range(1, 5)},
            "ranks": {str(rank): {"level": 10 * rank, "pointsRequired": 100 * rank * rank} for rank in range(1, 5)}}
        if number == 10:
            made["hasNoSide"] = True
        if number in (2, 3):
            made["summon"] = {"building": {"buildingId": CASTLE, "buildingLevel": 5 * number}}
        if number in COMMANDER_OF.values():
            research = next(r for r, c in COMMANDER_OF.items() if c == number)
            made["summon"] = {"research": {"researchId": research, "researchLevel": 10}}
        result[str(number)] = made
    return result


SETS = ("militia", "hunter", "builder", "knight", "dragon", "royal")
PIECES = ("helmet", "bodyArmor", "weapon", "gauntlet", "boots", "accessory")
SET_BONUSES = (13, 31, 3, 15, 14, 27)


def equipment():
    groups = {}
    for number in range(36):
        group, piece, rarity = SETS[number // 6], PIECES[number % 6], 1 + min(number // 9, 3)
        groups.setdefault(group, {})[str(number + 1)] = {
            "id": number + 1, "name": f"{group} {piece}", "group": group, "type": piece, "set": number // 6 + 1,
            "rarity": rarity, "maxLevel": 6, "levels": by_level(lambda n: {
                "time": 600 * n * n, "silver": 500 * rarity * n * n, "requirements": 2 ** (n - 1),
                "bonuses": {str(SET_BONUSES[number // 6]): round(0.5 * rarity * n, 1), str(13 + number % 3): n}}, 6)}
    return groups


def supplies():
    return {str(n): {"id": n, "name": f"supply {n}", "duration": 4 * HOUR, "maxLevel": 5, "rarity": 1 + n % 4,
                     "levels": by_level(lambda m: {"time": 300 * m, "silver": 200 * m, "requirements": 3,
                                                   "duration": 4 * HOUR * m,
                                                   "bonuses": {str((13, 15, 14, 9, 27, 31)[n % 6]): 3 * m}}, 5)}
            for n in range(1, 13)}


# --- The kingdom map

def monsters(strength):
    """The weakest can be defeated by a new city's first twenty soldiers."""
    wraith, ogre, dragon = 1, 2, 3
    return {"staminaCost": 1000 * strength, "levels": by_level(lambda n: {
        "type": ogre if n <= 6 else wraith if n <= 18 else dragon,
        "rewards": [101, 201 + 10 * (n % 5), 259][:1 + n // 8],
        "troops": {str(min(1 + n // 7, 5)): {str(t): steps(4, 60000, n) * strength for t in range(1, 5)}}})}


def forts():
    return {str(kind): {"staminaCost": 3000, "levels": by_level(lambda n: {
        "recommendedTroops": {"tier": min(1 + n // 3, 5), "amount": steps(5000, 400000, n, 12)},
        "allianceGift": 1 + n // 3, "staminaCost": 3000, "rewards": [103, 202, 259, 321],
        "monument": {"type": 10 + n}}, 12)} for kind in (1, 2, 4, 20)}


def resource_tiles():
    tiles = {str(kind): by_level(lambda n: {"items": [191 + 10 * kind, 101], "minItems": 0, "maxItems": 1 + n // 3}, 8)
             for kind in range(1, 6)}
    tiles.update({str(kind): by_level(lambda n: {"neededLoad": 5000 * n * n, "booster": {
        "bonusType": 60 + kind, "bonusValue": 5 * n, "seconds": 4 * HOUR}}, 3) for kind in range(11, 27)})
    return tiles


def wonders():
    def wonder(number, size, bonus, forest=7):
        return [number, {"size": size, "forestRadius": forest, "contestedPeriod": 8 * HOUR, "protectedPeriod": 3 * DAY,
                         "troops": {"3": {str(t): 20000 for t in range(1, 5)}}, "bonuses": {str(bonus): 5}}]
    small = (3, 2, 1, 10, 13, 14, 15, 35)
    slow = 50  # armies march more slowly within this distance of the kingdom's centre
    return [wonder(1, 4, 13, slow), wonder(10, 5, 13, slow)] + [wonder(n, 2, small[(n - 11) % 8]) for n in range(11, 27)]


RING = ((128, 256), (384, 256), (128, 768), (384, 768), (256, 192), (256, 832), (64, 512), (448, 512))
WONDER_TILES = {"1": [[256, 512, 1]] + [[x, y, 19 + n] for n, (x, y) in enumerate(RING)],
                "10": [[256, 512, 10]] + [[x, y, 11 + n] for n, (x, y) in enumerate(RING)]}
KINGDOMS = ("Ashford", "Birkhold", "Crownmoor", "Dunmere", "Eastwatch", "Fallowfield", "Greyhaven", "Highmarsh",
            "Ironvale", "Juniper", "Kestrel", "Oakheart", "Larkspur", "Mistral", "Northgate", "Ravenhill")


# --- Alliances

ALLIANCE_BONUSES = (47, 48, 3, 2, 49, 42, 31, 50, 51, 52, 53, 54, 8, 30, 49, 31, 55, 50, 51, 52, 53, 54, 48, 19, 16,
                    18, 17, 31, 25, 22, 24, 23, 57, 37, 39, 38, 58, 57, 45, 46, 44, 59, 61, 60, 13, 31, 62, 15, 42,
                    0, 0, 0)
# The prerequisites of each research.
ALLIANCE_TREE = {2: (1,), 3: (1,), 4: (1,), 5: (3,), 6: (2,), 7: (4,), 8: (5,), 9: (6,), 10: (6,), 11: (7,), 12: (9, 10),
                 13: (8,), 14: (11,), 15: (13,), 16: (14,), 17: (12,), 18: (15,), 19: (17,), 20: (17,), 21: (16,),
                 22: (18, 19), 23: (20, 21), 28: (24, 25, 26, 27), 29: (28,), 30: (28,), 31: (28,), 32: (28,),
                 33: (29, 30, 31, 32), 34: (45,), 35: (46,), 36: (47,), 37: (48,), 38: (34, 35, 36, 37), 39: (49,), 40: (50,),
                 41: (51,), 42: (52,), 43: (39, 40), 44: (41, 42), 45: (33,), 46: (33,), 47: (33,), 48: (33,), 49: (38,),
                 50: (38,), 51: (38,), 52: (38,)}
# What each level adds: troops in a rally, and seconds less before it starts. All others add a percent.
ALLIANCE_STEPS = {43: 2000, 44: 5}
RESOURCE_CENTER = 51  # its bonus is the level of the building


def alliance_researches():
    result = {}
    for research, bonus in enumerate(ALLIANCE_BONUSES, 1):
        resource, expertise, top = str(1 + research % 5), research > 44, 10
        more = ALLIANCE_STEPS.get(research, 1)
        result[str(research)] = by_level(lambda n: {
            **({"bonusId": bonus} if bonus else {}), "bonus": more, "totalBonus": more * n,
            "timeToComplete": steps(60, HOUR, n, top),
            "donate": {resource: steps(500, 50000, n, top)},
            "requirements": {str(needed): (n + 1) // 2 for needed in ALLIANCE_TREE.get(research, ())},
            "startResearch": {"researchPoints": steps(500, 60000, n, top),
                              "resources": {resource: steps(20000, 5000000, n, top)}},
            **({"expertise": {"bonus": n if research == RESOURCE_CENTER else 5 + n, "duration": 8 * HOUR,
                              "cooldown": 2 * DAY, "donate": {resource: 1000 * n},
                              "activate": {"alliancePoints": 100 * n, "researchPoints": 1000 * n,
                                           "resources": {resource: 20000 * n}}}} if expertise else {})}, top)
    return result


# The research levels of the player's alliance, the points donated for the next ones, and its expertises.
ALLIANCE_LEVELS = {1: 10, 2: 5, 3: 6, 4: 5, 5: 4, 6: 4, 7: 4, 8: 3, 9: 2, 10: 2, 11: 2, 12: 1, 13: 1, 24: 6, 25: 6, 26: 5,
                   27: 5, 28: 5, 29: 4, 30: 4, 31: 4, 32: 3, 33: 3, 34: 1, 35: 1, 36: 1, 37: 1, 38: 1, 45: 2, 46: 1, 47: 2,
                   48: 1, 49: 1, 50: 1, 51: 1}
ALLIANCE_POINTS = {2: 3100, 4: 900, 8: 2470, 12: 380, 14: 500, 24: 4000, 33: 1250, 45: 700}
ALLIANCE_EXPERTISES = {45: {"2": {"researchPoints": 1990}}, 46: {"1": {"researchPoints": 420}},
                       47: {"2": {"researchPoints": 150, "lastActivatedAt": f"now-{2 * HOUR}"}},
                       48: {"1": {"researchPoints": 600, "lastActivatedAt": f"now-{20 * HOUR}"}},
                       49: {"1": {"researchPoints": 80}}, 50: {"1": {"researchPoints": 1000}},
                       51: {"1": {"researchPoints": 1000}}}


def alliance_bonuses():
    sums = {}
    for research, level in ALLIANCE_LEVELS.items():
        if research < 45:
            bonus = str(ALLIANCE_BONUSES[research - 1])
            sums[bonus] = sums.get(bonus, 0) + level * ALLIANCE_STEPS.get(research, 1)
    return sums


# --- Store, VIP, chapters

def reward(*pairs): return [{"id": str(i), "amount": a} for i, a in pairs]


PACKS = {  # id: title, section, gold, contents
    1: ("goldPack", "goldPacks", 500, ()),
    2: ("goldPack", "goldPacks", 1200, ()),
    3: ("goldPack", "goldPacks", 6500, ()),
    4: ("starterPack", "beginnerPacks", 1000, ((103, 10), (154, 1), (203, 5))),
    5: ("builderPack", "promos", 2000, ((113, 10), (114, 3), (815, 2))),
    6: ("scholarPack", "promos", 2000, ((123, 10), (124, 3), (817, 2))),
    7: ("commanderPack", "promos", 3000, ((572, 20), (582, 10), (261, 2))),
    8: ("resourcePack", "resources", 400, ((204, 1), (214, 1), (224, 1), (234, 1))),
    9: ("shieldPack", "dailyDeals", 100, ((802, 1),)),
    10: ("midweekPack", "midweekMadness", 800, ((251, 10), (256, 2))),
    11: ("kingsPack", "vip", 5000, ((253, 2), (257, 2))),
    12: ("gathererPack", "welcomeBackPacks", 700, ((821, 3), (262, 2))),
    17: ("goldPack", "goldPacks", 14000, ()),
    18: ("starterPack", "beginnerPacks", 200, ((103, 2), (154, 1), (202, 3))),
    13: ("kingsPack", "promos", 1000, ((104, 2), (815, 2), (203, 5))),
    14: ("HolidayPack", "promos", 600, ((825, 2), (264, 3), (132, 5))),
    15: ("ChainDeal", "promos", 200, ((102, 10), (202, 10))),
    16: ("ChainDeal", "promos", 500, ((104, 3), (203, 10), (582, 5))),
    **{n: ("", "goldPacks", gold, ()) for n, gold in zip((23, 24, 25), (1000, 2000, 4000))},  # the piggy banks
    **{100 + n: ("vipPack", "vip", 100 * n, ((103, n), (251, n))) for n in range(1, 16)},
}
# How the store shows some of them.
PACK_LOOKS = {4: {"limit": 1}, 18: {"limit": 1}, 5: {"discountValue": "40", "icon": 1, "timeLeft": DAY},
              6: {"showBonus": True, "bonusAmount": "150", "icon": 2, "timeLeft": 2 * DAY, "packGameTokenId": 342},
              7: {"isFeatured": True, "showBonus": True, "bonusAmount": "250", "limit": 3, "showLeft": 3, "icon": 3,
                  "giftType": 4},
              9: {"timeLeft": 8 * HOUR}, 10: {"discountValue": "25"}, 11: {"position": 3}, 12: {"showPlayerName": True},
              # 13 is offered when the castle reaches that level, 14 once in the store; 15 and 16 belong to the chain.
              13: {"isHidden": True, "welcomeScreen": {"show": True, "castleLevel": 13}, "limit": 1},
              14: {"shownOnce": True, "discountValue": "60", "limit": 1}, 15: {"isHidden": True}, 16: {"isHidden": True},
              17: {"giftType": 5},
              **{n: {"isHidden": True} for n in (23, 24, 25)},
              **{n: {"isHidden": True, "limit": 1} for n in range(101, 116)}}
FUNDS = {20: "CityGrowthPack20", 21: "MonsterProgressPack20", 22: "BattlePassInfo"}
SUBSCRIPTIONS = (30, 31)  # the first renews automatically
BATTLE_PASS, STARTER = 22, 18


def product(n):
    """The product's name in the practice store, which ends with its price in cents."""
    return f"pack.{n}.{PACKS[n][2] - 1 if n in PACKS else 999}"


def store():
    packs = {str(n): {"internalId": n, "externalId": {"android": product(n)}, "storeSection": section, "gold": gold,
                      "items": reward(*contents), "specialTitle": title, "position": n, "rarity": 1 + n % 4,
                      **({"goldWorth": gold * 3} if contents else {}),
                      **({"bundleName": title, "downloadPath": title} if section == "promos" else {}),
                      **PACK_LOOKS.get(n, {})}
             for n, (title, section, gold, contents) in PACKS.items()}
    packs.update({str(n): {"internalId": n, "externalId": {"android": product(n)}, "storeSection": "goldPacks",
                           "gold": 1000, "specialTitle": title, "isHidden": True} for n, title in FUNDS.items()})
    packs["30"] = {"internalId": 30, "externalId": {"android": product(30)}, "storeSection": "subscriptions",
                   "specialTitle": "SubscriptionPackTitle1", "goldWorth": 12000, "perks": ["secondBuilder"],
                   "bonuses": {"35": {"value": 5, "increase": 1, "cap": 15}},
                   "dailyRewards": {"gold": 100, "days": 30, "increase": 10, "cap": 200,
                                    "items": reward((103, 1), (251, 1))}}
    packs["31"] = {"internalId": 31, "externalId": {"android": product(31)}, "storeSection": "resources",
                   "specialTitle": "SubscriptionPackTitle2", "position": 31, "dailyRewards": {"gold": 60, "days": 30}}
    return packs


def on_sale(chosen):
    return [{**pack, "endAt": f"now+{pack.get('timeLeft', 3 * DAY)}"} for pack in store().values() if chosen(pack)]


def store_events():
    """A chain of deals, each unlocked by the one before, and a chest for each day on which enough gold is bought."""
    def event(number, kind, prizes, **more):
        return {"id": number, "scope": "solo", "type": kind, "announceAt": f"now-{2 * DAY}", "startAt": f"now-{DAY}",
                "finishAt": f"now+{6 * DAY}", "claimBy": f"now+{7 * DAY}",
                "prizes": {f"prize{n}": {"pointsNeeded": n, **prize} for n, prize in enumerate(prizes, 1)}, **more}

    def sold(pack, bonus):
        gold, contents = PACKS[pack][2:]
        return {"unlockedBy": "Purchase", "packId": str(pack), "bonusAmount": bonus,
                "items": reward((GOLD, gold), *contents)}
    chain = ({"items": reward((102, 2), (201, 5))}, sold(15, "100%"), {"items": reward((103, 2), (251, 1))},
             {"unlockedBy": "VideoAd", "items": reward((262, 2))}, sold(16, "200%"), {"items": reward((104, 2), (322, 1))})
    chests = [{"pointsNeeded": 500 * day, "goldValue": 1000 * day, "items": reward((101 + day // 3, 3 * day), (251, day), (202, 2 * day))}
              for day in range(1, 6)]
    return (event(801, "chainPromo", chain, points=1),
            event(802, "recharge-rewards", chests, currentPrizeId=2, points=0, howToEarnPoints={"buyGold": 1},
                  claimablePrizes={f"prize{day}": {"claimed": 0 if day == 1 else 2} for day in range(1, 6)}))


def vip_levels():
    return by_level(lambda n: {
        "pointsNeeded": steps(200, 900000, n, 15), "storePackId": 100 + n, "freeChest": reward((101, n), (201, n)),
        "storePackContent": {"gold": 100 * n, "items": reward((103, n), (251, n))},
        "benefits": {"freeSpeedUp": 4 + n, "dailyQuestsBonus": n, "allianceQuestsBonus": n, "vipQuestsBonus": n,
                     "silverChestsBonus": n // 3, "maxStaminaBonus": 100 * n, "goldChestTimeReductionBonus": 600 * n,
                     "marchSlot": 1 if n in (5, 9) else 0, **({"autoCompleteDailyQuests": True} if n > 5 else {}),
                     **({"autoCompleteAllianceQuests": True} if n > 7 else {}),
                     **({"autoCompleteVipQuests": True} if n > 9 else {}),
                     **({"collectAll": True, "collectAllAllianceGifts": True} if n > 3 else {}),
                     # Troop load, food, march speed, attack, health, storage: every second level adds one of them.
                     "bonuses": {bonus: str(n) for bonus in ("8", "4", "9", "13", "14", "36")[:1 + n // 2]}}}, 15)


def chapters():
    # The hospital comes early: the first raid happens at castle level 5, and without one all casualties are lost.
    plan = ("farm", "lumberCamp", "hospital", "barracks", "watchtower", "walls", "storehouse", "university", "house",
            "marketplace", "hallOfWar", "embassy", "quarry", "ironMine", "castle")

    def chapter(n):
        tasks = [{"category": "build", "type": "build", "what": plan[n - 1], "level": 2 * n},
                 {"category": "build", "type": "build", "what": "castle", "level": 2 * n},
                 {"category": "train", "type": "train", "what": "troops", "howMany": 50 * n * n},
                 {"category": "research", "type": "research", "what": "foodProduction", "level": n},
                 {"category": "miscellaneous", "type": "destroy", "what": "monster", "level": n, "howMany": 2},
                 {"category": "miscellaneous", "type": "gather", "what": "wood", "howMany": 300 * n * n}]
        if n == 1: # starts with what the tutorial teaches
            tasks = [{"category": "build", "type": "build", "what": "farm", "level": 1},
                     {"category": "build", "type": "build", "what": "lumberCamp", "level": 1},
                     {"category": "build", "type": "build", "what": "castle", "level": 2},
                     {"category": "train", "type": "train", "what": "troops", "howMany": 50},
                     {"category": "miscellaneous", "type": "destroy", "what": "monster", "level": 1, "howMany": 2},
                     {"category": "research", "type": "research", "what": "foodProduction", "level": 1}]
        return {"id": n, "name": f"Chapter {n}", "rewards": {"gold": 20 * n, "items": reward((103, n), (251, 1))},
                "tasks": [{"id": place, "counter": 100 * n + place, **task,
                           "rewards": {"items": reward((101, n)),
                                       "resources": {kind: 500 * n * n for kind in (
                                           ("stone", "iron") if place % 2 else ("food", "wood"))}}}
                          for place, task in enumerate(tasks, 1)]}
    return by_level(chapter, 15)


ACTIONS = {"collectQuest": (10, 10), "startUpgrade": (15, 15), "startTrain": (5, 10), "startResearch": (5, 15),
           "startMarch": (3, 10), "helpAll": (3, 5), "collectChapter": (3, 20), "sendChatMessage": (1, 5),
           "changeName": (1, 5), "tapStoreButton": (1, 5)}


VIP_SHOP = (  # item, limit, currency, price, discount, VIP level
    (103, 10, 6, 60, 25, 1), (204, 5, 5, 20000, 40, 1), (847, 3, 6, 150, 20, 3), (849, 3, 6, 150, 20, 3),
    (851, 3, 6, 150, 20, 4), (853, 3, 6, 150, 20, 5), (253, 1, 6, 3000, 30, 6))
TITLES = ({13: 10, 15: 10}, {3: 10}, {2: 10}, {35: 10}, {13: 5}, {9: 10}, {10: 10}, {2: 5}, {3: 5},
          {13: -5}, {9: -10}, {10: -10}, {35: -10}, {15: -5}, {2: -10}, {3: -10}, {13: -5, 15: -5})  # for foes
SKILL_ORDERS = {"attack": ((2, 5), (17, 3), (13, 5), (16, 3), (10, 5), (46, 5)),
                "economy": ((1, 5), (6, 3), (7, 5), (3, 5), (4, 5)),
                "gathering": ((2, 2), (17, 3), (12, 2), (47, 2), (45, 2), (14, 5))}
STORE_TABS = ("Featured", "Promos", "ChainPromo", "Event", "DailyDeals", "Subscriptions", "ResourcesGoldPacks", "VIP", "ConversionPath",
              "PermanentEvents", "BeginnerPacks", "MidweekMadness", "WelcomeBackPacks")
INSTANT_BUILD = {60: 1, 300: 5, 900: 12, HOUR: 40, 8 * HOUR: 250, DAY: 650, 7 * DAY: 3800}


def configuration():
    catalogue, prices = items()
    researched = researches()
    offer = ("itemId", "limit", "currency", "price", "discount", "vipLevel")
    shop = [{**dict(zip(offer, values)), "position": place} for place, values in enumerate(VIP_SHOP, 1)]
    titles = {str(n): {str(bonus): str(value) for bonus, value in title.items()} for n, title in enumerate(TITLES, 1)}
    return {
        "chapters": chapters(), "gameItems": catalogue, "storeItems": prices, "hiddenStoreItems": ["286", "287"],
        "allianceStoreItems": {"101": 200, "103": 1500, "153": 800, "155": 20000, "151": 600, "259": 1500, "262": 900, "301": 3000,
                               "305": 500, "572": 400, "582": 700, "591": 2500, "802": 4000, "364": 1200},
        "blackMarketStore": {"step": 10, "maxCost": 100},
        "warFrenzy": {"bonusValue": 5, "seconds": by_level(lambda n: 300 + 30 * n)},
        "storePacksExternalIds": [
            {"isSubscription": n == 30, "internalId": n, "android": product(n), "udp": f"udp.{product(n)}"}
            for n in (*PACKS, *FUNDS, *SUBSCRIPTIONS)],
        "heroEquipment": equipment(), "newSupplies": True, "supplies": supplies(),
        "autoEquip": {"attack": {"13": 300, "14": 200, "15": 100}, "defense": {"15": 300, "14": 200},
                      "economy": {"3": 300, "2": 300}, "monsters": {"31": 300, "13": 100}},
        "autoSkills": {name: {str(n): {"skill": skill, "points": points} for n, (skill, points) in enumerate(order, 1)}
                       for name, order in SKILL_ORDERS.items()},
        "storePacks": store(), "storeTabs": {tab: place for place, tab in enumerate(STORE_TABS)},
        "rateMyAppVersion": 6, "appTransparencyTracking": False, "disableCoupons": {"android": False},
        "specialEvent": 0, "rateMyAppTriggers": {"2": {"monsters": {"3": 1}, "castle": {"5": 1}, "moreMenu": 1}},
        "connectivityPriority": 2, "forceGooglePlaySignIn": False,
        "newMonsters": {"1": monsters(1), "2": monsters(2)}, "newForts": forts(), "maxBookmarkSlots": 100,
        "limitJumpersResources": 1000000,
        "superKingdom": {"k": SUPER_KINGDOM, "displayedId": 999, "name": "High Throne", "available": {"x": 0, "y": 40}},
        "kingdoms": {str(n): {"displayedId": n + 100, "name": name} for n, name in enumerate(KINGDOMS, 1)},
        "tradeMarchBaseSpeed": 1.5, "buildings": buildings(), "researches": researched,
        "allianceResearches": alliance_researches(),
        "allianceDonation": {"storagePercent": 0.5, "maxChancesPerDay": 20, "gold": {"amount": 10, "increaseBy": 5},
                             "defaultRewards": {"researchPoints": 10, "loyaltyPoints": 20},
                             "defaultStorageCapacity": {name: 10000000 for name in RESOURCES},
                             "criticalChances": {"10": 2, "3": 5}},
        "researchesMaxLevel": {research: len(levels) for research, levels in researched.items()},
        "allianceGifts": {str(n): {"name": f"Gift {n}", "points": 10 * n, "level": n} for n in (*range(1, 17), 100)},
        "vipLevels": vip_levels(),
        "growthFund": {"storePackId": "20", "levels": {str(n): 100 * n for n in range(5, 31, 5)}},
        "monsterGrowthFund": {"storePackId": "21", "levels": {str(n): 50 * n for n in range(3, 31, 3)}},
        "socialLinks": {name: {"link": f"https://zephyrant.example.com/{name}", "gold": 50}
                        for name in ("facebook", "instagram", "discord")},
        "newKingdomTitles": {"1": titles, "2": titles},
        "instantBuild": [{"time": seconds, "amount": gold} for seconds, gold in INSTANT_BUILD.items()],
        "landmarkRadius": 12, "landmarkTypes": {str(n): {"bonusId": 49 + n, "bonusValue": 5} for n in range(1, 5)},
        "referralRewards": {str(n): {"gold": 100 * n} for n in (1, 5, 10, 15, 20)},
        "attributionEvents": {"actions": {name: {"count": c, "points": p} for name, (c, p) in ACTIONS.items()},
                              "threshold": 50},
        "troops": troops(), "videoAds": {"interval": 600, "speedUpPercent": 0.25, "min": 300, "max": 4 * HOUR},
        "attackableResourceTiles": {str(kind): by_level(lambda n: True, 8 if kind < 8 else LEVELS)
                                    for kind in (1, 2, 3, 4, 5, 8)},
        "resourceTiles": resource_tiles(), "commanders": commanders(),
        "donationPrizes": {"daily": {"1": {"items": reward((104, 1))}, "2-3": {"items": reward((103, 3))},
                                     "4-10": {"items": reward((103, 1))}},
                           "weekly": {"1": {"items": reward((105, 1))}, "2-3": {"items": reward((104, 2))},
                                      "4-10": {"items": reward((104, 1))}}},
        "disabledTrackingActions": ["tapMapHomeButton"],
        # Each step requires any purchase, or the purchase of that much gold.
        "conversionPath": [{"type": "buyGold" if gold else "purchase", "goldValue": 600 * n, "amount": gold or 1,
                            "rewards": reward((103, 2 * n), (251, n), (rare, n))}
                           for n, (gold, rare) in enumerate(((0, 501), (1000, 361), (2500, 263), (0, 505), (5000, 162), (10000, 572)), 1)],
        "vipShop": shop, "vipShopByList": {"default": shop, "festival": shop[::2]}, "googlePlaySignInQuestId": 99,
        "setBonuses": {str(n): {"2": {str(b): 3}, "4": {str(b): 8}, "6": {str(b): 15}}
                       for n, b in enumerate(SET_BONUSES, 1)},
        "wonders": wonders(), "wonderTilesPerKingdomType": WONDER_TILES, "searchMonster": {"level": 6, "distance": 30},
        "resourceCenter": {name: by_level(lambda n: {"initialAmount": 500000 * n, "gatheringSpeed": 400 + 100 * n}, 10)
                           for name in RESOURCES}}


# --- The player, whose city is half built

NAME, X, Y, ALLIANCE = "Ann", 312, 468, 7
#        tile 0 is the castle, 1 the walls, 2 the gold mine; 3 to 26 lie in the town, 27 to 52 outside
CITY = {
    0: (CASTLE, 12), 1: (WALLS, 11), 2: (GOLD_MINE, 4), 3: (STOREHOUSE, 11), 4: (UNIVERSITY, 10), 5: (BARRACKS, 10),
    6: (BARRACKS, 8), 7: (HOSPITAL, 9), 8: (HOSPITAL, 6), 9: (WATCHTOWER, 9), 10: (MARKETPLACE, 7), 11: (EMBASSY, 7),
    12: (HALL_OF_WAR, 5), 13: (HOUSE, 9), 14: (HOUSE, 7), 15: (HOUSE, 3), 24: (PRISON_CAMP, 6),
    27: (FARM, 11), 28: (FARM, 10), 29: (FARM, 7), 30: (LUMBER_CAMP, 10), 31: (LUMBER_CAMP, 9), 32: (QUARRY, 10),
    33: (QUARRY, 6), 34: (IRON_MINE, 8), 35: (IRON_MINE, 5)}
OWNED = {
    101: 40, 102: 18, 103: 12, 104: 2, 112: 9, 122: 6, 132: 5, 142: 4, 151: 3, 153: 2, 154: 1, 156: 1, 158: 1, 161: 1,
    163: 1, 201: 30, 202: 12, 211: 25, 212: 9, 221: 20, 231: 35, 232: 14, 241: 8, 251: 11, 255: 4, 259: 9, 262: 3,
    272: 2, 273: 1, 281: 2, 283: 1, 285: 1, 286: 1, 287: 3, 301: 12, 305: 60, 307: 20, 311: 2, 321: 4, 322: 1, 331: 40,
    332: 6, 333: 12, 334: 5, 335: 25, 336: 2, 342: 1, 351: 3, 361: 2, 364: 3, 501: 25, 505: 8, 513: 14, 572: 30, 582: 12, 583: 9, 591: 1, 612: 1, 623: 1, 624: 1,
    801: 2, 803: 3, 815: 2, 825: 2}
LOGIN_REWARDS = ((101, 3), (201, 5), (251, 1), (103, 1), (211, 5), (262, 1), (104, 1))
# Alliance gifts: type of box, status, hours until it expires, contents
GIFTS = ((1, "available", 24, {"itemId": 103}), (3, "available", 47, {"loyaltyPoints": 500}), (5, "available", 71, {"itemId": 251}),
         (100, "available", 12, {"gold": 250}), (8, "available", 1, {"itemId": 202}), (2, "available", -2, {"itemId": 101}),
         (4, "collected", 9, {"itemId": 505}))
ARMY = {"1": {"1": 2400, "2": 1800, "3": 900, "4": 300}, "2": {"1": 1200, "2": 650, "3": 400}, "3": {"1": 150}}
RESEARCHED = {1: 8, 2: 5, 3: 7, 4: 3, 5: 4, 6: 6, 7: 3, 8: 4, 10: 5, 11: 6, 12: 5, 13: 4, 14: 2, 15: 3, 18: 1, 19: 1,
              20: 1, 24: 1, 34: 2, 35: 2, 36: 1, 37: 1, 38: 1, 39: 1, 40: 3, 41: 1, 43: 1, 47: 1}
MEMBERS = (("Ann", 5), ("Bertram", 4), ("Cecily", 4), ("Dunstan", 4), ("Edith", 3), ("Falk", 3), ("Gisela", 2),
           ("Hugo", 2), ("Ida", 2), ("Jorin", 1), ("Kunigunde", 1), ("Ludwig", 1), ("Mira", 1), ("Norbert", 1),
           ("Odilia", 1))


# Event shops: theme, its first token, and the offers: item, amount, purchase limit, price in common and in rare tokens
SHOPS = ((0, 331, ((103, 2, 5, 4, 0), (251, 1, 10, 3, 0), (202, 1, 20, 2, 0), (582, 1, 5, 8, 1), (364, 1, 3, 0, 2), (155, 1, 1, 30, 5),
                   (322, 1, 2, 0, 4), (762, 1, 1, 200, 40))),
         (2, 335, ((105, 1, 3, 10, 0), (612, 1, 1, 60, 8), (252, 1, 3, 6, 0), (361, 1, 5, 5, 0), (311, 1, 2, 0, 1))))


def shop(number, theme, token, offers):
    def tokens(*amounts): return [{"id": token + n, "amount": amount} for n, amount in enumerate(amounts) if amount]
    return {"id": number, "type": "shop", "scope": "shop", "specialEvent": theme, "announceAt": f"now-{3 * DAY}",
            "startAt": f"now-{2 * DAY}", "finishAt": f"now+{(7 - number % 10) * DAY}",
            "collectFinishAt": f"now+{(6 - number % 10) * DAY}",
            "sources": ["defeatMonsters", "gather", "dailyQuest", "allianceHelp", "packs"], "tokens": [token, token + 1],
            "reinforceWonderSource": {"hours": 1, "common": 2, "rare": 1},
            "shop": [{"id": n, "limit": limit, "items": reward((item, amount)), "tokens": tokens(common, rare)}
                     for n, (item, amount, limit, common, rare) in enumerate(offers, 1)]}


# Slots of the wheel of fortune: item, amount, probability in percent
WHEEL = ((61, 100, 20), (103, 2, 15), (582, 1, 8), (202, 3, 17), (251, 2, 15), (105, 1, 3), (262, 1, 12), (361, 1, 10))


# Tasks: day, action, object, amount, points, rewards, progress
TASKS = ((1, "login", "", {"times": 2}, 10, ((101, 3),), 2), (1, "train", "troops", {"howMany": 200}, 15, ((201, 4), (103, 1)), 0),
         (1, "gather", "resource", {"howMany": 5000}, 15, ((211, 4), (262, 1)), 5000), (1, "help", "", {"times": 5}, 10, ((251, 1),), 2),
         (2, "destroy", "monster", {"howMany": 2, "level": 1}, 20, ((351, 1), (259, 2)), 1), (2, "lootCrate", "SILVER", {"howMany": 3}, 10, ((321, 1),), 0),
         (2, "donateAllianceResearch", "", {"times": 3}, 15, ((104, 1),), 0), (3, "train", "cavalry", {"howMany": 100}, 20, ((202, 2), (103, 2)), 0),
         (3, "blackMarket", "", {"howMany": 1}, 15, ((582, 1),), 0), (3, "collect", "allianceGift", {"howMany": 2}, 10, ((251, 2),), 0),
         (4, "gather", "wood", {"howMany": 20000}, 20, ((212, 2), (104, 1)), 0), (4, "destroy", "monster", {"howMany": 5, "level": 3}, 25, ((364, 1),), 0),
         (5, "train", "siege", {"howMany": 200}, 25, ((361, 1), (104, 1)), 0), (5, "donateAllianceResearch", "", {"times": 10}, 25, ((105, 1),), 0))


def steps_of_prizes(points, *items):
    """Prizes at evenly spaced points, none of them reached yet."""
    names = [f"prize{n}" for n in range(1, len(items) + 1)]
    return {"points": 0, "prizes": {name: {"pointsNeeded": points * n, "items": reward(*item)}
                                    for n, (name, item) in enumerate(zip(names, items), 1)},
            "claimablePrizes": {name: {"claimed": 2} for name in names}}


def played_events():
    """Events with a panel of their own."""
    def running(days): return {"announceAt": f"now-{2 * DAY}", "startAt": f"now-{DAY}", "finishAt": f"now+{days * DAY}",
                               "claimBy": f"now+{(days + 1) * DAY}"}
    collection = {"id": 404, "scope": "solo", "type": "grind", **running(6), "howToEarnPoints": {"spendToken333": 10}, "eventPassGoldPrice": 1500,
                  **steps_of_prizes(30, *(((item, 1 + n // 2),) for n, item in enumerate((101, 201, 251, 103, 262, 211, 104, 582, 361, 105))))}
    for n, (name, prize) in enumerate(collection["prizes"].items(), 1):
        prize["seasonPass"] = reward((572, n))
        collection["claimablePrizes"][name]["seasonPassClaimed"] = 2
    return [
        {"id": 401, "scope": "solo", "type": "wheelOfFortune", **running(5),
         **steps_of_prizes(50, ((103, 3),), ((251, 2), (202, 2)), ((104, 1), (262, 1)), ((582, 2), (361, 1)), ((105, 1), (582, 2))),
         "wheel": {"items": [{"item": {"id": item, "amount": amount}, "slotId": n} for n, (item, amount, _) in enumerate(WHEEL, 1)],
                   "chances": {str(n): chance for n, (_, _, chance) in enumerate(WHEEL, 1)},
                   "spins": {"free": 2, "discount": 1, "discountValue": 0.5, "normal": 60,
                             "cost": {"normal": {"gold": 50}, "fiveSpin": {"gold": 200}}}, "refreshCost": {"gold": 0}}},
        {"id": 402, "scope": "solo", "type": "tasks", **running(4),
         **steps_of_prizes(40, ((101, 5),), ((202, 2), (212, 2)), ((104, 1), (251, 3)), ((262, 2), (582, 3)), ((105, 1), (582, 2), (322, 1))),
         "tasks": [{"id": n, "day": day, "points": points, "progress": progress, "rewards": {"items": reward(*items)},
                    "status": "completed" if progress >= max(v for k, v in needed.items() if k != "level") else "active",
                    "requirement": {"type": deed, **({"what": what} if what else {}), **needed}}
                   for n, (day, deed, what, needed, points, items, progress) in enumerate(TASKS, 1)]},
        collection,
        {"id": 405, "scope": "immigrate", "type": "immigrate", **running(5),
         "availableKingdoms": [{"k": KINGDOM + n, "status": status} for n, status in ((1, 0), (2, 1), (3, 2), (4, 0))]},
        {"id": 403, "scope": "solo", "type": "piggyBank", **running(3), "points": 1600, "piggyBankLevel": 2,
         "howToEarnPoints": {"train": 1, "gatherResources": 0.01, "defeatMonsterLvl1": 20},
         "prizes": {f"prize{n}": {"pointsNeeded": PACKS[pack][2], "packId": str(pack),
                                  "items": reward((GOLD, PACKS[pack][2]))}
                    for n, pack in enumerate((23, 24, 25), 1)}}]


def timed_events():
    """Events about points: running, in stages, finished with unclaimed prizes, and upcoming."""
    def dates(start, end, claim=1): return {"announceAt": f"now{start - 2 * DAY:+}", "startAt": f"now{start:+}", "finishAt": f"now{end:+}",
                                            "claimBy": f"now{end + claim * DAY:+}"}
    def tiers(name, *points): return {f"{name}{tier}": each for tier, each in enumerate(points, 1)}
    def reached(event, points, taken=0, share="claimed"):
        """The event with that many points reached and the first prizes already claimed."""
        event["points"] = points
        for n, (name, prize) in enumerate(event["prizes"].items(), 1):
            event["claimablePrizes"][name][share] = 1 if n <= taken else 0 if points >= prize["pointsNeeded"] else 2
        return event
    top = {"1": reward((105, 2), (582, 10), (364, 5)), "2-10": reward((105, 1), (582, 5)), "11-100": reward((104, 1), (582, 2))}
    train = tiers("trainTroopsTier", 1, 2, 4, 8, 12)
    monsters = tiers("defeatMonsterLvl", *range(20, 320, 20))
    gather = {"gatherFood": 0.01, "gatherWood": 0.01, "gatherStone": 0.02, "gatherIron": 0.04, "gatherSilver": 0.1}
    usual = ((103, 3),), ((251, 2), (202, 2)), ((104, 1), (262, 1)), ((582, 3), (361, 1)), ((105, 1), (582, 2), (364, 1))
    battle_pass = reached({"id": 15, "scope": "solo", "type": "battlePass", **dates(-6 * DAY, 15 * DAY), "battlePassPackId": str(BATTLE_PASS),
                           "howToEarnPoints": {**tiers("dailyTask", 10, 20, 30, 40, 50)},
                           **steps_of_prizes(100, *(usual[n % 5] for n in range(20)))}, 460, 3)
    for n, (name, prize) in enumerate(battle_pass["prizes"].items(), 1):
        prize["seasonPass"] = reward(((572, 582, 583)[n % 3], 5 + n), *(((511, 10),) if n % 5 == 0 else ()))
        battle_pass["claimablePrizes"][name]["seasonPassClaimed"] = 0 if battle_pass["points"] >= prize["pointsNeeded"] else 2
    stages = [{"id": 21 + n, "parentEventId": 20, "scope": "solo", "type": kind, "specialEvent": 2, **dates(start * DAY, (start + 2) * DAY, 3 - start),
               "howToEarnPoints": points, "prizesTop100": top, **steps_of_prizes(400, *usual)}
              for n, (kind, start, points) in enumerate((("train", -3, train), ("defeatMonsters", -1, monsters), ("gatherResources", 1, gather)))]
    reached(stages[0], 1300, 1)
    reached(stages[1], 500)
    return [
        reached({"id": 11, "scope": "solo", "type": "train", "difficulty": "normal", **dates(-DAY, 2 * DAY), "rank": 29,
                 "howToEarnPoints": train, "prizesTop100": top, **steps_of_prizes(500, *usual)}, 1240, 1),
        reached({"id": 12, "scope": "alliance", "type": "defeatMonsters", **dates(-2 * DAY, DAY + 5 * HOUR), "rank": 5,
                 "howToEarnPoints": monsters, "prizesTop10": top, **steps_of_prizes(5000, *usual),
                 "extraMonsterReward": [{"id": 311, "chance": 0.2}, {"id": 315, "chance": 0.05}]}, 12750, 2),
        {"id": 13, "scope": "solo", "type": "gatherResources", "difficulty": "easy", **dates(-6 * HOUR, 18 * HOUR), "howToEarnPoints": gather,
         "prizesTop100": top, **steps_of_prizes(300, *usual)},
        battle_pass,
        {"id": 20, "scope": "solo", "type": "mightyGeneral", "specialEvent": 2, **dates(-3 * DAY, 3 * DAY, 2), "prizesTop100": top,
         "points": sum(stage.get("points", 0) for stage in stages)}, *stages,
        reached({"id": 16, "scope": "solo", "type": "permanent", **dates(-30 * DAY, 3650 * DAY), **steps_of_prizes(5, *usual)}, 12, 1),
        {"id": 17, "scope": "solo", "type": "specialFort", **dates(-DAY, 6 * DAY), "showEventCommander": 6,
         "extraMonsterReward": [{"id": item, "chance": 0.1} for item in (315, 364, 361, 582)]},
        reached({"id": 18, "scope": "solo", "type": "buildResearch", "difficulty": "hard", **dates(-4 * DAY, -3 * HOUR, 2), "rank": 7,
                 "howToEarnPoints": {"build": 1, "research": 1}, "prizesTop100": top, "claimableLeaderboardPrize": {"claimed": 0},
                 **steps_of_prizes(2000, *usual)}, 8400, 2),
        {"id": 19, "scope": "solo", "type": "challenge", **dates(7 * HOUR, 3 * DAY), "prizesTop100": top, **steps_of_prizes(1000, *usual),
         "howToEarnPoints": {"helpAlliance": 5, "donateAlliance": 10, "openChest": 20, "collectQuest": 10, "healTroops": 0.5, **train}}]


def player():
    return {
        "shopEvents": [shop(n, *each) for n, each in enumerate(SHOPS, 301)],
        "upgradeTimer": {"tile_id": 15, "type_id": HOUSE, "level": 4, "time_left": 540, "real_time": 900,
                         "helps_requested": helps(12), "helps_received": 3},
        "shouldShowRateMyApp": True, "shouldShowRateMyAppGift": True,
        "counterCollection": {"602": 12, "603": 1650},
        "chapters": {"current": 6, "tasksByChapter": {
            **{str(c): {str(t): {"status": 1} for t in range(1, 7)} for c in range(1, 6)},
            "6": {"2": {"status": 1}, "3": {"counter": 1650}}}},
        "chooseSideABTestType": 1, "growthFund": False, "monsterGrowthFund": False, "referralCode": "OAK12",
        "kvkKillOn": False, "storeGroup": "a", "titles": {str(KINGDOM): 1}, "description": "Oak and iron.", "troopsKilled": 41280,
        "allianceKingdom": KINGDOM, "allianceGiftLevel": {"level": 4, "points": 310, "pointsRequired": 800},
        "allianceGifts": [{"id": n, "giftType": kind, "status": status, "expireAt": f"now{hours * HOUR:+}", "reward": reward,
                           **({"playerName": MEMBERS[n][0], "packId": 5 + n % 3} if kind < 100 else {})}
                          for n, (kind, status, hours, reward) in enumerate(GIFTS, 1)],
        "killedMonsterLevelByType": {"1": 9, "2": 0}, "embassy": {"level": 7},
        "counters": {"troopsKilled": 41280, "monstersKilled": 264},
        "growthFundPrizes": [], "monsterGrowthFundPrizes": [], "promoPackDisplay": 0,
        "boosts": {"foodProduction": {"finishAt": f"now+{6 * HOUR}", "bonus": 20},
                   "constructionSpeed": {"finishAt": f"now+{2 * HOUR}", "bonus": 20}},
        "vip": {"level": 4, "points": 320, "daysInARow": 5, "nineDaysBonus": False, "expireAt": f"now+{3 * DAY}"},
        "helpsRequested": [{"userId": 4711 + n, "type": "upgrade", "playerName": MEMBERS[n][0], "what": building,
                            "level": 9 + n, "helps_requested": 12, "helps_received": 2 + n}
                           for n, building in ((1, CASTLE), (2, UNIVERSITY), (7, FARM))],
        "repetitiveQuestsTimer": {"refreshAt": f"unix+{5 * HOUR}"},
        "supplies": [{"id": n, "level": 1, "amount": 9} for n in (1, 3, 5)],
        "equipment": [{"id": n, "level": 2 if n < 5 else 1, "amount": 4, "commanderId": 1 if n < 5 else 0, "slot": 1,
                       "equipped": n < 5} for n in range(1, 9)],
        "createdAt": f"now-{40 * DAY}", "fbConnected": False, "accountEmail": "",
        "buildings": [{"type": CITY[tile][0], "level": CITY[tile][1]} if tile in CITY else None for tile in range(53)],
        "items": {str(item): amount for item, amount in OWNED.items()},
        "dailyBonus": {"daysInARow": 6, "available": True, "rewardId": 6, "rewards": [
            {"day": n, "itemId": item, "amount": amount} for n, (item, amount) in enumerate(LOGIN_REWARDS, 1)]},
        "gold": {"amount": 4250}, "points": 40,
        "activeMarches": [], "incomingMarches": [], "gatherings": [], "allianceGathering": {}, "rallies": [],
        "defensiveRallies": [], "reinforcementsSent": [], "reinforcementsReceived": [], "facebookInvites": [],
        "facebookInviteTokens": [], "fbGoldReceived": [], "fbGoldCollected": 0,
        "socialLinks": {}, "alliancePoints": {"total": 6400, "pointsFromHelping": 180}, "blockedUsers": [],
        "stamina": {"amount": 7400, "production": 3600, "capacity": 10000, "updatedAt": "now+0"},
        "bookmarkCapacity": 20, "countryCode": "XX", "subscriptions": [], "onboardingType": 5,
        "conversionPath": {"step": 1, "amount": 0, "completed": 0}, "activeChatBubbleId": 0,
        "commanders": [{"id": 1, "level": 14, "xp": 900, "sp": 2, "rank": 1, "rankPoints": 40, "status": "resting",
                        "favorite": 1, "skills": {"2": 5, "17": 4, "16": 3, "13": 2}, "talents": {"1": 3, "2": 1}},
                       {"id": 2, "level": 9, "xp": 300, "sp": 4, "rank": 1, "rankPoints": 10, "status": "resting",
                        "favorite": 2, "skills": {"1": 3, "7": 3}, "talents": {"1": 1}},
                       {"id": 4, "level": 20, "xp": 0, "sp": 3, "rank": 1, "rankPoints": 380, "status": "resting",
                        "favorite": 3, "skills": {"2": 5, "17": 5, "13": 5, "16": 3, "10": 3}, "talents": {"1": 1}}],
        "commanderRoles": {"1": 2, "2": 1}, "presets": {"commander": {}, "march": {}},
        "lootCrates": [{"type": "Secret", "availableAt": "unix-60", "claimed": 1, "dailyCount": 5},
                       {"type": "Mystery", "availableAt": f"unix+{9 * HOUR}", "claimed": 0, "dailyCount": 1}],
        "vipShop": {"1": 2}, "allianceBonuses": alliance_bonuses(), "unreadThreads": {"1": 1, "2": 0},
        "allianceResearch": {
            "todayDonated": {"researchPoints": 40, "goldAmount": 10, "chance": {"amount": 12500, "updatedAt": "now+0"}},
            "allianceResearches": {str(research): {str(ALLIANCE_LEVELS.get(research, 0) + 1): {
                "researchPoints": ALLIANCE_POINTS.get(research, 0), "recommended": research == 8}}
                for research in range(1, 53)}},
        "allianceExpertises": {str(research): levels for research, levels in ALLIANCE_EXPERTISES.items()},
        "allianceName": "Oakheart", "allianceCountryCode": "XX", "kingdomId": KINGDOM}


# The castle level at which each event starts for a new player, by event id.
OPEN_AT = {1: 1, 402: 2, 13: 3, 11: 3, 18: 4, 401: 4, 16: 4, 801: 5, 802: 5, 403: 5, 404: 5, 12: 5, 17: 6, 15: 6, 20: 7, 21: 7, 22: 7, 23: 7,
           19: 7, 405: 10}


def untouched(event):
    """The event as a new player finds it."""
    event = {key: value for key, value in event.items() if key not in ("rank", "claimableLeaderboardPrize")}
    event["openAt"] = OPEN_AT[event["id"]]
    if "points" in event:
        event["points"] = 0
    if "currentPrizeId" in event:
        event["currentPrizeId"] = 1
    if "claimablePrizes" in event:
        event["claimablePrizes"] = {name: {share: 2 for share in shares} for name, shares in event["claimablePrizes"].items()}
    if "tasks" in event:
        # The login counts as done, and gathering asks for less, since new players have few troops.
        event["tasks"] = [{**task, "progress": int(task["requirement"]["type"] == "login"), "status": "active",
                           "requirement": {**task["requirement"], **({"howMany": task["requirement"]["howMany"] // 5}
                                           if task["requirement"]["type"] == "gather" else {})}} for task in event["tasks"]]
    # The event begins now. Stages are shifted as far as the event to which they belong: by three days.
    dates = {key: int(event[key].removeprefix("now")) for key in ("announceAt", "startAt", "finishAt", "claimBy")}
    passed = 3 * DAY if "parentEventId" in event else max(0, -dates["startAt"])
    event.update({key: f"now+{max(0, date + passed)}" for key, date in dates.items()})
    if event["type"] == "piggyBank":
        event["piggyBankLevel"] = 1
    return event


def beginner():
    """The records that differ for a new player."""
    def resource(kind, amount):
        return {"type": kind, "amount": amount, "updated_at": 0, "production": 60, "productionBonus": 0,
                "capacity": 20000, "capacityBonus": 0, **({"upkeep": 0, "upkeepReductionBonus": 0} if kind == FOOD else {})}
    return {
        "player": {
            "counterCollection": {}, "chapters": {"current": 1, "tasksByChapter": {}}, "troopsKilled": 0, "description": "",
            "killedMonsterLevelByType": {"1": 0, "2": 0}, "counters": {"troopsKilled": 0, "monstersKilled": 0},
            "allianceGifts": [], "boosts": {}, "vip": {"level": 1, "points": 0, "daysInARow": 1, "nineDaysBonus": False},
            "helpsRequested": [], "supplies": [], "equipment": [], "createdAt": "now+0", "gold": {"amount": 300},
            "items": {"101": 6, "102": 2, "201": 3, "211": 3, "251": 2, "285": 1}, "points": 0, "shopEvents": [],
            "dailyBonus": {**player()["dailyBonus"], "daysInARow": 1, "rewardId": 1},
            "stamina": {"amount": 10000, "production": 3600, "capacity": 10000, "updatedAt": "now+0"},
            "commanderRoles": {}, "vipShop": {}, "titles": {}, "tutorialTypes": ["train", "research"],
            "lootCrates": [{**chest, "availableAt": "unix-0", "claimed": 0} for chest in player()["lootCrates"]]},
        "events": {
            "onRefreshResources": {str(kind): resource(kind, 5000) for kind in RESOURCES.values()},
            "onRefreshBonuses": {}, "onRefreshResearches": {}, "onRefreshTroops": {"troops": {}},
            "onRefreshTroopsInjured": {"troopsInjured": {}}, "onRefreshTroopsImprisoned": {"troops": {}},
            "onRefreshEvents": [untouched(event) for event in events()["onRefreshEvents"] if event["id"] in OPEN_AT],
            "onRefreshStorePacks": on_sale(lambda pack: pack["internalId"] in (1, 2, 3, 8, STARTER, *SUBSCRIPTIONS)
                                            or pack.get("isHidden"))}}


def user():
    return {"id": 4711, "name": NAME, "k": KINGDOM, "x": 512 * KINGDOM + X, "y": Y, "power": 286400, "side": 1, "avatarId": 2,
            "countryCode": "XX", "source": "android", "allianceId": ALLIANCE, "allianceAcronym": "OAK",
            "allianceRank": 5, "allianceName": "Oakheart", "allianceCountryCode": "XX",
            "allianceResources": {"1": 90000, "2": 150000, "3": 40000, "4": 300000, "5": 20000, "loyaltyPoints": 5400},
            "titles": {str(KINGDOM): 1}, "createdAt": f"now-{40 * DAY}",
            "chooseSideABTestType": 1}


def events():
    """The pushes that follow the initial data, by name."""
    # The sums of researches, buildings, running boosts, VIP, the king's title and the active expertise.
    bonuses = {"1": 25, "2": 10, "3": 28, "4": 31, "5": 5, "6": 3, "7": 6, "8": 8, "9": 7, "10": 4, "13": 11, "15": 11,
               "16": 4, "18": 2, "19": 5, "25": 3, "30": 2, "31": 1, "33": 1, "62": 7}
    def resource(kind, amount, producer, bonus, capacity): # the income is what the city's buildings yield
        producers = [building for building in CITY.values() if building[0] == producer]
        production = 60 + sum(building_level(*building)["production"] for building in producers)
        made = {"type": kind, "amount": amount, "updated_at": 0, "production": production,
                "productionBonus": bonuses.get(str(bonus), 0), "capacity": capacity, "capacityBonus": 0}
        return {**made, "upkeep": 2100, "upkeepReductionBonus": 5} if kind == FOOD else made
    return {
        "onRefreshResources": {str(r[0]): resource(*r) for r in (
            (STONE, 148200, QUARRY, 5, 400000), (WOOD, 261500, LUMBER_CAMP, 7, 400000), (IRON, 77800, IRON_MINE, 6, 250000),
            (FOOD, 312900, FARM, 4, 400000), (SILVER, 21400, HOUSE, 12, 90000))},
        "onRefreshBonuses": bonuses,
        "onRefreshResearches": {str(research): level for research, level in RESEARCHED.items()},
        "onRefreshTroops": {"troops": ARMY}, "onRefreshTroopsInjured": {"troopsInjured": {"1": {"1": 120, "3": 45}, "2": {"2": 60}}},
        "onRefreshTroopsImprisoned": {"troops": {"1": {"1": 40, "2": 25}, "2": {"1": 12}}},
        "onRefreshEvents": [{
            "id": 1, "scope": "solo", "type": "login", "announceAt": f"now-{4 * DAY}", "startAt": f"now-{3 * DAY}",
            "finishAt": f"now+{4 * DAY}", "claimBy": f"now+{5 * DAY}",
            "prizes": {f"prize{day}": {"pointsNeeded": day - 1, "items": reward((101, day))} for day in range(1, 8)},
            "claimablePrizes": {f"prize{day}": {"claimed": 1 if day < 4 else 2} for day in range(1, 8)}},
            *store_events(), *played_events(), *timed_events()],
        "onRefreshStorePacks": on_sale(lambda pack: pack["internalId"] != STARTER)}


# Buildings of the battlefield: radius of their ground, points per minute, positions, bonuses, extra teleports.
GROUNDS = {
    "townHall": (4, 120, ((256, 512),), {"occupation": {"troopAttack": 10}}, {"firstOccupation": 5}),
    "stables": (3, 40, ((230, 512),), {"occupation": {"marchSpeed": 20}}, {}),
    "saloon": (3, 40, ((282, 512),), {"occupation": {"troopHealing": 25}}, {}),
    "blockHouse": (3, 50, ((234, 536), (278, 488)), {"occupation": {"troopDefense": 5}}, {}),
    "bank": (3, 80, ((256, 486), (256, 538)), {"occupation": {"resourceProduction": 10}}, {}),
    "generalStore": (3, 30, ((278, 536),), {"occupation": {"reducedOccupationTimer": 5}}, {"occupation": 2}),
    "trainStation": (3, 30, ((234, 488),), {"occupation": {"marchSize": 5}}, {"occupation": 2, "perMinute": 1})}


def battlefield():
    """The battle between alliances, as an entry of the event list when registration opens."""
    def track(points, solo):
        return {"points": 0, "prizes": {f"prize{n}": {
            "pointsNeeded": needed, "items": reward((102 + (n > 3), n), (201 + 10 * (n % 5), 2 * n)),
            "winnerTrack": reward((103 if solo else 104, n))} for n, needed in enumerate(points, 1)},
            "claimablePrizes": {f"prize{n}": {"claimed": 2, "seasonPassClaimed": 2} for n in range(1, len(points) + 1)}}
    participation = track((0,), False)
    participation["claimableParticipationPrizes"] = participation.pop("claimablePrizes")
    begin, length = DAY + 90, HOUR // 2
    return {
        "id": 2, "scope": "ava", "type": "ava", "openAt": 8, "maxMembers": 12, "allianceMinRank": 50, "announceAt": "now-60",
        "startAt": "now-0", "finishAt": f"now+{begin + length}", "claimBy": f"now+{begin + length + DAY}",
        "battlefieldData": {"startAt": f"now+{begin}"},
        "stages": {"registrationStage": {"duration": DAY}, "matchmakingStage": {"duration": 30},
                   "preparationStage": {"duration": 60},
                   "battleStage": {"battleDuration": length, "dateSlots": [
                       {"startAt": f"now+{begin + 2 * HOUR * slot}"} for slot in range(3)]},
                   "claimByStage": {"duration": DAY}},
        "solo": {**track((50, 150, 400, 900), True), "prizesTop10": {
            "1": reward((104, 3)), "2-3": reward((104, 2)), "4-10": reward((103, 5))}},
        "alliance": track((200, 600, 1500, 3000), False), "allianceParticipation": participation,
        "allianceRegistered": False, "allianceChosenSlot": 0, "availabilities": [], "teleportsRemaining": 20,
        "buildings": {name: {"amount": len(places), "size": size, "shieldTimer": 180, "spawnTimer": 0,
                             "coordinates": [{"x": x, "y": y} for x, y in places], "buildingBonuses": bonuses,
                             **({"extraTeleports": teleports} if teleports else {})}
                      for name, (size, _, places, bonuses, teleports) in GROUNDS.items()},
        "howToEarnPoints": {
            "buildings": {**{name: {"occupationPointsPerMinute": points, "firstOccupationBonus": name in ("townHall", "blockHouse"),
                                    "troopsRequired": 100 * size} for name, (size, points, *_) in GROUNDS.items()},
                          "blacksmithWagon": {"occupationPointsPerMinute": 60, "maxPoints": 300}},
            **{f"injureTier{tier}": tier / 10 for tier in range(1, 6)}},
        "mapData": {"width": 44, "height": 70, "teleportTimers": 0, "maxTeleports": 20, "battleEndNotification": 300,
                    "startingLocation": {"width": 70, "height": 18, "top": {"x": 221, "y": 560},
                                         "bottom": {"x": 221, "y": 446}}}}


SETTLERS = """Adelheid Aldric Alwin Anselm Arnulf Astrid Baldwin Beatrix Berengar Birgit Brand Burkhard Clothilde Conrad
Dagmar Dietrich Eberhard Eckart Egbert Elfrun Emmerich Erlend Ermengard Ewald Frida Gerhild Giselher Godric Gottfried
Gudrun Gunther Hadwig Harald Hedwig Heimo Helga Hildegard Hrodgar Ingeborg Irmgard Isolde Jorunn Kuno Lambert Leofric
Liutgard Lothar Magnus Malte Mechthild Odo Osric Ragnar Reinmar Rikard Roswitha Rowena Sieglinde Sigmund Solveig Sunniva
Theobald Thora Tilo Ulf Uta Volker Waldemar Walburga Wiborada Wigbert Wolfram Wulfric Yngve""".split()
NEIGHBOURS = (("ELM", "Elmguard"), ("IRN", "Iron Pact"), ("RVN", "Ravens"), ("SUN", "Sunward"), ("FJD", "Fjordfolk"),
              ("WLF", "Wolfpack"), ("GLD", "Golden Mean"), ("FOG", "Fogwalkers"), ("STW", "Stonewatch"))
# The many small alliances: every combination of these words.
SMALL = [(word[:2].upper() + other[0], f"{word} {other}")
         for other in "Rooks Lanterns Harbour Millers Foxes Anvils Barrels Quills Saddles Towers".split()
         for word in "Silver Amber Grey Northern Quiet Merry Old Wandering Stone Bold Last Hidden".split()]
FLAGS = "XX NO IE CH ES PL FR XX IT AT NL DK PT GR".split()
MOTTOS = ("We never sleep. Somebody is always awake to help you.", "Iron first, questions later.", "",
          "A sunny place for players of every level.", "Ships, fish and long winters.", "", "Calm heads, full barns.",
          "You won't see us coming.", "Built to last.")
WOMEN = """Adelheid Astrid Beatrix Birgit Clothilde Dagmar Elfrun Ermengard Frida Gudrun Hadwig Hedwig Helga Hildegard Ingeborg
Irmgard Isolde Jorunn Liutgard Mechthild Roswitha Rowena Sieglinde Solveig Sunniva Thora Uta Walburga Wiborada
Ann Cecily Edith Gisela Ida Kunigunde Mira Odilia""".split()


def face(name, number):
    """A portrait that suits the name."""
    faces = (2, 3, 5) if name in WOMEN else (1, 4, 6, 7)
    return faces[number % len(faces)]



def map_():
    landmarks = ((96, 400), (416, 420), (120, 640), (400, 660))
    bookmarks = (("Iron hills", 300, 476), ("Old Gate", 340, 452), ("Adelheid", 317, 467))
    def enemy(number, name, x, y, avatar, alliance):
        acronym, of = NEIGHBOURS[alliance]
        return {"id": 9000 + number, "name": name, "x": 512 * KINGDOM + X + x, "y": Y + y, "side": 2, "avatarId": avatar,
                "countryCode": "XX", "allianceId": 20 + alliance, "allianceAcronym": acronym, "allianceName": of}
    return {# Players of other alliances who raid the player.
            "enemies": [enemy(1, "Kim", 24, 20, 5, 2), enemy(6, "Sunniva", 36, -28, 3, 5)],
            "landmarks": {str(KINGDOM): {str(n): {"x": x, "y": y} for n, (x, y) in enumerate(landmarks, 1)}},
            "bookmarks": [{"slot": n, "avatar": n, "name": name, "coordinate": 512 * KINGDOM + x + 32 * 512 * y}
                          for n, (name, x, y) in enumerate(bookmarks, 1)],
            # The other inhabitants; the practice server places them on the map.
            "alliances": [{"allianceId": 20 + n, "allianceAcronym": acronym, "allianceName": name}
                          for n, (acronym, name) in enumerate(NEIGHBOURS)], "names": SETTLERS,
            "faces": {name: face(name, n) for n, name in enumerate(SETTLERS)}}


def alliance():
    members = [{"id": 4711 + n, "name": name, "rank": rank, "power": steps(60000, 900000, 16 - n, 16),
                "avatarId": face(name, n // 2), "displayedX": X + 4 * (n % 5) + n // 5 * 2, "displayedY": Y + n // 5 * 6,
                "realK": KINGDOM, "last_seen": n % 4, "countryCode": FLAGS[n % len(FLAGS)], "side": 1 + n % 2, "allianceId": ALLIANCE,
                "allianceAcronym": "OAK", "allianceName": "Oakheart"} for n, (name, rank) in enumerate(MEMBERS)]
    members[0]["power"] = 286400 # as in the player's own record
    details = {"id": ALLIANCE, "name": "Oakheart", "acronym": "OAK", "status": "join", "countryCode": "XX", "rank": 4,
               "description": "Old trees, deep roots. Help each other and be home by supper.",
               "power": sum(member["power"] for member in members), "membersCount": len(members),
               "leader": {"id": 4711, "name": NAME}, "allianceGiftLevel": {"level": 4}}
    # Other alliances; the practice server generates their members on demand.
    others = [{"id": 20 + n, "name": name, "acronym": tag, "status": ("open", "join", "open", "closed")[n % 4],
               "countryCode": FLAGS[n + 1], "rank": 1 + n + (n > 2), "description": MOTTOS[n],
               "power": 9800000 - 1100000 * n, "membersCount": 92 - 9 * n,
               "leader": {"id": 5000 + 100 * n, "name": SETTLERS[7 * n]}, "allianceGiftLevel": {"level": 9 - n}}
              for n, (tag, name) in enumerate(NEIGHBOURS)]
    others += [{"id": 20 + len(NEIGHBOURS) + n, "name": name, "acronym": tag, "status": ("open", "join")[n % 2],
                "countryCode": FLAGS[n % len(FLAGS)], "rank": 10 + n, "description": "", "power": 2000000 - 15000 * n,
                "membersCount": 28 - n // 5, "leader": {"id": 2000000 + 100 * n, "name": SETTLERS[(5 * n + 2) % len(SETTLERS)]},
                "allianceGiftLevel": {"level": 1}} for n, (tag, name) in enumerate(SMALL)]
    def stranger(number, name, power, **more):
        return {"id": number, "name": name, "power": power, "troopsDestroyed": power // 900,
                "coordinates": 512 * KINGDOM + X + 10 * (number % 9) + 512 * 32 * (Y - 20), **more}
    return {"alliance": details, "members": members, "others": others,
            "applications": [stranger(31, "Rolf", 120000), stranger(32, "Swanhild", 264000), stranger(33, "Tjark", 51000)],
            "invites": [stranger(34, "Ute", 90000, alliance_member_name="Bertram", expireAt=f"now+{DAY}"),
                        stranger(35, "Veit", 310000, alliance_member_name="Cecily", expireAt=f"now+{7 * HOUR}")]}


def write(name, document):
    """Writes each entry of a table on a line of its own, so that diffs are readable."""
    def line(value): return json.dumps(value, ensure_ascii=False, separators=(",", ":"))
    tables = []
    for key, value in document.items():
        if isinstance(value, dict) and len(line(value)) > 150:
            text = "{\n" + ",\n".join(f"{line(k)}:{line(v)}" for k, v in value.items()) + "\n}"
        elif isinstance(value, list) and len(line(value)) > 150:
            text = "[\n" + ",\n".join(map(line, value)) + "\n]"
        else:
            text = line(value)
        tables.append(f"{line(key)}:{text}")
    with open(os.path.join(os.path.dirname(os.path.abspath(__file__)), name + ".json"), "w", encoding="utf-8") as file:
        file.write("{\n" + ",\n".join(tables) + "\n}\n")


if __name__ == "__main__":
    for make in (configuration, user, player, beginner, events, battlefield, map_, alliance):
        write(make.__name__.rstrip("_"), make())
