import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { ScrollView } from '#engine/ui/ScrollView';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { partOfSections } from '#framework/view/widget/UnequalProgressBar';
import { BaseItem } from '../item/BaseItem';

export interface TrackReward {
  /** The value that earns the reward. */
  at: number;
  reward: EntityLike;
  isTaken: boolean;
}

export interface RewardTrackData {
  /** The player's best value. */
  value: number;
  rewards: readonly TrackReward[];
}

/** Distance between two marks. Half of the sixth one is visible, which shows that more follow. */
export const TRACK_STEP = 100;

export class TrackCell extends BaseItemRender<TrackReward> {
  private readonly ui = this.parts({ trackReward: BaseItem, trackTick: Node, trackMark: Label });

  override dataChanged(): void {
    const { at, reward, isTaken } = this.data;
    this.ui.trackReward.data = reward;
    this.ui.trackReward.isShowNumLabel = !isTaken;
    this.ui.trackReward.node.opacity = isTaken ? 130 : 255;
    this.ui.trackTick.active = isTaken;
    this.ui.trackMark.string = String(at);
  }
}

/** Length of the bar in cells when it reaches a number of marks. Each mark is in the middle of its cell. */
const lengthUpTo = (marks: number) => (marks < 1 ? marks / 2 : marks - 0.5);

/** Rewards along a line that scrolls, and how far the player's best reaches on it. */
export class RewardTrack extends BaseComponent {
  private readonly ui = this.parts({
    trackScroll: ScrollView,
    trackBar: ProgressBar,
    barBack: Node,
    trackCells: ListView,
  });
  /** Index of the next reward that the track has scrolled to. */
  private scrolledTo = -1;

  set data({ value, rewards }: RewardTrackData) {
    const { ui } = this;
    const length = rewards.length * TRACK_STEP;
    const marks = rewards.map(({ at }) => at);
    ui.trackScroll.content.width = length;
    ui.barBack.width = length;
    ui.trackBar.totalLength = length - 6;
    ui.trackBar.progress =
      marks.length && lengthUpTo(partOfSections(marks, value) * marks.length) / marks.length;
    ui.trackCells.setData(rewards);
    const next = rewards.findIndex(({ at }) => at > value);
    if (next === this.scrolledTo) return;
    this.scrolledTo = next;
    ui.trackScroll.scrollToOffset({ x: (next < 0 ? marks.length : next - 2) * TRACK_STEP, y: 0 });
  }
}
