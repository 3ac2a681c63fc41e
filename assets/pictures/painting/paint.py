#!/usr/bin/python3
"""Paints assets/pictures/splash.jpg: builds and runs kingdom.cpp, which renders the scene's light, then converts it to
screen colours and applies a brush effect.

  paint.py                some minutes
  paint.py DRAFT.png      a small preview, in seconds

Needs g++ and Debian's python3-numpy and python3-pil.
"""
import pathlib, subprocess, sys, tempfile
import numpy as np
from PIL import Image

HERE = pathlib.Path(__file__).resolve().parent


def build(name, program):
    subprocess.run(["g++", "-O3", "-march=native", "-ffast-math", "-std=c++20", HERE / name, "-o", program, "-pthread"],
                   check=True)


def render(height, samples):
    with tempfile.TemporaryDirectory() as folder:
        program, picture = folder + "/kingdom", folder + "/kingdom.pfm"
        build("kingdom.cpp", program)
        subprocess.run(["nice", program, picture, str(height), str(samples)], check=True)
        with open(picture, "rb") as file:
            file.readline()
            width, height = map(int, file.readline().split())
            file.readline()
            return np.frombuffer(file.read(), np.float32).reshape(height, width, 3)[::-1]


def blur(image, size):
    reach = int(size * 3)
    weights = np.exp(-np.arange(-reach, reach + 1) ** 2 / (2 * size * size))
    weights /= weights.sum()
    for axis in (0, 1):
        padded = np.pad(image, [(reach, reach) if i == axis else (0, 0) for i in range(3)], mode="edge")
        image = sum(w * np.take(padded, range(i, i + image.shape[axis]), axis=axis) for i, w in enumerate(weights))
    return image


def develop(light):
    """Converts light to screen colours, with a glow around bright parts."""
    height = len(light)
    light = light + .35 * blur(np.clip(light - .9, 0, 4), height / 130) + .1 * blur(light, height / 40)
    light *= .8
    # Compresses the brightness instead of each channel, to keep the hues of the evening.
    bright = (light * [.25, .65, .1]).sum(2, keepdims=True)
    image = light * (1 + bright / 1.9 ** 2) / (1 + bright)
    image = np.where(image > .8, .8 + .2 * np.tanh((image - .8) / .5), image)
    image = np.clip(image, 0, 1) ** (1 / 2.2)
    image += .2 * (image - .5) * (1 - np.abs(2 * image - 1))
    mean = image.mean(2, keepdims=True)
    image = mean + (image - mean) * 1.08
    image += np.clip(1 - mean * 1.6, 0, 1) ** 2 * [-.012, .004, .034] # cool shadows, warm lights
    image += np.clip(mean - .35, 0, 1) * [0, -.004, -.012]
    return np.clip(image, 0, 1).astype(np.float32)


def brush(image, reach, sectors=8):
    """Gives each pixel the colour of the most uniform sector around it: flat brush strokes that end at edges."""
    y, x = np.mgrid[-reach:reach + 1, -reach:reach + 1]
    angle, radius = np.arctan2(y, x), np.hypot(x, y)
    padded = np.pad(image, [(reach, reach), (reach, reach), (0, 0)], mode="edge")
    height, width, _ = image.shape
    total, weight = np.zeros_like(image), np.zeros((height, width, 1), np.float32)
    for sector in range(sectors):
        off = np.abs((angle - sector * 2 * np.pi / sectors + np.pi) % (2 * np.pi) - np.pi)
        stroke = np.exp(-(radius / (reach * .62)) ** 2 / 2) * np.clip(1.35 - off / (np.pi / sectors) * .8, 0, 1) * (radius <= reach + .2)
        stroke[reach, reach] = .6
        stroke /= stroke.sum()
        mean, square = np.zeros_like(image), np.zeros_like(image)
        for i, j in np.argwhere(stroke > 1e-4):
            part = padded[i:i + height, j:j + width]
            mean += stroke[i, j] * part
            square += stroke[i, j] * part * part
        unrest = np.clip(square - mean * mean, 0, None).sum(2, keepdims=True)
        calm = 1 / (1 + (255 * np.sqrt(unrest)) ** 8 * 2e-6)
        total += mean * calm
        weight += calm
    return .85 * total / weight + .15 * image


def frame(image):
    """Darkens the edges, where the title and the progress bar are."""
    height, width, _ = image.shape
    y, x = np.mgrid[0:height, 0:width]
    away = ((x / width - .5) * 1.5) ** 2 + ((y / height - .5) * 1.05) ** 2
    return image * (1 - .42 * np.clip(away - .12, 0, 1))[..., None]


if __name__ == "__main__":
    draft = sys.argv[1] if len(sys.argv) > 1 else None
    image = develop(render(800, 8) if draft else render(1600, 48))
    image = frame(image if draft else brush(image, 3))
    picture = Image.fromarray((np.clip(image, 0, 1) * 255 + .5).astype(np.uint8))
    picture.save(draft or HERE.parent / "splash.jpg", quality=78, optimize=True)
