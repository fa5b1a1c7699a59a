import { commands } from '#module/gm/GMCommandVo';

export default commands({
  caption: '加联盟经验',
  name: 'AddGuildExp',
  fields: [['经验', '1000']],
  template: '{"num": ${0}}',
});
