import { link, type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { HandBookItemComp } from '#module/hand_book/items/HandBookItemComp';
import { HandBookStarComp } from '#module/hand_book/items/HandBookStarComp';
import { caption, group, type Place, picture, pressable, share, skin, text } from '../component';

const [WIDTH, HEIGHT] = [share(4), 258];
/** Height of the card above the claim button. */
const CARD_HEIGHT = 178;
const STAR_SIDE = 24;

/** Five places for stars, with the stars on them. */
function stars(place: Place): NodeSpec {
  const at = (i: number) => ({ size: [STAR_SIDE, STAR_SIDE] as const, x: (i - 2) * (STAR_SIDE - 1) });
  const places = [0, 1, 2, 3, 4].map((i) => picture(`emptyStar${i}`, '', at(i)));
  const lit = [0, 1, 2, 3, 4].map((i) => picture(`star${i}`, '', at(i)));
  const settings: Partial<HandBookStarComp> = {
    stars: lit.map((star) => link(star, GameSprite)),
    emptyStars: places.map((star) => link(star, GameSprite)),
  };
  return group('heroStarNew', { ...place, parts: [use(HandBookStarComp, settings)] }, [...places, ...lit]);
}

/** An entry of the handbook, such as a hero. */
export const handBookCell: NodeSpec = {
  name: 'handBookCell',
  size: [WIDTH, HEIGHT],
  parts: [use(HandBookItemComp), use(GameButton)],
  children: [
    skin('hero_iconBg', 'cell_0', { size: [WIDTH, CARD_HEIGHT], y: (HEIGHT - CARD_HEIGHT) / 2 }),
    picture('hero_icon', '', { size: [96, 96], y: 50 }),
    picture('professionalIcon', '', { size: [34, 34], x: 24 - WIDTH / 2, y: HEIGHT / 2 - 22 }),
    stars({ y: -6 }),
    caption('lb_name', '', { size: [WIDTH - 16, 28], y: -30, fontSize: 20 }),
    {
      name: 'btnGet',
      size: [WIDTH, 80],
      y: 40 - HEIGHT / 2,
      parts: pressable(),
      children: [
        skin('btnGround', 'btn_grey_small', { size: [WIDTH - 12, 60] }),
        picture('animStartPos', 'kit/star_on', { size: [32, 32], x: -24, y: 2 }),
        text('lb_num', '', { size: [50, 34], x: 18, y: 2 }),
      ],
    },
    picture('redPoint', 'kit/dot', { x: WIDTH / 2 - 12, y: 66 - HEIGHT / 2, active: false }),
  ],
};
