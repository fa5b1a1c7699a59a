import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { showDot } from '#framework/service/notice/showDot';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { homeGuests } from '../../homeGuests';
import { HomePart } from './HomePart';

const { EEntityTypeMoney: MONEY, EEntityTypeItem: ITEM } = EntityType;
const { EPropertyTypeDiamond, EPropertyTypeGold } = Currency;
const money = [
  [MONEY, EPropertyTypeDiamond, true],
  [MONEY, EPropertyTypeGold, true],
] as const;

/** Shows the player's head, name, level, strength and currencies. */
export class PlayerCard extends HomePart {
  private readonly ui = this.parts({
    playerHead: PlayerHeadDataComponent,
    btn_player: GameButton,
    playerLevel: Label,
    playerName: Label,
    lb_fightcap: Label,
    resourceBar: ResourceBarComponent,
    resourceBar2: ResourceBarComponent,
  });
  private fightCap = -1;
  private voucher: number | undefined;

  override addEvents(): void {
    const { PlayerFightUpdate, ExpUpdate, PlayerInfoUpdate } = PlayerModuleEventType;
    this.hear(PlayerModule.Ins, PlayerInfoUpdate, this.updateHead);
    this.hear(PlayerModule.Ins, PlayerFightUpdate, this.updateFightCap);
    this.hear(PlayerModule.Ins, ExpUpdate, this.updateHead);
    // Taps on the head itself are handled there.
    this.onTap(this.ui.btn_player, () => this.ui.playerHead.showDetail());
    const dot = { x: 30, y: 30, scale: 0.6, showNum: false };
    showDot(this, NoticeType.HANGUP_PLAYER, this.ui.playerHead.node, dot);
    this.updateFightCap();
  }

  override updateView(): void {
    this.updateHead();
    this.ui.resourceBar.setData({ data: money });
    this.updateVoucher();
  }

  updateVoucher(): void {
    const voucher = homeGuests.voucher();
    if (voucher === this.voucher) return;
    this.voucher = voucher;
    this.ui.resourceBar2.setData({ data: voucher ? [[ITEM, voucher, true]] : [] });
  }

  private updateHead(): void {
    const { playerInfo } = PlayerModule.Ins;
    if (playerInfo) this.ui.playerHead.data = { baseInfo: playerInfo };
    this.ui.playerName.string = playerInfo?.name ?? '';
    this.ui.playerLevel.string = `Lv.${playerInfo?.level ?? 1}`;
  }

  private updateFightCap(): void {
    const fightCap = PlayerModule.Ins.playerInfo?.fightCap ?? 0;
    if (fightCap === this.fightCap) return;
    this.fightCap = fightCap;
    this.ui.lb_fightcap.string = strengthText(fightCap);
  }
}
