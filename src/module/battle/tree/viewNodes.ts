import { GOES_ON } from '#framework/battle/tree/BaseNode';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { BattleNode } from './BattleNode';

/** So much longer than told may a screen take that leaves by itself, at the highest speed. */
const PATIENCE = 3;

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

  /** Whoever reads another screen over the battle is not disturbed. */
  protected get isWatched(): boolean {
    const { isBackground, node } = this.blackboard;
    const top = UIMgr.Ins.getTopView(UILayerType.View);
    return !isBackground && (!top || top.root.isAncestorOf(node));
  }

  protected show(): void {
    this.isShown = findViewRef(this.view) !== undefined;
    if (this.isShown) UIMgr.Ins.open(this.view, this.layer, this.data);
  }

  protected override onEnd(): void {
    if (this.isOpen) UIMgr.Ins.close(this.view, false);
  }
}

/** The warning before a boss, for those who look at the battle. It takes all touches, and only this node closes it. */
export class BattleBossTipNodeParser extends ViewNode {
  constructor(
    private left: number,
    name: string,
  ) {
    super('BattleBossTipView', UILayerType.View, [name]);
  }

  protected override onBegin(): void {
    if (this.isWatched) this.show();
  }

  protected override onAdvance(dt: number): number {
    this.left -= dt;
    return this.isOpen && this.left > 0 ? GOES_ON : dt;
  }
}

/** Introduces a boss, for those who look at the battle. The screen leaves by itself, by the wall's clock. */
export class BattleBossDescNodeParser extends ViewNode {
  private left: number;

  constructor(seconds: number, code: number) {
    super('BattleBossDescView', UILayerType.View, { code });
    this.left = seconds * PATIENCE;
  }

  protected override onBegin(): void {
    if (this.isWatched) this.show();
  }

  protected override onAdvance(dt: number): number {
    this.left -= dt;
    return this.isOpen && this.left > 0 ? GOES_ON : dt;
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
