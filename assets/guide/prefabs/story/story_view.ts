import { use } from '#engine/prefab/build';
import { StoryDialogue } from '#module/story/component/StoryDialogue';
import { caption, cover, fill, group, look, picture, ribbon, skin, text } from '../../../kit';

const BOX_SIZE = [688, 250] as const;

const name = (side: 'A' | 'B', x: number) =>
  group(`name${side}`, { x, y: 0, size: [240, 76] }, [
    ribbon('', { size: [240, 76], x: 0, y: 0 }, `lb_name${side}`),
  ]);

/** A dialogue. The speakers stand behind the box with the text, and look over its upper edge. */
export default cover('story_view', [
  {
    ...cover('dialogue', [
      skin('masker', 'veil', { ...fill(), color: '#0e1422', opacity: 0 }),
      // On the window's lower edge, also after a resize.
      group('floor', { bottom: 0, center: [0, undefined], size: [0, 0] }, [
        group('mode_parent', {}),
        skin('bg', 'panel', {
          anchor: [0.5, 1],
          size: BOX_SIZE,
          children: [
            text('lb_content', '', {
              anchor: [0, 1],
              x: 36 - BOX_SIZE[0] / 2,
              y: -52,
              size: [BOX_SIZE[0] - 72, 160],
              align: 'left',
              valign: 'top',
              fontSize: 34,
              lineHeight: 48,
            }),
            picture('arrow_img', 'kit/arrow_down', {
              x: BOX_SIZE[0] / 2 - 44,
              y: 34 - BOX_SIZE[1],
              size: [36, 36],
            }),
            name('A', 148 - BOX_SIZE[0] / 2),
            name('B', BOX_SIZE[0] / 2 - 148),
          ],
        }),
      ]),
    ]),
    parts: [use(StoryDialogue)],
  },
  skin('skip_text', 'btn_brown_small', {
    top: 32,
    right: 24,
    size: [150, 64],
    children: [caption('skipWords', '跳过 >>', { size: [134, 40], fontSize: 26, color: look.paper })],
  }),
]);
