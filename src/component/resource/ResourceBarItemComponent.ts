import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { NodeUtils } from '#framework/view/NodeUtils';
import { Color } from '#runtime/Color';
import { type ResourceWay, resourceWays } from './resourceWays';

export interface ResourceBarItemData {
  type: number;
  code: number;
  /** Whether a plus leads to more of it. */
  showAdd?: boolean;
  /** A price to show in place of what is owned. */
  num?: number;
  /** False keeps a price from turning red when it can't be paid. */
  showEnough?: boolean;
}

const LACK_COLOR = Color.from('#ff8a80');

/** One entry of a resource bar: what the player owns of a thing, kept up to date. */
export class ResourceBarItemComponent extends BaseComponent {
  static requires = () => GameButton;

  private readonly ui = this.parts({ icon: GameSprite, num: Label, add: Node });
  private entry: ResourceBarItemData | undefined;
  private loader: BaseEntityDataLoader | undefined;
  /** The store whose changes the entry listens to. */
  private source: ResourceWay | undefined;
  private normalColor: Color | undefined;
  private isHeld = false;

  /** Freezes the number while on, so that it doesn't give away what an animation is about to reveal. */
  set hold(isOn: boolean) {
    this.isHeld = isOn;
    if (!isOn) this.updateNum();
  }

  get data(): ResourceBarItemData | undefined {
    return this.entry;
  }
  set data(value: ResourceBarItemData | undefined) {
    this.unfollow();
    this.entry = value;
    this.loader = value && EntityDataLoader.Ins.getDataLoaderByTypeCode(value.type, value.code);
    this.ui.icon.source = this.loader?.icon ?? '';
    if (this.enabledInHierarchy) this.follow();
    this.updateNum();
  }

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.getComponent(GameButton) as GameButton, this.handleTap);
    this.follow();
    this.updateNum();
  }

  override onDisable(): void {
    super.onDisable();
    this.unfollow();
  }

  private get way(): ResourceWay | undefined {
    return this.entry && resourceWays.find(this.entry.type, this.entry.code);
  }

  private follow(): void {
    if (!this.entry || this.source) return;
    this.source = this.way;
    this.source?.addEvent(this, this.updateNum);
  }

  private unfollow(): void {
    this.source?.removeEvent(this, this.updateNum);
    this.source = undefined;
  }

  private updateNum(): void {
    const { entry, loader, way } = this;
    if (!entry || this.isHeld) return;
    const { num, add } = this.ui;
    const owned = loader?.hasNum ?? 0;
    this.normalColor ??= num.node.color;
    const isLacking = entry.num !== undefined && entry.showEnough !== false && owned < entry.num;
    num.string = NumberFormatUtils.formatNumStyle1(entry.num ?? owned);
    num.node.color = isLacking ? LACK_COLOR : this.normalColor;
    add.active = Boolean(entry.showAdd && way?.openWay) && (way?.isOpen?.() ?? true);
  }

  private handleTap(): void {
    const { way, loader } = this;
    if (way?.openWay) way.openWay();
    else loader?.showDetails(EntityActionType.Detial, NodeUtils.placeOf(this.node));
  }
}
