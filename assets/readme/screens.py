#!/usr/bin/python3
"""Makes screens.jpg, the picture at the top of README.md: plays the game and puts three screenshots side by side.

Needs Debian's xvfb and python3-pil.
"""
import os, pathlib, subprocess, tempfile
from PIL import Image

HERE = pathlib.Path(__file__).resolve().parent
WIDTH, HEIGHT, GAP = 400, 800, 8
BUILDINGS = ( # around the castle: tile, type and level
    "[[0,1,30],[3,4,26],[4,11,28],[5,10,28],[6,10,22],[7,12,27],[8,12,22],[9,13,26],[10,14,26],[11,16,26],[12,17,28],"
    "[17,5,25],[18,5,26]]")
STEPS = (
    f"size {2 * WIDTH},{2 * HEIGHT}",
    f"push onRefreshBuildings {BUILDINGS}", "wait 15", "back", # closes the offer for the grown castle
    "wait 30", "picture city", # after the last notification
    "press Commanders", "wait 3", "back", "wait 1", "tap 240,840", "wait 2", # the first visit begins with a description
    "press Equip automatically", "wait 2", "press Equip", "wait 3", "picture commander", "back", "wait 2",
    "tap 45,850", "wait 2", "go 316,472", "wait 4", "tap 30,735", "wait 2", "picture map") # the last tap hides the overlay


def main():
    with tempfile.TemporaryDirectory() as folder:
        new = {name: folder for name in ("XDG_CACHE_HOME", "XDG_CONFIG_HOME", "XDG_DATA_HOME")} # without earlier settings
        steps = [word for step in STEPS for word in ("--step", step)]
        subprocess.run(["xvfb-run", "-a", "-s", f"-screen 0 {2 * WIDTH}x{2 * HEIGHT}x24", HERE.parent.parent / "play",
                        "--pictures", folder, *steps], check=True, env=os.environ | new)
        sheet = Image.new("RGB", (3 * WIDTH + 2 * GAP, HEIGHT), "#2b1a10")
        for i, name in enumerate(("city", "map", "commander")):
            screen = Image.open(pathlib.Path(folder, name + ".png")).convert("RGB")
            sheet.paste(screen.resize((WIDTH, HEIGHT), Image.Resampling.LANCZOS), (i * (WIDTH + GAP), 0))
        sheet.save(HERE / "screens.jpg", quality=79, optimize=True)


if __name__ == "__main__":
    main()
