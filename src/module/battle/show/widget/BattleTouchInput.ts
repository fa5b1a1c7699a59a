import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import { FightSound, MAX_BATTLE_SOUNDS } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { BattleUserCmdType } from '#framework/battle/data/BattleClientDef';
import { BattleUserCmdMgr } from '#framework/battle/effect/BattleUserCmdMgr';
import { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { adventure } from '../../adventure';

/** Fires the torch where the player taps. Its node covers the field and has the same centre. */
export class BattleTouchInput extends BattleBaseWidget {
  override onEnter(): void {
    this.hear(this.node, TouchType.TOUCH_START, this.onTouch);
  }

  private onTouch(touch: EventTouch): void {
    const { x, y } = touch.locationIn(this.node);
    adventure.countTap();
    AudioMgr.Ins.playSound(FightSound.Tap, MAX_BATTLE_SOUNDS);
    BattleUserCmdMgr.Ins.addCmd({ type: BattleUserCmdType.TORCH_ATTACK, args: { pos: { x, y, z: 0 } } });
  }
}
