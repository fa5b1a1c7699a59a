import { GeneralConfig } from '#core/constant/GeneralConfig';
import { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Point } from '#engine/math/geometry';
import { stopTweens, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EaseType } from '#runtime/EaseType';
import { single } from '#runtime/single';
import { attrText } from '../attr/AttrValue';

const PREFAB = 'resources/prefabs/view/common/floatingTip';
/** Small enough to stand on a card's figure. */
const SCALE = 0.82;
const RISE = 30;
const RISE_TIME = 0.2;
const READ_TIME = 0.9;
const FADE_TIME = 0.25;
/** Tips closer than this have the same place: whoever taps on reads the newest one there. */
const NEAR = 20;
/** From here a tip shrinks back when it changes. */
const SWELL = 0.95;

const GAIN = '#a6f06a';
const SPENT = '#ffffff';

/** Lets small texts rise at a place: what was spent, and what was gained. */
export class PopAttrMgr {
  static get Ins(): PopAttrMgr {
    return single(PopAttrMgr);
  }

  private prefab: Promise<PrefabAsset | null> | undefined;
  private readonly spare: Node[] = [];
  /** Those that can be read, and where they come to rest. */
  private readonly shown = new Map<Node, Point>();

  /** The count as it was shown, with the unit that stood behind it. */
  showCostTips([type, code, count]: EntityTriple, unit: string, at: Readonly<Point>): void {
    const icon = EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code)?.icon ?? '';
    this.float(icon, `-${count}${unit}`, SPENT, at);
  }

  /** The value as it is stored. */
  showAttrTips(type: number, value: number, at: Readonly<Point>): void {
    const gain = attrText({ type, toFixed: 2, formatValue: true }, value, '+');
    this.float(GeneralConfig.getAttrIcon(type), `${GeneralConfig.getAttrName(type)} ${gain}`, GAIN, at);
  }

  private async float(icon: string, text: string, color: string, at: Readonly<Point>): Promise<void> {
    const layer = UIMgr.Ins.getLayer(UILayerType.PopTip);
    if (!layer) return;
    const place = layer.toLocal(at);
    const old = this.tipAt(place);
    const tip = old ?? this.spare.pop() ?? (await this.make());
    if (!tip) return;
    this.fill(tip, icon, text, color);
    if (old) tip.setScale(SWELL);
    else {
      layer.addChild(tip);
      this.shown.set(tip, place);
      tip.setPosition(place.x, place.y - RISE);
      tip.setScale(SCALE);
      tip.opacity = 0;
    }
    tween(tip)
      .to(RISE_TIME, { ...place, scale: SCALE, opacity: 255 }, { easing: EaseType.OutQuad })
      .delay(READ_TIME)
      .to(FADE_TIME, { opacity: 0 })
      .call(() => {
        tip.removeFromParent();
        this.shown.delete(tip);
        this.spare.push(tip);
      })
      .start();
  }

  private tipAt({ x, y }: Readonly<Point>): Node | undefined {
    const isNear = ([, place]: [Node, Point]) => Math.abs(place.x - x) < NEAR && Math.abs(place.y - y) < NEAR;
    return [...this.shown].find(isNear)?.[0];
  }

  private fill(tip: Node, icon: string, text: string, color: string): void {
    stopTweens(tip);
    const picture = tip.find('tipIcon')?.getComponent(GameSprite);
    const label = tip.find('tipText')?.getComponent(Label);
    if (picture) {
      picture.source = icon;
      picture.node.active = icon !== '';
    }
    if (!label) return;
    label.string = text;
    label.node.color = color;
  }

  private async make(): Promise<Node | undefined> {
    this.prefab ??= new Promise((resolve) => {
      ResourceManager.sInstance.load(PREFAB, PrefabAsset, (_error, asset) => {
        ResourceManager.sInstance.cacheAsset(asset);
        resolve(asset);
      });
    });
    const prefab = await this.prefab;
    // The next tip tries again.
    if (!prefab) this.prefab = undefined;
    const node = prefab?.create();
    if (node) node.touchless = true;
    return node;
  }
}
