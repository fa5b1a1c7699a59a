import { button } from '../../../../kit';
import { dialog } from '../../../../login/dialog';

export default dialog(
  'forceUpdatePanel',
  { name: 'message', words: '检测到客户端版本更新，请重新启动游戏' },
  [button('btn_confirm', '重新启动', { kind: 'gold', bottom: 34, center: [0, undefined] })],
);
