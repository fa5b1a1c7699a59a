import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityType } from '#proxy/proto/CommonProto';
import { GreetingView } from './GreetingView';

/** Presents a new toy. */
export class toyGetView extends GreetingView {
  protected readonly type = EntityType.EEntityTypeHeroArtifact;

  protected override bannerOf(): string {
    return 'ui_hdxwj_wanju_01';
  }

  protected override present(loader: BaseEntityDataLoader): void {
    const { getIconBig } = loader as { getIconBig?: () => string };
    this.showFigure('', getIconBig?.call(loader) || loader.icon);
  }
}
