import { MagicalLO } from '#config/table/magicals';
import { TouchType } from '#engine/input/EventTouch';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { NodeUtils } from '#framework/view/NodeUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityType } from '#proxy/proto/CommonProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { ItemType } from '#proxy/proto/PropProto';
import { i18n } from '#runtime/i18n';
import { BaseItem } from './BaseItem';

/** A reward to show. */
export interface RewardCellData {
  entityLoader: BaseEntityDataLoader;
  /** Multiple of the usual amount; above 1 a badge shows it. */
  rate: number;
  /** The record that the server sent. */
  originalReward?: object;
}

/** `onDrawn` is called when a cell has drawn a reward. Set by the common feature. */
export const rewardCells = { onDrawn: (): void => {} };

/** By quality: the number in the names of both animations, and the colour of the glow. */
const effects: Partial<Record<number, { name: string; glow: string }>> = {
  2: { name: '04', glow: '#b8f07c' },
  3: { name: '03', glow: '#7fd0ff' },
  4: { name: '05', glow: '#c58bff' },
  5: { name: '02', glow: '#ffb066' },
  6: { name: '01', glow: '#ff8078' },
  7: { name: '06', glow: '#ffe36b' },
};

const GLOW_TIME = 0.25;

/** Badge pictures with the smallest multiple that gets them, the greatest first. */
const badges = [
  [3, 'touchGold/ui/common_img_zhekoulv'],
  [2, 'touchGold/ui/common_img_zhekoulan'],
  [1, 'touchGold/ui/common_img_zhekouzi'],
] as const;

/** A reward in the reward screens: the item cell with its light, its name and its marks. */
export class CommonRewardBaseItem extends BaseItemRender<RewardCellData> {
  static settings: readonly string[] = ['isPlayEff'];

  /** `conversion` tells that the chips replace a hero whom the player already has. */
  private readonly ui = this.parts({
    base_item: BaseItem,
    eff01: GameSpine,
    eff02: GameSpine,
    glow: Node,
    conversion: Node,
    rateLb: Label,
    rateBg: GameSprite,
  });
  isPlayEff = true;
  /** Whole seconds between `playAni` and the light effect. */
  effDelayDuration = 0;

  override onLoad(): void {
    super.onLoad();
    const { base_item } = this.ui;
    base_item.isShowNameLabel = true;
    base_item.touchEnable = true;
    base_item.actionType = EntityActionType.Detial_Reward;
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.ui.base_item.node, TouchType.TOUCH_END, this.handleTap);
  }

  override onDisable(): void {
    super.onDisable();
    this.stopLight();
    this.ui.conversion.active = false;
    this.ui.base_item.reset();
  }

  override dataChanged(): void {
    const { entityLoader, rate } = this.data;
    this.ui.base_item.loader = entityLoader;
    this.stopLight();
    this.ui.conversion.active = isConverted(entityLoader);
    this.drawBadge(rate);
    rewardCells.onDrawn();
  }

  /** Plays the light effect of the reward's quality. */
  playAni(): void {
    if (!this.isPlayEff) return;
    this.timers.after(this.effDelayDuration, this.playLight);
  }

  private playLight(): void {
    const effect = effects[this.data.entityLoader.color];
    if (!effect) return;
    const { eff01, eff02, glow } = this.ui;
    playSkeleton(eff01, `ui_wupinchuxian_${effect.name}`, false);
    playSkeleton(eff02, `ui_wupinsaoguang_${effect.name}`, true);
    glow.color = effect.glow;
    glow.active = true;
    glow.opacity = 255;
    glow.setScale(0.5);
    tween(glow).to(GLOW_TIME, { scale: 1.25 }).to(GLOW_TIME, { scale: 1, opacity: 190 }).start();
  }

  private stopLight(): void {
    this.timers.stop(this.playLight);
    const { eff01, eff02, glow } = this.ui;
    eff01.source = eff02.source = '';
    glow.active = false;
  }

  private drawBadge(rate: number): void {
    const badge = rate > 1 ? badges.find(([least]) => rate >= least) : undefined;
    const { rateBg, rateLb } = this.ui;
    rateBg.node.active = badge !== undefined;
    if (badge) rateBg.source = badge[1];
    rateLb.string = badge ? `${Math.round(rate * 10) / 10}${i18n('倍')}` : '';
  }

  /** Shows the details of an artifact as the server sent it. For other rewards the cell does so. */
  private handleTap(): void {
    const { entityLoader, originalReward } = this.data;
    if (entityLoader.type !== EntityType.EEntityTypeMagical || !originalReward) return;
    if (MagicalLO.get(entityLoader.code)?.type === MagicalType.Normal) {
      const data = { magicalInfo: originalReward, notShowOperateBtn: true };
      UIMgr.Ins.open('MagicalDetailPanel', UILayerType.View, data);
      return;
    }
    const posInfo = NodeUtils.placeOf(this.node);
    UIMgr.Ins.open('ItemSimpleDetailView', UILayerType.View, { data: entityLoader, posInfo });
  }
}

/** Whether these chips stand for a hero whom the player already has. */
export function isConverted(loader: BaseEntityDataLoader): boolean {
  if (!(loader as { isChange?: boolean }).isChange) return false;
  return (loader.config as { type?: number }).type === ItemType.EPropTypeChip;
}

function playSkeleton(skeleton: GameSpine, name: string, loop: boolean): void {
  skeleton.source = ResPathUtils.getNewUIEffectPath(name);
  skeleton.play(name, loop, true);
}
