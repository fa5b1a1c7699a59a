import { MagicalLO } from '#config/table/magicals';
import { TouchType } from '#engine/input/EventTouch';
import { tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import type { GameSpine } from '#extension/game/GameSpine';
import type { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { i18n } from '#framework/runtime/i18n';
import { TimeMgr } from '#framework/runtime/TimeMgr';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { NodeUtils } from '#framework/view/NodeUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import { MagicalType_Magical_Enum } from '#proxy/proto/MagicalProto';
import { EPropType_Prop_Enum } from '#proxy/proto/PropProto';
import { BaseItem } from './BaseItem';

/** A reward to show. */
export interface RewardCellData {
  entityLoader: BaseEntityDataLoader;
  /** Above 1 a badge tells how many times as much it is. */
  rate: number;
  /** The record that the server sent. */
  originalReward?: object;
}

/** By quality: what plays when a reward appears, the light that sweeps over it for good, and its glow. */
const effects: Partial<Record<number, { name: string; glow: string }>> = {
  2: { name: '04', glow: '#b8f07c' },
  3: { name: '03', glow: '#7fd0ff' },
  4: { name: '05', glow: '#c58bff' },
  5: { name: '02', glow: '#ffb066' },
  6: { name: '01', glow: '#ff8078' },
  7: { name: '06', glow: '#ffe36b' },
};

const GLOW_TIME = 0.25;

/** From the greatest multiple down: the colour of its badge. */
const badges = [
  [3, 'touchGold/ui/common_img_zhekoulv'],
  [2, 'touchGold/ui/common_img_zhekoulan'],
  [1, 'touchGold/ui/common_img_zhekouzi'],
] as const;

/** A reward in the reward screens: the item cell with its light, its name and its marks. */
export class CommonRewardBaseItem extends BaseItemRender<RewardCellData> {
  static settings: readonly string[] = [
    'base_item_node',
    'eff01',
    'eff02',
    'glow',
    'conversionNode',
    'isPlayEff',
    'rateLb',
    'rateBg',
  ];

  /** Carries the `BaseItem`. */
  base_item_node: Node | undefined;
  eff01: GameSpine | undefined;
  eff02: GameSpine | undefined;
  /** A light in the colour of the quality. */
  glow: Node | undefined;
  /** Tells that chips came in place of a hero. */
  conversionNode: Node | undefined;
  isPlayEff = true;
  /** Whole seconds from `playAni` to the light. */
  effDelayDuration = 0;
  rateLb: Label | undefined;
  rateBg: GameSprite | undefined;
  private waiting = 0;

  override onLoad(): void {
    super.onLoad();
    const { item } = this;
    if (!item) return;
    item.isShowNameLabel = true;
    item.touchEnable = true;
    item.actionType = EntityActionType.Detial_Reward;
  }

  override onEnable(): void {
    super.onEnable();
    this.base_item_node?.on(TouchType.TOUCH_END, this.onTap, this);
  }

  override onDisable(): void {
    super.onDisable();
    this.base_item_node?.off(TouchType.TOUCH_END, this.onTap, this);
    this.putOut();
    if (this.conversionNode) this.conversionNode.active = false;
    this.item?.reset();
  }

  override dataChanged(): void {
    const { entityLoader, rate } = this.data;
    if (this.item) this.item.loader = entityLoader;
    this.putOut();
    if (this.conversionNode) this.conversionNode.active = isConverted(entityLoader);
    this.drawBadge(rate);
    CommonModule.Ins.dispatchEvent(CommonModuleEventType.OndCommonRewardItemAdd);
  }

  /** Lets the light of its quality shine. */
  playAni(): void {
    if (!this.isPlayEff) return;
    TimeMgr.remove(this.waiting);
    this.waiting = TimeMgr.callLater(this.effDelayDuration, this.shine, this);
  }

  private get item(): BaseItem | undefined {
    return this.base_item_node?.getComponent(BaseItem);
  }

  private shine(): void {
    this.waiting = 0;
    const effect = effects[this.data.entityLoader.color];
    if (!effect) return;
    playSkeleton(this.eff01, `ui_wupinchuxian_${effect.name}`, false);
    playSkeleton(this.eff02, `ui_wupinsaoguang_${effect.name}`, true);
    const { glow } = this;
    if (!glow) return;
    glow.color = effect.glow;
    glow.active = true;
    glow.opacity = 255;
    glow.setScale(0.5);
    tween(glow).to(GLOW_TIME, { scale: 1.25 }).to(GLOW_TIME, { scale: 1, opacity: 190 }).start();
  }

  private putOut(): void {
    TimeMgr.remove(this.waiting);
    this.waiting = 0;
    if (this.eff01) this.eff01.source = '';
    if (this.eff02) this.eff02.source = '';
    if (this.glow) this.glow.active = false;
  }

  private drawBadge(rate: number): void {
    const badge = rate > 1 ? badges.find(([least]) => rate >= least) : undefined;
    if (this.rateBg) {
      this.rateBg.node.active = badge !== undefined;
      if (badge) this.rateBg.source = badge[1];
    }
    if (this.rateLb) this.rateLb.string = badge ? `${Math.round(rate * 10) / 10}${i18n('倍')}` : '';
  }

  /** Artifacts show what the server has sent of them; all else is left to the cell. */
  private onTap(): void {
    const { entityLoader, originalReward } = this.data;
    if (entityLoader.type !== EEntityType_Common_Enum.EEntityTypeMagical || !originalReward) return;
    if (MagicalLO.get(entityLoader.code)?.type === MagicalType_Magical_Enum.Normal) {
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
  return (loader.config as { type?: number }).type === EPropType_Prop_Enum.EPropTypeChip;
}

function playSkeleton(skeleton: GameSpine | undefined, name: string, loop: boolean): void {
  if (!skeleton) return;
  skeleton.source = ResPathUtils.getNewUIEffectPath(name);
  skeleton.play(name, loop, true);
}
