import { button, hugPanel, input } from '../../../component';
import { CONTENT_WIDTH } from '../../smallPanel';

export default hugPanel('guildUpdateNoticeView', { width: 600, title: '修改公告', gap: 20 }, [
  input('noticeEdt', '这个盟主很懒什么都没留下。', { size: [CONTENT_WIDTH, 170] }),
  button('confirmBtn', '修改', { kind: 'gold', size: [300, 88] }),
]);
