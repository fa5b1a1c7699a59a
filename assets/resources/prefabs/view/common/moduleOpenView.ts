import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import { ScrollView } from '#engine/ui/ScrollView';
import { GameButton } from '#extension/game/GameButton';
import { caption, cover, fill, group, picture, skin } from '../../../../kit';

/** Width of the strip's visible part: two pictures and the gap between them. */
const STRIP_WIDTH = 530;

const names = caption('lb_desc', '', { fontSize: 34, outline: 3 });
const strip = group('gp_center', { size: [STRIP_WIDTH, 280], anchor: [0, 0.5] });

function sideways(name: string, size: readonly [number, number], content: NodeSpec): NodeSpec {
  const settings: Partial<ScrollView> = { content: link(content), horizontal: true, vertical: false };
  return { name, size, parts: [use(ScrollView, settings)], children: [content] };
}

export default cover('moduleOpenView', [
  picture('rays', 'kit/rays', { center: [0, 60], size: [1300, 1300], opacity: 110 }),
  group('gp_main', { ...fill(), parts: [use(GameButton, { Scale: 1 })] }),
  caption('lb_title', '新功能开启', { center: [0, 300], fontSize: 60, color: '#ffe14d', outline: 5 }),
  group('mask_center', { center: [0, 70], size: [STRIP_WIDTH, 290], parts: [use(Mask)] }, [
    sideways('sl_content', [STRIP_WIDTH, 290], strip),
  ]),
  skin('img_descBg', 'toast', { center: [0, -140], size: [595, 84] }),
  group('namePlace', { center: [0, -140] }, [
    { ...sideways('sl_desc', [STRIP_WIDTH, 60], group('descContent', { size: [STRIP_WIDTH, 60] }, [names])) },
  ]),
  // The template of a feature's picture. Code sets the source of its second child.
  group('gp_fly', { size: [246, 246], active: false }, [
    picture('flyLight', 'kit/glow_gold', { size: [246, 246] }),
    picture('flyPicture', '', { size: [176, 176] }),
  ]),
  caption('lb_close', '', { center: [0, -250], size: [600, 36] }),
]);
