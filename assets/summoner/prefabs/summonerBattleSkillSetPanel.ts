import { type NodeSpec, use } from '#engine/prefab/build';
import { SummonerSkillRow } from '#module/summoner/items/SummonerSkillRow';
import { button, look, panel, skillIcon, skin, text, wideList } from '../../component';
import { skillSet } from '../skillSet';

const [WIDTH, HEIGHT] = [560, 124];

const row: NodeSpec = {
  name: 'skillRow',
  size: [WIDTH, HEIGHT],
  parts: [use(SummonerSkillRow)],
  children: [
    skin('rowBack', 'card', { size: [WIDTH, HEIGHT] }),
    skillIcon('skillItem', { size: [96, 96], x: 66 - WIDTH / 2, named: false }),
    text('skillTitle', '', {
      size: [270, 36],
      x: 130 - WIDTH / 2,
      y: 36,
      align: 'left',
    }),
    text('skillDesc', '', {
      size: [270, 66],
      x: 130 - WIDTH / 2,
      y: -18,
      align: 'left',
      fontSize: 20,
      color: look.quiet,
      lineHeight: 28,
    }),
    button('btn_use', '出战', { small: true, size: [120, 72], right: 16 }),
  ],
};

export default panel('summonerBattleSkillSetPanel', { title: '出战招式', size: [624, 900] }, [
  skillSet({ top: 84, center: [0, undefined] }),
  text('skillSetHint', 'Ps:拖拽图标更改技能施法顺序', {
    top: 226,
    center: [0, undefined],
    size: [560, 30],
    fontSize: 20,
    color: look.quiet,
  }),
  wideList('skillList', {
    cell: row,
    top: 268,
    bottom: 32,
    empty: '在训练手册中可以学到新的招式',
  }),
]);
