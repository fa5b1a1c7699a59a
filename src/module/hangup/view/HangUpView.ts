import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { WalletModule } from '#framework/service/WalletModule';
import { BaseView } from '#framework/view/base/BaseView';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { EPropertyType_Property_Enum } from '#proxy/proto/PropertyProto';

const GOLD = EPropertyType_Property_Enum.EPropertyTypeGold;
const GEMS = EPropertyType_Property_Enum.EPropertyTypeDiamond;

/** The adventure: the screen that the game always comes back to. */
export class HangUpView extends BaseView {
  private readonly ui = this.parts({ playerName: Label, playerLevel: Label, fightCap: Label });

  constructor() {
    super();
    this.skinName = 'hangup/prefabs/view/hangupView';
    this.alwaysCache = true;
    this.isPlayDefaultCloseSound = false;
  }

  override init(root: Node, standsAlone?: boolean): void {
    super.init(root, standsAlone);
  }

  override updateView(): void {
    this.showPlayer();
    this.showMoney();
  }

  override addEvents(): void {
    const player = PlayerModule.Ins;
    player.addListener(PlayerModuleEventType.PlayerInfoUpdate, this.showPlayer, this);
    player.addListener(PlayerModuleEventType.ExpUpdate, this.showPlayer, this);
    for (const currency of [GOLD, GEMS]) WalletModule.Ins.addListener(currency, this.showMoney, this);
  }

  override removeEvents(): void {
    const player = PlayerModule.Ins;
    player.removeListener(PlayerModuleEventType.PlayerInfoUpdate, this.showPlayer, this);
    player.removeListener(PlayerModuleEventType.ExpUpdate, this.showPlayer, this);
    for (const currency of [GOLD, GEMS]) WalletModule.Ins.removeListener(currency, this.showMoney, this);
  }

  private showPlayer(): void {
    const info = PlayerModule.Ins.playerInfo;
    this.ui.playerName.string = info?.name ?? '';
    this.ui.playerLevel.string = `Lv.${info?.level ?? 1}`;
    this.ui.fightCap.string = NumberFormatUtils.formatNumStyle1(info?.fightCap ?? 0);
  }

  private showMoney(): void {
    for (const [name, currency] of [
      ['gold', GOLD],
      ['gems', GEMS],
    ] as const) {
      const label = this.getNode(name)?.find('num')?.getComponent(Label);
      if (label) label.string = NumberFormatUtils.formatNumStyle1(WalletModule.Ins.getCurrency(currency));
    }
  }
}
