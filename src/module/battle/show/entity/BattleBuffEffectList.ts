import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';
import type { BuffData } from '#framework/battle/data/BattleDataDefine';
import { BattlePace } from '#framework/battle/model/BattlePace';

/** Effect for every shield, whichever skill it comes from. */
const SHIELD = 'shield';

/** Nodes to which effects are attached, by `effectPosition` in the tables. */
const nodeNames = ['hit', 'top', 'hit_back'] as const;

/** Effects on a figure that last as long as its buffs. */
export class BattleBuffEffectList extends BaseComponent {
  /** Effects by model name. Unused ones stay in place, transparent and paused. */
  private readonly effects = new Map<string, GameSpine>();
  private readonly wanted = new Set<string>();
  private readonly pace = new BattlePace();

  updateList(buffs: readonly BuffData[], dermaCode: number, shield = 0): void {
    const { wanted } = this;
    wanted.clear();
    if (shield > 0) this.showEffect(SHIELD, 0);
    for (const { config } of buffs) {
      if (config) this.showEffect(modelFor(config, dermaCode), config.effectPosition);
    }
    for (const [name, effect] of this.effects) if (!wanted.has(name)) hide(effect);
  }

  play(): void {
    this.pace.isPaused = false;
    this.applyPace();
  }

  pause(): void {
    this.pace.isPaused = true;
    this.applyPace();
  }

  setTimeScale(scale: number): void {
    this.pace.speed = scale;
    this.applyPace();
  }

  reset(): void {
    this.wanted.clear();
    for (const effect of this.effects.values()) hide(effect);
  }

  clear(): void {
    this.reset();
    this.pace.isPaused = false;
    this.setTimeScale(1);
  }

  private showEffect(name: string, place: number): void {
    if (!name || this.wanted.has(name)) return;
    this.wanted.add(name);
    const effect = this.effects.get(name) ?? this.make(name, place);
    if (!effect.paused && effect.node.opacity) return;
    effect.node.opacity = 255;
    effect.paused = false;
    effect.timeScale = this.pace.timeScale;
    effect.play(name, true);
  }

  private make(name: string, place: number): GameSpine {
    const node = new Node(name);
    node.opacity = 0;
    (this.node.find(nodeNames[place] ?? nodeNames[0]) ?? this.node).addChild(node);
    const effect = node.addComponent(GameSpine, { source: `battleSkillRes/spine/${name}/${name}` });
    this.effects.set(name, effect);
    return effect;
  }

  private applyPace(): void {
    for (const effect of this.effects.values()) effect.timeScale = this.pace.timeScale;
  }
}

/** The buff's model. `derma` holds other models for some skins, as pairs of skin code and model. */
function modelFor({ modelId, derma }: NonNullable<BuffData['config']>, dermaCode: number): string {
  const skinModel = dermaCode && derma?.find((pair) => Array.isArray(pair) && pair[0] === dermaCode);
  return skinModel ? String((skinModel as unknown[])[1]) : modelId;
}

function hide(effect: GameSpine): void {
  effect.node.opacity = 0;
  effect.paused = true;
}
