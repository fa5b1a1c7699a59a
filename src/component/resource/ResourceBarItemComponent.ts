import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import type { GameSprite } from '#extension/game/GameSprite';
import { Color } from '#framework/runtime/Color';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { WalletModule } from '#framework/service/WalletModule';
import { BagModule } from '#module/bag/BagModule';
import { RESOURCE_BAR_WAY_CONFIG, type ResourceWay } from '#module/common/ResourceBarConfig';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';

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

const LACK = Color.from('#ff8a80');

/** One entry of a resource bar: what the player owns of a thing, kept up to date. */
export class ResourceBarItemComponent extends BaseComponent {
  static settings: readonly string[] = ['icon', 'num', 'add'];
  static requires = () => GameButton;

  icon: GameSprite | undefined;
  num: Label | undefined;
  add: Node | undefined;
  private entry: ResourceBarItemData | undefined;
  private loader: BaseEntityDataLoader | undefined;
  /** What it hears changes from. */
  private source: ResourceWay | undefined;
  private normalColor: Color | undefined;

  get data(): ResourceBarItemData | undefined {
    return this.entry;
  }
  set data(value: ResourceBarItemData | undefined) {
    this.unfollow();
    this.entry = value;
    this.loader = value && EntityDataLoader.Ins.getDataLoaderByTypeCode(value.type, value.code);
    if (this.icon) this.icon.source = this.loader?.icon ?? '';
    if (this.enabledInHierarchy) this.follow();
    this.updateNum();
  }

  override onEnable(): void {
    super.onEnable();
    this.getComponent(GameButton)?.addListener(BtnEventType.OnTouchTap, this.onTap, this);
    this.follow();
    this.updateNum();
  }

  override onDisable(): void {
    super.onDisable();
    this.getComponent(GameButton)?.removeListener(BtnEventType.OnTouchTap, this.onTap, this);
    this.unfollow();
  }

  private get way(): ResourceWay | undefined {
    return this.entry && RESOURCE_BAR_WAY_CONFIG[this.entry.type]?.[this.entry.code];
  }

  private follow(): void {
    if (!this.entry || this.source) return;
    this.source = this.way ?? plainSource(this.entry);
    this.source?.addEvent(this, this.updateNum);
  }

  private unfollow(): void {
    this.source?.removeEvent(this, this.updateNum);
    this.source = undefined;
  }

  private updateNum(): void {
    const { entry, loader, num, way } = this;
    if (!entry) return;
    const owned = loader?.hasNum ?? 0;
    if (num) {
      this.normalColor ??= num.node.color;
      const isLacking = entry.num !== undefined && entry.showEnough !== false && owned < entry.num;
      num.string = NumberFormatUtils.formatNumStyle1(entry.num ?? owned);
      num.node.color = isLacking ? LACK : this.normalColor;
    }
    if (this.add) {
      this.add.active = Boolean(entry.showAdd && way?.openWay) && (way?.isOpen?.() ?? true);
    }
  }

  private onTap(): void {
    this.way?.openWay?.();
  }
}

/** For what has no way to more of it: its store still tells of changes. */
function plainSource({ type, code }: ResourceBarItemData): ResourceWay | undefined {
  if (type === EEntityType_Common_Enum.EEntityTypeMoney) {
    return {
      addEvent: (owner, handler) => WalletModule.Ins.addListener(code, handler, owner),
      removeEvent: (owner, handler) => WalletModule.Ins.removeListener(code, handler, owner),
    };
  }
  if (type !== EEntityType_Common_Enum.EEntityTypeItem) return undefined;
  return {
    addEvent: (owner, handler) => BagModule.Ins.addItemListen(code, handler, owner),
    removeEvent: (owner, handler) => BagModule.Ins.removeItemListen(code, handler, owner),
  };
}
