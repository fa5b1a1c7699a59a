import { SDKMgr } from '#core/sdk/SDKMgr';
import type { Point } from '#engine/math/geometry';
import { stopTweens, tween } from '#engine/motion/Tween';
import { copyNode } from '#engine/prefab/copyNode';
import type { Node } from '#engine/scene/Node';
import { NodePool } from '#engine/scene/NodePool';
import type { Label } from '#engine/text/Label';
import { FightSound } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { RandomUtils } from '#runtime/RandomUtils';
import { FishingModule } from '../FishingModule';
import { FishingCoinTweener } from './FishingCoinTweener';

const { getRandomInt, getRandomNumber } = RandomUtils;

const HALF_SCREEN_HEIGHT = 640;
/** Place of the coin counter: distance from the upper edge, and the larger one where the host has buttons there. */
const [COUNTER_X, COUNTER_TOP, COUNTER_TOP_BELOW_HOST] = [-260, 170, 225];
/** Seconds until the first coin has reached the counter. */
const BADGE_DELAY = 0.76;

/** Animation of a sale: coins jump out of the fish, bounce and fly to the counter, where a badge shows the amount. */
export class FishItemTweenComponent extends BaseComponent {
  static settings: readonly string[] = ['layer', 'item', 'iconAdd', 'iconAdd_label'];

  layer: Node | undefined;
  /** The node that each coin is copied from. */
  item: Node | undefined;
  /** The badge beside the counter. */
  iconAdd: Node | undefined;
  iconAdd_label: Label | undefined;
  rewardNum = 0;
  private flying: FishingCoinTweener[] = [];
  private readonly pool = new NodePool();
  private goal: Point = { x: COUNTER_X, y: HALF_SCREEN_HEIGHT - COUNTER_TOP };
  private badgeTimer: (() => void) | undefined;

  override onEnable(): void {
    super.onEnable();
    this.flying = [];
    this.goal = {
      x: COUNTER_X,
      y: HALF_SCREEN_HEIGHT - (SDKMgr.Ins.hasHostMenu ? COUNTER_TOP_BELOW_HOST : COUNTER_TOP),
    };
  }

  override onDisable(): void {
    super.onDisable();
    this.clear();
  }

  /** Throws `count` coins from a place in the layer. The badge then shows `rewardNum`. */
  playCoin(iconPath: string, origin: Readonly<Point>, count: number, rewardNum: number): void {
    this.rewardNum = rewardNum;
    for (let i = 0; i < count; i++) this.throwCoin(iconPath, origin);
  }

  /** Sends all coins to the counter, as soon as the first of them lies still. */
  collectCoin(): void {
    const coins = this.flying;
    this.flying = [];
    for (const coin of coins) {
      coin.stopAllActions();
      tween(coin.root)
        .to(
          getRandomNumber(0.4, 0.6),
          { position: this.goal, angle: getRandomInt(-180, 180) },
          { easing: 'InCubic' },
        )
        .call(() => this.pool.put(coin.root))
        .start();
    }
    this.badgeTimer?.();
    this.badgeTimer = this.scheduleOnce(() => this.openAddPanel(), coins.length ? BADGE_DELAY : 0);
  }

  openAddPanel(): void {
    const { iconAdd, iconAdd_label } = this;
    if (!iconAdd || !iconAdd_label) return;
    AudioMgr.Ins.playSound(FightSound.Coin);
    iconAdd_label.string = `+${this.rewardNum}`;
    iconAdd_label.node.active = true;
    this.rewardNum = 0;
    stopTweens(iconAdd);
    iconAdd.scale = 0;
    tween(iconAdd)
      .to(0.2, { scale: 1 }, { easing: 'OutCirc' })
      .delay(1)
      .to(0.2, { scale: 0 }, { easing: 'InCirc' })
      .call(() => {
        iconAdd_label.node.active = false;
        FishingModule.Ins.delayHandleReward();
      })
      .start();
  }

  resetAddCoinPanel(): void {
    this.rewardNum = 0;
    this.badgeTimer?.();
    if (this.iconAdd) {
      stopTweens(this.iconAdd);
      this.iconAdd.scale = 0;
    }
    if (this.iconAdd_label) this.iconAdd_label.node.active = false;
  }

  /** Removes all coins. */
  clear(): void {
    this.badgeTimer?.();
    for (const coin of this.flying) coin.stopAllActions();
    this.flying = [];
    for (const coin of [...(this.layer?.children ?? [])]) if (coin !== this.item) coin.destroy();
    this.pool.clear();
  }

  private throwCoin(iconPath: string, { x, y }: Readonly<Point>): void {
    const { layer, item } = this;
    if (!layer || !item) return;
    const node = this.pool.get() ?? copyNode(item);
    layer.addChild(node);
    node.active = true;
    node.scale = 0.4;
    node.angle = 0;
    const picture = node.getComponent(GameSprite);
    if (picture) picture.source = iconPath;
    node.setPosition(x + getRandomNumber(-100, 100), y + getRandomNumber(-10, 10));
    const coin = new FishingCoinTweener(
      node,
      50 * getRandomInt(1, 5),
      -50 * getRandomInt(2, 3),
      getRandomNumber(0.4, 0.5),
    );
    this.flying.push(coin);
    tween(coin)
      .to(getRandomNumber(0.5, 0.9), { t: 1 }, { easing: 'OutBounce' })
      .delay(getRandomNumber(0, 0.5))
      .call(() => this.collectCoin())
      .start();
  }
}
