import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { BaseView } from '#framework/view/base/BaseView';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import { EPropertyType_Property_Enum } from '#proxy/proto/PropertyProto';

const Currency = EPropertyType_Property_Enum;
const MONEY = EEntityType_Common_Enum.EEntityTypeMoney;
const resources = [
  [MONEY, Currency.EPropertyTypeGold, true],
  [MONEY, Currency.EPropertyTypeDiamond, true],
] as const;

/** The adventure: the screen that the game always comes back to. */
export class HangUpView extends BaseView {
  override skinName = 'hangup/prefabs/view/hangupView';
  override alwaysCache = true;
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({
    playerName: Label,
    playerLevel: Label,
    fightCap: Label,
    resourceBar: ResourceBarComponent,
  });

  override updateView(): void {
    this.showPlayer();
    this.ui.resourceBar.setData({ data: resources });
  }

  override addEvents(): void {
    const player = PlayerModule.Ins;
    player.addListener(PlayerModuleEventType.PlayerInfoUpdate, this.showPlayer, this);
    player.addListener(PlayerModuleEventType.ExpUpdate, this.showPlayer, this);
  }

  override removeEvents(): void {
    const player = PlayerModule.Ins;
    player.removeListener(PlayerModuleEventType.PlayerInfoUpdate, this.showPlayer, this);
    player.removeListener(PlayerModuleEventType.ExpUpdate, this.showPlayer, this);
  }

  private showPlayer(): void {
    const info = PlayerModule.Ins.playerInfo;
    this.ui.playerName.string = info?.name ?? '';
    this.ui.playerLevel.string = `Lv.${info?.level ?? 1}`;
    this.ui.fightCap.string = NumberFormatUtils.formatNumStyle1(info?.fightCap ?? 0);
  }
}
