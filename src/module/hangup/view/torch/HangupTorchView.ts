import { BaseItem } from '#component/ui/item/BaseItem';
import { HangUpTurretLO } from '#config/table/hangUp';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { offerMore } from '#module/common/offerMore';
import { openRules } from '#module/common/openRules';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { earningsRequests } from '../../earningsRequests';
import { HangUpModule } from '../../HangUpModule';
import { HangUpModuleEventType } from '../../HangUpModuleEventType';
import { canLight, priceOf } from './TorchCell';

/** Lights torches, which attack for a while and speed up the battle. */
export class HangupTorchView extends BasePanel {
  override skinName = 'hangup/prefabs/view/hangupTorchView';
  private readonly ui = this.parts({
    bg_bottom: Node,
    lb_cur_name: Label,
    lb_leftTime: Label,
    ScrollView: ScrollerListComponent,
    contentNode: Node,
    itemIcon: BaseItem,
    itemName: Label,
    itemNum: Label,
    itemDesc: Label,
    btnUse: CommonButtonComponent,
    btn_info: GameButton,
    close_btn: GameButton,
  });
  private torches: HangUpTurretLO[] = [];
  /** Code of the selected torch, which stays selected at the next opening; 0 for none. */
  private chosen = 0;

  override updateView(): void {
    this.updateList();
    this.updateDownCount();
  }

  override addEvents(): void {
    const { ScrollView, btnUse, btn_info, close_btn } = this.ui;
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.updateList);
    this.hear(HangUpModule.Ins, HangUpModuleEventType.TurretInfoUpdate, this.updateDownCount);
    this.hear(ScrollView, ListEvent.ItemTapped, (index) => this.choose(this.torches[index]));
    this.onTap(btnUse, this.onClick);
    this.onTap(btn_info, () => openRules(Feature.HangUpSystemTurret));
    this.onTap(close_btn, () => this.close());
  }

  /** For the guide: cell of the torch that this item lights. */
  getItem(itemCode: number): Node | undefined {
    const index = this.torches.findIndex((torch) => priceOf(torch)?.code === itemCode);
    return this.ui.ScrollView.getItemByIndex(index);
  }

  /** For the guide: code of the item that lights the selected torch, or 0. */
  getSelectItemCode(): number {
    const torch = HangUpTurretLO.get(this.chosen);
    return (torch && priceOf(torch)?.code) ?? 0;
  }

  /** For the guide: whether the player has the items for the selected torch. */
  get canLight(): boolean {
    const torch = HangUpTurretLO.get(this.chosen);
    return torch !== undefined && canLight(torch);
  }

  private updateList(): void {
    const rank = (torch: HangUpTurretLO) => {
      const { color = 0, hasNum = 0 } = priceOf(torch) ?? {};
      return [color, -hasNum, torch.id];
    };
    this.torches = HangUpTurretLO.store.getValues().sort((a, b) => {
      const other = rank(b);
      return rank(a).reduce((order, value, i) => order || value - other[i], 0);
    });
    this.ui.ScrollView.setData(this.torches, { keepPlace: true });
    this.choose(this.torches.find(({ id }) => id === this.chosen) ?? this.torches[0]);
  }

  private choose(torch: HangUpTurretLO | undefined): void {
    const { ui } = this;
    this.chosen = torch?.id ?? 0;
    ui.ScrollView.selectOnly(torch ? this.torches.indexOf(torch) : -1);
    ui.contentNode.opacity = torch ? 255 : 0;
    ui.btnUse.node.active = torch !== undefined;
    const price = torch && priceOf(torch);
    if (!price) return;
    ui.itemIcon.isShowNumLabel = false;
    ui.itemIcon.loader = price;
    ui.itemName.string = torch.name;
    ui.itemNum.string = `x${NumberFormatUtils.formatNumStyle1(price.hasNum)}`;
    ui.itemDesc.string = price.desc;
    ui.btnUse.string = canLight(torch) ? i18n('使 用@torch') : i18n('获 取');
    // Blue after the last torch, so that a player who goes on tapping doesn't buy another by mistake.
    ui.btnUse.color = canLight(torch) ? BTN_COLOR.YELLOW : BTN_COLOR.BLUE;
    this.updateTorchDetail(torch);
  }

  private updateTorchDetail({ duration, frequence, speed, buff }: HangUpTurretLO): void {
    const [[type, value] = [0, 0]] = readJson(buff);
    const lines = [
      [i18n('时间：'), i18n('+${0}分钟', duration / 60)],
      [i18n('伤害：'), i18n('${0}次/秒', frequence)],
      [i18n('加速：'), `${speed}%`],
      [i18n('能力：'), i18n('+${0}%${1}', value / 100, GeneralConfig.getAttrName(type))],
    ];
    for (const [i, texts] of lines.entries()) {
      const line = this.getNode(`heroAttrItem${i + 1}`);
      for (const [k, name] of ['attrName', 'attrValue'].entries()) {
        const label = line?.find(name)?.getComponent(Label);
        if (label) label.string = texts[k];
      }
    }
  }

  private onClick(): void {
    const torch = HangUpTurretLO.get(this.chosen);
    if (!torch) return;
    const burning = this.burning && HangUpTurretLO.get(this.burning.code);
    if (!canLight(torch) || !burning || burning.id === torch.id) this.light(torch);
    else {
      CommonModule.Ins.showCommonTip({
        commonTips: i18n`${burning.name}正在使用中，现在使用${torch.name}将会覆盖原有的效果和时间。`,
        // Meanwhile the answer to the last request may have taken items.
        onConfirm: () => this.light(torch),
      });
    }
  }

  /** Lights a torch, or offers the items that it needs. */
  private light(torch: HangUpTurretLO): void {
    if (canLight(torch)) earningsRequests.lightTorch(torch.id);
    else offerMore(priceOf(torch), true);
  }

  private get burning() {
    const torch = HangUpModule.Ins.challengeInfo?.turretList;
    return torch && torch.endDt > TimerManager.getServerTime() ? torch : undefined;
  }

  private updateDownCount(): void {
    const { burning, ui } = this;
    ui.bg_bottom.active = burning !== undefined;
    ui.lb_cur_name.string = (burning && HangUpTurretLO.get(burning.code)?.name) ?? '';
    this.timers.every(1, this.updateLeftTime);
    this.updateLeftTime();
  }

  private updateLeftTime(): void {
    const { burning } = this;
    const left = burning ? burning.endDt - TimerManager.getServerTime() : 0;
    this.ui.lb_leftTime.string = burning ? TimerManager.getFormatBySecond1(left) : '';
    if (!burning) this.timers.stop(this.updateLeftTime);
  }
}
