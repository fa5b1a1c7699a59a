import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { HeroMainViewItem } from '#module/hero/items/HeroMainViewItem';
import {
  caption,
  costButton,
  fill,
  group,
  look,
  number,
  picture,
  progressBar,
  row,
  share,
  skin,
  starRow,
  text,
} from '../component';

const [WIDTH, HEIGHT] = [share(3), 384];
/** Size of the white plate at the card's foot. */
const PLATE_SIZE = [WIDTH - 14, 156] as const;
const PLATE_INNER = PLATE_SIZE[0] - 16;

const model: NodeSpec = { name: 'hero_icon', scale: 0.4, parts: [use(RoleSpine)] };

/** The plate with the hero's strength, the level, and the button that raises it. */
const plate = skin('some_bg', 'card_light', {
  size: PLATE_SIZE,
  y: 7 + PLATE_SIZE[1] / 2 - HEIGHT / 2,
  children: [
    number('fightNum', { y: 59, size: [PLATE_INNER, 30], fontSize: 21 }),
    progressBar('levelBar', { y: 30, size: [PLATE_INNER, 26] }),
    row('levelNums', { y: 30, size: [PLATE_INNER, 26], gap: 0 }, [
      number('levelNum', { outline: true, fontSize: 20 }),
      caption('levelNum2', '', { fontSize: 18 }),
    ]),
    costButton('upLevelBtn', '升级', {
      kind: 'gold',
      size: [PLATE_INNER + 4, 84],
      y: -30,
      fontSize: 25,
      things: 2,
    }),
  ],
});

/** The upper or lower half of a card. In a high window the halves move apart, and the figure grows between them. */
const half = (name: string, side: 'top' | 'bottom', children: NodeSpec['children']) =>
  group(name, { [side]: HEIGHT / 2, center: [0, undefined] }, children);

/** A member of the team, the summoner, or a free place. */
export const teamCard: NodeSpec = {
  name: 'teamCard',
  size: [WIDTH, HEIGHT],
  parts: [use(HeroMainViewItem), use(GameButton)],
  children: [
    skin('itemBg', 'cell_0', { ...fill(), size: [WIDTH, HEIGHT] }),
    picture('hero_icon2', 'kit/plus', { size: [64, 64], y: 18, active: false }),
    text('emptyWords', '添加宠物', { size: [WIDTH - 24, 34], y: -46, color: look.quiet, active: false }),
    half('lower', 'bottom', [
      group('figure', { y: -22 }, [
        picture('shadow', 'kit/shadow', { size: [170, 46], opacity: 170 }),
        model,
      ]),
      plate,
      picture('upSectionEffect', 'kit/arrow_up', { size: [44, 44], x: WIDTH / 2 - 32, y: 2, active: false }),
      picture('upLevelRed', 'kit/dot', { x: WIDTH / 2 - 10, y: -88, active: false }),
    ]),
    half('upper', 'top', [
      // Long names take two lines.
      caption('heroName', '', { size: [WIDTH - 18, 48], y: 161, fontSize: 24, outline: 3 }),
      group('starPlace', { y: 126, scale: 0.62 }, [starRow('heroStart')]),
      picture('upStarRed', 'kit/dot', { x: WIDTH / 2 - 10, y: HEIGHT / 2 - 10, active: false }),
    ]),
  ],
};
