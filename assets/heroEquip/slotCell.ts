import { HeroAttrItemComponent } from '#component/attr/HeroAttrItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { HeroEquipMainViewEquipItem } from '#module/heroEquip/items/HeroEquipMainViewEquipItem';
import { costButton, fill, group, look, number, picture, row, rows, skin, starRow, text } from '../component';

export const SLOT_WIDTH = 464;
const HEIGHT = 136;
const LEFT = -SLOT_WIDTH / 2;
/** Left edge and width of the texts, between the picture and the button. */
const textArea = { x: LEFT + 126, width: 172 };
const words = { align: 'left', x: textArea.x } as const;

function attribute(): NodeSpec {
  const name = text('attrName', '', { fontSize: 22, color: look.quiet });
  const value = text('attrValue', '', { fontSize: 24 });
  return row(
    'attr',
    { size: [textArea.width, 30], gap: 8, justify: 'start', parts: [use(HeroAttrItemComponent)] },
    [name, value],
  );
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
        x: 42,
        y: -32,
      }),
      picture('redImg2', 'kit/dot', { x: 44, y: 44, active: false }),
    ]),
    // A dark ground for the names, as they have the light colours of their quality.
    skin('nameBack', 'card_light', {
      size: [textArea.width, 54],
      x: textArea.x + textArea.width / 2,
      y: 24,
      color: look.edge,
      children: [text('equipName', '', { size: [textArea.width - 20, 46], fontSize: 22, lineHeight: 22 })],
    }),
    rows('attrList', {
      cell: attribute(),
      size: [textArea.width, 34],
      x: textArea.x,
      anchor: [0, 0.5],
      y: -30,
    }),
    group('starPlace', { x: textArea.x, y: -30, scale: 0.8 }, [starRow('startNode', { anchor: [0, 0.5] })]),
    text('emptyTips', '', { ...words, size: [textArea.width, 70], fontSize: 22, active: false }),
    costButton('operateBtn', '强 化', { kind: 'gold', size: [140, 90], x: -LEFT - 82, fontSize: 26 }),
    picture('redImg1', 'kit/dot', { x: -LEFT - 16, y: 44, active: false }),
  ],
};
