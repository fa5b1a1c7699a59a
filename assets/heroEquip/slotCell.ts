import { HeroAttrItemComponent } from '#component/attr/HeroAttrItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { HeroEquipMainViewEquipItem } from '#module/heroEquip/items/HeroEquipMainViewEquipItem';
import { costButton, fill, group, look, number, picture, row, rows, skin, starRow, text } from '../component';

export const SLOT_WIDTH = 464;
const HEIGHT = 136;
const LEFT = -SLOT_WIDTH / 2;
/** What stands between the picture and the button. */
const WORDS = { x: LEFT + 126, width: 172 };
const words = { anchor: [0, 0.5], align: 'left', x: WORDS.x } as const;

function attribute(): NodeSpec {
  const name = text('attrName', '', { fontSize: 22, color: look.quiet });
  const value = text('attrValue', '', { fontSize: 24 });
  return {
    ...row('attr', { size: [WORDS.width, 30], gap: 8, justify: 'start' }, [name, value]),
    parts: [use(HeroAttrItemComponent)],
  };
}

/** One place for gear of a hero. */
export const slotCell: NodeSpec = {
  name: 'equipSlot',
  size: [SLOT_WIDTH, HEIGHT],
  parts: [use(HeroEquipMainViewEquipItem), use(GameButton)],
  children: [
    skin('slotBack', 'card', { ...fill(), size: [SLOT_WIDTH, HEIGHT] }),
    group('thing', { x: LEFT + 64, size: [100, 100] }, [
      skin('itemBg', 'cell_0', { size: [104, 104] }),
      picture('emptyImg', '', { size: [64, 64], opacity: 130, active: false }),
      picture('itemIcon', '', { size: [72, 72] }),
      number('itemLevel', {
        outline: true,
        fontSize: 24,
        align: 'right',
        anchor: [1, 0.5],
        x: 42,
        y: -32,
      }),
      picture('redImg2', 'kit/dot', { x: 44, y: 44, active: false }),
    ]),
    // Names are as light as their quality.
    skin('nameBack', 'card_light', {
      size: [WORDS.width, 54],
      x: WORDS.x + WORDS.width / 2,
      y: 24,
      color: look.edge,
      children: [text('equipName', '', { size: [WORDS.width - 20, 46], fontSize: 22, lineHeight: 22 })],
    }),
    rows('attrList', { cell: attribute(), size: [WORDS.width, 34], x: WORDS.x, anchor: [0, 0.5], y: -30 }),
    group('starPlace', { x: WORDS.x, y: -30, scale: 0.8 }, [starRow('startNode', { anchor: [0, 0.5] })]),
    text('emptyTips', '', { ...words, size: [WORDS.width, 70], fontSize: 22, active: false }),
    costButton('operateBtn', '强 化', { kind: 'gold', size: [140, 90], x: -LEFT - 82, fontSize: 26 }),
    picture('redImg1', 'kit/dot', { x: -LEFT - 16, y: 44, active: false }),
  ],
};
