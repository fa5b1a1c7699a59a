import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { BattleEntityData, BattleTeamData } from '#framework/battle/data/BattleDataDefine';
import { Attr, BattleSide, BuffKind } from '#proxy/proto/BattleProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { DamageWidget } from './DamageWidget';

/** Opacity and scale that the glow behind the boss gains with each doubling of the boss's attack. */
const [GLOW_OPACITY, GLOW_GROWTH] = [36, 0.14];
const GLOW_Y = 110;

/** The boss's face, and its rage: the attack as a multiple of that at the battle's beginning. */
export class BattleTrialBossInfo extends DamageWidget {
  static settings: readonly string[] = ['glow'];

  /** Node behind the figures. */
  glow: Node | undefined;
  private readonly ui = this.parts({ bossHead: GameSprite, rage: Label });
  private boss: BattleEntityData | undefined;
  private attack = 1;

  override onEntitiesDataChanged(entities: readonly BattleEntityData[]): void {
    this.boss = entities.find(({ camp }) => camp === BattleSide.EBattleSideDefence);
    this.attack = readJson<Record<number, number>>(this.boss?.attr)[Attr.Atk] || 1;
  }

  protected override begin(): void {
    this.showRage(1);
  }

  protected override showDamage(_damage: number, { avatar }: BattleTeamData): void {
    this.ui.bossHead.source = avatar;
    const { boss } = this;
    if (!boss) return;
    const gained = boss.buffs.reduce(
      (sum, { type, value }) => sum + (type === BuffKind.AttackAdd ? value : 0),
      0,
    );
    this.showRage(boss.isDead ? 1 : 1 + gained / this.attack);
    this.glow?.setPosition(boss.initPos.x, boss.initPos.y + GLOW_Y);
  }

  private showRage(times: number): void {
    const doublings = Math.log2(times);
    const tag = this.ui.rage.node.parent;
    if (tag) tag.active = times >= 2;
    this.ui.rage.string = i18n('怒气 x${0}', Math.round(times));
    if (!this.glow) return;
    this.glow.opacity = Math.min(255, GLOW_OPACITY * doublings);
    this.glow.setScale(1 + GLOW_GROWTH * doublings);
  }
}
