import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import { GreetingView } from './GreetingView';

/** The player has got a new toy. */
export class toyGetView extends GreetingView {
  protected readonly type = EEntityType_Common_Enum.EEntityTypeHeroArtifact;

  protected override present(loader: BaseEntityDataLoader): void {
    const { getIconBig } = loader as { getIconBig?: () => string };
    this.showFigure('', getIconBig?.call(loader) || loader.icon);
  }
}
