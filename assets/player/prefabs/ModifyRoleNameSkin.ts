import { button, costButton, group, iconButton, input, panel, share, text } from '../../component';

const INNER = 536;
const size = [share(2, INNER), 96] as const;

export default panel('ModifyRoleNameSkin', { title: '改名', size: [600, 360] }, [
  text('lb_prompt', '主人！ 起个炫酷的名字！', {
    size: [INNER, 40],
    top: 72,
    center: [0, undefined],
    fontSize: 28,
  }),
  // More letters than a name may have, so that the player is told about a long name instead of finding it cut off.
  input('ed_input', '点击输入昵称', { size: [INNER - 92, 72], left: 32, top: 136, maxLength: 24 }),
  iconButton('btn_random', 'icon/game-die', { right: 32, top: 132, pictureSize: [60, 60] }),
  button('btn_cancel', '取 消', { size, left: 32, bottom: 32 }),
  group('gp_created', { size, right: 32, bottom: 32 }, [
    costButton('btn_comfirm', '确 定', { kind: 'gold', size }),
  ]),
  group('gp_noCreate', { size, right: 32, bottom: 32 }, [
    button('btn_comfirm2', '首次免费', { kind: 'gold', size }),
  ]),
]);
