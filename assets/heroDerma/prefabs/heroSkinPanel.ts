import { HeroSkinPanelItem } from '#module/hero_derma/items/HeroSkinPanelItem';
import { costButton, fullPanel, lookStage, share, skinCard, wideList } from '../../component';

const size = [share(3), 300] as const;

export default fullPanel('heroSkinPanel', '衣 柜', [
  ...lookStage(),
  wideList('content', {
    cell: skinCard('skin', HeroSkinPanelItem, size),
    horizontal: true,
    top: 636,
    size: [608, size[1]],
  }),
  costButton('operateBtn', '装 扮', { kind: 'gold', size: [400, 100], bottom: 32, center: [0, undefined] }),
]);
