import type { Node } from '#engine/scene/Node';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { BATTLE_MAX_SPEED_RATE } from '#framework/battle/data/BattleClientDef';
import { RefClass } from '#runtime/ClassUtils';
import { Hearing } from '#runtime/Hearing';
import type { BattleMain } from '../BattleMain';
import { BattleModule } from '../BattleModule';

/**
 * A battle's prefab and the buttons on it, each of them optional (`btn_speed`, `btn_skip`, `btn_exit`,
 * `btn_formation`). A mode can name a subclass of its own in its `frameClass`.
 */
@RefClass
export class BattleFrame {
  speed = 1;
  protected root: Node | undefined;
  protected main: BattleMain | undefined;
  protected readonly hearing = new Hearing(this);

  get battle_main(): BattleMain | undefined {
    return this.main;
  }

  /** Called once the battle's nodes have been made. */
  init(root: Node): void {
    this.root = root;
    this.main = root.getComponentsInChildren<BattleMain>('BattleMain')[0];
    // The chosen speed holds for every battle with a speed button.
    if (root.find('btn_speed')) this.speed = BattleModule.Ins.speed;
    this.onTap('btn_speed', () => {
      BattleModule.Ins.speed = (this.speed % BATTLE_MAX_SPEED_RATE) + 1;
      this.setTimeScale(BattleModule.Ins.speed);
    });
    this.onTap('btn_skip', () => this.skip());
    this.onTap('btn_exit', () => this.main?.onExit());
    this.onTap('btn_formation', () => {
      const { battleType } = this.main?.battleStatus ?? {};
      BattleModule.Ins.getConfig(battleType ?? 0)?.openTeam?.();
    });
  }

  setBattleUUID(uuid: string): void {
    this.main?.setBattleUUID(uuid);
    this.main?.setTimeScale(this.speed);
  }

  isBattleEnd(): boolean {
    return this.main?.isBattleEnd() ?? false;
  }

  focusUpdate(flag: boolean): void {
    this.main?.focusUpdate(flag);
  }

  setTimeScale(speed: number): void {
    this.speed = Math.min(speed, BATTLE_MAX_SPEED_RATE);
    this.main?.setTimeScale(this.speed);
  }

  skip(): void {
    this.main?.skip();
  }

  pause(): void {
    this.main?.pause();
  }

  reset(): void {
    this.main?.reset();
  }

  clear(): void {
    this.main?.clear();
  }

  destroy(): void {
    this.hearing.end();
    this.main = undefined;
    this.root = undefined;
  }

  protected onTap(name: string, handler: () => void): void {
    const button = this.root?.find(name)?.getComponent(GameButton);
    if (button) this.hearing.hear(button, BtnEventType.OnTouchTap, handler);
  }
}
