import { GrayEffect } from '#engine/effects/GrayEffect';
import { TouchType } from '#engine/input/EventTouch';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { EventSubView } from '#framework/view/base/SubView';

export enum BottomMenuViewEventType {
  /** The player has tapped an entry that isn't selected. */
  Click = 0,
}

const TEXT_COLOR = '#5a3b23';
const LOCKED_TEXT_COLOR = '#a98459';

/** Entry of the bottom menu. The selected one stands on a gold plate; locked ones show a lock. */
export class BottomMenuBaseSubBtn extends EventSubView {
  static readonly Duration = 0.3;
  /** Whether the entry reacts to taps. */
  IsValid = true;
  private readonly ui = this.parts({
    icon: Node,
    name: Label,
    choose_bg: Node,
    un_choose_bg: Node,
    lock: Node,
    picture: Node,
    news: Node,
    red: GameSprite,
    redNum: Label,
  });
  private selected = false;
  /** Position of the icon while the entry is selected. */
  private selectedY = 0;

  constructor(
    /** Feature of the main screen that the entry opens. */
    readonly module: number,
  ) {
    super();
  }

  override init(root: Node): void {
    super.init(root);
    this.selectedY = this.ui.icon.y;
  }

  get noticeSp(): GameSprite {
    return this.ui.red;
  }

  get noticeLb(): Label {
    return this.ui.redNum;
  }

  get isSelect(): boolean {
    return this.selected;
  }
  set isSelect(value: boolean) {
    if (value === this.selected) return;
    this.selected = value;
    this.draw(BottomMenuBaseSubBtn.Duration);
  }

  /** Also true for locked entries, which tell the player the reason when tapped. */
  getValidState(): boolean {
    return true;
  }

  UpdateValidState(): void {
    this.IsValid = this.getValidState();
  }

  open(isSelected: boolean): void {
    this.selected = isSelected;
    this.draw(0);
    this.UpdateValidState();
    this.show();
  }

  setLocked(isLocked: boolean): void {
    const { picture, lock, name, news } = this.ui;
    lock.active = isLocked;
    news.active = !isLocked;
    picture.opacity = isLocked ? 150 : 255;
    const effect = picture.getComponent(GrayEffect);
    if (effect) effect.enabled = isLocked;
    name.node.color = isLocked ? LOCKED_TEXT_COLOR : TEXT_COLOR;
  }

  override addEvents(): void {
    this.hear(this.root, TouchType.TOUCH_END, this.handleTap);
  }

  private handleTap(): void {
    if (this.IsValid && !this.selected) this.dispatchEvent(BottomMenuViewEventType.Click);
  }

  /**
   * Moves the icon up onto the plate, or down again. Afterwards an entry that isn't selected shows `picture` instead,
   * which can turn grey.
   */
  private draw(seconds: number): void {
    const { selected } = this;
    const { choose_bg: plate, un_choose_bg: resting, icon, picture } = this.ui;
    for (const node of [plate, icon]) stopTweens(node);
    const place = selected
      ? { y: this.selectedY, scale: 1 }
      : { y: resting.y, scale: picture.width / icon.width };
    const finish = () => {
      icon.opacity = selected ? 255 : 0;
      resting.active = !selected;
    };
    if (!seconds) {
      Object.assign(icon, place);
      Object.assign(plate, { scale: 1, opacity: selected ? 255 : 0 });
      finish();
      return;
    }
    resting.active = false;
    icon.opacity = 255;
    if (selected) Object.assign(plate, { scale: 0.8, opacity: 255 });
    tween(plate)
      .to(seconds, selected ? { scale: 1 } : { opacity: 0 }, { easing: 'OutCirc' })
      .start();
    tween(icon)
      .to(seconds, place, { easing: selected ? 'OutBack' : 'OutCirc' })
      .call(finish)
      .start();
  }
}
