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

const ACROSS = 4;
const [PIECE, PITCH] = [144, 149];
const [BOX, BOX_PITCH] = [96, 112];

const piece = (i: number): NodeSpec => ({
  name: `piece${i + 1}`,
  size: [PIECE, PIECE],
  x: ((i % ACROSS) - 1.5) * PITCH,
  y: (1.5 - Math.floor(i / ACROSS)) * PITCH,
  parts: [use(JigsawPiece), ...pressable()],
  children: [
    skin('piecePicture', 'card_sunk', { size: [PIECE, PIECE] }),
    model('pieceEffect', '', { size: [PIECE, PIECE] }),
    text('pieceNum', '', { size: [100, 40], y: 38, fontSize: 30, color: look.quiet }),
    text('pieceDesc', '', {
      size: [PIECE - 16, 68],
      y: -20,
      fontSize: 20,
      lineHeight: 26,
      color: look.quiet,
    }),
  ],
});

const box = (i: number): NodeSpec => ({
  name: `box${i + 1}`,
  size: [BOX, BOX],
  x: (i - 1.5) * BOX_PITCH,
  parts: [use(JigsawChest), ...pressable()],
  children: [picture('boxPicture', '', { size: [BOX, BOX] }), model('boxEffect', '', { size: [BOX, BOX] })],
});

export default eventPage(
  'ActView346',
  [
    card('jigsawBoard', { size: [INNER, INNER], top: EVENT_BODY, center: [0, undefined] }, [
      group(
        'gp_tasks',
        { size: [INNER, INNER] },
        Array.from({ length: ACROSS * ACROSS }, (_, i) => piece(i)),
      ),
    ]),
    group(
      'gp_boxs',
      { size: [ACROSS * BOX_PITCH, BOX], top: EVENT_BODY + INNER + 58, center: [-84, undefined] },
      Array.from({ length: ACROSS }, (_, i) => box(i)),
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
