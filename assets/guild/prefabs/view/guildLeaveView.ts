import { card, look, text } from '../../../component';
import { CONTENT_WIDTH, question } from '../../smallPanel';

const notes = [
  '1.退出联盟将清空您在本联盟的历时活跃度',
  '2.退出联盟后1小时内无法加入其他联盟，新创建联盟不受影响',
  '3.退出联盟后将有可能当天无法参加联盟相关副本/活动',
  '4.退出联盟后将科技中心的技能仍会生效',
];
const NOTE_HEIGHT = 62;

export default question(
  'guildLeaveView',
  '退出联盟',
  [
    text('leaveHint', '(退出联盟不影响个人获得联盟币)', {
      size: [CONTENT_WIDTH, 32],
      fontSize: 22,
      color: look.quiet,
    }),
    card(
      'notes',
      { size: [CONTENT_WIDTH, notes.length * NOTE_HEIGHT + 24] },
      notes.map((note, i) =>
        text(`note${i + 1}`, note, {
          top: 12 + i * NOTE_HEIGHT,
          center: [0, undefined],
          size: [CONTENT_WIDTH - 40, NOTE_HEIGHT],
          fontSize: 22,
          lineHeight: 28,
          align: 'left',
        }),
      ),
    ),
    text('leaveQuestion', '是否继续退出联盟', { size: [CONTENT_WIDTH, 44], fontSize: look.type.large }),
  ],
  '确定@leave',
);
