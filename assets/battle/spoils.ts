import { LayoutType } from '#engine/layout/Layout';
import { type NodeSpec, use } from '#engine/prefab/build';
import { UIAnimationScale } from '#framework/view/list/UIAnimationScale';
import { caption, INNER, itemCell, rows, type TextOptions } from '../component';

/** Words over what a fight has brought, or over what can be done now. */
export const heading = (name: string, words: string, place: TextOptions = {}): NodeSpec =>
  caption(name, words, { size: [INNER, 36], fontSize: 28, color: '#ffefc0', ...place });

/** What a fight has brought, below its verdict: the `ListView` at `ScrollView_reward` takes the entities. */
export const spoils = (words: string): NodeSpec => ({
  name: 'gp_reward',
  // The sign stands as high as with two lines of words below the cells.
  size: [INNER, 232],
  layout: { type: LayoutType.Vertical, fitContent: true, spacingY: 14, paddingBottom: 62 },
  children: [
    heading('rewardHeading', words),
    rows('ScrollView_reward', {
      cell: itemCell('base_item', { tappable: true, parts: [use(UIAnimationScale)] }),
      grid: true,
      gap: 26,
      justify: 'center',
      hugs: true,
      size: [INNER, 120],
    }),
  ],
});
