import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { BattleDamageJump } from './BattleDamageJump';
import { type Jumper, JumpPool, unusedJumper } from './JumpPool';

/** Words start above the bars, `DELAY` seconds after the hit that adds the buff. */
const ABOVE_FEET = 150;
const DELAY = 0.2;
const WIDTH = 120;
const HEIGHT = 34;
const MAX_SPEED = 1.5;

interface JumpingWord extends Jumper {
  readonly sprite: GameSprite;
}

/** Names of buffs that jump up from the figures that get them. */
export class BattleMsgJump extends BattleBaseWidget {
  private readonly words = new JumpPool<JumpingWord>(() => this.makeWord());

  override onEnter(): void {
    const [damage] = this.node.parent?.getComponentsInChildren(BattleDamageJump) ?? [];
    if (damage) this.words.shareRoomWith(damage.numbers);
  }

  addMsg(name: string, { x, y }: { readonly x: number; readonly y: number }, _type: number): void {
    const source = BattlePathUtils.getMsgIcon(name);
    // Prefers a node that shows this word already, as it needs no new picture.
    const word = this.words.take((unused) => unused.sprite.source === source);
    word.sprite.source = source;
    this.words.start(word, Math.round(x) * 10_000 + Math.round(y), x, y + ABOVE_FEET, DELAY);
  }

  override update(dt: number): void {
    if (this.words.active.length) this.words.update(dt * Math.min(this.timeScale, MAX_SPEED));
  }

  override clear(): void {
    this.words.clear();
  }

  private makeWord(): JumpingWord {
    const node = new Node('word');
    this.node.addChild(node);
    const sprite = node.addComponent(GameSprite);
    return { node, sprite, ...unusedJumper, width: WIDTH, height: HEIGHT };
  }
}
