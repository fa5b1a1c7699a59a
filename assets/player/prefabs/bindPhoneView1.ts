import { button, itemCell, panel, rows, text } from '../../component';

const WIDTH = 536;

export default panel('bindPhoneView1', { title: '绑定奖励', size: [600, 460] }, [
  text('tipsTxt1', '恭喜您完成手机绑定，请添加', { size: [WIDTH, 40], top: 70, center: [0, undefined] }),
  text('tipsTxt2_QQ', '', { size: [WIDTH, 44], top: 112, center: [0, undefined], fontSize: 28 }),
  text('tipsTxt3', '领取您的专属礼包奖励', { size: [WIDTH, 40], top: 158, center: [0, undefined] }),
  rows('rewardList', {
    cell: itemCell('reward', { side: 112, tappable: true }),
    horizontal: true,
    gap: 12,
    justify: 'center',
    size: [WIDTH, 116],
    top: 210,
    center: [0, undefined],
  }),
  button('buyBtn', '确定', { kind: 'gold', size: [260, 88], bottom: 32, center: [0, undefined] }),
]);
