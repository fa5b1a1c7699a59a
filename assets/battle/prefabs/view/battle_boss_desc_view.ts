import { type NodeSpec, use } from '#engine/prefab/build';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { caption, cover, fill, group, picture, skin } from '../../../kit';

/** Angle in degrees by which the band rises to the right. */
const SLOPE = 4;
const BAND_HEIGHT = 400;
const EDGE_HEIGHT = 8;
/** Width of the band's middle part, which slides in. */
const MIDDLE_WIDTH = 920;
/** Width of the parts beyond a phone's width, which fade in. */
const WING_WIDTH = 1400;

function band(name: string, width: number, x = 0): NodeSpec {
  const edge = (name: string, y: number) =>
    skin(name, 'veil', { color: '#ffd45e', size: [width, EDGE_HEIGHT], x, y });
  const wine = skin('wine', 'veil', { color: '#7a2436', size: [width, BAND_HEIGHT], x });
  return {
    name,
    angle: SLOPE,
    children: [wine, edge('upper', BAND_HEIGHT / 2), edge('lower', -BAND_HEIGHT / 2)],
  };
}

/** Scaled to a height of 340. */
const figure: NodeSpec = { name: 'model', x: 178, y: -70, scale: 0.773, parts: [use(RoleSpine)] };

const words = group('desc_gp', { x: -326 }, [
  caption('lb_boss_name', '', {
    anchor: [0, 0],
    y: 28,
    // Reaches to the figure, so that the longest names fit into one line.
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

/** Introduces a boss: its figure, name and traits on a band across the screen. */
export default cover('battle_boss_desc_view', [
  skin('veil', 'veil', { ...fill(), color: '#0e1422', opacity: 160 }),
  group('stage', { center: [0, 60] }, [
    group('wings', {}, [
      band('left', WING_WIDTH, -(MIDDLE_WIDTH + WING_WIDTH) / 2),
      band('right', WING_WIDTH, (MIDDLE_WIDTH + WING_WIDTH) / 2),
    ]),
    group('bg_img', {}, [
      band('middle', MIDDLE_WIDTH),
      picture('glow', 'kit/glow', { x: 178, y: 30, size: [560, 560], color: '#ff5a3c', opacity: 120 }),
      words,
    ]),
  ]),
  group('front', { center: [0, 0] }, [figure]),
]);
