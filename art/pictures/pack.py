"""Large pictures in 256 well-chosen colours: a quarter of the bytes, and none that tell the hour of their making."""
import subprocess


def pack(path):
    subprocess.run(['pngquant', '--strip', '--speed', '1', '--force', '--output', path, '256', path], check=True)
