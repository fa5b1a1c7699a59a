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
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { attrText } from '../attr/AttrValue';

const PREFAB = 'resources/prefabs/view/common/floatingTip';
const RISE = 230;
const RISE_TIME = 1;
const FADE_TIME = 0.25;
/** Between two tips that are asked for at once. */
const STEP = 0.2;
/** Whoever taps faster than tips can fly sees the first ones. Later they would tell of taps long past. */
const LONGEST_WAIT = 1.2;

const GAIN = '#a6f06a';
const SPENT = '#ffffff';

/** Lets small texts float up from a place: what was spent there, and what was gained. */
export class PopAttrMgr {
  static get Ins(): PopAttrMgr {
    return single(PopAttrMgr);
  }

  private prefab: Promise<PrefabAsset | null> | undefined;
  private readonly spare: Node[] = [];
  /** When the next tip may start, on the clock of `TimeMgr`. */
  private free = 0;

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
    const now = TimeMgr.timestamp;
    const start = Math.max(now, this.free);
    if (start - now > LONGEST_WAIT) return;
    this.free = start + STEP;
    const place = { ...at };
    const tip = this.spare.pop() ?? (await this.make());
    const layer = UIMgr.Ins.getLayer(UILayerType.PopTip);
    if (!tip || !layer) return;
    layer.addChild(tip);
    this.fill(tip, icon, text, color);
    tip.position = layer.toLocal(place);
    tip.opacity = 0;
    tween(tip)
      .delay(start - now)
      .to(0.1, { opacity: 255 })
      .by(RISE_TIME, { y: RISE })
      .to(FADE_TIME, { opacity: 0 })
      .call(() => {
        tip.removeFromParent();
        this.spare.push(tip);
      })
      .start();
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
    const node = (await this.prefab)?.create();
    if (node) node.touchless = true;
    return node;
  }
}
