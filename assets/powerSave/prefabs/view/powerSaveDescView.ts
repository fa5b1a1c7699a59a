import { cover, fill, picture, skin, text } from '../../../kit';

/** Shows while the game saves power: dark, as dark pixels use less of it. */
export default cover('powerSaveDescView', [
  skin('night', 'veil', { ...fill(), color: '#0b0f18' }),
  picture('moon', 'icon/crescent-moon', { center: [0, 170], size: [150, 150], opacity: 200 }),
  text('caption', '省电模式', { center: [0, 30], size: [560, 60], fontSize: 44, color: '#f4e6c8' }),
  text('push_now_lb', '', { center: [0, -50], size: [620, 48], fontSize: 28, color: '#a9b4c8' }),
  text('hint', '点击屏幕返回', { bottom: 120, center: [0, undefined], size: [560, 36], color: '#6b768a' }),
]);
