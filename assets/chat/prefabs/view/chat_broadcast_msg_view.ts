import { picture, skin } from '../../../component';
import { liveWords } from '../../talkRow';

const [WIDTH, HEIGHT] = [500, 48];
/** Width of the text, right of the megaphone. */
const TEXT_WIDTH = WIDTH - 76;

/** An announcement on the home screen. It grows downwards with its words. */
export default skin('broadcast_msg', 'pill', {
  y: HEIGHT / 2,
  anchor: [0.5, 1],
  size: [WIDTH, HEIGHT],
  children: [
    picture('megaphone', 'icon/megaphone', { x: 30 - WIDTH / 2, y: -HEIGHT / 2, size: [32, 32] }),
    liveWords('rich_txt', {
      x: 56 - WIDTH / 2,
      y: 14 - HEIGHT / 2,
      fontSize: 21,
      maxWidth: TEXT_WIDTH,
      align: 'center',
    }),
  ],
});
