import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { shownName } from '#rules/player/roleNames';

export interface ChatPartner {
  readonly playerId: number;
  /** Missing until the partner's data is known. */
  readonly baseInfo?: BaseInfo_GameDef_S2C;
  /** Whether the talk with this partner is shown. */
  readonly chosen: boolean;
}

/** A partner in the list of private talks. */
export class ChatPartnerItem extends BaseItemRender<ChatPartner> {
  private readonly ui = this.parts({ playerHead: PlayerHeadDataComponent, lb_name: Label, mark: Node });

  override dataChanged(): void {
    const { playerHead, lb_name, mark } = this.ui;
    const { playerId, baseInfo, chosen } = this.data;
    playerHead.data = baseInfo ? { baseInfo } : { playerId };
    playerHead.clickHead = false;
    lb_name.string = shownName(baseInfo?.name);
    mark.active = chosen;
  }
}
