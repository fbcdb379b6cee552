"""What must hold for the pictures and names of the social screens, assets/social/team_module.json."""
from records import read

LONGEST_NAME = 12  # as for a player


def faults_of_social(assets):
    folder = assets / "social"
    module = read(folder / "team_module.json")
    pictures = [f"{kind}/{number}" for kind in ("avatars", "cooks", "frames", "badges", "stickers") for number in range(max(module[kind], 1))]
    pictures += [f"signs/{name}" for kind in ("medals", "genders", "zodiac") for name in module[kind]]
    yield from (f"social/team_module.json: {picture} isn't drawn" for picture in pictures if not (folder / f"{picture}.svg").exists())
    yield from (f"social/team_module.json: the name {name!r} is too long" for name in module["names"] if len(name) > LONGEST_NAME)
