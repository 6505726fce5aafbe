"""What is seen of a shot: its picture, and the trail and glow of a grand one."""
from effects import effect_lines
from sheets import GLOWS, SHOTS, of_look
from template import lines, part

FADING = 0.5  # seconds after its end; the picture goes at once


def look_lines(row, flight, wearer):
    """Its bullet with all that flies along, its satellites, and how these fade."""
    picture, trail = picture_part(row, flight, wearer), trail_part(row, flight, wearer)
    glow, satellite = glow_part(row, wearer), satellite_part(row, wearer)
    bullet, circle = "compShotBullet", []
    if flight.radius:
        bullet, circle = f"{bullet} : CompShotCollider, CompCollider_CameraPlane", lines(radius=flight.radius)
    fading = ["picture"] * bool(picture) + [f"{name} {FADING}" for name, lines_of_it in
                                            (("trail", trail), ("glow", glow), ("satellite", satellite)) if lines_of_it]
    return (part(bullet, *circle, *picture, *trail) + glow + satellite
            + [f"shotEffectInfo_List = {' | '.join(fading)}"] * bool(fading))


def height_of(row, wearer):
    return row.height * (wearer.grade.size if wearer.grade else 1)


def picture_part(row, flight, wearer):
    """It looks where it flies. Interpolated flights go backwards."""
    if not row.picture:
        return []
    name, classes = of_look(row.picture, wearer.look), "Sprite"
    contents = lines(picture=f"shot/{name.rstrip('*')}", height=height_of(row, wearer), foot="0.5 0.5", order=SHOTS,
                     rotation="0 180 0" if flight.homingType == "InterpolationHoming" else "0 0 0")
    if name.endswith("*"):
        contents += lines(color=wearer.look.colour)
    if flight.show == "spins":
        classes += ", JMaterial_ColorAnimation"
        contents += lines(loop=True, duration=0.5, curve__keys="0 0 1 1 | 1 1 1 1",
                          materialFloatInfo_List="picture turn false 0 360")
    elif flight.show:
        classes += ", Animator"
        contents += lines(clips="shots", start=flight.show, turn=90 if flight.show == "falls" else 0)
    return part(f"picture : {classes}", *contents)


def trail_part(row, flight, wearer):
    if not (row.picture and wearer.grade and wearer.grade.trail and flight.speed):
        return []
    return part("trail : Trail", *lines(seconds=wearer.grade.trail, width=height_of(row, wearer) / 3, order=GLOWS,
                                        color=wearer.look.colour))


def glow_part(row, wearer):
    if not (row.picture and wearer.grade and wearer.grade.glow):
        return []
    return part("glow : CompShotSatellite, Effect", *lines(followWhom="MyBullet", followRotation=False),
                *effect_lines(wearer.grade.glow, wearer.look, GLOWS, repeats=True))


def satellite_part(row, wearer):
    """One that sticks to the weapon carries the bullet at first."""
    if not row.satellites:
        return []
    whom, name = row.satellites.split()
    satellite = part("satellite : CompShotSatellite, Effect", *lines(followWhom=whom),
                     *effect_lines(of_look(name, wearer.look), wearer.look, GLOWS, repeats=name == "cling"))
    if whom == "MyWeapon":
        satellite += lines(compShotBullet__followCompShotSatellite="satellite", compShotBullet__followRotation=True)
    return satellite
