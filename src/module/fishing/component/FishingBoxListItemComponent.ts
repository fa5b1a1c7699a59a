import { Node } from '#engine/scene/Node';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { FishIconItemComponent } from './FishIconItemComponent';

/** A place in the tank: a fish, or code 0 for a free place. */
export class FishingBoxListItemComponent extends BaseItemRender<Pick<Fish_GameDef_S2C, 'code'>> {
  private readonly ui = this.parts({ fishIconItem: FishIconItemComponent, node_select: Node });

  override dataChanged(): void {
    this.ui.fishIconItem.code = this.data.code;
    this.ui.node_select.active = this.isSelect;
  }
}
