import { HeroSkinPanelItem } from '#module/hero_derma/items/HeroSkinPanelItem';
import { lookStage, panel, share, skinCard, wideList } from '../../../component';

const size = [share(3), 300] as const;

export default panel('handBookSkinDetailView', { title: '衣 柜', size: [672, 968] }, [
  ...lookStage(),
  wideList('content', {
    cell: skinCard('skin', HeroSkinPanelItem, size),
    horizontal: true,
    top: 636,
    size: [608, size[1]],
  }),
]);
