import { BTN_COLOR } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { ClaimWatch } from '#module/activity/base/ClaimWatch';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { i18n } from '#runtime/i18n';
import { cardOf, isCardReady, tapCard } from '../cards';
import type { CardRow } from '../items/ActView92NewListComp';

const FREE_CARD = ActivityType.WholeLifeCard1092;
const SOLD_CARDS: readonly number[] = [
  ActivityType.WholeLifeCard,
  ActivityType.MonthCard,
  ActivityType.MonthCard1009,
];
/** Seconds for scrolling to the first card with a gift to claim. */
const SCROLL_TIME = 0.3;

/** Cards: the free one, and those for sale. Each is an activity of its own. */
export class ActView92_new extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView92_new';
  private readonly ui = this.parts({
    card_list: ScrollerListComponent,
    freeReady: Node,
    free_reward_list: ListView,
    free_get_btn: CommonButtonComponent,
  });
  private readonly claims = new ClaimWatch();

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { card_list } = this.ui;
    const rows = SOLD_CARDS.map((actCode, index): CardRow => ({ actCode, index }));
    card_list.setData(rows, { keepPlace: !params });
    if (params) this.claims.begin();
    this.showFree();
    const claimed = SOLD_CARDS.filter((code) => cardOf(code)?.isClaimed).length;
    const ready = SOLD_CARDS.findIndex(isCardReady);
    if (this.claims.mustScroll(claimed) && ready >= 0) card_list.scrollToIndex(ready, SCROLL_TIME);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.free_get_btn, () => tapCard(FREE_CARD));
  }

  override serves(code: number | undefined): boolean {
    return code === FREE_CARD || SOLD_CARDS.includes(code ?? 0);
  }

  private showFree(): void {
    const { free_reward_list, free_get_btn, freeReady } = this.ui;
    const card = cardOf(FREE_CARD);
    free_get_btn.node.active = card !== undefined;
    freeReady.active = card?.isClaimed === false;
    if (!card) return;
    free_reward_list.setData(card.daily);
    free_get_btn.string = i18n(card.isClaimed ? '已领取' : '领取');
    free_get_btn.color = card.isClaimed ? BTN_COLOR.GRAY : BTN_COLOR.GREEN;
  }
}
