import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView92NewListComp } from '#module/cards/items/ActView92NewListComp';
import { button, INNER, iconNum, itemCell, look, lookButton, picture, rows, skin, text } from '../component';

const SIZE = [INNER, 276] as const;
const [LEFT, RIGHT] = [18 - INNER / 2, INNER / 2 - 18];
const [PICTURE_SIDE, CELL_SIDE, GAP] = [96, 84, 8];
const TEXT_LEFT = LEFT + PICTURE_SIDE + 18;

/** A card for sale: what it does, what it brings at once and each day, and its price. */
export const privilegeCard = (name: string): NodeSpec => ({
  name,
  size: SIZE,
  parts: [use(ActView92NewListComp)],
  children: [
    skin('cardGround', 'card', { size: SIZE }),
    skin('readyGround', 'card_gold', { size: SIZE, active: false }),
    skin('cardFrame', 'cell_7', { size: [PICTURE_SIDE, PICTURE_SIDE], x: LEFT + PICTURE_SIDE / 2, y: 72 }),
    picture('cardPicture', '', { size: [64, 64], x: LEFT + PICTURE_SIDE / 2, y: 75 }),
    // Shown where there are two cards to compare.
    lookButton('btn_compare', { x: LEFT + PICTURE_SIDE - 14, y: 34, active: false }),
    text('cardTitle', '', {
      size: [220, 40],
      x: TEXT_LEFT,
      y: 102,
      align: 'left',
      fontSize: 30,
    }),
    text('cardHeading', '', {
      size: [226, 30],
      x: RIGHT,
      y: 102,
      align: 'right',
      fontSize: 20,
      color: look.quiet,
    }),
    ...['cardRoom', 'cardCoins'].map((line, place) =>
      text(line, '', {
        size: [RIGHT - TEXT_LEFT, 30],
        x: TEXT_LEFT,
        y: 68 - 30 * place,
        align: 'left',
        fontSize: 22,
        color: look.gain,
      }),
    ),
    rows('cardRewards', {
      cell: itemCell('cardReward', { side: CELL_SIDE, tappable: true }),
      horizontal: true,
      gap: GAP,
      size: [4 * (CELL_SIDE + GAP), CELL_SIDE],
      x: LEFT + 2 * (CELL_SIDE + GAP),
      y: -30,
    }),
    button('get_btn', '', {
      kind: 'gold',
      size: [160, 84],
      x: RIGHT - 80,
      y: -30,
      fontSize: 28,
    }),
    text('cardDaily', '', {
      size: [110, 32],
      x: LEFT,
      y: -106,
      align: 'left',
      fontSize: 20,
      color: look.quiet,
    }),
    rows('cardIcons', {
      cell: iconNum('cardIcon', { size: [116, 36] }),
      horizontal: true,
      gap: GAP,
      size: [372, 36],
      x: LEFT + 118 + 186,
      y: -106,
    }),
  ],
});
