import { SDKMgr } from '#core/sdk/SDKMgr';
import { engine } from '#engine/Engine';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { FightSound } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSprite } from '#extension/game/GameSprite';
import { BattleEnterSceneType } from '#framework/battle/data/BattleClientDef';
import type { BattleData, BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleSide } from '#proxy/proto/BattleProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { RandomUtils } from '#runtime/RandomUtils';
import { TimeMgr } from '#runtime/TimeMgr';
import { adventure } from '../../adventure';
import { BattleModule } from '../../BattleModule';
import { BattleUtils } from '../../utils/BattleUtils';
import { BattleCoinTweener } from './BattleCoinTweener';

const COIN_SCALE = 1.5;
const COLLECTED_SCALE = 1.8;
const CRYSTAL_SCALE = 0.6;
const COIN_SIZE = 24;
const CRYSTAL_SIZE = 100;
/** Distance from the middle of the screen, the origin of other layers, down to that of the field. */
const FIELD_OFFSET = 115;
/** Added to the y of the coins' counter, which is given for the whole screen, to get it in the field's coordinates. */
const COUNTER_OFFSET = 40;
const COLLECT_DELAY = 0.5;
/** Seconds until the last coin has reached the counter. */
const COUNT_DELAY = 0.76;

/** Minimum and maximum number of coins that a defender drops, by its `skinType`. */
const coins: Readonly<Record<number, readonly [least: number, most: number]>> = {
  0: [2, 4],
  1: [12, 20],
  2: [15, 20],
  3: [2, 4],
  4: [15, 25],
};
const CRYSTAL = 2;

const { getRandomInt, getRandomNumber } = RandomUtils;

/** The adventure's coins: defenders drop them when they die, and they fly to their counter at the end of the battle. */
export class BattleRewardAnimationWidget extends BattleBaseWidget {
  static settings: readonly string[] = ['layer'];

  /** The ground on which the coins lie. */
  layer!: Node;
  private lying: BattleCoinTweener[] = [];
  /** Items that fly to their counter, and hidden nodes for later use. */
  private flying: Node[] = [];
  private readonly unused: Node[] = [];
  private readonly defenders = new Map<number, BattleEntityData>();
  private uuid = '';
  private timer = 0;
  protected goal = { x: 0, y: 0 };

  override onEnter(): void {
    this.lying = [];
    this.flying = [];
    // The counter makes room for a notch.
    const { canvasSize, safeArea } = engine.screen;
    const top = safeArea.y + safeArea.height - canvasSize.height / 2 + COUNTER_OFFSET;
    this.goal = SDKMgr.Ins.hasHostMenu ? { x: 60, y: top - 75 } : { x: 90, y: top - 20 };
  }

  override onExit(): void {
    this.clear();
  }

  override onBattleDataChanged({ uuid }: BattleData): void {
    if (uuid === this.uuid) return;
    this.uuid = uuid;
    const params = BattleModule.Ins.getCustomParamsByBattleUUID(uuid);
    const isTower = params?.enterType === BattleEnterSceneType.LeftMove_RightStand;
    // Collects the last battle's coins at once, while their counter is still open.
    if (isTower && this.lying.length) this.collectCoin(0);
  }

  override onEntitiesDataChanged(entities: readonly BattleEntityData[]): void {
    this.defenders.clear();
    for (const entity of entities) {
      if (entity.camp === BattleSide.EBattleSideDefence) {
        this.defenders.set(entity.entityId, entity);
      }
    }
  }

  override onDead(entityId: number): void {
    const defender = this.defenders.get(entityId);
    if (this.isBackground || !defender) return;
    this.defenders.delete(entityId);
    if (defender.skinType === CRYSTAL) this.playCrystal(defender);
    const range = coins[defender.skinType];
    if (range) this.playCoin(defender.initPos, getRandomInt(...range));
  }

  override onBattleEnd(): void {
    this.collectCoin(COLLECT_DELAY);
  }

  override onGroundMoved(x: number): void {
    for (const coin of this.lying) coin.moveBy(x);
  }

  override clear(): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
    for (const node of [...this.lying.map((coin) => coin.node), ...this.flying, ...this.unused])
      node.destroy();
    this.lying = [];
    this.flying = [];
    this.unused.length = 0;
    stopTweens(this.node);
  }

  private collectCoin(delay: number): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
    if (!delay) this.playCoin2();
    else this.timer = TimeMgr.callLater(delay / this.timeScale, this.playCoin2, this);
  }

  private playCoin(at: Readonly<{ x: number; y: number }>, count: number): void {
    for (let i = 0; i < count; i++) {
      const node = this.getObj(this.layer, BattlePathUtils.getUIPath('common_img_diaoluo'), COIN_SIZE);
      node.setPosition(at.x, at.y);
      node.angle = 0;
      node.setScale(COIN_SCALE);
      node.opacity = 255;
      const coin = new BattleCoinTweener(node, getRandomInt(50, 170), getRandomNumber(0.9, 1.3));
      this.lying.push(coin);
      tween(coin, this).to(getRandomNumber(0.5, 0.9), { t: 1 }, { easing: 'OutBounce' }).start();
    }
  }

  protected onLanded(): void {
    adventure.landCoins();
  }

  protected onNoneLying(): void {
    adventure.closeCounter();
  }

  /** Lets the coins on the ground fly to the counter. Calls `onLanded` when the last one has arrived. */
  private playCoin2(): void {
    this.timer = 0;
    const { lying, goal } = this;
    this.lying = [];
    if (!lying.length) {
      this.onNoneLying();
      return;
    }
    if (!this.isBackground) AudioMgr.Ins.playSound(FightSound.Coin);
    for (const coin of lying) {
      stopTweens(coin);
      const { node } = coin;
      this.flying.push(node);
      tween(node, this)
        .to(
          getRandomNumber(0.4, 0.6),
          { x: goal.x, y: goal.y, angle: getRandomInt(-180, 180), scale: COLLECTED_SCALE },
          { easing: 'InCubic' },
        )
        .call(() => this.putObj(node))
        .start();
    }
    tween(this.node, this)
      .delay(COUNT_DELAY)
      .call(() => this.onLanded())
      .start();
  }

  /** Lets a crystal's item fly to the corner of the screen, above all other nodes there. */
  private playCrystal({ code, initPos }: BattleEntityData): void {
    const item = BattleUtils.getAvatarCfg(code)?.subtype ?? 0;
    const menu = UIMgr.Ins.getLayer(UILayerType.Menu);
    if (!item || !menu) return;
    const icon = EntityDataLoader.Ins.iconOf({ type: EntityType.EEntityTypeItem, code: item });
    const node = this.getObj(menu, icon, CRYSTAL_SIZE);
    const start = { x: initPos.x, y: initPos.y + 80 - FIELD_OFFSET };
    node.setPosition(start.x, start.y);
    node.setScale(CRYSTAL_SCALE);
    node.opacity = 0;
    this.flying.push(node);
    const end = { x: 70, y: 70 - UIMgr.Ins.canvasSize.y / 2 };
    tween(node, this)
      .delay(COLLECT_DELAY)
      .set({ opacity: 255 })
      .bezierTo(1, start, { x: start.x - 100, y: start.y + 200 }, end)
      .call(() => this.putObj(node))
      .start();
  }

  /** Returns an unused node of the layer, or a new one. */
  private getObj(layer: Node, source: string, size: number): Node {
    const found = this.unused.findIndex((node) => node.parent === layer);
    const node = found >= 0 ? this.unused.splice(found, 1)[0] : new Node('drop');
    if (found < 0) {
      layer.addChild(node);
      node.addComponent(GameSprite);
    }
    node.setSize(size, size);
    node.getComponent(GameSprite)!.source = source;
    return node;
  }

  /** Hides a node for its next use. */
  private putObj(node: Node): void {
    node.opacity = 0;
    node.setScale(0);
    const place = this.flying.indexOf(node);
    if (place >= 0) this.flying.splice(place, 1);
    this.unused.push(node);
  }
}
