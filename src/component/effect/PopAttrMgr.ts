import type { Triple } from '#config/column/columns';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import type { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Point } from '#engine/math/geometry';
import { stopTweens, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { loadPrefab } from '#framework/view/loadPrefab';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EaseType } from '#runtime/EaseType';
import { single } from '#runtime/single';
import { attrText } from '../attr/AttrValue';

const PREFAB = 'resources/prefabs/view/common/floatingTip';
/** Small enough to fit on a card's figure. */
const TIP_SCALE = 0.82;
const RISE_HEIGHT = 30;
const RISE_TIME = 0.2;
const READ_TIME = 0.9;
const FADE_TIME = 0.25;
/** A new tip that is closer than this to a visible one replaces its text. */
const MERGE_DISTANCE = 20;
/** Scale that a tip jumps to when its text is replaced, before it shrinks back. */
const CHANGED_SCALE = 0.95;

const GAIN_COLOR = '#a6f06a';
const COST_COLOR = '#ffffff';

/** Lets small texts rise at a place: what was spent, and what was gained. */
export class PopAttrMgr {
  static get Ins(): PopAttrMgr {
    return single(PopAttrMgr);
  }

  private prefab: Promise<PrefabAsset | null> | undefined;
  private readonly spare: Node[] = [];
  /** Visible tips, with the place where each comes to rest. */
  private readonly shown = new Map<Node, Point>();

  /** Shows what was spent. Count and unit are as the price was written. */
  showCostTips(cost: Triple, unit: string, at: Readonly<Point>): void {
    const [, , count] = cost;
    this.float(EntityDataLoader.Ins.iconOf(cost), `-${count}${unit}`, COST_COLOR, at);
  }

  /** Shows an attribute that was gained; `value` is as stored. */
  showAttrTips(type: number, value: number, at: Readonly<Point>): void {
    const gain = attrText({ type, toFixed: 2, formatValue: true }, value, '+');
    this.float(GeneralConfig.getAttrIcon(type), `${GeneralConfig.getAttrName(type)} ${gain}`, GAIN_COLOR, at);
  }

  private async float(icon: string, text: string, color: string, at: Readonly<Point>): Promise<void> {
    const layer = UIMgr.Ins.getLayer(UILayerType.PopTip);
    if (!layer) return;
    const place = layer.toLocal(at);
    const old = this.tipAt(place);
    const tip = old ?? this.spare.pop() ?? (await this.make());
    if (!tip) return;
    this.fill(tip, icon, text, color);
    if (old) tip.setScale(CHANGED_SCALE);
    else {
      layer.addChild(tip);
      this.shown.set(tip, place);
      tip.setPosition(place.x, place.y - RISE_HEIGHT);
      tip.setScale(TIP_SCALE);
      tip.opacity = 0;
    }
    tween(tip)
      .to(RISE_TIME, { ...place, scale: TIP_SCALE, opacity: 255 }, { easing: EaseType.OutQuad })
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
    const isNear = ([, place]: [Node, Point]) =>
      Math.abs(place.x - x) < MERGE_DISTANCE && Math.abs(place.y - y) < MERGE_DISTANCE;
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
    this.prefab ??= loadPrefab(PREFAB).catch(() => null);
    const prefab = await this.prefab;
    // Loading failed; the next tip tries again.
    if (!prefab) this.prefab = undefined;
    const node = prefab?.create();
    if (node) node.touchless = true;
    return node;
  }
}
