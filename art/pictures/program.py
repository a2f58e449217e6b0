"""The picture that systems show for the program, each in its own format: Juno and a kite before the sky.   program.py FOLDER"""
import os, struct, sys
from PIL import Image, ImageDraw
sys.path.insert(0, os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'lib'))
from pack import pack
from palette import SWATCHES, mix, rgb

SIZE, RIM, ROUND = 512, 14, 110
ICONS = 'content/pictures/icons/'
MAC_TYPES = {32: b'ic11', 64: b'ic12', 128: b'ic07', 256: b'ic08', 512: b'ic09'}     # by side in pixels


def plate(inset, colours):
    """A rounded square, darker below."""
    fine = Image.new('L', (SIZE * 4, SIZE * 4))
    ImageDraw.Draw(fine).rounded_rectangle([inset * 4, inset * 4, (SIZE - inset) * 4 - 1, (SIZE - inset) * 4 - 1], (ROUND - inset) * 4, fill=255)
    shade, light = map(rgb, colours)
    whole = Image.new('RGBA', (SIZE, SIZE))
    for y in range(SIZE):
        whole.paste(mix(light, shade, y / SIZE) + (255,), (0, y, SIZE, y + 1))
    whole.putalpha(fine.resize((SIZE, SIZE), Image.Resampling.LANCZOS))
    return whole


def part(name, box, width, turn=0):
    with Image.open(f'{ICONS}{name}.png') as im:
        cut = im.convert('RGBA').crop(box)
    return cut.resize((width, width * cut.height // cut.width), Image.Resampling.LANCZOS).rotate(turn, Image.Resampling.BICUBIC, expand=True)


def draw():
    sky = plate(RIM, SWATCHES['sky'])
    scene = Image.new('RGBA', (SIZE, SIZE))
    scene.paste(sky, (0, 0))
    scene.alpha_composite(part('kite', (100, 0, 290, 384), 112, 24), (322, 24))
    scene.alpha_composite(part('pellor_full', (200, 60, 560, 520), 372), (12, 62))
    scene.putalpha(sky.getchannel('A'))
    whole = plate(0, SWATCHES['ink'])
    whole.alpha_composite(scene)
    return whole


def packed(picture, size):
    path = f'{sys.argv[1]}size.png'
    picture.resize((size, size), Image.Resampling.LANCZOS).save(path)
    pack(path)
    with open(path, 'rb') as f:
        return f.read()


picture = draw()
pngs = {size: packed(picture, size) for size in (16, 24, 32, 48, 64, 128, 256, 512)}
with open(sys.argv[1] + 'vantor.png', 'wb') as f:
    f.write(pngs[256])
with open(sys.argv[1] + 'vantor.ico', 'wb') as f:
    sizes = [size for size in pngs if size <= 256]
    f.write(struct.pack('<HHH', 0, 1, len(sizes)))
    at = 6 + 16 * len(sizes)
    for size in sizes:
        f.write(struct.pack('<BBBBHHII', size % 256, size % 256, 0, 0, 1, 32, len(pngs[size]), at))
        at += len(pngs[size])
    f.writelines(pngs[size] for size in sizes)
with open(sys.argv[1] + 'vantor.icns', 'wb') as f:
    f.write(b'icns' + struct.pack('>I', 8 + sum(8 + len(pngs[size]) for size in MAC_TYPES)))
    f.writelines(kind + struct.pack('>I', 8 + len(pngs[size])) + pngs[size] for size, kind in MAC_TYPES.items())
