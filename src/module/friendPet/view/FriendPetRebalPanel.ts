import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import type { PublicPlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { i18n } from '#runtime/i18n';
import { FriendPetModule, FriendPetModuleEventType } from '../FriendPetModule';
import { PetFightPanel } from './PetFightPanel';

/** Seconds for which a loaded team is used again. It can't be requested again within the same time. */
const TEAM_LIFETIME = 1;

/** Panel before a fight against the player's own master. */
export class FriendPetRebalPanel extends PetFightPanel {
  private shownMaster: number | undefined;

  override updateView(): void {
    super.updateView();
    const { ui } = this;
    const card = FriendPetModule.Ins.master?.baseInfo;
    ui.title.string = i18n('反叛主人');
    ui.foeNet.active = false;
    if (!card) {
      this.close();
      return;
    }
    ui.challengeTips.string = i18n('你正在试图反叛主人，战斗胜利你将恢复自由身');
    ui.challengeBtn.string = i18n('反叛主人');
    const known = PlayerModule.Ins.getPublicPlayerData(card.playerId, 0, TEAM_LIFETIME);
    // A team that isn't in the cache arrives with the event. Until then, the same master keeps the one that is shown.
    if (known || card.playerId !== this.shownMaster) this.draw(known ?? { baseInfo: card });
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onPublicPlayerInfoR, (player) => {
      const master = FriendPetModule.Ins.master?.baseInfo;
      if (PlayerModule.Ins.isCardOf(player, master?.playerId ?? 0)) this.draw(player);
    });
    // Another player may have taken over the pet.
    this.hear(FriendPetModule.Ins, FriendPetModuleEventType.MasterUpdate, this.updateView);
  }

  protected override get isOver(): boolean {
    return !FriendPetModule.Ins.master;
  }

  protected override fight(): void {
    const store = FriendPetModule.Ins;
    if (this.isOver || store.mustWait()) return;
    store.rebel();
    this.close();
  }

  private draw({ baseInfo, heroList }: Partial<PublicPlayerInfo_PlayerInfo_S2C>): void {
    this.shownMaster = baseInfo?.playerId;
    this.drawFoe(baseInfo, heroList, String(baseInfo?.fightCap ?? 0));
    this.drawTag(true);
  }
}
