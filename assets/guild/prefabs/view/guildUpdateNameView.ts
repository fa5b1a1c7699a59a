import { LONGEST_GUILD_NAME } from '#rules/guild/words';
import { costButton, hugPanel, iconButton, input, look, row, text } from '../../../component';
import { CONTENT_WIDTH } from '../../smallPanel';

export default hugPanel('guildUpdateNameView', { width: 600, title: '更改名称', gap: 14 }, [
  text('nameCaption', '联盟名称：', { size: [CONTENT_WIDTH, 34], align: 'left', color: look.quiet }),
  row('nameLine', { size: [CONTENT_WIDTH, 80], gap: 12 }, [
    input('nameEdt', '请输入联盟名称', { size: [CONTENT_WIDTH - 92, 72], maxLength: LONGEST_GUILD_NAME }),
    iconButton('random_name_btn', 'icon/game-die', { pictureSize: [60, 60] }),
  ]),
  costButton('confirmBtn', '修 改', { kind: 'gold', size: [300, 92] }),
]);
