import { type NodeSpec, use } from '#engine/prefab/build';
import { TowerMapComp } from '#module/champion/items/TowerMapComp';
import { caption, group, type Place, picture, skin } from '../component';

/** Maximum number of floors of a tower. Each is a star on the map. */
const MAX_FLOORS = 10;
const [STAR_SIDE, STAR_STEP] = [28, 44];
const STARS_HEIGHT = (MAX_FLOORS - 1) * STAR_STEP + STAR_SIDE;

/** A small map of the tower, from its foot to the chest. */
export function towerMap(place: Place): NodeSpec {
  return group('towerMap', { ...place, size: [112, 570], parts: [use(TowerMapComp)] }, [
    skin('pole', 'pill', { size: [16, STARS_HEIGHT + 60], y: -30 }),
    group(
      'mapStars',
      { size: [STAR_SIDE, STARS_HEIGHT], y: -60 },
      Array.from({ length: MAX_FLOORS }, (_, i) =>
        picture(`mapStar${i}`, 'kit/star_dark', { size: [STAR_SIDE, STAR_SIDE] }),
      ),
    ),
    group('mapHead', {}, [
      picture('mapDisc', 'kit/round_gold', { size: [62, 65] }),
      picture('mapFace', '', { size: [44, 44], y: 2 }),
    ]),
    picture('mapGlow', 'kit/glow_gold', { size: [150, 150], y: 226, active: false }),
    picture('mapChest', 'thing/chest', { size: [80, 80], y: 226 }),
    picture('mapDot', 'kit/dot', { x: 36, y: 264, active: false }),
    caption('mapWords', '', { y: 176, size: [110, 38], fontSize: 22, outline: 3 }),
  ]);
}
