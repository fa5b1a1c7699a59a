import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UnequalProgressBar } from '#framework/view/widget/UnequalProgressBar';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActEntranceBgColor } from '#module/activity/ActivityModuleEventType';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import { type ActivityRow, byStatus } from '#module/activity/base/ActivityDataComponent';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import {
  type GroupGift,
  groupBuying,
  groupPrice,
  groupRatio,
  type TierGift,
} from '#rules/activities/groupBuying';
import type { Read } from '#rules/activities/reading';
import { i18n } from '#runtime/i18n';
import { MathUtils } from '#runtime/MathUtils';
import { discountWords } from '../discountWords';
import type { DiscountMark } from '../items/ActView342PlayerPbDiscountComponent';
import { showOffers } from '../offerRows';

const { UNAVAILABLE, CANBUY, HASBUY } = REWARD_STATUS;
const [REACHED_COLOR, UPCOMING_COLOR] = ['#7ff88e', '#e69aff'];
/** Number of buyers whose portraits show. */
const MAX_PORTRAITS = 3;
const PERCENT = 100;

type Data = Read<typeof groupBuying.data>;

/** Group purchase: a gift that gets cheaper with each buyer, and others that open at a number of buyers. */
export class ActView342 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView342';
  protected override readonly windowColor = ActEntranceBgColor.DeepBrown;
  private readonly ui = this.parts({
    discountTag: Node,
    lb_discount: Label,
    groupRewards: ListView,
    lb_limit: Label,
    btn_buy: ColorCostBtnComponent,
    headList: ListView,
    lb_group: Label,
    groupBar: UnequalProgressBar,
    discountList: ListView,
    giftList: ScrollerListComponent,
  });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    if (params) {
      // Other players may have bought since the last update.
      ActivityModule.Ins.askForData(this.code);
      this.confirmRed();
    }
    const { part } = this;
    if (!part) return;
    const { group, tiers } = part.config;
    this.drawGroup(group, part.data);
    this.drawBar(group, tiers, part.data.buyCount);
    const rows = this.rowsOf(tiers, part.data);
    showOffers(this.ui.giftList, rows, params !== undefined);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btn_buy, this.buyGroupGift);
  }

  private get part() {
    return this.act.read(groupBuying);
  }

  /** Notes that the player has seen the open gifts, so that their red dot goes when the window closes. */
  private confirmRed(): void {
    const { act342ConfirmRedCodes: codes } = ActivityModule.Ins;
    if (!codes.includes(this.code)) codes.push(this.code);
  }

  private drawGroup(group: GroupGift, { buyCount, baseInfos, targeted }: Data): void {
    const { ui } = this;
    const { code: gift, gifts: rewards, most } = group;
    const percent = Math.ceil((PERCENT * groupRatio(group, buyCount)) / 10_000);
    ui.discountTag.active = percent < PERCENT;
    ui.lb_discount.string = discountWords(percent);
    ui.groupRewards.setData(rewards);
    ui.lb_limit.string = i18n('玩家仅限购${0}次', MathUtils.formatNumToCharacter(most), most);
    const isSoldOut = (targeted[gift] ?? 0) >= most;
    ui.btn_buy.string = i18n(isSoldOut ? '已购买' : '购买');
    ui.btn_buy.color = isSoldOut ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
    const [price] = group.price;
    const [type = 0, code = 0] = price ?? [];
    ui.btn_buy.cost = isSoldOut || !price ? undefined : { type, code, num: groupPrice(group, buyCount) };
    ui.headList.node.active = baseInfos.length > 0;
    ui.headList.setData(baseInfos.slice(0, MAX_PORTRAITS).map((baseInfo) => ({ baseInfo })));
    ui.lb_group.string = baseInfos.length
      ? i18n('等${0}人正在拼团', buyCount)
      : i18n('各位玩家正在拼团中...');
  }

  private drawBar({ steps }: GroupGift, tiers: readonly TierGift[], buyCount: number): void {
    const { groupBar, discountList } = this.ui;
    const sections = steps.map(({ buyers }) => buyers);
    const startsAtOnce = (sections[0] ?? 0) <= 0;
    groupBar.sections = startsAtOnce ? sections.slice(1) : sections;
    groupBar.maxValue = Math.max(0, ...sections, ...tiers.map(({ buyers }) => buyers));
    groupBar.curValue = buyCount;
    const width = groupBar.totalLength / Math.max(1, groupBar.sections.length);
    // Each discount stands at the end of its section, and the full price at the start of the bar.
    discountList.node.x =
      groupBar.node.x - groupBar.totalLength / 2 + (startsAtOnce ? -width / 2 : width / 2);
    const marks = steps.map(
      ({ buyers, ratio }): DiscountMark => ({
        discountString: ratio < 10_000 ? discountWords(Math.ceil(ratio / PERCENT)) : i18n('10折'),
        discountColor: buyers <= buyCount ? REACHED_COLOR : UPCOMING_COLOR,
        width,
      }),
    );
    discountList.setData(marks);
  }

  /** Returns the gifts that open next, then the open ones, and last those that are sold out. */
  private rowsOf(tiers: readonly TierGift[], { buyCount, targeted }: Data): ActivityRow[] {
    const next = tiers.find(({ buyers }) => buyers > buyCount);
    const coming = tiers.filter(({ buyers }) => buyers === next?.buyers).map((tier) => this.comingRow(tier));
    const open = tiers
      .filter(({ buyers }) => buyers <= buyCount)
      .map((tier) => this.openRow(tier, targeted[tier.code] ?? 0))
      .sort(byStatus);
    return [...coming, ...open];
  }

  private comingRow({ code: id, goods, gifts: rewards, buyers, price }: TierGift): ActivityRow {
    const kind = i18n(this.act.priceOf(goods) ? '充值特惠' : '点券乐享');
    return {
      id,
      alterOptiId: id,
      rewards,
      status: UNAVAILABLE,
      title: i18n('团购人数达到${0}人，以下${1}礼包将开启', buyers, kind),
      tip: i18n('劲爆价'),
      ...this.price(goods, price),
    };
  }

  private openRow(
    { code: id, goods, gifts: rewards, most: max, price, title }: TierGift,
    bought: number,
  ): ActivityRow {
    const isSoldOut = bought >= max;
    return {
      id,
      alterOptiId: id,
      rewards,
      title: i18n(title),
      key: i18n('限购：${0}', bought),
      max,
      ...(isSoldOut
        ? { status: HASBUY, btnLabel: i18n('已购买') }
        : { status: CANBUY, ...this.price(goods, price) }),
      btnFunc: () => {
        if (isSoldOut) PopMgr.Ins.show(i18n('已购买'));
        else if (!goods) this.act.operate({ oper: 2, code: id });
        else if (!this.act.buy(goods, id, rewards)) PopMgr.Ins.show(i18n('找不到商品信息'));
      },
    };
  }

  private price(goods: number, [cost]: TierGift['price']): Partial<ActivityRow> {
    const yuan = this.act.priceOf(goods);
    if (goods) return { btnLabel: yuan === undefined ? i18n('购买') : i18n('${0}元', yuan) };
    return { btnLabel: i18n('购买'), cost };
  }

  private buyGroupGift(): void {
    const { part } = this;
    if (!part) return;
    const { code, most } = part.config.group;
    if ((part.data.targeted[code] ?? 0) >= most) PopMgr.Ins.show(i18n('已购买'));
    else this.act.operate({ oper: 1, code });
  }
}
