import { button, hugPanel, input } from '../../../component';
import { ROOM } from '../../smallPanel';

export default hugPanel('guildUpdateNoticeView', { width: 600, title: '修改公告', gap: 20 }, [
  input('noticeEdt', '', { size: [ROOM, 170] }),
  button('confirmBtn', '修改', { kind: 'gold', size: [300, 88] }),
]);
