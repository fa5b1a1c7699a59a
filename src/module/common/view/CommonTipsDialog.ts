import type { Triple } from '#config/column/columns';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { Toggle } from '#engine/ui/Toggle';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';
import { RichTextUtils } from '#framework/view/text/RichTextUtils';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { Answer, type CommonTip } from '../CommonTip';
import { onNextDay } from '../onNextDay';

const TEXT_SIZE = 28;
const TEXT_COLOR = '#301e1b';
const COUNT_COLOR = '#d3832e';
const ICON_SIDE = 30;

/** The game's confirmation dialog: a message or a price, up to three buttons, and "don't ask again today". */
export class CommonTipsDialog extends BasePanel<CommonTip> {
  override skinName = ResPathUtils.getPrefabPath('view/common/CommonTipsDialogSkin');
  static readonly BTN_STYLE = {
    CONFIRM: { text: '确定', color: BTN_COLOR.YELLOW },
    CANCEL: { text: '取消', color: BTN_COLOR.BLUE },
    GOTO: { text: '前往', color: BTN_COLOR.YELLOW },
    RECHARGE: { text: '充值', color: BTN_COLOR.YELLOW },
  };

  private readonly ui = this.parts({
    lbWithImage: GameRichText,
    lb_tips_2: Label,
    titleLb: Label,
    gp_cb: Node,
    cb_tips: Toggle,
    btn_cancle: CommonButtonComponent,
    btn_confirm: CommonButtonComponent,
    btn_ad_box: Node,
    btn_ad: CommonButtonComponent,
    btn_adv_label: Label,
    lb_ad2: Label,
  });
  private tip: CommonTip = {};
  private isAnswered = false;

  override initRunData(_tip: CommonTip): void {
    this.isAnswered = false;
    this.ui.cb_tips.isChecked = false;
  }

  override updateView(tip?: CommonTip): void {
    if (!tip) return;
    this.tip = tip;
    const { ui } = this;
    ui.lbWithImage.string = hasMessage(tip) ? messageOf(tip) : priceOf(tip);
    ui.gp_cb.active = this.mayBeSkipped;
    ui.lb_tips_2.node.active = Boolean(tip.commonTips2);
    ui.lb_tips_2.string = tip.commonTips2 ?? '';
    const { CANCEL, CONFIRM } = CommonTipsDialog.BTN_STYLE;
    drawButton(ui.btn_cancle, tip.btnStyle?.cancel ?? CANCEL, !tip.noCancelBtn);
    drawButton(ui.btn_confirm, tip.btnStyle?.confirm ?? CONFIRM, !tip.noOKBtn);
    ui.titleLb.string = tip.titleLb ?? i18n('提 示');
    this.showAd();
  }

  override addEvents(): void {
    const { btn_cancle, btn_confirm, btn_ad } = this.ui;
    this.onTap(btn_cancle, this.onCancel);
    this.onTap(btn_confirm, this.onConfirm);
    this.onTap(btn_ad, this.onWatchAd);
    onNextDay(this.hearing, () => this.onNewDay());
  }

  /** Does nothing if the question must be answered with a button first. */
  override close(flag?: boolean): void {
    if (!this.tip.clickBtnClose || this.isAnswered) super.close(flag);
  }

  private get mayBeSkipped(): boolean {
    return Boolean(this.tip.cb && this.tip.source);
  }

  private showAd(): void {
    const { ui } = this;
    const { adConfig } = this.tip;
    this.timers.stop(this.updateADCD);
    ui.btn_ad_box.active = adConfig !== undefined;
    if (!adConfig) return;
    ui.btn_adv_label.string = adConfig.btn_lb;
    ui.btn_ad.isGrey = this.secondsToAd > 0;
    this.timers.every(1, this.updateADCD);
    this.updateADCD();
  }

  private get secondsToAd(): number {
    return (this.tip.adConfig?.endTime ?? 0) - TimerManager.getServerTime();
  }

  private updateADCD(): void {
    const left = this.secondsToAd;
    this.ui.lb_ad2.string = left > 0 ? TimerManager.getFormatBySecond3(left) + i18n('后可继续观看') : '';
  }

  private onCancel(): void {
    this.answer(Answer.Cancel);
  }
  private onConfirm(): void {
    this.answer(Answer.Confirm);
  }
  private onWatchAd(): void {
    this.answer(Answer.WatchAd);
  }

  /** What was to be paid for may be free on a new day, and what was free may have changed. */
  private onNewDay(): void {
    if (this.tip.cost) this.answer(Answer.Cancel);
  }

  private answer(type: Answer): void {
    const { clickCB, onConfirm, source } = this.tip;
    // Only a confirmation is remembered, as the rest of the day's questions are then confirmed without asking.
    const isForToday = type === Answer.Confirm && this.mayBeSkipped && this.ui.cb_tips.isChecked;
    this.isAnswered = true;
    this.close();
    clickCB?.({ type });
    if (type === Answer.Confirm) onConfirm?.();
    if (isForToday && source) UserCacheMgr.Ins.saveTodayData(source, { isSkip: true });
  }
}

function drawButton(
  button: CommonButtonComponent,
  style: { text: string; color: BTN_COLOR },
  on: boolean,
): void {
  button.color = style.color;
  button.string = i18n(style.text);
  button.node.active = on;
}

const hasMessage = ({ commonTips }: CommonTip) => Array.isArray(commonTips) || Boolean(commonTips);

function messageOf({ commonTips = '' }: CommonTip): string {
  if (typeof commonTips === 'string') return commonTips;
  const pieces = commonTips.map(({ text, style }) =>
    RichTextUtils.getText(text, style?.size ?? TEXT_SIZE, style?.textColor ?? TEXT_COLOR),
  );
  return pieces.join('');
}

/** Text of a price question, such as "Spend 3 … to try again?" */
function priceOf({ cost, customTips, costTips, reset }: CommonTip): string {
  const plain = (text: string) => RichTextUtils.getText(text, TEXT_SIZE, TEXT_COLOR);
  const ending = costTips && i18n(costTips);
  const [price] = readJson<readonly Triple[]>(cost ?? []);
  if (!price) return plain(reset ? (ending ?? '') : i18n('确定${0}', ending ?? ''));
  const [type, code, count] = price;
  const icon = GeneralConfig.getEntityConfigByCode(type, code)?.icon;
  if (!icon) return '';
  return [
    plain(customTips ?? i18n(reset ? '是否花费' : '确定消耗')),
    RichTextUtils.getImage(ResPathUtils.getShuzhiPath(icon), 'center', ICON_SIDE, ICON_SIDE),
    RichTextUtils.getText(`x${count}`, TEXT_SIZE, COUNT_COLOR),
    plain(ending ?? i18n('，兑换一次挑战次数？')),
  ].join('');
}
