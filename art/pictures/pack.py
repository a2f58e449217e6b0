"""Large pictures in 256 well-chosen colours: a quarter of the bytes."""
import subprocess


def pack(path):
    subprocess.run(['pngquant', '--speed', '1', '--force', '--output', path, '256', path], check=True)
