"""Small faces of the couriers, for lists of players and for rivals who run along.   faces.py FOLDER"""
import sys
from PIL import Image
from pack import pack

SIZE = 128
PORTRAITS = 'content/pictures/icons/'

for name in sys.argv[2:]:
    path = f'{sys.argv[1]}{name}.png'
    Image.open(f'{PORTRAITS}{name}.png').convert('RGBA').convert('RGBa').resize((SIZE, SIZE), Image.Resampling.LANCZOS).convert('RGBA').save(path)
    pack(path)
