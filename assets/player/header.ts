import type { NodeSpec } from '#engine/prefab/build';
import { use, withParts } from '#engine/prefab/build';
import { PlayerHeader } from '#module/player/items/PlayerHeader';
import { caption, card, group, INNER, look, picture, playerHead, progressBar, text } from '../component';
import { shows } from '../component/shows';

const HEIGHT = 258;
const TEXT_LEFT = 178;
const HEAD_SIDE = 140;
/** Distance from the card's upper edge to the first fact, and height of each fact. */
const [FIRST_LINE_TOP, LINE_HEIGHT] = [70, 36];
const CAPTION_WIDTH = 116;

const facts = [
  ['lb_fightCap', '战力：'],
  ['lb_riskPass', '最高通关：'],
  ['lb_guildName', '联盟：'],
  ['lb_server', '区服：'],
  ['lb_id', 'ID：'],
] as const;

function line(name: string, caption: string, place: number): NodeSpec {
  const width = INNER - TEXT_LEFT - 20;
  return group(
    `${name}Line`,
    { size: [width, LINE_HEIGHT], top: FIRST_LINE_TOP + place * LINE_HEIGHT, left: TEXT_LEFT },
    [
      text(`${name}Caption`, caption, {
        size: [CAPTION_WIDTH, 32],
        left: 0,
        align: 'left',
        fontSize: 22,
        color: look.quiet,
      }),
      text(name, '', {
        size: [width - CAPTION_WIDTH - 8, 32],
        left: CAPTION_WIDTH + 8,
        align: 'left',
        fontSize: 22,
      }),
    ],
  );
}

/** The progress to the next level, below the player's own head. */
export function levelProgress(): NodeSpec {
  const size = [HEAD_SIDE, 28] as const;
  const bar = progressBar('expProgress', { size, y: -HEAD_SIDE / 2 - 40 });
  const numbers = withParts(
    caption('expText', '', { size: [HEAD_SIDE - 12, 28], fontSize: 20 }),
    shows('expText'),
  );
  return { ...withParts(bar, shows('expProgress')), children: [...(bar.children ?? []), numbers] };
}

/**
 * A player's head, name and five facts. `buttons` stand at the head and behind the name, `headParts` are bound to the
 * head's record.
 */
export const playerHeader = (
  buttons: NodeSpec['children'] = [],
  headParts: NodeSpec['children'] = [],
): NodeSpec => {
  const head = playerHead('playerHead', { size: [HEAD_SIDE, HEAD_SIDE], left: 20, top: 24 });
  return card('playerHeader', { size: [INNER, HEIGHT], parts: [use(PlayerHeader)] }, [
    { ...head, children: [...(head.children ?? []), ...headParts] },
    picture('img_frame', '', { size: [58, 58], left: 2, top: 4, angle: 14 }),
    text('lb_name', '', {
      size: [INNER - TEXT_LEFT - 100, 42],
      left: TEXT_LEFT,
      top: 20,
      align: 'left',
      fontSize: look.type.large,
    }),
    ...facts.map(([name, caption], place) => line(name, caption, place)),
    ...buttons,
  ]);
};
