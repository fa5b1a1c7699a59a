import { heroChoice } from '../heroChoice';

export default heroChoice('battleFormationMapChangePanel', '共 鸣', {
  other: '直接上阵',
  ok: '共鸣',
  empty: '主队没有空闲的英雄',
});
