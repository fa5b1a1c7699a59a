import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { ResourceBarComponent, type ResourceBarData } from '#component/resource/ResourceBarComponent';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { type EntityLike, recordOf } from '#framework/service/entity/EntityTypes';
import { SubView } from '#framework/view/base/SubView';
import { TimeMgr } from '#runtime/TimeMgr';

/** How to repeat the draw that gave the rewards. */
export interface RewardRepeat {
  /** Key in the user cache of the tick that skips the animation. Without it the tick is hidden. */
  toggleTag?: string;
  /** Texts of the buttons for one and for ten draws. Without a text the button is hidden. */
  getTip1(): string | undefined;
  getTip2(): string | undefined;
  /** What one draw and ten draws are paid with. */
  getCost1?(): EntityLike | undefined;
  getCost2?(): EntityLike | undefined;
  getResourceBarData?(): ResourceBarData['data'] | undefined;
  confirmHandle(times: 1 | 10): void;
  toggleChangedCallBakc?(on: boolean): void;
}

/** Minimum seconds between two presses. */
const MIN_PRESS_INTERVAL = 0.1;

/** Buttons around the rewards that repeat the draw, and the tick that skips its animation. */
export class RewardRepeatBar extends SubView<RewardRepeat> {
  private readonly ui = this.parts({
    sure_btn: ColorCostBtnComponent,
    open_crystal_btn: ColorCostBtnComponent,
    togg_btn_node: Toggle,
    resourceBar: ResourceBarComponent,
  });
  /** Called when the player repeats the draw. */
  onRepeat: () => void = () => {};
  private config: RewardRepeat | undefined;
  private lastPress = 0;

  override updateView(config?: RewardRepeat): void {
    if (!config) return;
    this.config = config;
    const { ui } = this;
    ui.togg_btn_node.node.active = Boolean(config.toggleTag);
    ui.togg_btn_node.isChecked = isTicked(config.toggleTag);
    drawButton(ui.sure_btn, config.getTip1(), config.getCost1?.(), 1);
    drawButton(ui.open_crystal_btn, config.getTip2(), config.getCost2?.(), 10);
    const data = config.getResourceBarData?.();
    ui.resourceBar.node.active = data !== undefined;
    if (data) ui.resourceBar.setData({ data });
  }

  override addEvents(): void {
    const { sure_btn, open_crystal_btn, togg_btn_node } = this.ui;
    this.hear(togg_btn_node.node, ToggleEvent.Toggled, this.onToggle);
    this.onTap(sure_btn, this.onOnce);
    this.onTap(open_crystal_btn, this.onTenTimes);
  }

  private onToggle(): void {
    const { config } = this;
    if (!config?.toggleTag) return;
    const on = this.ui.togg_btn_node.isChecked;
    UserCacheMgr.Ins.saveData(config.toggleTag, [on]);
    config.toggleChangedCallBakc?.(on);
  }

  private onOnce(): void {
    this.repeat(1);
  }
  private onTenTimes(): void {
    this.repeat(10);
  }

  private repeat(times: 1 | 10): void {
    const now = TimeMgr.timestamp;
    if (now - this.lastPress < MIN_PRESS_INTERVAL) return;
    this.lastPress = now;
    this.onRepeat();
    this.config?.confirmHandle(times);
  }
}

/** Whether the player has ticked to skip an animation. */
export function isTicked(tag: string | undefined): boolean {
  return Boolean(tag && UserCacheMgr.Ins.getData<boolean[]>(tag)?.[0]);
}

function drawButton(
  button: ColorCostBtnComponent,
  words: string | undefined,
  cost: EntityLike | undefined,
  num: number,
) {
  button.node.active = Boolean(words);
  button.string = words ?? '';
  const thing = cost && recordOf(cost);
  button.cost = thing && { type: thing.type, code: thing.code, num };
}
