"""python3 scripts/economy.py RESULTS: what playing pays, and whether prices and missions keep their promises.

RESULTS comes from ./play --scenario soak --runs 200 --undrawn --fixed-clock --offscreen --results RESULTS: runs as they really are.
Three kinds of player then live through two years of the game data on what their runs bring: the worse third of those runs,
all of them, the better third. What comes on top, like gifts and seasons, only makes it quicker. Ends with 1 if a promise is broken.
"""
import json
import math
import pathlib
import sys
from collections import Counter, namedtuple

DATA = pathlib.Path(__file__).resolve().parent.parent / 'content/data/gamedata'
MENUS = 25                                                   # seconds between two runs
MINUTES = dict(beginner=15, average=25, strong=40)           # of play a day
AT_WILL = {'Jump', 'Roll', 'StayInLane', 'BoardTrain'}        # and stumbling: as often as one likes, but the scripted player doesn't try
WORTH = dict(Coins=1, Keys=400, Hoverboards=200, HeadStarts=500, ScoreBoosters=500, EventCoins=5, Tickets=1000, Token=250, Trophy=500, Upgrade=8000)


def data(name):
    return json.loads((DATA / f'{name}.json').read_text())


PRODUCTS, SHOP, MISSIONS = data('products')['products'], data('shop'), data('missions')
TABLES = {t['id']: t for t in data('loottables')['lootTables']}
BOXES = {b['id']: b['lootTable'] for b in data('lootboxes')['lootboxes'].values()}
TOKENS = data('loottables')['tokenWeights']


# ---- what things are worth, in coins -----------------------------------------------------------------------------------
def inside(table):
    """Mean contents of one roll. A jackpot is counted apart: nobody's plans should rest on it."""
    entries = [e for e in TABLES[table]['entries'] if e['weight']]
    total, out = sum(e['weight'] for e in entries), Counter()
    for e in entries:
        amount = e['weight'] / total * (e['min'] + e['max']) / 2
        if e['type'] == 'LootBox':
            out.update({k: v * amount for k, v in inside(BOXES[e['id']]).items()})
        else:
            out['Jackpot' if e['min'] == 100000 else e['id'] if e['type'] == 'Currency' else e['type']] += amount
    return out


def worth_of(what):
    return WORTH['Token' if what.startswith('Token') else 'Coins' if what == 'Jackpot' else what]


def worth(items):
    has_worth = lambda what: what in WORTH or what.startswith('Token') or what == 'Jackpot'
    total = 0
    for item in items:
        contents = inside(BOXES[item['id']]) if item['type'] == 'LootBox' else {item['id'] if item['type'] == 'Currency' else item['type']: 1}
        total += item.get('value', 1) * sum(n * worth_of(what) for what, n in contents.items() if has_worth(what))
    return total


# ---- what there is to buy ------------------------------------------------------------------------------------------------
Good = namedtuple('Good', 'name currency price after')       # after: what must be owned first


def goods():
    def sell(name, product, after):
        cost = PRODUCTS.get(product or '', {}).get('cost', {})
        return [Good(name, cost['currencyType'], cost['value'], set(after))] if cost.get('value') else []

    for who in data('characters')['characters'].values():
        before = []
        for outfit in who['outfits']:
            name = f"{who['id']}.{outfit['id']}"
            yield from sell(name, outfit.get('unlockProduct'), before)
            if not before or PRODUCTS.get(outfit.get('unlockProduct', ''), {}).get('cost', {}).get('currencyType', '').startswith('Token'):
                before = [*before, name]                     # outfits for tokens come in their order
    for board in data('boards')['boards'].values():
        whole = f"{board['id']}.default"
        yield from sell(whole, board['defaultVariation'].get('unlockProduct'), [])
        for upgrade in board.get('upgrades', []):
            yield from sell(f"{board['id']}.{upgrade['id']}", upgrade['variation'].get('unlockProduct'), [whole])
    for power in SHOP['boosts']['upgrades']:
        for level, product in enumerate(power['levels']):
            yield from sell(product, product, power['levels'][level - 1:level] if level else [])


FREE = {f'{i}.default' for i in data('characters')['defaultCharacters']['startingCharacters'] + data('boards')['defaultBoards']['startingBoards']}
GOODS = list(goods())
while len(GOODS) != len(GOODS := [g for g in GOODS if g.after <= FREE | {o.name for o in GOODS}]):
    pass                                                     # nobody buys an outfit for a courier that only comes as a gift
COURIERS = {g.name for g in GOODS if g.name.endswith('.default') and g.name.split('.')[0] in data('characters')['characters']}


# ---- runs, as they were measured -----------------------------------------------------------------------------------------
def measured(file):
    stats = {e['Name']: e['Value'] for e in json.loads(pathlib.Path(file).read_text())['LoadingStats']}
    whole = [k.removeprefix('event_').removesuffix('_whole') for k in stats if k.endswith('_whole')]     # the others were cut short
    runs = [(stats[f'{run}_seconds'], stats[f'{run}_coins']) for run in whole]
    seconds = sum(s for s, _ in runs)
    counts = {k.removeprefix('counted_'): v / seconds for k, v in stats.items() if k.startswith('counted_')}    # a second
    return sorted(runs), counts


def mean(runs):
    return [sum(column) / len(runs) for column in zip(*runs)]


# ---- two years of it -------------------------------------------------------------------------------------------------------
class Player:
    def __init__(self, minutes, seconds, coins, counts):
        self.minutes, self.seconds, self.coins, self.counts = minutes, seconds, coins, counts
        self.purse, self.owned, self.bought, self.days = Counter(), set(FREE), {}, []
        self.minute = 1.5                                    # the tutorial
        for gift in data('general')['newProfileRewards']:
            self.purse[gift['id']] += gift.get('value', 1)

    def run(self):
        found = {what: n * self.seconds for what, n in self.counts.items()}
        self.minute += (self.seconds + MENUS) / 60
        self.purse['Coins'] += self.coins * .9               # a tenth goes into rides, parcels and skipped missions
        self.purse['Keys'] += found.get('PickupKeys', 0) / 2     # every second one pays for a revive
        for what, n in inside(BOXES['mystery_box']).items():
            n *= found.get('PickupMysteryBoxes', 0)
            if what != 'Token':
                self.purse[what] += n
                continue
            wanted = {t: w for t, w in TOKENS.items() if any(g.currency == t and g.name not in self.owned for g in GOODS)}
            for token, weight in wanted.items():
                self.purse[token] += n * weight / sum(wanted.values())

    def shop(self):
        """Everybody saves for what looks cheapest, and a new courier looks a third as dear."""
        for currency in list(self.purse):
            while True:
                wishes = [g for g in GOODS if g.currency == currency and g.name not in self.owned and g.after <= self.owned]
                wish = min(wishes, key=lambda g: g.price / (3 if g.name in COURIERS else 1), default=None)
                if not wish or self.purse[currency] < wish.price:
                    break
                self.purse[currency] -= wish.price
                self.owned.add(wish.name)
                self.bought[wish.name] = self.minute

    def day(self):
        end = self.minute + self.minutes
        while self.minute < end:
            self.run()
            self.shop()
        self.days.append(len(self.owned & COURIERS))


# ---- promises --------------------------------------------------------------------------------------------------------------
def runs_needed(mission, multiplier, counts, seconds):
    """None where it rests on what the player does or buys, on luck, or on what was met too seldom to judge."""
    goal, target, condition = mission['goal'], mission['target'], mission.get('condition', 'None')
    count = counts.get(target, 0) * seconds * (multiplier if target == 'CollectScore' else 1)
    if count < .4 or target in AT_WILL or target.startswith('Stumble') or condition not in ('None', 'SingleRun'):
        return None
    return math.exp(goal / count) if condition == 'SingleRun' else goal / count


def broken(players, counts, seconds):
    """Yields every promise that does not hold."""
    for name, p in players.items():
        first, courier = min(p.bought.values()), min((m for g, m in p.bought.items() if g in COURIERS), default=math.inf)
        if first > 10:
            yield f'{name}: first purchase after {first:.0f} minutes'
        if courier > 30:
            yield f'{name}: first courier after {courier:.0f} minutes'
    average = players['average']
    if average.days[59] < 5:
        yield f'average: {average.days[59]} couriers in two months'
    for_coins = {g.name for g in GOODS if g.currency == 'Coins'}
    missing = [g.name for g in GOODS if g.name in for_coins - average.owned and g.after <= FREE | for_coins]
    if missing:
        yield f'average: {len(missing)} things for coins stay out of reach for two years, like {missing[0]}'
    for name, product in PRODUCTS.items():                   # fair parcels and bundles, no money machine
        cost, kind = product.get('cost', {}), product['productType']
        if not cost.get('value') or cost['currencyType'] not in WORTH or kind not in ('LootBox', 'Bundle'):
            continue
        ratio = worth(product['items']) / cost['value'] / worth_of(cost['currencyType'])
        low, high = (.85, 1) if kind == 'LootBox' else (1, 1.6)
        if not low <= ratio <= high:
            yield f'{name}: worth {ratio:.2f} of its price'
    packs = [(p['cost'], p['items'][0]) for p in PRODUCTS.values() if p['productType'] == 'CurrencyPack' and p.get('cost', {}).get('value')]
    buy = min(c['value'] / i.get('value', 1) for c, i in packs if c['currencyType'] == 'Coins' and i['id'] == 'Keys')
    back = max(i.get('value', 1) / c['value'] for c, i in packs if c['currencyType'] == 'Keys' and i['id'] == 'Coins')
    if back > buy * .6:
        yield f'a key costs {buy:.0f} coins and gives {back:.0f} back'
    for number, round_of_three in enumerate(MISSIONS['story'], 1):
        for mission in round_of_three['missionSet']:
            runs = runs_needed(mission, number, counts, seconds)      # each round raises the multiplier by one
            if runs and runs > 3 + 4 * number:
                yield f"round {number}: {mission['target']} {mission['goal']} takes {runs:.0f} runs"


def main():
    runs, counts = measured(sys.argv[1])
    third = len(runs) // 3
    kinds = dict(beginner=runs[:third], average=runs, strong=runs[-third:])
    players = {}
    for name, own in kinds.items():
        seconds, coins = mean(own)
        p = players[name] = Player(MINUTES[name], seconds, coins, counts)
        while len(p.days) < 730:
            p.day()
        print(f'{name}: {seconds:.0f} s and {coins:,.0f} coins a run; first purchase after {min(p.bought.values()):.0f} min; couriers',
              ', '.join(f'day {d}: {p.days[d - 1]}' for d in (1, 7, 30, 60, 120, 365)))
    print('a minute of play brings', ', '.join(f'{what} {n * 60:.1f}' for what, n in sorted(counts.items())))
    problems = list(broken(players, counts, mean(runs)[0]))
    print('\n'.join(problems) or 'every promise holds')
    sys.exit(bool(problems))


if __name__ == '__main__':
    main()
