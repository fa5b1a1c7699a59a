import type { NodeSpec } from '#engine/prefab/build';
import { SummonerSkinItem } from '#module/summoner/items/SummonerSkinItem';
import { lookStage, share, skinCard, wideList } from '../component';

const size = [share(3), 272] as const;

/** The summoner in the chosen look, with all looks below. */
export const wardrobe = (): NodeSpec[] => [
  ...lookStage(),
  wideList('content', {
    cell: skinCard('skin', SummonerSkinItem, size),
    horizontal: true,
    top: 636,
    size: [608, size[1]],
  }),
];
