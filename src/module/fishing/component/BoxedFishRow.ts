import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { centimetres, gainLine } from '../fishWords';
import { FishIconItemComponent } from './FishIconItemComponent';

/** A fish with its length and its attributes. */
export class BoxedFishRow extends BaseItemRender<Fish_GameDef_S2C> {
  private readonly ui = this.parts({
    fishIconItem: FishIconItemComponent,
    lb_fish_size: Label,
    list_attr: ListView,
  });

  override dataChanged(): void {
    const { code, size, attr } = this.data;
    this.ui.fishIconItem.code = code;
    this.ui.lb_fish_size.string = centimetres(size);
    this.ui.list_attr.setData(Array.from(attr, ([type, value]) => gainLine(type, value)));
  }
}
