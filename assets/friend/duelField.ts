import { HeroFormationChangePosItemComp } from '#component/hero/HeroFormationChangePosItemComp';
import { type NodeSpec, use } from '#engine/prefab/build';
import { group, type Place, picture } from '../component';
import { formationSlot } from '../component/formationSlot';

/** Distance from the field's centre to each of the five places: two in front, three behind. */
const places = [
  [112, 74],
  [112, -74],
  [238, 132],
  [238, 0],
  [238, -132],
] as const;
const SCALE = 0.8;

/** One of two teams that face each other: the player's at the left, or the enemy's, which can't be changed. */
export function duelField(name: string, isEnemy: boolean, place: Place = {}): NodeSpec {
  const direction = isEnemy ? 1 : -1;
  const spots = places.map(([x, y], i) =>
    group(`spot${i + 1}`, { x: direction * x, y, scale: SCALE }, [
      picture(`target${i + 1}`, 'kit/glow', { size: [170, 170], active: false }),
      formationSlot(`pos${i + 1}`, { isBare: true, flipX: isEnemy }),
    ]),
  );
  return group(
    name,
    {
      ...place,
      size: [0, 0],
      parts: [use(HeroFormationChangePosItemComp, { useLocalData: false, blockTouch: isEnemy })],
    },
    [...spots, formationSlot('carried', { scale: SCALE, zIndex: 1, isBare: true })],
  );
}
