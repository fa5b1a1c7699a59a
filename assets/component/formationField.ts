import { HeroFormationChangePosItemComp } from '#component/hero/HeroFormationChangePosItemComp';
import { type NodeSpec, use } from '#engine/prefab/build';
import { at, caption, centred, group, INNER, type Place, picture, skin } from '../kit';
import { formationSlot } from './formationSlot';

/** Distance between neighbouring places of a row, and from the field's centre to each row. */
const [COLUMN_STEP, ROW_Y] = [172, 122];
const SCALE = 1.16;

/** Column and y of the five places: two in front, three behind. */
const places = [
  [-0.5, ROW_Y],
  [0.5, ROW_Y],
  [-1, -ROW_Y],
  [0, -ROW_Y],
  [1, -ROW_Y],
] as const;

export const FIELD_SIZE = [INNER, 496] as const;

const rowMark = (name: string, words: string, y: number) =>
  skin(name, 'pill', {
    size: [84, 38],
    x: 44 - INNER / 2,
    y,
    children: [caption(`${name}Words`, words, { size: [76, 30], fontSize: 20 })],
  });

/**
 * The places of a team, for showing and for changing it: `field.setData({ uuid2PosMap, … })` of its
 * `HeroFormationChangePosItemComp`. `asks`: the caller confirms each hero who comes or goes.
 */
export function formationField(
  name: string,
  options: Place & { asks?: boolean; blockTouch?: boolean } = {},
): NodeSpec {
  const { asks = false, blockTouch = false, ...place } = options;
  const spots = places.map(([column, y], i) =>
    group(`spot${i + 1}`, { x: 34 + column * COLUMN_STEP, y, scale: SCALE }, [
      picture(`target${i + 1}`, 'kit/glow', { size: [190, 190], y: -20, active: false }),
      formationSlot(`pos${i + 1}`),
    ]),
  );
  return {
    name,
    ...at({ size: FIELD_SIZE, ...centred(place) }),
    parts: [use(HeroFormationChangePosItemComp, { useLocalData: !asks, blockTouch })],
    children: [
      rowMark('frontRow', '前 排', ROW_Y),
      rowMark('backRow', '后 排', -ROW_Y),
      ...spots,
      formationSlot('carried', { scale: SCALE * 1.1, zIndex: 1 }),
    ],
  };
}
