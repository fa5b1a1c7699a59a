import { BaseItem } from '#component/ui/item/BaseItem';
import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { JumpMgr } from '#framework/service/JumpMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { Feature } from '#proxy/proto/CommonProto';
import { firstRecharge, TIER_DAYS, type TierDay, tierDayState } from '#rules/activities/firstRecharge';
import { i18n } from '#runtime/i18n';
import { partsNamed } from '../partsNamed';
import { statuses } from '../states';

const { AVAILABLE, RECEIVED, UNAVAILABLE } = REWARD_STATUS;
/** Sums of the tiers, which are also part of their nodes' names. */
const TIERS = [6, 30, 100, 200];
const DAYS = [1, 2, 3];
/** Positions of the items that show for each day. */
const ITEM_PLACES = [1, 2];
const cells = DAYS.flatMap((day) => ITEM_PLACES.map((place) => `${day}_${place}`));

/** Thank-You Gifts for the first payments: each sum brings a gift on each of three days. */
export class ActView3 extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/ActView3';
  private readonly ui = this.parts({ recharge: Label, btn_get: CommonButtonComponent });
  private readonly buttons = this.parts(
    partsNamed(
      [...TIERS.flatMap((sum) => [`btn_${sum}`, `btn_${sum}_1`]), ...DAYS.map((day) => `dayLayer_${day}`)],
      GameButton,
    ),
  );
  private readonly nodes = this.parts(
    partsNamed(
      [
        ...TIERS.flatMap((_, tier) => [`Bg${tier + 1}`, `redPoint_${tier + 1}`]),
        ...DAYS.map((day) => `sp_${day}`),
        ...cells.map((cell) => `itemsp${cell}`),
      ],
      Node,
    ),
  );
  private readonly items = this.parts(
    partsNamed(
      cells.map((cell) => `item${cell}`),
      BaseItem,
    ),
  );
  private tier = 0;
  private states: readonly REWARD_STATUS[] = [];
  private isPaid = false;
  private sum = 0;

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this.showTier();
    const part = this.act.read(firstRecharge);
    if (!part) {
      this.log('没有活动数据，code:', this.code);
      return;
    }
    const { config, data } = part;
    const stateOf = (row: TierDay) => statuses[tierDayState(row, data)];
    const daysOf = (tier: number) => config.slice(tier * TIER_DAYS, (tier + 1) * TIER_DAYS);
    const rows = daysOf(this.tier);
    this.states = rows.map(stateOf);
    this.sum = rows[0]?.yuan ?? 0;
    this.isPaid = data.key >= (rows.at(-1)?.yuan ?? 0);
    this.ui.recharge.string = i18n('${0}元', data.key);
    for (const [place, row] of rows.entries()) this.drawDay(place + 1, row, this.states[place]);
    TIERS.forEach((_, tier) => {
      this.nodes[`redPoint_${tier + 1}`].active = daysOf(tier).some((row) => stateOf(row) === AVAILABLE);
    });
    this.drawGetButton();
  }

  override addEvents(): void {
    super.addEvents();
    TIERS.forEach((sum, tier) => {
      for (const name of [`btn_${sum}`, `btn_${sum}_1`]) {
        this.onTap(this.buttons[name], () => this.choose(tier));
      }
    });
    for (const day of DAYS) {
      this.onTap(this.buttons[`dayLayer_${day}`], () => this.claimDay(day));
    }
    for (const { node } of Object.values(this.items)) {
      const button = node.getComponent(GameButton);
      if (button) this.onTap(button, () => PopMgr.Ins.show(i18n('已领取')));
    }
    this.onTap(this.ui.btn_get, this.onGet);
  }

  private choose(tier: number): void {
    if (tier === this.tier) return;
    this.tier = tier;
    this.updateView();
  }

  private showTier(): void {
    TIERS.forEach((sum, tier) => {
      const isChosen = tier === this.tier;
      this.nodes[`Bg${tier + 1}`].active = isChosen;
      this.buttons[`btn_${sum}`].node.active = !isChosen;
      this.buttons[`btn_${sum}_1`].node.active = isChosen;
    });
  }

  private drawDay(day: number, { things }: TierDay, status = UNAVAILABLE): void {
    const isTaken = status === RECEIVED;
    for (const place of ITEM_PLACES) {
      const thing = things[place - 1];
      const item = this.items[`item${day}_${place}`];
      item.isShowNumLabel = !isTaken;
      item.data = thing;
      // A tap shows the item's details, or for a claimed one a message that says so.
      item.touchEnable = !isTaken;
      const button = item.node.getComponent(GameButton);
      if (button) button.enabled = isTaken;
      UIUtils.setGrey(item.node, isTaken);
      this.nodes[`itemsp${day}_${place}`].active = thing?.isSpecial === true && !isTaken;
    }
    this.buttons[`dayLayer_${day}`].node.active = status === AVAILABLE;
    this.nodes[`sp_${day}`].active = status === AVAILABLE;
  }

  private drawGetButton(): void {
    const { btn_get } = this.ui;
    btn_get.string = i18n(this.isPaid ? '一键领取' : '充值');
    // `color` also sets the matching text colour. The background is another one than usual, and set below.
    btn_get.color = this.isPaid ? BTN_COLOR.YELLOW : BTN_COLOR.BLUE;
    const texture = this.isPaid ? 'btn/common_btn_huang' : 'btn/common_btn_lan';
    if (btn_get.spriteBg) btn_get.spriteBg.source = ResPathUtils.getCommonTexturePath(texture);
    btn_get.isGrey = this.isPaid && !this.states.includes(AVAILABLE);
  }

  private claimDay(day: number): void {
    const status = this.states[day - 1];
    if (status === AVAILABLE) this.act.claim({ id: this.tier * TIER_DAYS + day });
    else if (status === RECEIVED) PopMgr.Ins.show(i18n('已领取'));
  }

  private onGet(): void {
    if (!this.isPaid) JumpMgr.Ins.jumpTo(Feature.Recharge);
    else if (this.states.includes(AVAILABLE)) this.act.claim({ id: 0, level: this.sum });
    else PopMgr.Ins.show(i18n('没有可领取奖励'));
  }
}
