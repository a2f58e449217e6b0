"""Festival coins have a colour in each season. Their models wear it by an atlas of their own: python3 props/festival.py atlas_festival_teal.png teal"""
import os, sys
sys.path.append(os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'lib'))
import palette

#             deep, shade, light
COINS = dict(purple=('#5c3580', '#8f7fe0', '#cdbcf9'), teal=('#0b5f78', '#1fa3ad', '#86e6dc'), pink=('#8e2f6d', '#ee6f97', '#ffb9c6'), green=('#23664a', '#4fae62', '#b5e37c'))

if __name__ == '__main__':
    deep, shade, light = COINS[sys.argv[2]]
    palette.write(sys.argv[1], dict(plum=(deep, shade), lilac=(shade, light)))
