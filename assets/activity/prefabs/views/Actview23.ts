import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { ActView23BgComp } from '#module/snow/items/ActView23BgComp';
import { ActView23ItemComp } from '#module/snow/items/ActView23ItemComp';
import { boardPage, group, picture, rankPlace } from '../../../component';
import { contestFoot, dayClock } from '../../contest';

const FACE_SIDE = 34;

type Colour = 'own' | 'blue' | 'green' | 'red';

/** A player's airship, with the player's face in the basket. */
function airship(name: string, colour: Colour, [x, y]: readonly [number, number], scale = 1): NodeSpec {
  const size = [190, 132 * scale + 62] as const;
  const ship = group('airshipPlace', { y: 31 }, [
    group('airship', {}, [
      picture('ship', `thing/airship_${colour}`, { size: [165 * scale, 132 * scale] }),
      picture('rankFace', '', { size: [FACE_SIDE * scale, FACE_SIDE * scale], y: -34 * scale }),
    ]),
  ]);
  return withParts(rankPlace(name, ship, { x, y, size }), use(ActView23ItemComp));
}

/** A layer of clouds of one size. */
const sky = (name: string, scale: number, opacity: number, places: readonly (readonly [number, number])[]) =>
  group(
    name,
    { parts: [use(ActView23BgComp)] },
    places.map(([x, y], i) =>
      picture(`cloud${i}`, 'thing/cloud', { x, y, scale, opacity, size: [220, 134] }),
    ),
  );

export default boardPage('Actview23', 'heights', [
  sky('bg_1', 0.6, 150, [
    [-500, 250],
    [-120, -60],
    [180, 330],
    [470, -250],
  ]),
  sky('bg_2', 1.1, 200, [
    [-380, -340],
    [60, 130],
    [420, 60],
  ]),
  dayClock({ top: 244, left: 16 }),
  airship('ActView23Item1', 'blue', [213, 300], 0.9),
  airship('ActView23Item2', 'green', [-197, 240]),
  airship('ActView23Item3', 'red', [212, 86]),
  picture('ownGlow', 'kit/glow_gold', { size: [430, 430], x: -70, y: 24 }),
  picture('uiSpine_1', 'kit/rays', { size: [900, 900], x: -70, y: 30, opacity: 170, active: false }),
  airship('ActView23Self', 'own', [-70, -26], 1.4),
  airship('ActView23Item4', 'blue', [213, -186]),
  airship('ActView23Item5', 'green', [-226, -252]),
  airship('ActView23Item6', 'red', [18, -376], 0.9),
  ...contestFoot('btn_Touch', '加煤炭'),
]);
