import { caption, cover, fill, group, model, picture, progressBar, richText, skin } from '../../../../kit';
import { advice, adviceTitle, adviceWords } from '../../../advice';

export default cover('loadingView', [
  group('backdrop', fill(), [
    skin('sky', 'veil', { ...fill(), color: '#5fc0f1' }),
    picture('trees', 'scene/login', { bottom: 0, center: [0, undefined] }),
    model('move', 'login/ui/loading/spine/jiazai_01/jiazai_01', {
      bottom: 446,
      center: [0, undefined],
      scale: 0.34,
      animation: 'paobu',
    }),
  ]),
  progressBar('barFrame', { bottom: 236, center: [0, undefined], size: [560, 34], kind: 'gold' }),
  caption('percentText', '', { bottom: 236, center: [0, undefined], size: [200, 34], fontSize: 22 }),
  richText('tipText', '', { bottom: 176, center: [0, undefined], fontSize: 24, maxWidth: 660 }),
  group('foot', { bottom: 16, center: [0, undefined], size: [690, 118] }, [
    advice('advice', adviceTitle('adviceTitle', '健康游戏公告'), adviceWords('adviceWords')),
  ]),
]);
