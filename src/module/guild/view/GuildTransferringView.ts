import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { type GuildMember_Guild_S2C, GuildOperationType } from '#proxy/proto/GuildProto';
import { i18n } from '#runtime/i18n';
import { guildRequests } from '../guildRequests';
import { GuildBasePanel } from './GuildBasePanel';

/** Asks whether the leader really wants to hand the guild over to a member. */
export class GuildTransferringView extends GuildBasePanel<GuildMember_Guild_S2C> {
  override skinName = 'guild/prefabs/view/guildTransferringView';
  private readonly ui = this.parts({
    playerHead: PlayerHeadDataComponent,
    tipLb: Label,
    cancelBtn: GameButton,
    confirmBtn: GameButton,
  });
  private member: GuildMember_Guild_S2C | undefined;

  override initRunData(member: GuildMember_Guild_S2C): void {
    this.member = member;
    const { baseInfo } = member;
    if (baseInfo) this.ui.playerHead.data = { baseInfo };
    this.ui.tipLb.string = i18n('确定将盟主转让给${0}吗？', baseInfo?.name ?? '');
  }

  override addEvents(): void {
    this.onTap(this.ui.cancelBtn, () => this.close());
    this.onTap(this.ui.confirmBtn, () =>
      guildRequests.operate(GuildOperationType.Transfer, this.member, (failure) => failure || this.close()),
    );
  }
}
