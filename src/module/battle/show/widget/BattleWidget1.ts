import type { Label } from '#engine/text/Label';
import type { GameSprite } from '#extension/game/GameSprite';
import { BATTLE_DEFAULT_TIME_SCALE } from '#framework/battle/data/BattleClientDef';
import type { BattleData } from '#framework/battle/data/BattleDataDefine';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { i18n } from '#runtime/i18n';

/** Shows the round and the speed. */
export class BattleWidget1 extends BattleBaseWidget {
  static settings: readonly string[] = ['RuondLabel', 'Sprite_speed'];

  RuondLabel!: Label;
  Sprite_speed!: GameSprite;
  private data: BattleData | undefined;
  private speed = 1;
  private drawnSpeed = -1;

  override onEnter(): void {
    this.drawnSpeed = -1;
    this._update();
  }

  override onBattleDataChanged(data: BattleData): void {
    this.data = data;
    this._update();
  }

  override setTimeScale(scale: number): void {
    this.speed = scale;
    this._update();
  }

  private _update(): void {
    const { data, speed } = this;
    if (!this.isEnable || !data) return;
    const roundLimit = data.maxRound > 0 ? `/${data.maxRound}` : '';
    this.RuondLabel.string = i18n('回合${0}', data.round) + roundLimit;
    if (speed === this.drawnSpeed) return;
    this.drawnSpeed = speed;
    const isSingle = speed / BATTLE_DEFAULT_TIME_SCALE <= 1;
    this.Sprite_speed.source = BattlePathUtils.getUIPath(
      isSingle ? 'common_btn_yibeisu' : 'common_btn_erbeisu',
    );
  }
}
