import { type NodeSpec, use } from '#engine/prefab/build';
import { JigsawChest } from '#module/welfare/items/JigsawChest';
import { JigsawPiece } from '#module/welfare/items/JigsawPiece';
import {
  button,
  card,
  EVENT_BODY,
  eventPage,
  group,
  INNER,
  look,
  model,
  picture,
  pressable,
  skin,
  text,
} from '../../../../component';

const COLUMNS = 4;
const [PIECE_SIDE, PIECE_STEP] = [144, 149];
const [BOX_SIDE, BOX_STEP] = [96, 112];

const piece = (i: number): NodeSpec => ({
  name: `piece${i + 1}`,
  size: [PIECE_SIDE, PIECE_SIDE],
  x: ((i % COLUMNS) - 1.5) * PIECE_STEP,
  y: (1.5 - Math.floor(i / COLUMNS)) * PIECE_STEP,
  parts: [use(JigsawPiece), ...pressable()],
  children: [
    skin('piecePicture', 'card_sunk', { size: [PIECE_SIDE, PIECE_SIDE] }),
    model('pieceEffect', '', { size: [PIECE_SIDE, PIECE_SIDE] }),
    text('pieceNum', '', { size: [100, 40], y: 38, fontSize: 30, color: look.quiet }),
    text('pieceDesc', '', {
      size: [PIECE_SIDE - 16, 68],
      y: -20,
      fontSize: 20,
      lineHeight: 26,
      color: look.quiet,
    }),
  ],
});

const box = (i: number): NodeSpec => ({
  name: `box${i + 1}`,
  size: [BOX_SIDE, BOX_SIDE],
  x: (i - 1.5) * BOX_STEP,
  parts: [use(JigsawChest), ...pressable()],
  children: [
    picture('boxPicture', '', { size: [BOX_SIDE, BOX_SIDE] }),
    model('boxEffect', '', { size: [BOX_SIDE, BOX_SIDE] }),
  ],
});

export default eventPage(
  'ActView346',
  [
    card('jigsawBoard', { size: [INNER, INNER], top: EVENT_BODY, center: [0, undefined] }, [
      group(
        'gp_tasks',
        { size: [INNER, INNER] },
        Array.from({ length: COLUMNS * COLUMNS }, (_, i) => piece(i)),
      ),
    ]),
    group(
      'gp_boxs',
      { size: [COLUMNS * BOX_STEP, BOX_SIDE], top: EVENT_BODY + INNER + 58, center: [-84, undefined] },
      Array.from({ length: COLUMNS }, (_, i) => box(i)),
    ),
    group('bigBoxPlace', { size: [160, 150], top: EVENT_BODY + INNER + 22, center: [226, undefined] }, [
      {
        name: 'btn_bigBox',
        size: [136, 136],
        y: 4,
        parts: pressable(),
        children: [
          model('node_effectBigBox', '', { size: [190, 190] }),
          picture('img_bigBox', '', { size: [130, 130] }),
        ],
      },
    ]),
    text('bigBoxWords', '完成全部任务即可领取', {
      size: [160, 28],
      top: EVENT_BODY + INNER + 176,
      center: [226, undefined],
      fontSize: 20,
      color: look.quiet,
    }),
  ],
  [button('btn_help', '说明', { small: true, size: [108, 48], x: 258, y: -58, fontSize: 20 })],
);
