import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { Node } from '#engine/scene/Node';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** A friend who has accepted the player's invitation, or a free place. */
export class FriendPlace extends BaseItemRender<{ baseInfo: BaseInfo_GameDef_S2C | undefined }> {
  private readonly ui = this.parts({ friend: PlayerHeadDataComponent, free: Node });

  override dataChanged(): void {
    const { friend, free } = this.ui;
    const { baseInfo } = this.data;
    free.active = !baseInfo;
    friend.node.active = baseInfo !== undefined;
    if (baseInfo) friend.data = { baseInfo };
  }
}
