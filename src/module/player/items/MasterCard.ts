import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PetIdentity } from '#proxy/proto/FriendProto';
import type { GetPublicPlayerMasterR_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { shownName } from '#rules/player/roleNames';
import { PlayerModule, PlayerModuleEventType } from '../PlayerModule';
import { playerRequests } from '../playerRequests';
import { playerTies } from '../playerTies';

/** Shows the master of a player who is a pet. Hidden until pets are unlocked. */
export class MasterCard extends BaseComponent {
  private readonly ui = this.parts({
    gp_master: Node,
    playerHead_master: PlayerHeadDataComponent,
    lb_masterName: Label,
    img_devoteIcon: GameSprite,
    lb_devote: Label,
    lb_noMaster: Node,
    btn_conquer: GameButton,
  });
  /** Called when the button is tapped. */
  onConquer: () => void = () => {};
  /** Whether a player with this master gets the button; 0: no master. */
  mayConquer: (master: number) => boolean = () => true;
  private playerId = 0;

  /** Loads a player's master. The card is empty until the reply arrives. */
  ask(playerId: number): void {
    const { pets } = playerTies;
    this.node.active = pets !== undefined;
    if (!pets) return;
    this.ui.img_devoteIcon.source = EntityDataLoader.Ins.iconOf(pets.workReward);
    if (playerId !== this.playerId) this.draw(undefined);
    this.playerId = playerId;
    playerRequests.askMaster(playerId, this.node.uuid);
  }

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_conquer, () => this.onConquer());
    this.hear(
      PlayerModule.Ins,
      PlayerModuleEventType.onGetPublicPlayerMasterInfoR,
      (reply, playerId, tag) => {
        if (playerId === this.playerId && tag === this.node.uuid) this.draw(reply);
      },
    );
  }

  private draw(reply: GetPublicPlayerMasterR_PlayerInfo_S2C | undefined): void {
    const { ui } = this;
    const baseInfo = reply?.identity === PetIdentity.Pet ? reply.publicPlayer?.baseInfo : undefined;
    ui.gp_master.active = baseInfo !== undefined;
    ui.lb_noMaster.active = reply !== undefined && !baseInfo;
    ui.btn_conquer.node.active = reply !== undefined && this.mayConquer(baseInfo?.playerId ?? 0);
    if (!baseInfo) return;
    ui.playerHead_master.data = { baseInfo };
    ui.lb_masterName.string = shownName(baseInfo.name);
    ui.lb_devote.string = NumberFormatUtils.formatNumStyle1(reply?.gives.get(0)?.num ?? 0);
  }
}
