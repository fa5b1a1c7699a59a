import { link, type NodeSpec, use } from '#engine/prefab/build';
import { SpriteType } from '#engine/render/SpriteType';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { GameSprite } from '#extension/game/GameSprite';
import { button, caption, cover, group, picture } from '../../../../kit';

const BAR_SIZE = [560, 40] as const;
const PADDING = 4;
const BACKGROUND_WIDTH = 2000;

/** A piece of the bar; the channel's own art may take its place. */
function piece(name: string, file: string, spec: NodeSpec): NodeSpec {
  const source = `login/ui/login/ui/${file}`;
  return { name, ...spec, parts: [use(GameSprite, { source, type: SpriteType.Sliced })] };
}

const bar = piece('bar', 'common_img_jindulv', {
  size: [BAR_SIZE[0] - 2 * PADDING, BAR_SIZE[1] - 2 * PADDING],
  x: PADDING - BAR_SIZE[0] / 2,
  anchor: [0, 0.5],
});
const progress: Partial<ProgressBar> = {
  barSprite: link(bar, GameSprite),
  totalLength: BAR_SIZE[0] - 2 * PADDING,
};

export default cover('hotUpdateView', [
  // Three copies side by side, as one is narrower than a wide window.
  ...[-BACKGROUND_WIDTH, 0, BACKGROUND_WIDTH].map((x) =>
    picture('background', 'scene/login', { center: [x, 0] }),
  ),
  picture('logo', 'scene/logo', { top: '12%', center: [0, undefined] }),
  group('updateGroup', { bottom: 250, center: [0, undefined], size: [640, 130] }, [
    caption('updateInfo', '', { y: 66, size: [640, 80], valign: 'bottom', fontSize: 28 }),
    {
      name: 'updateProgressBar',
      size: BAR_SIZE,
      parts: [use(ProgressBar, progress)],
      children: [
        piece('barBack', 'common_img_jindudi', { size: BAR_SIZE }),
        bar,
        caption('percentText', '', { size: [200, 36] }),
      ],
    },
    caption('sizeText', '', { y: -42, size: [400, 34] }),
  ]),
  button('retryBtn', '重新更新', { kind: 'gold', bottom: 130, center: [0, undefined] }),
  caption('cur_version_lb', '', { bottom: 20, left: 20, fontSize: 20, align: 'left' }),
]);
