import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine } from '#extension/game/GameSpine';
import type { BuffData } from '#framework/battle/data/BattleDataDefine';

/** The light that a shield throws around its bearer, whatever it comes from. */
const SHIELD = 'shield';

/** Where an effect stays on the body, as the tables number it. */
const places = ['hit', 'top', 'hit_back'] as const;

/** What lasts on a body for as long as a buff does. */
export class BattleBuffEffectList extends BaseComponent {
  /** By the names of their models. Those that rest stay where they are, transparent. */
  private readonly lights = new Map<string, GameSpine>();
  private readonly wanted = new Set<string>();
  private speed = 1;
  private isHalted = false;

  updateList(buffs: readonly BuffData[], dermaCode: number, shield = 0): void {
    const { wanted } = this;
    wanted.clear();
    if (shield > 0) this.light(SHIELD, 0);
    for (const { config } of buffs) {
      if (config) this.light(modelFor(config, dermaCode), config.effectPosition);
    }
    for (const [name, light] of this.lights) if (!wanted.has(name)) rest(light);
  }

  play(): void {
    this.isHalted = false;
    this.applyPace();
  }

  pause(): void {
    this.isHalted = true;
    this.applyPace();
  }

  setTimeScale(scale: number): void {
    this.speed = scale;
    this.applyPace();
  }

  reset(): void {
    this.wanted.clear();
    for (const light of this.lights.values()) rest(light);
  }

  clear(): void {
    this.reset();
    this.isHalted = false;
    this.setTimeScale(1);
  }

  private light(name: string, place: number): void {
    if (!name || this.wanted.has(name)) return;
    this.wanted.add(name);
    const light = this.lights.get(name) ?? this.make(name, place);
    if (!light.paused && light.node.opacity) return;
    light.node.opacity = 255;
    light.paused = false;
    light.timeScale = this.isHalted ? 0 : this.speed;
    light.play(name, true);
  }

  private make(name: string, place: number): GameSpine {
    const node = new Node(name);
    node.opacity = 0;
    (this.node.find(places[place] ?? places[0]) ?? this.node).addChild(node);
    const light = node.addComponent(GameSpine, { source: `battleSkillRes/spine/${name}/${name}` });
    this.lights.set(name, light);
    return light;
  }

  private applyPace(): void {
    for (const light of this.lights.values()) light.timeScale = this.isHalted ? 0 : this.speed;
  }
}

/** A skin may have a look of its own: pairs of its code and the model's name. */
function modelFor({ modelId, derma }: NonNullable<BuffData['config']>, dermaCode: number): string {
  const own = dermaCode && derma?.find((pair) => Array.isArray(pair) && pair[0] === dermaCode);
  return own ? String((own as unknown[])[1]) : modelId;
}

function rest(light: GameSpine): void {
  light.node.opacity = 0;
  light.paused = true;
}
