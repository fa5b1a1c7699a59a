import { attrRows } from '#component/attr/attrRows';
import { AvatarLO } from '#config/table/heroes';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { ListView } from '#framework/view/list/ListView';
import { GreetingView } from './GreetingView';

/** Presents a new skin: how its wearer looks, and the attributes that it adds. */
export abstract class NewLookView<D> extends GreetingView<D> {
  /** Longer than for other greetings, as there is more to read. */
  override stays = 8;
  private readonly attrParts = this.parts({ heroAttrList: ListView });

  protected override present({ code, config }: BaseEntityDataLoader): void {
    const { model = '' } = AvatarLO.get(code) ?? {};
    const { attr } = config as { attr?: Parameters<typeof attrRows>[0] };
    this.ui.heroStarBig.setData(0);
    this.showFigure(ResPathUtils.getModelPath(`${model}/${model}`), '');
    this.ui.heroDynamicModel.playVoice();
    this.attrParts.heroAttrList.setData(attrRows(attr));
  }
}
