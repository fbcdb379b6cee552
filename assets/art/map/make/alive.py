# Cuts what moves on the title screen out of its finished pictures: lanterns from their garland, the cat's tail and lids.
import os, re

TITLE = os.path.join(os.path.dirname(os.path.dirname(os.path.abspath(__file__))), 'title')


def read(name):
    head, *lines = open(f'{TITLE}/{name}.svg').read().removesuffix('</svg>').rstrip().split('\n')
    return re.search('<defs>.*</defs>', head)[0], lines


def write(name, defs, lines, size, corner=(0, 0)):
    body = '\n'.join(lines)
    defs = '<defs>' + ''.join(g for g in re.findall(r'<(?:linear|radial)Gradient.*?</\w+>', defs)
                              if f'url(#{re.search(chr(34) + "(.*?)" + chr(34), g)[1]})' in body) + '</defs>'
    if corner != (0, 0): body = f'<g transform="translate({-corner[0]:.1f} {-corner[1]:.1f})">\n{body}\n</g>'
    with open(f'{TITLE}/{name}.svg', 'w') as file:
        file.write(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {size[0]} {size[1]}">{defs}\n{body}\n</svg>\n')


defs, lines = read('lanterns')
glow = [line for line in lines if line.startswith('<circle')]
write('garland', defs, lines[:len(glow) + 1], (1280, 640))
seen = []
for i, circle in enumerate(glow):
    x, y = (float(re.search(f'c{axis}="(.*?)"', circle)[1]) for axis in 'xy')
    parts = lines[len(glow) + 1 + 4 * i:len(glow) + 5 + 4 * i]
    colour = re.search(r'url\(#(\w)\)', parts[1])[1]
    if colour not in seen:
        seen.append(colour)
        write(f'lantern{len(seen)}', defs, parts, (44, 52), (x - 22, y - 30))
    print(f'{{{x:.0f}, {y - 28:.0f}, {seen.index(colour) + 1}}},')  # where it hangs, and which it is

defs, lines = read('cat@foot')
write('cat_tail', defs, lines[1:3], (96, 112))
write('cat_body@foot', defs, [lines[0]] + lines[3:], (96, 112))
lid = '<path d="m{0} 36c0-8 10-8 10 0 0 8-10 8-10 0z" fill="#6a7090" stroke="#5b2e12" stroke-width="2"/>' \
      '<path d="m{0} 37q5 5 10 0" fill="none" stroke="#5b2e12" stroke-width="2" stroke-linecap="round"/>'
write('cat_lids', '', [lid.format(29), lid.format(52)], (96, 112))
