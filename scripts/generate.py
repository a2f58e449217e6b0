"""python3 scripts/generate.py: writes what needs an id of its own each time, ten years ahead, into the game data.

Seasons and calendars name a theme and say nothing else; the four ladders and the two calendars stand in the files once.
Everything else in the files is written by hand and stays as it is. Run it again at any time: the same days get the same ids.
--cities galewick,hollowpine leaves out the other cities' lines and streets until they are built.
"""
import argparse
import calendar
import datetime
import json
import pathlib

DATA = pathlib.Path(__file__).resolve().parent.parent / 'content/data/gamedata'
FIRST, YEARS, SEASON_DAYS = datetime.date(2026, 12, 7), 10, 21       # a Monday; Kite Weeks begin on 28 December
THEMES = ['saffran', 'galewick', 'hollowpine', 'lumenquay']
MONTHS = [name.lower() for name in calendar.month_name]
TIMES = ['winter', 'spring', 'summer', 'autumn']


def line(value):
    if isinstance(value, dict) and value:
        return '{ ' + ', '.join(f'{json.dumps(k)}: {line(v)}' for k, v in value.items()) + ' }'
    return '[' + ', '.join(map(line, value)) + ']' if isinstance(value, list) else json.dumps(value, ensure_ascii=False)


def text(value, indent=0, *, width):
    """What fits stands on one line."""
    short = line(value)
    if len(short) + indent <= width or not isinstance(value, (dict, list)):
        return short
    inner, pad = indent + 2, '\n' + ' ' * (indent + 2)
    if isinstance(value, dict):
        (opening, closing), rows = '{}', [f'{json.dumps(k)}: {text(v, inner, width=width)}' for k, v in value.items()]
    else:
        (opening, closing), rows = '[]', [text(v, inner, width=width) for v in value]
    return opening + pad + (',' + pad).join(rows) + '\n' + ' ' * indent + closing


def read(name):
    return json.loads((DATA / f'{name}.json').read_text())


def write(name, value, width):
    (DATA / f'{name}.json').write_text(text(value, width=width) + '\n')


def moment(day):
    return f'{day}T00:00:00Z'


def seasons():
    """(id, first day, theme), back to back, until ten years are full."""
    day, out = FIRST, []
    while day < datetime.date(FIRST.year + 1 + YEARS, 1, 1):
        out.append((f'season_{day:%Y_%m_%d}', day, THEMES[len(out) % 4]))
        day += datetime.timedelta(SEASON_DAYS)
    return out


def minute_posts():
    """The middle week of each season is run against the clock, from Monday to Friday."""
    days = [(day + datetime.timedelta(7), theme) for _, day, theme in seasons()]
    return [(f'minute_{day:%Y_%m_%d}', day, theme) for day, theme in days]


def calendars():
    """Two a month: 14 gifts from the 1st, 14 smaller ones from the 15th. The days after the 28th are for catching up."""
    for month in range(FIRST.year * 12 + FIRST.month - 1, (FIRST.year + 1 + YEARS) * 12):
        year, number = month // 12, month % 12 + 1
        first, days = datetime.date(year, number, 1), calendar.monthrange(year, number)[1]
        look = f'calendar_{TIMES[number % 12 // 3]}'
        yield dict(id=f'month_{first:%Y_%m}', theme='first', startTime=moment(first),
                   uiData=dict(headerTitleKey=f'calendars.{MONTHS[number]}.title', subtitleKey='calendars.first.text',
                               accesPointIcon=f'pictures/icons/{look}', headerImage=f'pictures/icons/{look}', colorSchemaId=look))
        yield dict(id=f'month_{first:%Y_%m}_late', theme='late', startTime=moment(first.replace(day=15)), durationDays=days - 14)


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument('--cities', default=','.join(THEMES))
    built = options.parse_args().cities.split(',')

    scheduler, hunts, days, cities, challenges = map(read, ('scheduler', 'hunts', 'calendars', 'cities', 'challenges'))
    scheduler['timeSlots'] = [s for s in scheduler['timeSlots'] if not s['id'].startswith(('season_', 'minute_'))]
    scheduler['timeSlots'] += [dict(id=i, startTime=moment(day), duration=SEASON_DAYS * 86400) for i, day, _ in seasons()]
    scheduler['timeSlots'] += [dict(id=i, startTime=moment(day), duration=5 * 86400) for i, day, _ in minute_posts()]
    hunts['seasonHunts'] = [dict(timeSlotId=i, theme=theme) for i, _, theme in seasons()]
    days['calendars'] = [c for c in days['calendars'] if not c['id'].startswith('month_')] + list(calendars())
    cities['featuredCityData'] = [dict(featuredCityID=theme, timeSlot=i) for i, _, theme in seasons() if theme in built]
    for challenge in challenges['challenges']:
        city = challenge.get('targetCity')
        challenge['challengeEnabled'] = city in (None, 'default', *built)
        if challenge['id'] == 'longLine':                            # opens each season; who may run depends on the city
            challenge['seasonChallengeSets'] = [dict(id=f'line_{i}', timeSlot=i, challenges=[f'longLine_{theme}'])
                                                for i, _, theme in seasons() if theme in built]
        if challenge['id'] == 'minutePost':
            challenge['seasonChallengeSets'] = [dict(id=i, timeSlot=i, challenges=[f'minutePost_{theme}'])
                                                for i, _, theme in minute_posts() if theme in built]
    for name, value in dict(scheduler=scheduler, hunts=hunts, calendars=days, cities=cities, challenges=challenges).items():
        write(name, value, width=330 if name == 'calendars' else 190)     # a month a line


if __name__ == '__main__':
    main()
