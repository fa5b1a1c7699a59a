import { GOES_ON } from '#framework/battle/tree/BaseNode';
import { MomentMgr } from '#framework/view/MomentMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { BattleNode } from './BattleNode';

/** So much longer than told may a screen take that leaves by itself, at the highest speed. */
const PATIENCE = 3;
const LOAD_TIME = 3;

/** Shows a screen as a part of the battle. */
abstract class ViewNode extends BattleNode {
  private isShown = false;

  constructor(
    private readonly view: string,
    private readonly layer: UILayerType,
    private readonly data: unknown,
  ) {
    super();
  }

  protected get isOpen(): boolean {
    return this.isShown && UIMgr.Ins.isOpen(this.view);
  }

  protected get isLoading(): boolean {
    return this.isOpen && !UIMgr.Ins.getView(this.view);
  }

  /** Whoever reads another screen over the battle is not disturbed, nor who is just going there. */
  protected get isWatched(): boolean {
    const { isBackground, node } = this.blackboard;
    const { covers, mainScreen } = UIMgr.Ins.place;
    const panel = covers.findLast(({ layer, name }) => layer === UILayerType.View && name !== this.view);
    const screen = panel?.name ?? mainScreen;
    return !isBackground && (!screen || (UIMgr.Ins.getView(screen)?.root.isAncestorOf(node) ?? false));
  }

  protected show(): void {
    this.isShown = findViewRef(this.view) !== undefined;
    if (this.isShown) UIMgr.Ins.open(this.view, this.layer, this.data);
  }

  protected override onEnd(): void {
    if (this.isOpen) UIMgr.Ins.close(this.view, false);
  }
}

/** For those who look at the battle. What is being celebrated there comes to its end first. */
abstract class BossNode extends ViewNode {
  private hasBegun = false;
  /** Seconds for which it may load before they count. */
  private patience = LOAD_TIME;

  constructor(
    /** So many seconds at most. */
    private left: number,
    view: string,
    data: unknown,
  ) {
    super(view, UILayerType.View, data);
  }

  protected override onAdvance(dt: number): number {
    if (!this.hasBegun) {
      if (MomentMgr.Ins.isPassing) return GOES_ON;
      this.hasBegun = true;
      if (this.isWatched) this.show();
    }
    if (!this.isWatched) return dt;
    if (this.isLoading && this.patience > 0) this.patience -= dt;
    else this.left -= dt;
    return this.isOpen && this.left > 0 ? GOES_ON : dt;
  }
}

/** The warning before a boss. It takes all touches, and only this node closes it. */
export class BattleBossTipNodeParser extends BossNode {
  constructor(seconds: number, name: string, hero = 0) {
    super(seconds, 'BattleBossTipView', [name, hero]);
  }
}

/** Introduces a boss. The screen leaves by itself, by the wall's clock. */
export class BattleBossDescNodeParser extends BossNode {
  constructor(seconds: number, code: number) {
    super(seconds * PATIENCE, 'BattleBossDescView', { code });
  }
}

/** A story. It ends when the player has come to its end. */
export class BattleStoryNodeParser extends ViewNode {
  constructor(storyID: number) {
    super('StoryView', UILayerType.Story, { storyID });
  }

  protected override onBegin(): void {
    this.show();
  }

  protected override onAdvance(dt: number): number {
    return this.isOpen ? GOES_ON : dt;
  }
}
