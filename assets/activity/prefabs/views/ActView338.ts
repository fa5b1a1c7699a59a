import type { NodeSpec } from '#engine/prefab/build';
import { use, withParts } from '#engine/prefab/build';
import { GameSpine } from '#extension/game/GameSpine';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import {
  card,
  costButton,
  EVENT_BODY,
  EVENT_FOOT,
  eventPage,
  group,
  INNER,
  itemCell,
  look,
  picture,
  progressBar,
  resourceItem,
  skin,
  text,
} from '../../../component';

/** It fills while the witch works. */
const bar = progressBar('commonProgressBar', { size: [380, 30], y: -108, kind: 'green' });
const [STAGE_HEIGHT, CELL_SIDE] = [300, 150];

/** A place for a rune, with a plus while it is empty. */
const slot = (name: string, rune: string, number: 0 | 1, words: string, x: number): NodeSpec =>
  group(name, { size: [220, 280], x, y: 20 }, [
    skin('slotGround', 'card_light', { size: [CELL_SIDE + 30, CELL_SIDE + 30] }),
    group(`item_mask${number}`, { size: [210, 280] }, [
      skin('slotPlace', 'cell_0', { size: [CELL_SIDE, CELL_SIDE] }),
      picture(`img_add_${number}`, 'kit/plus', { size: [64, 64] }),
      text('slotWords', words, { size: [200, 36], y: -CELL_SIDE / 2 - 42, fontSize: 24, color: look.quiet }),
    ]),
    itemCell(rune, { side: CELL_SIDE, named: true }),
  ]);

export default eventPage(
  'ActView338',
  [
    skin('witchStage', 'stage', {
      size: [INNER, STAGE_HEIGHT],
      top: EVENT_BODY,
      center: [0, undefined],
      children: [
        picture('witchGlow', 'kit/glow', { size: [360, 300] }),
        picture('alembic', 'icon/alembic', { size: [180, 180], y: 20 }),
        withParts(bar, use(commonProgressBar)),
        { name: 'probar_spine', y: 20, scale: 1.4, parts: [use(GameSpine)] },
      ],
    }),
    card('swapCard', { size: [INNER, 330], top: EVENT_BODY + STAGE_HEIGHT + 12, center: [0, undefined] }, [
      slot('originSlot', 'originRuneItem', 0, '请放入符文', -170),
      picture('swapArrow', 'kit/arrow_next', { size: [72, 72], y: 20 }),
      slot('targetSlot', 'targetRuneItem', 1, '请选择符文', 170),
    ]),
    costButton('btn_displace', '置 换', {
      kind: 'gold',
      size: [400, 104],
      fontSize: 34,
      bottom: EVENT_FOOT + 30,
      center: [0, undefined],
    }),
  ],
  [resourceItem('resourceBarItem', { x: 212, y: -56, size: [180, 46] })],
);
