#!/usr/bin/python3
"""Makes assets/pictures/headers: the pictures behind the titles of windows, events and reports. They are cut from the
existing pictures of the city and the map, in a light that suits the mood. Rooms have .cpp files of their own.

  headers.py                  all of them, some minutes
  headers.py NAME…            only these
  headers.py --city FILE.jpg  the whole city, to find a place in it

Needs what city.py needs.
"""
import functools, pathlib, subprocess, sys, tempfile
import numpy as np
from PIL import Image, ImageFilter
import goods
from city import build, develop, read
from figures import finish
from paint import HERE, brush

PICTURES = pathlib.Path(__file__).resolve().parent.parent
SIZE = 720, 270
LARGE = 1280, 480 # for the store, which shows them as wide as the phone
STORE = "calendar castle commander-pack farms gate journey market royal-market savings study war welcome winter".split()

CITY = ( # the building at each place, from the castle on
    "castle_5 walls_5 watchtower_5 hall_of_war_5 embassy_5 marketplace_5 university_5 storehouse_5 barracks_5 hospital_5 "
    "house_5 house_4 barracks_4 house_5 prison_camp_5 house_4 university_4 hospital_4 house_5 house_4 barracks_5 house_5 "
    "house_4 house_5 storehouse_4 house_5 house_4 farm_5 lumber_camp_5 farm_4 farm_5 quarry_5 lumber_camp_4 iron_mine_5 "
    "farm_5 quarry_4 gold_mine_5 farm_4 lumber_camp_5 farm_5 iron_mine_4 quarry_5 farm_5 lumber_camp_4 farm_5 gold_mine_4 "
    "farm_4 quarry_4 iron_mine_5 farm_5").split()

LIGHTS = { # factors for red, green and blue at the top and at the bottom, and for the saturation
    "day": ((1, 1, 1), (1, 1, 1), 1.05),
    "gold": ((1.22, 1.06, .72), (1.08, .98, .86), 1.15),
    "evening": ((1.05, .84, .74), (1.02, .94, .86), 1.05),
    "dusk": ((.98, .66, .74), (.78, .6, .72), 1.1),
    "night": ((.36, .44, .82), (.42, .46, .72), .8),
    "ruin": ((.86, .42, .3), (.62, .42, .38), .75),
    "candles": ((.8, .74, .68), (1.04, .98, .86), 1.05),
    "snow": ((1.02, 1.12, 1.28), (1.12, 1.16, 1.22), .5),
    "spring": ((1.08, 1.1, 1), (1.06, 1.12, .92), 1.3),
}
KINGDOM = { # objects on the map's land: picture, x and y of its foot's middle, height; in units of two pixels
    "fort": (("map_fort", 660, 384, 205), ("map_mountain_001", 390, 272, 110), ("map_forest_002", 520, 262, 75), ("map_hills_001", 300, 345, 85),
             ("map_forest_001", 440, 392, 70), ("map_copse_004", 820, 300, 50)),
    "ancient-fort": (("map_fort_super", 660, 384, 210), ("map_mountain_004", 480, 272, 130), ("map_wonderforest_002", 350, 300, 90), ("map_forest_002", 830, 280, 75),
                     ("map_copse_004", 440, 392, 50)),
    "monsters": (("map_dragon", 670, 380, 180), ("map_mountain_001", 480, 272, 120), ("map_lava_001", 820, 330, 60), ("map_mountain_003", 320, 290, 110),
                 ("map_wraith", 490, 384, 95), ("map_lava_003", 330, 392, 50)),
    "lair": (("map_mountain_002", 470, 272, 84), ("map_mountain_001", 640, 290, 108), ("map_mountain_004", 790, 282, 90), ("map_mountain_003", 350, 284, 96),
             ("map_lava_001", 730, 362, 64), ("map_lava_003", 400, 384, 70), ("map_wonderforest_001", 540, 296, 60), ("map_wonderforest_002", 860, 330, 70)),
    "wonder": (("superWonder", 660, 388, 205), ("map_hills_003", 420, 280, 90), ("map_forest_004", 310, 330, 80), ("map_copse_003", 840, 320, 50),
               ("map_pond_001", 430, 388, 60)),
    "wonders": (("miniWonder_24", 690, 386, 195), ("miniWonder_22", 480, 372, 140), ("miniWonder_20", 560, 270, 120), ("map_hills_003", 420, 280, 90), ("map_forest_003", 300, 320, 80), ("map_copse_003", 840, 320, 50),
                ("map_pond_002", 430, 388, 60)),
    "war": (("map_castle_006", 700, 386, 195), ("map_castle_004_south", 470, 372, 150), ("map_forest_001", 560, 240, 70), ("map_hills_001", 320, 300, 90)),
    "alliance": (("map_castle_006", 680, 372, 180), ("map_castle_005_south", 500, 340, 150), ("map_castle_004", 370, 388, 120), ("map_castle_003_south", 830, 300, 100),
                 ("map_castle_003", 600, 240, 90), ("map_forest_001", 420, 250, 70), ("map_copse_003", 560, 392, 40), ("map_hills_003", 290, 280, 90)),
    "gathering": (("map_farm", 700, 330, 150), ("map_farm", 440, 300, 120), ("map_lumber_camp", 850, 290, 100), ("march_gather_north:6", 600, 388, 108),
                  ("march_gather_north:7", 400, 380, 88), ("map_forest_001", 560, 235, 70), ("map_hills_003", 300, 290, 90)),
    "scouting": (("map_hills_002", 560, 384, 190), ("march_scout_north:2", 540, 272, 84), ("map_castle_004", 330, 290, 110), ("map_forest_002", 400, 392, 70),
                 ("map_copse_004", 820, 300, 50), ("map_mountain_004", 800, 260, 110)),
    "journey": (("map_wagon", 690, 384, 150), ("map_castle_003", 500, 310, 120), ("map_mountain_002", 330, 290, 120), ("map_forest_003", 830, 280, 80),
                ("map_forest_001", 340, 390, 70)),
}
ROOMS = "study",
HEADERS = { # name: scene, x and y of its middle, width, light, objects or people in the foreground
    "castle": ("city", 600, 400, 640, "day", ""),
    "castle-south": ("southern city", 600, 400, 640, "day", ""),
    "victory": ("city", 600, 380, 560, "gold", "cup-gold"),
    "victory-south": ("southern city", 600, 380, 560, "gold", "cup-gold"),
    "defeat": ("city", 600, 380, 560, "ruin", "skull"),
    "welcome": ("city", 610, 860, 560, "gold", "present"),
    "gate": ("city", 610, 850, 520, "dusk", ""),
    "gate-south": ("southern city", 610, 850, 520, "dusk", ""),
    "farms": ("city", 470, 960, 620, "day", "food-many"),
    "market": ("city", 440, 520, 420, "day", "stall"),
    "black-market": ("city", 450, 530, 420, "night", "pouch-special"),
    "royal-market": ("city", 500, 420, 460, "gold", "crown-royal"),
    "calendar": ("city", 760, 560, 520, "day", "calendar"),
    "tasks": ("city", 860, 620, 480, "day", "tasks"),
    "battle-pass": ("city", 610, 850, 480, "gold", "ticket"),
    "collection": ("city", 440, 520, 420, "dusk", "chest-treasure"),
    "chain-deals": ("city", 440, 520, 420, "evening", "chest-sale"),
    "gold-rush": ("city", 500, 420, 460, "day", "gold-hoard"),
    "games": ("city", 760, 560, 520, "evening", "token-game"),
    "wheel": ("city", 560, 640, 480, "dusk", "wheel"),
    "savings": ("city", 880, 480, 440, "gold", "savings"),
    "training": ("city", 800, 640, 420, "day", "swords"),
    "halloween": ("city", 600, 420, 620, "night", "pumpkin"),
    "winter": ("city", 600, 300, 700, "snow", "present-winter"),
    "spring": ("city", 640, 1040, 600, "spring", "egg"),
    "harvest": ("city", 470, 960, 620, "gold", "horn-of-plenty"),
    "lanterns": ("city", 600, 640, 560, "night", "lantern"),
    "luck": ("city", 640, 1040, 600, "spring", "pot-of-gold"),
    "hearts": ("city", 610, 850, 560, "dusk", "heart"),
    "fireworks": ("city", 600, 400, 640, "night", "rocket"),
    "town-night": ("city", 600, 420, 620, "night", ""),
    "town-snow": ("city", 600, 300, 700, "snow", ""),
    "town-spring": ("city", 640, 1040, 600, "spring", ""),
    "gathering": ("gathering", 560, 284, 600, "day", ""),
    "scouting": ("scouting", 560, 284, 600, "evening", "spyglass"),
    "trade": ("city", 440, 520, 420, "day", "herder_north architect_south"),
    "commanders": ("war", 560, 284, 600, "gold", "isolde_north matilda_north roland_north"),
    "commander-pack": ("war", 560, 284, 600, "gold", "_ _ matilda_north roland_north"),
    "building": ("city", 440, 520, 520, "gold", "more-construction"),
    "great-works": ("city", 800, 640, 480, "day", "crane"),
    "research": ("city", 500, 420, 460, "evening", "more-research"),
    "north": ("city", 600, 330, 700, "day", "banner-north"),
    "south": ("southern city", 600, 330, 700, "gold", "banner"),
    "fort": ("fort", 560, 284, 600, "evening", ""),
    "monsters": ("monsters", 560, 284, 600, "evening", ""),
    "ancient-fort": ("ancient-fort", 560, 284, 600, "dusk", ""),
    "lair": ("lair", 580, 284, 560, "dusk", ""),
    "hunt": ("monsters", 500, 284, 520, "gold", "hunt"),
    "general": ("war", 560, 284, 600, "gold", "medal-legendary"),
    "duel": ("war", 500, 284, 520, "dusk", "flags"),
    "wonder-market": ("wonder", 480, 284, 560, "evening", "chest-wonder"),
    "wonder": ("wonder", 560, 284, 600, "gold", ""),
    "wonders": ("wonders", 560, 284, 600, "day", ""),
    "war": ("war", 560, 284, 600, "evening", ""),
    "alliance": ("alliance", 560, 284, 600, "gold", ""),
    "journey": ("journey", 560, 284, 600, "gold", ""),
    "study": ("study", 360, 135, 720, "candles", ""),
}


def kingdom(things):
    land = Image.open(PICTURES / "map/land.jpg")
    ground = Image.new("RGB", (2 * land.width, 2 * land.height))
    for corner in (0, 0), (land.width, 0), (0, land.height), land.size: # the land's texture repeats seamlessly
        ground.paste(land, corner)
    for name, x, y, high in sorted(things, key=lambda thing: (":" in thing[0], thing[2])):
        x, y, high = 2 * x, 2 * y, 2 * high
        name, _, way = name.partition(":") # a marching direction: a row of the sprite sheet
        southern = name.startswith("map_castle") and name.endswith("_south")
        sprite = Image.open(PICTURES / "map" / (name.removesuffix("_south" if southern else "") + ".png")).convert("RGBA")
        if southern:
            sprite = red_for_blue(sprite)
        if way:
            step = sprite.width // 4, sprite.height // 8
            sprite = sprite.crop((0, int(way) * step[1], step[0], (int(way) + 1) * step[1]))
            sprite = sprite.crop(sprite.getbbox())
        sprite = sprite.convert("RGBa")
        sprite = sprite.resize((round(sprite.width * high / sprite.height), high), Image.Resampling.LANCZOS).convert("RGBA")
        ground.paste(sprite, (x - sprite.width // 2, y - high), sprite)
    return ground


@functools.cache
def person(name):
    with tempfile.TemporaryDirectory() as folder:
        build("people.cpp", folder + "/program")
        subprocess.run(["nice", folder + "/program", folder, "768", "1", name.partition("_")[0]], check=True)
        light = read(pathlib.Path(folder, name))
    figure = finish(light, 384, len(light) / 100)
    return figure.crop(figure.getbbox())


def thing(name, size):
    """The picture of an object, rendered again if the existing one is too small."""
    if size <= goods.SIZE:
        return Image.open(PICTURES / "goods" / (name + ".png")).convert("RGBA")
    with tempfile.TemporaryDirectory() as folder:
        source = next(source for source in goods.SOURCES if f'"{name}"' in (HERE / (source + ".cpp")).read_text())
        build(source + ".cpp", folder + "/program")
        subprocess.run(["nice", folder + "/program", folder, str(2 * size), "12", name], check=True)
        return goods.fit(goods.develop(pathlib.Path(folder, name)), size)


def before(image, things):
    """Puts an object large at the right, or people side by side, in front of the slightly blurred scene."""
    scale = image.width / SIZE[0]
    image = image.filter(ImageFilter.GaussianBlur(.8 * scale))
    sprites = []
    if "_" in things:
        names = things.split()
        apart = scale * (360 if len(names) == 2 else 160) # a pair leaves room for text
        for i, name in enumerate(names):
            if name == "_": # a gap for the text of an offer
                continue
            figure = person(name)
            high = round(scale * (274 if i == len(names) // 2 else 236))
            figure = figure.resize((round(figure.width * high / figure.height), high), Image.Resampling.LANCZOS)
            if i < len(names) / 2 - .5: # they look at each other
                figure = figure.transpose(Image.Transpose.FLIP_LEFT_RIGHT)
            sprites.append((high, figure, (round(image.width / 2 + (i - (len(names) - 1) / 2) * apart) - figure.width // 2, image.height - high + 4)))
        sprites.sort(key=lambda sprite: sprite[0]) # the tallest last, in front of the others
    else:
        sprite = thing(things, round(goods.SIZE * scale))
        sprites.append((0, sprite, (image.width - sprite.width - round(24 * scale), image.height - sprite.height - 4)))
    for _, sprite, at in sprites:
        shade = Image.new("RGBA", image.size)
        shade.paste((20, 10, 20, 130), (at[0] - round(6 * scale), at[1] + round(8 * scale)), sprite)
        shade = shade.filter(ImageFilter.GaussianBlur(9 * scale))
        image.paste(shade, (0, 0), shade)
        image.paste(sprite, at, sprite)
    return image


def room(name):
    """A room, rendered at twice the size of a header."""
    wide, high = 2 * SIZE[0], 2 * SIZE[1]
    with tempfile.TemporaryDirectory() as folder:
        build(name + ".cpp", folder + "/program")
        subprocess.run(["nice", folder + "/program", folder, str(wide), "14", name], check=True)
        light = read(pathlib.Path(folder, name))[(wide - high) // 2:(wide + high) // 2, :, :3]
    return Image.fromarray((np.clip(brush(develop(light), 3), 0, 1) * 255 + .5).astype(np.uint8))


def red_for_blue(image):
    """Gives a building of the North the South's colours, as RedForBlue in src/ui/controls/Pictures.cpp does."""
    picture = np.asarray(image, np.float32)
    red, green, blue, alpha = np.moveaxis(picture, 2, 0)
    share = np.clip(3 * (blue - red) / np.maximum(blue, 12) - .35, 0, 1) * ((blue >= green) & ((alpha >= 250) | (blue >= 64)))
    dyed = np.dstack([blue * 1.16, red * .7, red * .55, alpha])
    return Image.fromarray(np.clip(picture + (dyed - picture) * share[..., None], 0, 255).astype(np.uint8))


def city(side="north"):
    """The whole city as in the game, with two pixels per logical pixel."""
    pieces = sorted((PICTURES / "city").glob(f"land_{side}_*.jpg"))
    ground = Image.new("RGB", (2400, 3040))
    for piece in pieces:
        column, row = map(int, piece.stem.split("_")[2:])
        ground.paste(Image.open(piece), (600 * column, 600 * row))
    places, anchors = {}, {}
    for line in (PICTURES / "city/places.txt").read_text().splitlines():
        kind, name, *numbers = line.split() if line[:1] != "#" else ("", "")
        if kind == "place" and name.isdigit():
            places[int(name)] = [2 * float(number) for number in numbers]
        elif kind == "sprite":
            anchors[name] = [float(number) for number in numbers[:2]]
    for place, building in sorted(zip(places, CITY), key=lambda pair: places[pair[0]][1]):
        sprite = Image.open(PICTURES / "city" / (building + ".png")).convert("RGBA")
        if side == "south" and building.startswith(("castle", "walls", "watchtower", "barracks", "hall_of_war")):
            sprite = red_for_blue(sprite)
        (x, y), (left, top) = places[place], anchors[building]
        ground.paste(sprite, (round(x + left), round(y + top)), sprite)
    return ground


def battlefield():
    """The background of the battlefield's overview map: the land where alliances fight, surrounded by lava."""
    size = wide, high = 640, 1024
    random, picture, lava = np.random.default_rng(8), Image.new("RGB", size), Image.new("RGB", size)
    for name, ground in (("land", picture), ("lava", lava)):
        tile = Image.open(PICTURES / "map" / (name + ".jpg")).resize((480, 360), Image.Resampling.LANCZOS)
        for x in range(0, wide, tile.width):
            for y in range(0, high, tile.height):
                ground.paste(tile, (x, y))
    places = []
    for place in random.uniform((30, 60), (wide - 30, high - 10), (900, 2)):
        if all(np.hypot(*(place - other)) > 92 for other in places):
            places.append(place)
    kinds = "forest_001", "forest_002", "forest_004", "copse_001", "copse_002", "hills_001", "hills_003", "mountain_001", "mountain_003", "pond_002"
    for x, y in sorted(places, key=lambda place: place[1]):
        sprite = Image.open(PICTURES / f"map/map_{random.choice(kinds)}.png").convert("RGBA").convert("RGBa")
        scale = random.uniform(.26, .34)
        sprite = sprite.resize([round(side * scale) for side in sprite.size], Image.Resampling.LANCZOS).convert("RGBA")
        picture.paste(sprite, (round(x) - sprite.width // 2, round(y) - sprite.height), sprite)
    y, x = np.mgrid[0:high, 0:wide]
    edge = np.minimum(np.minimum(x, wide - 1 - x), np.minimum(y, high - 1 - y))
    rough = Image.fromarray(random.random((26, 16)).astype(np.float32)).resize(size, Image.Resampling.BICUBIC)
    edge = (edge - 18 - 22 * np.asarray(rough))[..., None]
    green, burnt = np.clip(edge / 5, 0, 1), .45 + .55 * np.clip(np.abs(edge) / 14, 0, 1)
    image = (np.asarray(picture) * green + np.asarray(lava) * (1 - green)) * burnt
    return Image.fromarray((image + .5).astype(np.uint8))


def lit(image, light):
    above, below, colour = LIGHTS[light]
    picture = np.asarray(image, np.float32) / 255
    height = np.linspace(0, 1, len(picture))[:, None, None]
    picture = picture * (np.array(above) * (1 - height) + np.array(below) * height)
    mean = picture.mean(2, keepdims=True)
    return Image.fromarray((np.clip(mean + (picture - mean) * colour, 0, 1) * 255 + .5).astype(np.uint8))


@functools.cache
def scene(name):
    if name in ROOMS:
        return room(name)
    return kingdom(KINGDOM[name]) if name in KINGDOM else city("south" if name == "southern city" else "north")


def main(words):
    if words[:1] == ["--city"]:
        scene("city").save(words[1], quality=85)
        return
    target = PICTURES / "headers"
    target.mkdir(exist_ok=True)
    for name in words or [*HEADERS, "battlefield"]:
        if name == "battlefield":
            battlefield().save(PICTURES / "map/battlefield.jpg", quality=80, optimize=True)
            continue
        place, x, y, wide, light, thing = HEADERS[name]
        size = LARGE if name in STORE else SIZE
        half = wide, wide * SIZE[1] / SIZE[0]
        box = x * 2 - half[0], y * 2 - half[1], x * 2 + half[0], y * 2 + half[1]
        image = lit(scene(place).resize(size, Image.Resampling.LANCZOS, box), light)
        (before(image, thing) if thing else image).save(target / (name + ".jpg"), quality=80, optimize=True)


if __name__ == "__main__":
    main(sys.argv[1:])
