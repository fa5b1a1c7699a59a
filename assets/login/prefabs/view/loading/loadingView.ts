import { caption, cover, fill, group, progressBar, richText, skin } from '../../../../kit';
import { advice, adviceTitle, adviceWords } from '../../../advice';
import { LAND_WIDTH, lands, runner, SKY } from '../../../scenery';

export default cover('loadingView', [
  group('backdrop', fill(), [
    skin('sky', 'veil', { ...fill(), color: SKY }),
    group('trees', { bottom: 0, center: [0, undefined], size: [LAND_WIDTH, 1600] }, lands(-1, 1)),
    runner('move'),
  ]),
  progressBar('barFrame', { bottom: 236, center: [0, undefined], size: [560, 34], kind: 'gold' }),
  caption('percentText', '', { bottom: 236, center: [0, undefined], size: [200, 34], fontSize: 22 }),
  richText('tipText', '', { bottom: 152, center: [0, undefined], fontSize: 24, maxWidth: 660 }),
  group('foot', { bottom: 16, center: [0, undefined], size: [690, 118] }, [
    advice('advice', adviceTitle('adviceTitle', '健康游戏公告'), adviceWords('adviceWords')),
  ]),
]);
