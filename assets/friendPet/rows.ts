import { LayoutAlign, LayoutType } from '#engine/layout/Layout';
import { type NodeSpec, use } from '#engine/prefab/build';
import { FriendPetBroadcastRecordPanelItem } from '#module/friendPet/items/FriendPetBroadcastRecordPanelItem';
import { FriendPetRecordPanelItem } from '#module/friendPet/items/FriendPetRecordPanelItem';
import { PersonRow } from '#module/friendPet/items/PersonRow';
import {
  type ButtonKind,
  button,
  group,
  INNER,
  look,
  picture,
  playerHead,
  pressable,
  richText,
  row,
  skin,
  text,
} from '../component';

const HALF_WIDTH = INNER / 2;
/** Lines below each other, centred vertically. */
const lines = {
  type: LayoutType.Vertical,
  spacingY: 4,
  justify: LayoutAlign.Center,
  align: LayoutAlign.Start,
};

/** A player, and a button for what can be done with them. Its `PersonRow` takes a `PersonRowData`. */
export function personRow(name: string, kind: ButtonKind, width = INNER): NodeSpec {
  const half = width / 2;
  const line = { size: [width - 292, 30], justify: 'start' } as const;
  return {
    name,
    size: [width, 128],
    parts: [use(PersonRow)],
    children: [
      skin('rowGround', 'card', { size: [width, 128] }),
      playerHead('playerHeadNode', { size: [92, 92], x: 62 - half }),
      group('lines', { x: 120 - half, anchor: [0, 0.5], size: [width - 280, 116], layout: lines }, [
        row('nameLine', { ...line, gap: 8 }, [
          text('playerName', '', { fontSize: 24 }),
          picture('playerIdentityImg', '', { scale: 0.8 }),
        ]),
        row('facts', { ...line, gap: 16 }, [
          text('playerFightCap', '', { fontSize: 20, color: look.quiet }),
          text('playerHangup', '', { fontSize: 20, color: look.quiet }),
        ]),
        row('state', { ...line, gap: 16 }, [
          text('playerOnline', '', { fontSize: 18 }),
          text('playerNote', '', { size: [200, 28], fontSize: 18, align: 'left' }),
        ]),
      ]),
      // A link to another player whom the row mentions. Its touch area covers the line above, too.
      group('mentionedBtn', { x: half - 256, size: [180, 80], parts: pressable(), active: false }, [
        picture('mentionedIcon', 'icon/paw-prints', { size: [22, 22], x: -66 }),
        text('mentionedName', '', { align: 'left', size: [142, 30], x: -52, fontSize: 18, color: '#2c8c84' }),
      ]),
      button('actBtn', '', { size: [140, 80], x: half - 86, kind, fontSize: 26 }),
    ],
  };
}

/** An event of the past, with a link to the player on whom revenge can be taken for it. */
export const recordRow = (): NodeSpec => ({
  name: 'recordItem',
  size: [INNER, 96],
  parts: [use(FriendPetRecordPanelItem)],
  children: [
    skin('rowGround', 'card', { size: [INNER, 96] }),
    group(
      'recordBox',
      {
        size: [INNER - 36, 88],
        layout: { type: LayoutType.Vertical, justify: LayoutAlign.Center, align: LayoutAlign.Start },
      },
      [richText('recordTxt', '', { maxWidth: INNER - 36, lineHeight: 30, fontSize: 22, align: 'left' })],
    ),
  ],
});

/** News about a player's pets, which all players can read and like. */
export const newsRow = (): NodeSpec => ({
  name: 'newsItem',
  size: [INNER, 148],
  parts: [use(FriendPetBroadcastRecordPanelItem)],
  children: [
    skin('rowGround', 'card', { size: [INNER, 148] }),
    playerHead('playerHead', { size: [92, 92], x: 62 - HALF_WIDTH }),
    row('nameLine', { x: 120 - HALF_WIDTH, y: 48, anchor: [0, 0.5], size: [350, 36], justify: 'start' }, [
      text('itemName', '', { fontSize: 24 }),
      picture('identityImg', '', { scale: 0.8 }),
    ]),
    group(
      'recordBox',
      {
        x: 120 - HALF_WIDTH,
        y: -1,
        anchor: [0, 0.5],
        size: [370, 72],
        layout: { type: LayoutType.Vertical, justify: LayoutAlign.Center, align: LayoutAlign.Start },
      },
      [richText('recordTxt', '', { maxWidth: 370, lineHeight: 24, fontSize: 20, align: 'left' })],
    ),
    text('timeTxt', '', {
      align: 'left',
      x: 120 - HALF_WIDTH,
      y: -50,
      size: [300, 26],
      fontSize: 18,
      color: look.quiet,
    }),
    group('commendBtn', { x: HALF_WIDTH - 64, size: [100, 108], parts: pressable() }, [
      skin('commendGround', 'entry', { size: [80, 84], y: 12 }),
      picture('commendImg', 'icon/thumbs-up', { size: [46, 46], y: 26 }),
      text('commendTImes', '', { size: [76, 24], y: -8, fontSize: 20 }),
      text('commendTxt', '点赞', { size: [96, 26], y: -42, fontSize: 20, color: look.quiet }),
    ]),
  ],
});
