"""Boards as they are ridden: each with every choice of what can be fitted to it."""
from itertools import combinations
from things import BELOW_DECK, MAKERS, merge


def fitted(board, extras):
    m = MAKERS[board]()
    for extra in extras:
        merge(m, MAKERS[extra]())
    return m


def choices(board):
    extras = sorted(name for name in MAKERS if name.startswith(board + '_'))
    return [chosen for n in range(1, len(extras) + 1) for chosen in combinations(extras, n)]


#        model, turn, height of the eye, pixels. What hangs below the deck is seen from further down
BOARDS = {'_'.join([board] + [extra.split('_')[1] for extra in chosen]): (lambda b=board, c=chosen: fitted(b, c), 38, .5 if set(chosen) & set(BELOW_DECK) else 1.25, 300)
          for board in MAKERS if '_' not in board for chosen in choices(board)}
