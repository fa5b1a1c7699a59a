import { button, caption, group, model } from '../../../../kit';
import { dialog } from '../../../../login/dialog';

export default group('net_recontect', { size: [720, 600] }, [
  group('tipNode', { size: [720, 300] }, [
    model('tipSpine', 'login/ui/loading/spine/jiazai_01/jiazai_01', {
      y: -20,
      scale: 0.5,
      animation: 'paobu',
    }),
    caption('lb', '', { y: -80, size: [600, 48], fontSize: 30 }),
  ]),
  {
    name: 'dialogNode',
    size: [600, 420],
    children: [
      dialog('dialog', { name: 'message', words: '网络连接失败，请确认您的网络环境良好后再重新连接' }, [
        button('btn_confirm', '重新登录', { kind: 'gold', bottom: 34, center: [0, undefined] }),
      ]),
    ],
  },
]);
