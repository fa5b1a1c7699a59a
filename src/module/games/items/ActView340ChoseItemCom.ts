import { BaseItem } from '#component/ui/item/BaseItem';
import type { Triple } from '#config/column/columns';
import type { REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface PrizeRow {
  readonly activityCode: number;
  readonly id: number;
  readonly title: string;
  readonly status: REWARD_STATUS;
  readonly rewards: readonly Triple[];
  /** Number of times that the prize was won, and its limit. */
  readonly key: number;
  readonly max: number;
  readonly ext: { readonly chosen: boolean };
  readonly btnFunc: (row: PrizeRow) => void;
}

/** Limits from this number on count as unlimited, and aren't shown. */
const UNLIMITED = 1000;

/** A prize that can be chosen. */
export class ActView340ChoseItemCom extends BaseItemRender<PrizeRow> {
  private readonly ui = this.parts({
    prize: BaseItem,
    prizeCount: Label,
    prizeTick: Node,
    prizeButton: GameButton,
    prizeGround: Node,
    prizeGold: Node,
    prizeSunk: Node,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.prizeButton, () => this.data.btnFunc(this.data));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { rewards, key, max, ext } = this.data;
    const isUsedUp = key >= max;
    [ui.prize.data] = rewards;
    ui.prizeCount.string = max < UNLIMITED ? `${key}/${max}` : '';
    ui.prizeCount.node.color = isUsedUp ? '#e04a4a' : '#a98459';
    ui.prizeTick.active = ext.chosen;
    ui.prizeGold.active = ext.chosen;
    ui.prizeSunk.active = isUsedUp && !ext.chosen;
    ui.prizeGround.active = !isUsedUp && !ext.chosen;
  }
}
