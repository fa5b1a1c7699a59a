import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { UIMgr } from '#framework/view/UIMgr';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { playerRequests } from '#module/player/playerRequests';
import { PetIdentity } from '#proxy/proto/FriendProto';
import type { GetPublicPlayerMasterR_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { isShortId } from '#rules/friends/shortId';
import { i18n } from '#runtime/i18n';
import { FriendPetModule, FriendPetModuleEventType } from '../FriendPetModule';
import { FriendPetArrestPanel } from '../views';
import { PetFightPanel } from './PetFightPanel';

export interface ChallengeData {
  readonly playerId: number;
}

/** Texts by the role of the player to catch. */
const words: Partial<Record<number, { tips: string; action: string }>> = {
  [PetIdentity.Pet]: { tips: 'Ps:TA是宠物，你将与TA的主人进行争夺战斗！', action: '立即抓捕' },
  [PetIdentity.Master]: { tips: 'Ps:你将与TA进行战斗，战斗胜利TA将成为你的宠物', action: '立即强夺' },
  [PetIdentity.Tourist]: { tips: 'Ps:你将与TA进行战斗，战斗胜利TA将成为你的宠物', action: '立即抓捕' },
};

/** Panel before a fight to catch a player. If that player is a pet already, the fight is against the pet's master. */
export class FriendPetChallengePanel extends PetFightPanel<ChallengeData | undefined> {
  private target = 0;

  override initRunData(data: ChallengeData | undefined): void {
    this.target = data?.playerId ?? this.target;
  }

  override updateView(): void {
    super.updateView();
    const { ui } = this;
    ui.title.string = i18n('抓捕宠物');
    ui.foeFist.active = false;
    if (this.isOver) {
      this.close();
      return;
    }
    this.draw(undefined);
    this.askMaster();
  }

  override addEvents(): void {
    super.addEvents();
    // Comes also after an absence, in which another player may have caught the target.
    this.hear(FriendPetModule.Ins, FriendPetModuleEventType.PetListUpdate, this.askMaster);
    this.hear(
      PlayerModule.Ins,
      PlayerModuleEventType.onGetPublicPlayerMasterInfoR,
      (reply, playerId, tag) => {
        if (playerId === this.target && tag === this.root.uuid) this.draw(reply);
      },
    );
  }

  /** Players can only rebel against their own master, and a pet that they have just caught is theirs already. */
  protected override get isOver(): boolean {
    return FriendPetModule.Ins.isMyMaster(this.target) || FriendPetModule.Ins.isMyPet(this.target);
  }

  protected override fight(): void {
    const store = FriendPetModule.Ins;
    if (store.mustWait() || store.tellIfCannotArrest()) return;
    const { target } = this;
    this.close();
    store.catchPet(target, (failure) => failure || UIMgr.Ins.close(FriendPetArrestPanel));
  }

  private askMaster(): void {
    if (isShortId(this.target)) playerRequests.askMaster(this.target, this.root.uuid);
  }

  private draw(reply: GetPublicPlayerMasterR_PlayerInfo_S2C | undefined): void {
    const { ui } = this;
    const { baseInfo, heroList } = reply?.publicPlayer ?? {};
    const { tips = '', action = '' } = words[reply?.identity ?? -1] ?? {};
    this.drawFoe(baseInfo, heroList, NumberFormatUtils.formatNumStyle1(baseInfo?.fightCap ?? 0));
    this.drawTag(reply?.identity === PetIdentity.Pet);
    ui.foeCrown.active = reply !== undefined && reply.identity !== PetIdentity.Tourist;
    ui.foeNet.active = true;
    ui.challengeTips.string = i18n(tips);
    ui.challengeBtn.string = i18n(action);
  }
}
