import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PetIdentity } from '#proxy/proto/FriendProto';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { FriendPetModule } from '../FriendPetModule';
import { identityTag } from '../identityTag';

export interface PetPlace {
  readonly index: number;
  /** Missing if the place is free. */
  readonly playerInfo: BaseInfo_GameDef_S2C | undefined;
  readonly selected: boolean;
  readonly unlock: boolean;
  /** Stage that opens the place. */
  readonly unlockId: number;
  readonly onClick: (place: PetPlace) => void;
}

/** A place for a pet. */
export class FriendPetMainViewPetItem extends BaseItemRender<PetPlace> {
  private readonly ui = this.parts({
    playerGroup: Node,
    playerHeadCompNode: PlayerHeadDataComponent,
    headLevel: Node,
    freeNet: Node,
    lockImg: Node,
    tipsImg: Node,
    identityImg: GameSprite,
    arrowImg: Node,
    redImg: Node,
    unlockTxt: Label,
  });

  override onLoad(): void {
    super.onLoad();
    // A tap on the head chooses the pet.
    this.ui.playerHeadCompNode.clickHead = false;
    // The tag is shown in its place.
    this.ui.headLevel.active = false;
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, () => this.data.onClick(this.data));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { playerInfo, selected, unlock, unlockId } = this.data;
    const isFree = unlock && !playerInfo;
    ui.arrowImg.active = selected;
    ui.playerGroup.active = playerInfo !== undefined;
    ui.identityImg.node.active = playerInfo !== undefined;
    ui.lockImg.active = !unlock && !playerInfo;
    ui.unlockTxt.node.active = ui.lockImg.active;
    ui.unlockTxt.string = i18n('${0}关\n解锁', unlockId);
    ui.freeNet.active = isFree;
    ui.tipsImg.active = isFree;
    if (playerInfo) {
      const isMaster = FriendPetModule.Ins.isMyMaster(playerInfo.playerId);
      ui.playerHeadCompNode.data = { baseInfo: playerInfo };
      ui.identityImg.source = identityTag(isMaster ? PetIdentity.Master : PetIdentity.Pet);
    }
    this.updateRed();
  }

  updateRed(): void {
    const { unlock, playerInfo } = this.data;
    this.ui.redImg.active = unlock && !playerInfo && FriendPetModule.Ins.mayArrestToday();
  }
}
