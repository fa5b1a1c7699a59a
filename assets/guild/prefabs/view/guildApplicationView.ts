import {
  button,
  emptyView,
  fullPanel,
  guildFlag,
  INNER,
  input,
  look,
  row,
  skin,
  text,
  wideList,
} from '../../../component';
import { guildRow } from '../../guildRow';

const half = INNER / 2;
/** Left edge of the texts beside the flag, from the panel's centre. */
const TEXT_LEFT = 180 - half;

const fact = (name: string, caption: string, x: number) =>
  row(`${name}Row`, { x, y: 20, size: [200, 34], anchor: [0, 0.5], gap: 6, justify: 'start' }, [
    text(`${name}Caption`, caption, { fontSize: 22, color: look.quiet }),
    text(name, '', { fontSize: 22 }),
  ]);

export default fullPanel('guildApplicationView', '加入联盟', [
  skin('guildStage', 'stage', {
    top: 70,
    center: [0, undefined],
    size: [INNER, 204],
    children: [
      guildFlag('flag', 118, { x: 92 - half }),
      text('guildNameLb', '---', { align: 'left', x: TEXT_LEFT, y: 64, size: [310, 44], fontSize: 32 }),
      skin('levelTag', 'btn_gold_small', {
        x: half - 62,
        y: 64,
        size: [84, 38],
        children: [text('guildLevelLb', '', { size: [72, 30], y: 2, fontSize: 22, color: '#6b3a10' })],
      }),
      fact('guildPlayerCountLb', '人数：', TEXT_LEFT),
      fact('guildFightCapLb', '战力：', TEXT_LEFT + 206),
      skin('words', 'card_light', {
        x: TEXT_LEFT + 204,
        y: -48,
        size: [408, 76],
        children: [
          text('guildDescLb', '~', { align: 'left', x: -190, size: [380, 64], fontSize: 21, lineHeight: 28 }),
        ],
      }),
    ],
  }),
  row('search', { top: 290, center: [0, undefined], size: [INNER, 80], gap: 12 }, [
    input('searchContentBox', '请输入联盟名称进行查找', { size: [436, 72], maxLength: 24 }),
    button('searchBtn', '查找', { size: [160, 80], fontSize: look.type.large }),
  ]),
  wideList('guildListView', {
    cell: guildRow('guild'),
    top: 386,
    bottom: 142,
    empty: emptyView('还没有联盟', { icon: 'icon/triangular-flag', hint: '创建一个属于自己的联盟吧' }),
  }),
  row('ways', { bottom: 36, center: [0, undefined], size: [INNER, 88], gap: 12 }, [
    button('backBtn', '返 回', { size: [196, 88] }),
    button('createBtn', '创 建', { size: [400, 88], icon: 'icon/triangular-flag' }),
  ]),
]);
