import { button, input, itemCell, look, panel, row, rows, text } from '../../component';

const INNER = 536;
const CAPTION_WIDTH = 150;

const field = (name: string, caption: string, hint: string, top: number, width = INNER - CAPTION_WIDTH) => [
  text(`${name}Caption`, caption, {
    size: [CAPTION_WIDTH - 10, 40],
    left: 32,
    top: top + 16,
    align: 'left',
    fontSize: 22,
  }),
  input(name, hint, { size: [width, 72], left: 32 + CAPTION_WIDTH, top, maxLength: 20 }),
];

export default panel('bindPhonePanel', { title: '手机绑定', size: [600, 640] }, [
  row('gp_words', { size: [INNER, 40], top: 68, center: [0, undefined], gap: 4 }, [
    text('lb_bind', '绑定'),
    text('lb_phone', '手机号', { color: look.lack }),
    text('lb_reward', '后可领取奖励：'),
  ]),
  rows('list_rewards', {
    cell: itemCell('reward', { side: 96, tappable: true }),
    horizontal: true,
    gap: 12,
    justify: 'center',
    size: [INNER, 100],
    top: 116,
    center: [0, undefined],
  }),
  ...field('et_name', '输入姓名:', '请输入姓名', 236),
  ...field('et_phone', '输入手机号:', '请输入手机号', 324),
  ...field('et_code', '输入验证码:', '请输入验证码', 412, 214),
  button('btn_sendCode', '获取验证码', { size: [164, 72], right: 32, top: 412, fontSize: 22 }),
  button('btn_bind', '绑定手机号', { kind: 'gold', size: [300, 92], bottom: 32, center: [0, undefined] }),
]);
