import type { Triple } from '#config/column/columns';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import type { dealState } from '#rules/activities/dayDeals';
import { i18n } from '#runtime/i18n';

export interface DealDay {
  /** Counted from 1. */
  readonly day: number;
  readonly isSpecial: boolean;
  readonly isChosen: boolean;
  /** First item of the day's gift. */
  readonly thing: Triple | undefined;
  readonly state: ReturnType<typeof dealState>;
  onItemClick(day: number): void;
}

/** One of seven days, with the first item of its gift. */
export class ActView341Component extends BaseItemRender<DealDay> {
  private readonly ui = this.parts({
    dealGround: GameSprite,
    dealRing: Node,
    dealDay: Label,
    dealIcon: GameSprite,
    dealTick: Node,
    dealLock: Node,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, () => this.data.onItemClick(this.data.day));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { day, isSpecial, isChosen, thing, state } = this.data;
    const loader = thing && EntityDataLoader.Ins.getDataLoader(thing);
    ui.dealGround.source = isSpecial ? 'kit/card_gold' : 'kit/card';
    ui.dealRing.active = isChosen;
    ui.dealDay.string = i18n('第${0}日', day);
    ui.dealIcon.source = loader?.icon ?? '';
    ui.dealTick.active = state === 'bought';
    ui.dealLock.active = state === 'early' || state === 'locked';
    UIUtils.setGrey(ui.dealIcon.node, state === 'bought');
  }
}
