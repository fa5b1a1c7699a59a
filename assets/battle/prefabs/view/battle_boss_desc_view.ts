import { type NodeSpec, use } from '#engine/prefab/build';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { caption, cover, fill, group, picture, skin } from '../../../kit';

/** The band rises to the right. */
const SLOPE = 4;
const HIGH = 400;
const EDGE = 8;
/** The middle of it slides; what lies beyond a phone's width only fades. */
const MIDDLE = 920;
const WING = 1400;

function band(name: string, width: number, x = 0): NodeSpec {
  const edge = (name: string, y: number) =>
    skin(name, 'veil', { color: '#ffd45e', size: [width, EDGE], x, y });
  const wine = skin('wine', 'veil', { color: '#7a2436', size: [width, HIGH], x });
  return { name, angle: SLOPE, children: [wine, edge('upper', HIGH / 2), edge('lower', -HIGH / 2)] };
}

/** Drawn 340 high. */
const figure: NodeSpec = { name: 'model', x: 178, y: -70, scale: 0.773, parts: [use(RoleSpine)] };

const words = group('desc_gp', { x: -326 }, [
  caption('lb_boss_name', '', {
    anchor: [0, 0],
    y: 28,
    // As far as the figure: the longest names stand in one line.
    size: [296, 160],
    align: 'left',
    valign: 'bottom',
    fontSize: 58,
    color: '#ffe14d',
    outline: 6,
  }),
  skin('traits', 'tag_6', {
    x: 42,
    y: 6,
    size: [84, 42],
    children: [caption('heading', '特性', { size: [76, 36], fontSize: 24, outline: 1 })],
  }),
  caption('lb_boss_desc', '', {
    anchor: [0, 1],
    y: -24,
    size: [340, 130],
    align: 'left',
    valign: 'top',
    overflow: 'wrap',
    fontSize: 32,
    outline: 3,
  }),
]);

/** Introduces a boss: a band, himself, and what is to be known of him. */
export default cover('battle_boss_desc_view', [
  skin('veil', 'veil', { ...fill(), color: '#0e1422', opacity: 160 }),
  group('stage', { center: [0, 60] }, [
    group('wings', {}, [band('left', WING, -(MIDDLE + WING) / 2), band('right', WING, (MIDDLE + WING) / 2)]),
    group('bg_img', {}, [
      band('middle', MIDDLE),
      picture('glow', 'kit/glow', { x: 178, y: 30, size: [560, 560], color: '#ff5a3c', opacity: 120 }),
      words,
    ]),
  ]),
  group('front', { center: [0, 0] }, [figure]),
]);
