import { Widget } from '#engine/layout/Widget';
import type { Tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import type { GameSprite } from '#extension/game/GameSprite';
import { BATTLE_DEFAULT_TIME_SCALE } from '#framework/battle/data/BattleClientDef';
import type { BattleData, BattleTeamData } from '#framework/battle/data/BattleDataDefine';
import { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { setHpLineAnimation } from '#framework/battle/model/setHpLineAnimation';
import { BattleSide } from '#proxy/proto/BattleProto';
import { i18n } from '#runtime/i18n';

const TOP_MARGIN = 205;
/** From this number of rounds on, the battle counts as endless and shows no rounds. */
const ENDLESS_ROUNDS = 100;

/** Life bar for all defenders together, with the name and the icon of their boss. */
export class BattleSumHPLine extends BattleBaseWidget {
  static settings: readonly string[] = [
    'boos_name',
    'icon',
    'hpline',
    'hpline2',
    'lb_leftRound',
    'lb_hp',
    'lb_rate',
    'hpWidth',
  ];

  boos_name!: Label;
  icon!: GameSprite;
  hpline!: Node;
  /** Shows for a moment the life that has just been lost. */
  hpline2!: Node;
  lb_leftRound!: Label;
  lb_hp!: Label;
  /** Its parent is visible while the battle runs faster than normal. */
  lb_rate!: Label;
  hpWidth = 370;
  private readonly shown = { name: '', icon: '', hp: 0, maxHp: 0, round: 0, rate: 0, maxRound: 0 };
  private drawnIcon = 'empty';
  private hpTween: Tween | undefined;

  override onEnter(): void {
    this.lb_hp.node.active = false;
    this._updateTitle();
    this._updateHp();
    const widget = this.getComponent(Widget);
    if (widget) widget.top = TOP_MARGIN;
  }

  override onBattleDataChanged({ bossIcon, boosName, round, maxRound }: BattleData): void {
    Object.assign(this.shown, { icon: bossIcon, name: boosName, round, maxRound });
    this._updateTitle();
  }

  override onTeamInfoChanged(teams: readonly BattleTeamData[]): void {
    const defence = teams.find(({ camp }) => camp === BattleSide.EBattleSideDefence);
    if (!defence) return;
    this.shown.hp = defence.sumHp;
    this.shown.maxHp = defence.sumMaxHp;
    this._updateHp();
  }

  override setTimeScale(scale: number): void {
    super.setTimeScale(scale);
    this.shown.rate = scale;
  }

  override reset(): void {
    this.hpTween?.stop();
    this.hpTween = undefined;
    this.hpline.width = this.hpWidth;
    this.hpline2.width = this.hpWidth;
  }

  override clear(): void {
    this.reset();
  }

  private _updateTitle(): void {
    const { icon, name, rate, round, maxRound } = this.shown;
    if (!this.isEnable) return;
    if (icon !== this.drawnIcon) {
      this.drawnIcon = icon;
      this.boos_name.string = name;
      this.icon.source = icon;
    }
    const times = Math.floor((10 * rate) / BATTLE_DEFAULT_TIME_SCALE + 0.5) / 10;
    if (this.lb_rate.node.parent) this.lb_rate.node.parent.active = times > 1;
    this.lb_rate.string = i18n('${0}倍速', times);
    this.lb_leftRound.string =
      maxRound && maxRound < ENDLESS_ROUNDS ? i18n('回合 ${0}/${1}', round, maxRound) : '';
  }

  private _updateHp(): void {
    const { hp, maxHp } = this.shown;
    if (!this.isEnable) return;
    if (maxHp <= 0) this.reset();
    else {
      const width = (hp / maxHp) * this.hpWidth;
      if (width === this.hpline.width) return;
      this.hpTween = setHpLineAnimation(this.hpline, this.hpline2, width, this.hpTween);
    }
  }
}
