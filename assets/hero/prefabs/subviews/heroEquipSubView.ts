import type { NodeSpec } from '#engine/prefab/build';
import { HeroEquipSubViewItem } from '#module/heroEquip/items/HeroEquipSubViewItem';
import {
  button,
  card,
  costButton,
  fill,
  group,
  INNER,
  iconButton,
  itemCell,
  look,
  number,
  picture,
  row,
  share,
  skin,
  text,
} from '../../../component';

const HEIGHT = 492;
const SIDE = 124;
const halfSize = [share(2), 100] as const;

/** The cell of a piece of gear, with its level below its picture. */
const gearCell = (name: string, x = 0): NodeSpec =>
  itemCell(name, {
    side: SIDE,
    x,
    tappable: true,
    socket: true,
    component: HeroEquipSubViewItem,
    children: [number('gearLevel', { outline: true, fontSize: 24, y: 24 - SIDE / 2, active: false })],
  });

/** The toy or the artifact that the hero wears, or the empty place for one. */
const worn = (name: string, words: string, cell: string, empty: string, icon: string): NodeSpec =>
  card(name, { size: [share(2), 156] }, [
    gearCell(cell, -70),
    iconButton(empty, '', {
      size: [SIDE, SIDE],
      x: -70,
      children: [
        skin('socket', 'cell_0', { size: [SIDE, SIDE] }),
        picture('emptyPicture', icon, { size: [64, 64], opacity: 90 }),
        picture('plus', 'kit/plus', { size: [40, 40], x: 36, y: -36 }),
      ],
    }),
    text(`${cell}Words`, words, { size: [120, 40], x: 70, fontSize: 28, color: look.quiet }),
  ]);

export default group('heroEquipSubView', { size: [INNER, HEIGHT] }, [
  group('touchNode', fill()),
  card('pieces', { top: 0, size: [INNER, 156], center: [0, undefined] }, [
    row(
      'pieceRow',
      { size: [INNER, SIDE], gap: 20 },
      [1, 2, 3, 4].map((place) => gearCell(`equipItem${place}`)),
    ),
  ]),
  row('others', { top: 172, center: [0, undefined], size: [INNER, 156], gap: 12 }, [
    worn('artifactGroup', '玩具', 'artifactItem', 'emptyArtifactItem', 'icon/teddy-bear'),
    worn('magicalGroup', '神器', 'magicalItem', 'emptyMagicalItem', 'icon/crystal-ball'),
  ]),
  row('wholeHero', { bottom: 0, center: [0, undefined], size: [INNER, 100], gap: 12 }, [
    button('oneKeyRebornBtn', '全部重置', { size: halfSize }),
    button('oneKeyUpLevelBtn', '全部强化', { kind: 'gold', size: halfSize }),
  ]),
  costButton('upLevelBtn', '强 化', {
    things: 3,
    kind: 'gold',
    size: [400, 100],
    bottom: 0,
    fontSize: 34,
    center: [0, undefined],
    active: false,
  }),
  text('maxLevelTips', '装备已满级', {
    size: [500, 50],
    center: [0, undefined],
    bottom: 24,
    fontSize: 30,
    color: look.quiet,
    active: false,
  }),
]);
