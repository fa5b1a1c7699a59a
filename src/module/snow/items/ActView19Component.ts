import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { Triple } from '#config/column/columns';
import { ITEM_COLOR_2_FRAME } from '#core/constant/ClientEnum';
import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { i18n } from '#runtime/i18n';
import { minutesOf } from '../minutesOf';

export interface HarvestRow extends ActivityRow {
  readonly ext: {
    /** Whether this is the tier in use. */
    readonly isBest: boolean;
    readonly cost: Triple | undefined;
    /** Seconds between two gifts. */
    readonly cd: number;
    readonly costCode: number;
    readonly icon: string;
    readonly color: number;
    readonly desc: string;
  };
}

const nameColors: Readonly<Partial<Record<number, string>>> = {
  2: '#8EEFAF',
  3: '#9CB9FD',
  6: '#FF8F58',
  7: '#FFE931',
};
const DEFAULT_NAME_COLOR = '#ffffff';

/** A tier: the interval between its gifts, and how to activate it. */
export class ActView19Component extends BaseItemRender<HarvestRow> {
  private readonly ui = this.parts({
    img_bg: GameSprite,
    lb_name: Label,
    lb_cd: Label,
    btn_buy: ColorCostBtnComponent,
    img_frame: GameSprite,
    img_icon: GameSprite,
    lb_desc: Label,
    lb_amount: Label,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_buy, () => this.data.btnFunc?.(this.data));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { tip = '', status, key, max, ext } = this.data;
    const isActive = status === REWARD_STATUS.AVAILABLE;
    ui.img_bg.source = ext.isBest ? 'kit/card_gold' : 'kit/card';
    ui.lb_name.string = i18n(tip);
    ui.lb_name.node.color = nameColors[ext.color] ?? DEFAULT_NAME_COLOR;
    ui.lb_cd.string = i18n('${0}分钟', minutesOf(ext.cd));
    ui.img_frame.source = ITEM_COLOR_2_FRAME[ext.color] ?? '';
    ui.img_icon.source = ResPathUtils.getShuzhiPath(ext.icon);
    ui.lb_desc.string = i18n(ext.desc);
    const showsProgress = !ext.cost && max && !isActive;
    ui.lb_amount.string = showsProgress ? i18n('累充额度:${0}/${1}', key ?? 0, max) : '';
    this.drawButton(isActive);
  }

  private drawButton(isActive: boolean): void {
    const { btn_buy } = this.ui;
    const { max, ext } = this.data;
    const isForSale = !isActive && ext.cost !== undefined && !max;
    const [words, color] = ext.isBest
      ? ['正在使用', BTN_COLOR.YELLOW]
      : isActive
        ? ['已激活@harvest', BTN_COLOR.GREEN]
        : isForSale
          ? ['激活', BTN_COLOR.YELLOW]
          : ['未激活', BTN_COLOR.GRAY];
    btn_buy.string = words && i18n(words as string);
    btn_buy.color = color as BTN_COLOR;
    btn_buy.costs = isForSale ? [ext.cost] : [];
  }
}
