import { type NodeSpec, use } from '#engine/prefab/build';
import { StaminaPill } from '#module/friend/items/StaminaPill';
import { group, iconButton, look, type Place, picture, skin, text } from '../component';

const [WIDTH, HEIGHT] = [136, 46];
const TIME_WIDTH = 118;

/** Stamina with a plus, and the time until the next point is back. `StaminaPill` fills all of it. */
export function staminaPill(place: Place = {}): NodeSpec {
  const size = [WIDTH + 16 + TIME_WIDTH, HEIGHT] as const;
  const x = (WIDTH - size[0]) / 2;
  return group('staminaPill', { ...place, size, parts: [use(StaminaPill)] }, [
    skin('powerGround', 'pill', {
      size: [WIDTH, HEIGHT],
      x,
      children: [
        picture('powerIcon', '', { size: [44, 44], x: 8 - WIDTH / 2 }),
        text('powerNum', '', { size: [64, 34], x: 2, color: look.paper }),
        iconButton('btn_add', 'kit/plus', { x: WIDTH / 2 - 4 }),
      ],
    }),
    group('powerTimeInfoGroup', { x: x + WIDTH / 2 + 24, size: [0, 0] }, [
      text('recoverTime', '', {
        size: [TIME_WIDTH, 30],
        align: 'left',
        fontSize: 22,
        color: look.quiet,
      }),
    ]),
  ]);
}
