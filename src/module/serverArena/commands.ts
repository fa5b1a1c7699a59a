import { commands } from '#module/gm/GMCommandVo';

export default commands({
  caption: '参加跨服竞技场',
  name: 'joinServerArena',
  fields: [['赛区 0-2', '0']],
  template: '{"zone": ${0}}',
});
