import { HangUpLO } from '#config/table/hangUp';
import { stopTweens, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { roundsOf } from '#rules/growth/adventure';
import { HangUpModule } from '../../HangUpModule';
import { HangupPathUtils } from '../../HangupPathUtils';

/** Icons by `RoundType`. */
export const HangupRoundTypeIcon: Readonly<Record<number, string>> = {
  1: 'common_icon_xiaoguai',
  2: 'common_icon_boss',
  3: 'common_icon_fangyuta',
  4: 'common_icon_shuijing',
};
const PAST_ICON = 'common_icon_youling';
const SLIDE_TIME = 0.3;

/** Positions of the signs from left to right. Signs enter and leave at the outer ones, where they are invisible. */
const slots = [
  { x: -250, y: 10, scale: 0.3, opacity: 0 },
  { x: -143, y: 10, scale: 0.7, opacity: 255 },
  { x: 0, y: 16, scale: 1, opacity: 255 },
  { x: 143, y: 10, scale: 0.7, opacity: 255 },
  { x: 250, y: 10, scale: 0.3, opacity: 0 },
];
/** Place of the current round. Place 0 is the first visible one. */
const CURRENT_PLACE = 1;
const slotAt = (place: number) => slots[place + 1];
const goldOpacityAt = (place: number) => (place === CURRENT_PLACE ? 255 : 0);

interface Sign {
  readonly node: Node;
  readonly icon: GameSprite | undefined;
  /** Gold ground of the current round. */
  readonly gold: Node | undefined;
}

/** Shows signs for the current round and its neighbours. The sign that leaves on the left comes back on the right. */
export class RoundStrip {
  private readonly signs: readonly Sign[];
  /** Number of rounds by which the strip has moved. */
  private turns = 0;
  private section = 0;
  private round = 0;

  constructor(node: Node) {
    this.signs = node.children.map((sign) => ({
      node: sign,
      icon: sign.find('icon')?.getComponent(GameSprite),
      gold: sign.find('present'),
    }));
  }

  /** Shows the next round without a slide. */
  reset(): void {
    this.section = 0;
    this.stop();
  }

  stop(): void {
    for (const { node, gold } of this.signs) {
      stopTweens(node);
      if (gold) stopTweens(gold);
    }
  }

  show(section: number, round: number): void {
    if (section === this.section && round === this.round) return;
    const isFirst = this.section === 0;
    this.section = section;
    this.round = round;
    this.stop();
    if (isFirst) this.turns = 0;
    for (let place = 0; place < this.signs.length; place++) {
      const sign = this.signAt(place);
      this.draw(sign, place - (isFirst ? 1 : 2));
      put(sign, place);
      if (!isFirst) this.slide(sign, place);
    }
    if (!isFirst) this.turns++;
  }

  private signAt(place: number): Sign {
    return this.signs[(this.turns + place) % this.signs.length];
  }

  private slide({ node, gold }: Sign, from: number): void {
    const to = from - 1;
    const motion = tween(node).to(SLIDE_TIME, slotAt(to), { easing: 'OutSine' });
    if (from === this.signs.length - 1) motion.call(() => this.bringBack());
    motion.start();
    if (gold)
      tween(gold)
        .to(SLIDE_TIME, { opacity: goldOpacityAt(to) })
        .start();
  }

  private bringBack(): void {
    const last = this.signs.length - 1;
    const sign = this.signAt(last);
    put(sign, last);
    this.draw(sign, last - 1);
  }

  /** Draws the round at a distance from the current one; negative for earlier rounds. */
  private draw({ node, icon }: Sign, ahead: number): void {
    const name = ahead < 0 ? PAST_ICON : HangupRoundTypeIcon[this.kindOf(ahead)];
    if (icon) icon.source = name ? HangupPathUtils.getUIPath(name) : '';
    // There are no rounds after the last section.
    node.active = name !== undefined;
  }

  /** `RoundType` at a distance from the current round; 0 after the last section. */
  private kindOf(ahead: number): number {
    const { section } = this;
    const round = this.round + ahead;
    const rounds = roundsOf(section);
    if (round <= rounds) return HangUpModule.Ins.getRoundType(section, round);
    return HangUpLO.get(section + 1) ? HangUpModule.Ins.getRoundType(section + 1, round - rounds) : 0;
  }
}

function put({ node, gold }: Sign, place: number): void {
  const { x, y, scale, opacity } = slotAt(place);
  node.setPosition(x, y);
  node.setScale(scale);
  node.opacity = opacity;
  if (gold) gold.opacity = goldOpacityAt(place);
}
