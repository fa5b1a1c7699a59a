import { VipUpgradeLO } from '#config/table/shops';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { i18n } from '#runtime/i18n';

/** The player's VIP level, and the experience that is missing to the next one. */
export class VipProgress extends BaseComponent {
  private readonly ui = this.parts({
    lb_vipitem_current: Label,
    pb_vipExp: commonProgressBar,
    lb_1: Label,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(PlayerModule.Ins, PlayerModuleEventType.VipExpUpdate, this.draw);
    this.draw();
  }

  private draw(): void {
    const { vipLevel, exp } = PlayerModule.Ins.playerVip;
    const { ui } = this;
    const next = VipUpgradeLO.get(vipLevel + 1);
    ui.lb_vipitem_current.string = `VIP ${vipLevel}`;
    ui.pb_vipExp.init(exp, next?.exp ?? exp);
    ui.lb_1.string = next
      ? i18n('升级到VIP${0}还需${1}经验', next.level, Math.ceil(next.exp - exp))
      : i18n('已满级');
    // Only where prices are in yuan does VIP experience correspond to money.
    ui.lb_1.node.active = !next || SDKMgr.Ins.globalIAPSuffix === i18n('元');
  }
}
