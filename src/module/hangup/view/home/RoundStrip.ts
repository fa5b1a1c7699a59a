import { HangUpLO } from '#config/table/hangUp';
import { stopTweens, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { HangUpModule } from '../../HangUpModule';
import { HangupPathUtils } from '../../HangupPathUtils';

/** Pictures of the kinds of rounds: ordinary ones, the boss, the crystal's tower, the crystal. */
export const HangupRoundTypeIcon: Readonly<Record<number, string>> = {
  1: 'common_icon_xiaoguai',
  2: 'common_icon_boss',
  3: 'common_icon_fangyuta',
  4: 'common_icon_shuijing',
};
const PAST = 'common_icon_youling';
const SLIDE_TIME = 0.3;

/** From where a sign leaves on the left to where the next one waits on the right. The present round stands at 1. */
const slots = [
  { x: -250, y: 10, scale: 0.3, opacity: 0 },
  { x: -143, y: 10, scale: 0.7, opacity: 255 },
  { x: 0, y: 16, scale: 1, opacity: 255 },
  { x: 143, y: 10, scale: 0.7, opacity: 255 },
  { x: 250, y: 10, scale: 0.3, opacity: 0 },
];
const PRESENT = 1;
const slotAt = (place: number) => slots[place + 1];
const goldAt = (place: number) => (place === PRESENT ? 255 : 0);

/** 0 beyond the last section. */
export const roundsOf = (section: number): number => HangUpLO.get(section)?.round?.length ?? 0;

interface Sign {
  readonly node: Node;
  readonly icon: GameSprite | undefined;
  /** The gold ground of the present round. */
  readonly gold: Node | undefined;
}

/** The rounds before and behind the present one. Four signs take turns: the one that leaves comes back at the other end. */
export class RoundStrip {
  private readonly signs: readonly Sign[];
  /** How many rounds the strip has moved on. */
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

  /** The next round is drawn where it stands, without a slide. */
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
        .to(SLIDE_TIME, { opacity: goldAt(to) })
        .start();
  }

  private bringBack(): void {
    const last = this.signs.length - 1;
    const sign = this.signAt(last);
    put(sign, last);
    this.draw(sign, last - 1);
  }

  /** The round so many ahead of the present one. */
  private draw({ node, icon }: Sign, ahead: number): void {
    const name = ahead < 0 ? PAST : HangupRoundTypeIcon[this.kindOf(ahead)];
    if (icon) icon.source = name ? HangupPathUtils.getUIPath(name) : '';
    // Beyond the last section nothing waits.
    node.active = name !== undefined;
  }

  /** 0 where the adventure ends. */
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
  if (gold) gold.opacity = goldAt(place);
}
