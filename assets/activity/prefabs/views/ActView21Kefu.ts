import { button, hugPanel, picture, text } from '../../../component';

export default hugPanel('ActView21Kefu', { width: 600, title: '提 示', gap: 22 }, [
  text('lb_tip', '扫码添加专属客服，随时为您服务', { size: [520, 72], fontSize: 26, lineHeight: 34 }),
  picture('img_kefu', 'thing/scan_code', { size: [260, 260] }),
  button('btn_ok', '确认', { kind: 'gold', size: [320, 96] }),
]);
