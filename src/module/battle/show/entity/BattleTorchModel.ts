import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { BattleUpdateFlowFlag } from '#framework/battle/data/BattleClientDef';
import { BattleBaseModel } from '#framework/battle/model/BattleBaseModel';
import { adventure } from '../../adventure';

const FLARE_SCALE = 1.6;
const FLARE_TIME = 0.3;

/** The torch that fights beside the heroes, once the player has lit it. A tap opens its screen. */
export class BattleTorchModel extends BattleBaseModel {
  static settings: readonly string[] = ['flame'];

  flame!: Node;
  private flare: Tween<Node> | undefined;

  override onLoad(): void {
    this.getComponent(GameButton)?.addListener(BtnEventType.OnTouchTap, () => adventure.openTorch(), this);
  }

  override tigger(trigger: string): void {
    if (this.isBackground || trigger !== 'attack' || !this.flame.active) return;
    this.flame.setScale(FLARE_SCALE);
    this.flare ??= tween(this.flame, this.pace).to(FLARE_TIME, { scale: 1 }, { easing: 'OutQuad' });
    this.flare.start();
  }

  protected override onDataChanged(): void {
    const record = this.getData();
    if (!record) return;
    const { pos, visible, enable } = record;
    this.node.setPosition(pos.x, pos.y);
    this.node.active = visible;
    this.flame.active = enable;
    record.updateFlag &= ~BattleUpdateFlowFlag.ALL;
  }
}
