"""python3 scripts/check.py: reads the game data as a player will meet it over ten years, and names what is wrong with it.

--plant puts mistakes in, one at a time, and checks that each is found. Ends with 1 if something is wrong.
Whether every member, name, text and picture is there is told by ./play --check.
"""
import copy
import datetime
import json
import re
import sys
from collections import Counter

sys.dont_write_bytecode = True
import economy  # noqa: E402: what things are worth

# Coins that gifts may be worth: those of a week, of a season and of a month's first post. With them every promise of economy.py held.
MOST_A_WEEK, MOST_A_SEASON, MOST_A_MONTH = 21000, 36000, 13200
DAY = datetime.timedelta(1)
BEGIN, END = datetime.date(2027, 1, 1), datetime.date(2037, 1, 1)
MONEY = 'IAP'


class Data(dict):
    """All files by name."""
    def __init__(self, folder):
        super().__init__({f.stem: json.loads(f.read_text()) for f in sorted(folder.glob('*.json'))})

    def slots(self):
        return self['scheduler']['timeSlots'] + self['scheduler']['eventBasedTimeSlots']


def records(value, place):
    """(place, member, value) of everything, from the outside in."""
    for name, item in value.items() if isinstance(value, dict) else enumerate(value) if isinstance(value, list) else ():
        yield place, name, item
        yield from records(item, f'{place}.{name}')


# ---- ten years, day by day -------------------------------------------------------------------------------------------------
def running(slot, day):
    """Whether a slot that begins at midnight covers the day. What began last month or last year is not seen, as in the game."""
    start = datetime.date.fromisoformat(slot['startTime'][:10])
    length, every = slot.get('duration', 0) // 86400, slot.get('repeats', {})
    passed = (day - start).days
    if passed < 0 or passed < length:
        return passed >= 0
    match every.get('frequency'):
        case 'Daily':
            return True
        case 'Weekly':
            return passed % 7 < length
        case 'Monthly':
            return 0 <= day.day - every['dayInMonth'] < length
        case 'Yearly':
            return 0 <= (day - start.replace(year=day.year)).days < length
    return False


def ten_years(data):
    slots, events = {s['id']: s for s in data['scheduler']['timeSlots']}, data['liveEvents']
    often = {i: s for i, s in slots.items() if 'repeats' in s}
    days = [e['timeSlotId'] for e in events['events'].values() if e['eventGroupId'] == events['defaultEvents']['dailyEventsGroupId']]
    entries = {d['id']: d for d in data['challenges']['challengeDefinitions']}
    sets = [c['seasonChallengeSets'] for c in data['challenges']['challenges']]
    lines = [s['timeSlot'] for of_line in sets if 'participationCost' in entries[of_line[0]['challenges'][0]] for s in of_line]
    at_home = {p['id'] for p in data['promotions']['promotions'] if 'homeButton' in p and not p['id'].startswith('crew_')}       # of the four crews one is on
    signs = [p['timeSlot'] for p in data['promotions']['adHocPromotions'] + data['promotions']['userCateredPromotions'] if p['id'] in at_home] + ['crew_days']

    def days_of(what, row, length):
        start = datetime.date.fromisoformat(row['startTime'][:10])
        return [(what, start + n * DAY) for n in range(length)]

    themes, seasons, posts = data['calendars']['themes'], data['hunts']['seasonHunts'], [c for c in data['calendars']['calendars'] if 'theme' in c]
    once = Counter()
    for season in seasons:
        slot = slots[season['timeSlotId']]
        once.update(days_of('season', slot, slot['duration'] // 86400))
    for post in posts:
        once.update(days_of('calendar', post, post.get('durationDays') or themes[post['theme']]['durationDays']))
    day = BEGIN
    while day < END:
        on = {i for i, s in often.items() if running(s, day)}
        counts = dict(event=sum(i in on for i in days), word=int(data['hunts']['wordHunt']['timeSlotId'] in on),
                      season=once['season', day], calendar=once['calendar', day])
        yield from (f'{day}: {n} x {what}' for what, n in counts.items() if n != 1)
        if sum(i in on for i in lines) > 2 or sum(i in on for i in signs) > 3:
            yield f'{day}: more than two city lines or three offers'
        day += DAY
    ids = Counter([s['timeSlotId'] for s in seasons] + [c['id'] for c in posts])
    yield from (f'{i} comes twice, but the game gives it once' for i, n in ids.items() if n > 1)


# ---- what the game would stumble over ----------------------------------------------------------------------------------------
def traps(data):
    slots, promotions = {s['id']: s for s in data.slots()}, {p['id']: p for p in data['promotions']['promotions']}
    for name, theme in data['hunts']['seasonThemes'].items():
        tokens = [r['tokensRequired'] for part in theme['seasonParts'] for r in part['rewards']]
        lengths = {slots[s['timeSlotId']]['duration'] // 86400 for s in data['hunts']['seasonHunts'] if s['theme'] == name}
        if tokens != sorted(tokens) or tokens[0] or lengths != {len(theme['seasonParts'])}:
            yield f'season {name}: rungs in order, the first a gift, one part a day'
    for word in data['hunts']['wordHunt']['words']:
        if not re.fullmatch('[A-Z]{4,7}', word):
            yield f'word {word}: 4 to 7 letters from A to Z'
    for name, days in {**data['calendars']['themes'], 'welcome': data['calendars']['calendars'][0]}.items():
        if [d['day'] for d in days['rewardDays']] != list(range(1, len(days['rewardDays']) + 1)):
            yield f'calendar {name}: days without a gap'
    for c in data['challenges']['challengeDefinitions']:
        stages = [[t['requiredScore'] for t in c['rewardTiers'] if t.get('groupId', 0) == g] for g in range(3)]
        if any(s != sorted(s) for s in stages):
            yield f"{c['id']}: goals have to grow"
    planned = data['promotions']['adHocPromotions'] + data['promotions']['userCateredPromotions']
    yield from (f'offer {i} is planned {n} times; one slot that repeats does it' for i, n in Counter(p['id'] for p in planned).items() if n > 1)
    for p in planned:
        offer, slot = promotions[p['id']], slots[p['timeSlot']]
        caps = all(s.get('purchaseCap') for s in offer['productSales'])
        if slot.get('timeSlotType') == 'TimeLevelled' and not caps:
            yield f"offer {p['id']}: at the player's own pace only with a purchaseCap"
        if offer.get('type', '').startswith('Random') != ('offerFrequency' in p):
            yield f"offer {p['id']}: what is drawn belongs to userCateredPromotions, or it never changes"
        if 'offerFrequency' in p:
            gap = {'Weekly': 7, 'Monthly': 28}[slot['repeats']['frequency']] * 86400 - slot['duration']
            if not slot['duration'] < p['offerFrequency'] <= gap:
                yield f"offer {p['id']}: one choice a time, another one the next time"
        shown = {'ThreeSeparateItems': 3, 'TwoBundles': 2}.get(offer.get('popup', {}).get('subType'))
        if shown and len(offer['productSales']) != shown:
            yield f"offer {p['id']}: another number of products than its letter has"
    wednesdays = [[a['product'] for a in r['addProductToGroup']] for r in data['liveEvents']['events']['productDay']['recurringData']]
    if wednesdays != [[s['productID']] for s in promotions['marketDay']['productSales']]:
        yield 'Market Wednesday shows one thing and sells another'
    strategies = {p.get('type', 'Default') for p in promotions.values()}
    if len(strategies) != 6:
        yield f'only {sorted(strategies)} are used'


# ---- money and worth -----------------------------------------------------------------------------------------------------------
def worth(items):
    return economy.worth([r for r in items if r['type'] not in ('Character', 'Hoverboard')])


def shop(data):
    products = data['products']['products']
    real = {i for i, p in products.items() if p.get('cost', {}).get('currencyType') == MONEY}
    for place, name, item in records({k: v for k, v in data.items() if k not in ('products', 'shop')}, ''):
        if isinstance(item, str) and item in real:
            yield f'{place}.{name}: {item} costs money; nothing may hang on it'
    for row in data['shop']['shopLayout'] + data['shop']['offersLayout']:
        has_heading = row['widgets'][0]['widget'] == 'widget_heading'
        if not has_heading and not any(w['widget'] != 'widget_heading' and w.get('product') not in real for w in row['widgets']):
            yield f"{row['identifier']}: empty without a store"
    for i in real:
        if any(r['type'] not in ('Currency', 'LootBox') for r in products[i]['items']):
            yield f'{i}: only money buys this'
    sales = [(s.get('productID'), s) for p in data['promotions']['promotions'] for s in p['productSales']]
    for i, sale in [(i, {}) for i in products if i not in real] + [s for s in sales if s[0]]:
        product = products[sale.get('replacementProduct', i)]
        price = sale.get('discountPrice') or product.get('cost', {})
        amount, currency = price.get('value', 0) * sale.get('discountPercentage', 1), price.get('currencyType')
        if not amount or product['productType'] not in ('LootBox', 'Bundle', 'CurrencyPack') or currency in ('EventCoins', MONEY):
            continue
        items = [dict(product['items'][0], value=sale['itemAmount'])] if 'itemAmount' in sale else product['items']
        ratio = worth(items) / amount / economy.worth_of(currency)
        low, high = (.85, 1) if product['productType'] == 'LootBox' else (.4, 1.6)
        if not low <= ratio <= high:
            yield f'{i}: worth {ratio:.2f} of its price' + (' on sale' if sale else '')
    packs = [(p['cost'], p['items'][0]) for i, p in products.items() if i not in real and p['productType'] == 'CurrencyPack' and 'cost' in p]
    buy = min(c['value'] / r.get('value', 1) for c, r in packs if c['currencyType'] == 'Coins' and r['id'] == 'Keys')
    back = max(r.get('value', 1) / c['value'] for c, r in packs if c['currencyType'] == 'Keys' and r['id'] == 'Coins')
    if back > buy * .6:
        yield f'a key costs {buy:.0f} coins and gives {back:.0f} back'


def gifts(data):
    """Coins a week that economy.py doesn't play, for an average player in the first half year."""
    tiers = {d['id']: sum(worth([r['reward'] for r in t['rewards']]) for t in d['rewardTiers']) for d in data['challenges']['challengeDefinitions']}
    late, away, popups = data['calendars']['themes']['late'], data['rewardedPopups']['offlineEarningsPopup'], data['popups']
    letters = popups['preInterstitialPopups'] + popups['postInterstitialPopups'] + popups['endRunPopups']
    surprise_days = next(p.get('popupIntervalMinutes', 1440) / 1440 for p in letters[::-1] if p['type'] == 'Rewarded_SurpriseGift')
    surprise = dict(type='LootBox', id=data['rewardedPopups']['surpriseGiftPopup']['lootBoxDataId'])
    meter = data['adPlacements']['adMeters']['shopFilms']
    first_day = lambda mail: int(mail.get('receiverRequirements', dict(data=[{}]))['data'][0].get('value', 0) or 0)
    mails = [worth(m.get('attachments', [])) for m in data['mailbox']['entries'].values() if first_day(m) <= 180]
    city_lines = [v for k, v in tiers.items() if k.split('_')[0] in ('harbourMile', 'bellRun', 'nightPost', 'marketDash')]
    season_lines = [max(v for k, v in tiers.items() if k.startswith(line)) for line in ('longLine', 'minutePost')]
    return dict(
        calendar=(worth([d['rewards'][0]['reward'] for d in late['rewardDays']]) + worth([late['megaReward']['fallbackReward']])) / 30.4 * 7,
        films=worth([r['reward'] for r in meter['rewards']]) * 14 / meter['adsRequired'],
        surprise=worth([surprise]) * 7 / surprise_days,
        away=7 * away['maxEarnings'] * .7,
        lines=3 * .6 * sum(city_lines) / 4,
        season_lines=.6 * sum(season_lines) / 3,
        mails=sum(mails) / 26,
        medals=.6 * sum(worth([t['reward']]) for a in data['achievements']['achievements'] for t in a['tiers']) / 26)


def too_much(data):
    total = sum(gifts(data).values())
    if total > MOST_A_WEEK:
        yield f'gifts of {total:,.0f} coins a week; {MOST_A_WEEK:,} were tried'
    for name, theme in data['hunts']['seasonThemes'].items():
        if worth([r['reward'] for part in theme['seasonParts'] for tier in part['rewards'] for r in tier['tierRewards']]) > MOST_A_SEASON:
            yield f'season {name} gives too much'
    if worth([r['reward'] for d in data['calendars']['themes']['first']['rewardDays'] for r in d['rewards']]) > MOST_A_MONTH:
        yield 'the calendar gives too much'


CHECKS = traps, shop, too_much, ten_years


def wrong(data):
    return [mistake for check in CHECKS for mistake in check(data)]


# ---- planted mistakes ------------------------------------------------------------------------------------------------------------
def plant(data):
    def tier(d):
        return d['hunts']['seasonThemes']['galewick']['seasonParts'][4]['rewards'][0]['tierRewards'][0]['reward']

    mistakes = {
        'no event on Thursdays': lambda d: d['liveEvents']['events'].pop('characterDay'),
        'a season left out': lambda d: d['hunts']['seasonHunts'].pop(60),
        'a day of the calendar too much': lambda d: d['calendars']['themes']['late']['rewardDays'][3].update(day=9),
        'a prize ten times as large': lambda d: tier(d).update(type='LootBox', id='super_mystery_box', value=10),
        'a prize only for money': lambda d: d['promotions']['promotions'][0]['productSales'][0].update(productID='coins_pack_5'),
        'a key that earns coins': lambda d: d['products']['products']['coins_pack_2']['items'][0].update(value=15000),
        'a word with a hyphen': lambda d: d['hunts']['wordHunt']['words'].append('RE-RUN')}
    for name, spoil in mistakes.items():
        spoil(spoilt := copy.deepcopy(data))
        found = wrong(spoilt)
        print(f"{'found ' if found else 'MISSED'} {name}: {found[0] if found else '-'}")
        if not found:
            yield name


def main():
    data = Data(economy.DATA)
    mistakes = wrong(data)
    if '--plant' in sys.argv:
        mistakes += plant(data)
    a_week = gifts(data)
    print('gifts a week in coins:', ', '.join(f'{k} {v:,.0f}' for k, v in a_week.items()), f'= {sum(a_week.values()):,.0f}')
    print('\n'.join(mistakes[:40]) or 'nothing is wrong with prices, gifts and the years ahead')
    sys.exit(bool(mistakes))


if __name__ == '__main__':
    main()
