import { attrRows } from '#component/attr/attrRows';
import { AvatarLO } from '#config/table/heroes';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { ListView } from '#framework/view/list/ListView';
import { GreetingView } from './GreetingView';

/** Presents a skin that the player has won: how its wearer looks in it, and what it gives. */
export abstract class NewLookView<D> extends GreetingView<D> {
  /** There is more to read. */
  override stays = 8;
  private readonly gifts = this.parts({ heroAttrList: ListView });

  protected override present({ code, config }: BaseEntityDataLoader): void {
    const { model = '' } = AvatarLO.get(code) ?? {};
    const { attr } = config as { attr?: Parameters<typeof attrRows>[0] };
    this.ui.heroStarBig.setData(0);
    this.showFigure(ResPathUtils.getModelPath(`${model}/${model}`), '');
    this.ui.heroDynamicModel.playVoice();
    this.gifts.heroAttrList.replaceAll(attrRows(attr));
  }
}
