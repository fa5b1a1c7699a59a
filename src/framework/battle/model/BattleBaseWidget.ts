import type { Component } from '#engine/scene/Component';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { BattleData, BattleEntityData, BattleTeamData } from '../data/BattleDataDefine';

/** The battle's HUD, where widgets are registered. */
interface WidgetHost extends Component {
  addBattleWidget(widget: BattleBaseWidget): void;
  removeBattleWidget(widget: BattleBaseWidget): void;
}

/**
 * Base of widgets that show the state of a battle. While enabled, a widget is registered with the HUD of its own
 * battle screen, which calls its methods.
 */
export class BattleBaseWidget extends BaseComponent {
  timeScale = 1;
  isBackground = false;
  private host: WidgetHost | undefined;

  get isEnable(): boolean {
    return this.enabledInHierarchy;
  }

  setTimeScale(scale: number): void {
    this.timeScale = scale;
  }

  onBackgroundStatusChanged(flag: boolean): void {
    this.isBackground = flag;
  }

  onEnter(): void {}
  onExit(): void {}
  onBattleDataChanged(_data: BattleData): void {}
  onTeamInfoChanged(_teams: readonly BattleTeamData[]): void {}
  onEntitiesDataChanged(_entities: readonly BattleEntityData[]): void {}
  onDamaged(
    _sourceId: number,
    _targetId: number,
    _position: { readonly x: number; readonly y: number },
    _skillId: number,
    _value: number,
    _status: number,
    _type: number,
  ): void {}
  onDead(_entityId: number, _flag: number): void {}
  onBattleEnd(): void {}
  /** Called when the ground, with everything on it, has moved by `_x`. */
  onGroundMoved(_x: number): void {}
  reset(): void {}
  clear(): void {}

  override onEnable(): void {
    this.host = this.findHost();
    this.host?.addBattleWidget(this);
    this.onEnter();
  }

  override onDisable(): void {
    this.host?.removeBattleWidget(this);
    this.host = undefined;
    this.onExit();
  }

  /** Searches upwards from the widget, which is in the same screen as the HUD, but not below it. */
  private findHost(): WidgetHost | undefined {
    for (let node = this.node.parent; node; node = node.parent) {
      const [hud] = node.getComponentsInChildren<WidgetHost>('BattleHUD');
      if (hud) return hud;
    }
    return undefined;
  }
}
