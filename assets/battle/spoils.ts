import { LayoutType } from '#engine/layout/Layout';
import { type NodeSpec, use } from '#engine/prefab/build';
import { UIAnimationScale } from '#framework/view/list/UIAnimationScale';
import { caption, INNER, itemCell, rows, type TextOptions } from '../component';

/** A heading over rewards, or over the ways to become stronger. */
export const heading = (name: string, words: string, place: TextOptions = {}): NodeSpec =>
  caption(name, words, { size: [INNER, 36], fontSize: 28, color: '#ffefc0', ...place });

/** The rewards of a fight, below its verdict: the `ListView` at `ScrollView_reward` takes the entities. */
export const spoils = (words: string): NodeSpec => ({
  name: 'gp_reward',
  // Includes room for two lines of words below the cells, so that the verdict above always stands at the same height.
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
