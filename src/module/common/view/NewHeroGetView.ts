import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { BaseItemType } from '#core/constant/ClientEnum';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { HeroModule } from '#module/hero/HeroModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { GreetingView } from './GreetingView';

/** Presents a new hero. */
export class NewHeroGetView extends GreetingView {
  protected readonly type = EntityType.EEntityTypeHero;

  protected override present(loader: BaseEntityDataLoader): void {
    const { model = '', config } = loader as { model?: string; config: { quality?: number } };
    const { starInfo } = loader.getItemRenderData(BaseItemType.Plus) as BaseItemRenderData;
    this.ui.heroQualityItem.quality = config.quality ?? 0;
    this.ui.heroStarBig.data = starInfo;
    this.showFigure(model, loader.icon);
    HeroModule.Ins.addGetHeroViewShowedHero(loader.code);
  }
}
