import { heroChoice } from '../heroChoice';

export default heroChoice('heroChangePutDownConfirmPanel', '宠物继承', {
  other: '下阵',
  ok: '继承',
  empty: '暂无数据',
});
