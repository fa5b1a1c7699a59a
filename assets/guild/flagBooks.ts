import type { NodeSpec } from '#engine/prefab/build';
import { card, guildFlag, INNER, look, picture, row, share, skin, text } from '../component';
import { leaves } from './leaves';

const HEIGHT = 196;
const names = (stem: string, count: number) =>
  Array.from({ length: count }, (_, i) => `guild/ui/guild/gonghui_img_${stem}${i + 1}`);

const book = (
  name: string,
  title: string,
  parts: Parameters<typeof leaves>[0],
  size: readonly [number, number],
  pictures: readonly string[],
) =>
  card(name, { size: [share(2), HEIGHT] }, [
    text(`${name}Title`, title, { y: HEIGHT / 2 - 30, size: [share(2) - 24, 34], color: look.quiet }),
    leaves(
      parts,
      { y: -18, size: [share(2) - 8, 130] },
      pictures.map((source) => picture('leaf', source, { size })),
    ),
  ]);

/** A guild's flag, and below it two books with the grounds and the emblems from which the player makes it. */
export const flagBooks = (top: number): NodeSpec[] => [
  skin('flagStage', 'stage', {
    top,
    center: [0, undefined],
    size: [INNER, 186],
    children: [
      guildFlag('flag', 130, { x: -150 }),
      text('flagTitle', '联盟旗帜预览', { x: 80, size: [280, 44], fontSize: look.type.large }),
    ],
  }),
  row('books', { top: top + 198, center: [0, undefined], size: [INNER, HEIGHT], gap: 12 }, [
    book('grounds', '选择旗帜背景', ['bgPageView', 'bgLeftbtn', 'bgRightbtn'], [96, 115], names('tuan', 4)),
    book(
      'emblems',
      '选择旗帜图标',
      ['avatarPageView', 'avatarLeftbtn', 'avatarRightbtn'],
      [104, 104],
      names('qizi', 10),
    ),
  ]),
];
/** Distance from the `top` of `flagBooks` to the content below the books. */
export const BELOW_BOOKS = 198 + HEIGHT + 16;
