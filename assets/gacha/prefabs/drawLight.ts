import { type NodeSpec, use } from '#engine/prefab/build';
import { DrawLight } from '#module/gasha/view/DrawLight';
import { group, picture } from '../../component';

/** The light that comes out of the box, in the colour of the best hero drawn. */
export default {
  name: 'drawLight',
  opacity: 0,
  parts: [use(DrawLight)],
  children: [
    picture('flash', 'kit/veil', { size: [4000, 4000], opacity: 235 }),
    group('burst', {}, [
      picture('burstRays', 'kit/rays', { size: [1900, 1900] }),
      picture('burstGlow', 'kit/glow', { size: [1300, 1300] }),
    ]),
  ],
} satisfies NodeSpec;
