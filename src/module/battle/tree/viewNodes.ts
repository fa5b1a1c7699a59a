import { GOES_ON } from '#framework/battle/tree/BaseNode';
import { MomentMgr } from '#framework/view/MomentMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { BattleNode } from './BattleNode';

/** Factor on the seconds that a screen may take if it closes by itself in real time, for the highest battle speed. */
const REAL_TIME_FACTOR = 3;
const LOAD_TIME = 3;

/** Shows a screen during the battle. */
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

  /** Whether the player watches the battle, with no other screen above it or about to open. */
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

/** Shows a boss's screen if the player watches the battle, once no celebration is on the screen any more. */
abstract class BossNode extends ViewNode {
  private hasBegun = false;
  /** Seconds for which the screen may load before `timeLeft` counts down. */
  private loadTimeLeft = LOAD_TIME;

  constructor(
    /** Maximum seconds for which the screen is shown. */
    private timeLeft: number,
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
    if (this.isLoading && this.loadTimeLeft > 0) this.loadTimeLeft -= dt;
    else this.timeLeft -= dt;
    return this.isOpen && this.timeLeft > 0 ? GOES_ON : dt;
  }
}

/** The warning before a boss. It blocks all touches until this node closes it. */
export class BattleBossTipNodeParser extends BossNode {
  constructor(seconds: number, name: string, hero = 0) {
    super(seconds, 'BattleBossTipView', [name, hero]);
  }
}

/** Introduces a boss. The screen closes by itself, in real time. */
export class BattleBossDescNodeParser extends BossNode {
  constructor(seconds: number, code: number) {
    super(seconds * REAL_TIME_FACTOR, 'BattleBossDescView', { code });
  }
}

/** Tells a story. The battle continues when the player has finished it. */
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
