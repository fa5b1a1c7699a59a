import { type Tween, tween } from '#engine/motion/Tween';
import { buildNode, type NodeSpec } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { type GameSpine, MODEL_QUALITY } from '#extension/game/GameSpine';
import { AI_CANYON_ENTITY_ID, BattleUpdateFlowFlag } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { DirectionType } from '#framework/battle/effect/DirectionType';
import type { EffectManager } from '#framework/battle/effect/EffectManager';
import { BattleBaseModel } from '#framework/battle/model/BattleBaseModel';
import type { BattleExpressionDying } from '#framework/battle/model/dying/BattleExpressionDying';
import { BattleExpressionDyingMgr } from '#framework/battle/model/dying/BattleExpressionDyingMgr';
import { Fsm, FsmType } from '#framework/battle/model/Fsm';
import { NodeObjectFactory, NodeObjectType } from '#framework/view/NodeObjectFactory';
import { LogMgr } from '#runtime/LogMgr';
import { BattleBuffEffectList } from './BattleBuffEffectList';
import { BattleEntityUIInfo } from './BattleEntityUIInfo';
import { HitSigns } from './HitSigns';

const FADE_TIME = 0.5;
/** Height of the node `top`, as a part of the height of the bone `top`. */
const TOP_HEIGHT_PART = 0.6;
const FIGURE_WIDTH = 90;
/** The `zIndex` at y 0. Figures lower on the screen are drawn over those above. */
const BASE_Z_INDEX = 1000;
const HIT_COLOR = [0.5, 0.2, 0.1, 1] as const;

/** A figure on the field: its skeleton, its animations and the bars over its head. */
export class BattleEntityModel extends BattleBaseModel {
  static settings: readonly string[] = ['model', 'infoPrefab', 'showsInfo'];

  model!: GameSpine;
  /** The prefab of the bars. */
  infoPrefab!: NodeSpec;
  /** False for figures that can't be hit. */
  showsInfo = true;
  private fsm!: Fsm;
  private buffEffects!: BattleBuffEffectList;
  private hitSigns!: HitSigns;
  private uiInfo: BattleEntityUIInfo | undefined;
  private hasBars = false;
  /** True once the skeleton has loaded or failed. Until then the figure and its bars stay hidden. */
  private isModelSettled = false;
  private actionScale = 1;
  private resetsAfterAction = false;
  private isInDeath = false;
  private expression: BattleExpressionDying | undefined;
  private brightness = 0;
  private _modelScale = 1;
  private _direction = DirectionType.Front;
  private lastAction = '';
  private dieTween: Tween | undefined;

  /** Scale of the skeleton. */
  get modelScale(): number {
    return this._modelScale;
  }
  set modelScale(value: number) {
    if (value === this._modelScale) return;
    this._modelScale = value;
    this._updateModelScale();
  }

  get direction(): DirectionType {
    return this._direction;
  }
  set direction(value: DirectionType) {
    if (value === this._direction) return;
    this._direction = value;
    this._updateModelScale();
  }

  /** Strength of the hit colour on the skeleton. */
  get colorBrightness(): number {
    return this.brightness;
  }
  set colorBrightness(value: number) {
    this.brightness = value;
    if (!this.isBackground) this.model.getMaterial().setProperty('shine_strength', value);
  }

  override onLoad(): void {
    this.fsm = this.getComponent(Fsm)!;
    this.buffEffects = this.getComponent(BattleBuffEffectList)!;
    this.hitNode = this.node.find('hit');
    this.backNode = this.node.find('hit_back');
    this.topNode = this.node.find('top');
    this.hitSigns = new HitSigns(this.model, (strength) => {
      this.colorBrightness = strength;
    });
    this.isInDeath = false;
  }

  protected override onEnter(): void {
    this.model.setCompleteListener(() => this.playComplete());
    this.model.setLoadCompletedHandle(() => this.completeHandler());
    this.fsm.addListener(FsmType.InState, this.intoFSMStatus, this);
    this.fsm.addListener(FsmType.OutState, this.outFSMStatus, this);
  }

  protected override onExit(): void {
    this.model.setCompleteListener(null);
    this.model.removeLoadCompletedHandle();
    this.fsm.clearListeners();
  }

  /** Adds the bars to their layer and shows the current data. */
  override initWithUILayer(layer: Node): void {
    if (this.uiInfo?.node.isValid) {
      LogMgr.logError('节点异常');
      this.uiInfo.reset();
    } else {
      const node = NodeObjectFactory.Ins.get(NodeObjectType.BattleHpLine) ?? buildNode(this.infoPrefab);
      layer.addChild(node);
      this.uiInfo = node.getComponent(BattleEntityUIInfo)!;
      node.opacity = 0;
    }
    this.hasBars = true;
    this.setData(this.getData());
  }

  getUIInfo(): BattleEntityUIInfo | undefined {
    return this.uiInfo;
  }

  override tigger(trigger: string, timeScale = 1, resetAfter = false, value?: unknown): void {
    this.setActionTimeScale(timeScale);
    this.resetsAfterAction = resetAfter;
    this.fsm.tigger(trigger, value);
  }

  override playHit(trigger: string, timeScale = 1, resetAfter = false, value?: unknown): void {
    this.hitColorFade();
    this.tigger(trigger, timeScale, resetAfter, value);
  }

  override playDying(effects: EffectManager): void {
    const record = this.getData();
    if (!record?.isDead || this.isInDeath) return;
    this.expression ??= BattleExpressionDyingMgr.Ins.getExpress(record.exitWay);
    this.expression.setTimeScale(this.timeScale);
    this.expression.initAndPlay(this, effects);
    this.isInDeath = true;
  }

  override playRevived(): void {
    if (!this.isInDeath) return;
    this.stand();
    this.expression?.reset();
  }

  /** Whether the death animation has ended, or none has begun. */
  isExpressionCompleted(): boolean {
    return this.expression?.isCompleted ?? true;
  }

  /** Sets the opacity of the figure and of its bars. */
  fade(opacity: number): void {
    this.node.opacity = opacity;
    if (this.uiInfo) this.uiInfo.node.opacity = this.showsInfo && !this.getData()?.isFake ? opacity : 0;
  }

  playDieAnimation(): void {
    this.stopDieTween();
    this.dieTween = tween(this.node, this.pace).to(FADE_TIME, { opacity: 0 }).start();
  }

  stopDieTween(): void {
    this.dieTween?.stop();
    this.dieTween = undefined;
  }

  override play(): void {
    super.play();
    this.applyTimeScale();
    this.buffEffects.play();
    this.expression?.play();
  }

  override pause(): void {
    super.pause();
    this.model.timeScale = 0;
    this.buffEffects.pause();
    this.expression?.pause();
  }

  /** Shows that a hit has missed: the figure hops aside. */
  dodge(): void {
    if (!this.isBackground) this.hitSigns.dodge();
  }

  override update(dt: number): void {
    this.expression?.update(dt);
    this.hitSigns.update(dt, this.pace.timeScale, this._direction);
  }

  /** Ends all effects and lets the figure stand. */
  override reset(): void {
    this.hitSigns.stop();
    this.expression?.reset();
    this.uiInfo?.reset();
    this.buffEffects.reset();
    this.stand();
  }

  /** Releases everything, before the node is pooled or destroyed. */
  clear(): void {
    this.stopDieTween();
    this.uiInfo?.clear();
    this.expression?.clear();
    this.expression = undefined;
    this.setTimeScale(1);
    this.setActionTimeScale(1);
    this.fsm.clear();
    if (this.uiInfo?.node.isValid) NodeObjectFactory.Ins.put(NodeObjectType.BattleHpLine, this.uiInfo.node);
    this.uiInfo = undefined;
    this.buffEffects.clear();
    this.hitSigns.stop();
    this.model.source = '';
    this.colorBrightness = 0;
    this.hasBars = false;
    this.isModelSettled = false;
    this.isInDeath = false;
    this.lastAction = '';
    this.setData(undefined);
  }

  /** Taken from the pool. */
  impl(): void {
    this.node.active = true;
    this.reset();
  }

  /** Put back into the pool. */
  recover(): void {
    this.clear();
  }

  protected override onDataChanged(): void {
    const record = this.getData();
    if (!record || !this.hasBars) return;
    this.updateDead(record);
    if (takeFlag(record, BattleUpdateFlowFlag.VISIBLE)) this.updateVisible(record);
    if (takeFlag(record, BattleUpdateFlowFlag.MODLE)) this.updateModel(record);
    if (takeFlag(record, BattleUpdateFlowFlag.UI_INFO)) this.uiInfo?.updateUIInfo(record, this.pace);
    if (takeFlag(record, BattleUpdateFlowFlag.POSITION)) this.updatePosition(record);
    if (takeFlag(record, BattleUpdateFlowFlag.BUFF)) this.updateBuff(record);
  }

  protected override onTimeScaleChanged(): void {
    this.applyTimeScale();
    this.buffEffects?.setTimeScale(this.timeScale);
    this.expression?.setTimeScale(this.timeScale);
  }

  protected override onBackgroundChanged(): void {
    const { isBackground, lastAction } = this;
    if (!isBackground) {
      this.colorBrightness = this.brightness;
      this.lastAction = '';
      if (lastAction) this.playArction(lastAction, 0);
    }
    const record = this.getData();
    if (record) this.updateVisible(record);
    if (this.uiInfo) this.uiInfo.isBackground = isBackground;
  }

  private updateDead(record: BattleEntityData): void {
    if (!this.isInDeath || record.isDead) return;
    this.stand();
    this.isInDeath = false;
    this.updateVisible(record);
  }

  private stand(): void {
    this.stopDieTween();
    this.uiInfo?.stopDieTween();
    this.node.opacity = 255;
    this.colorBrightness = 0;
    this.fsm.reset();
    this.fsm.tigger('daiji');
  }

  private updateVisible({ visible }: BattleEntityData): void {
    this.fade(visible && this.isModelSettled && !this.isInDeath && !this.isBackground ? 255 : 0);
  }

  private updateModel(record: BattleEntityData): void {
    const { model, isModelMulTex } = record;
    const source = `model/${model}/${model}`;
    if (source !== this.model.source) {
      this.model.qualityLevel = isModelMulTex ? MODEL_QUALITY.LOW : MODEL_QUALITY.NORMAL;
      this.model.source = source;
      this.isModelSettled = false;
      this.updateVisible(record);
    }
    this.node.angle = 0;
    this.node.setScale(1);
    this.model.node.setPosition(0, 0);
  }

  private updatePosition({ entityId, pos, direction }: BattleEntityData): void {
    // The canyon's tower is drawn behind all other figures.
    const depth = entityId === AI_CANYON_ENTITY_ID ? BASE_Z_INDEX : pos.y;
    this.place(this.node, pos, depth);
    if (this.uiInfo) this.place(this.uiInfo.node, pos, depth);
    this.direction = direction;
  }

  private place(node: Node, { x, y }: { readonly x: number; readonly y: number }, depth: number): void {
    node.setPosition(x, y);
    node.zIndex = BASE_Z_INDEX - depth;
  }

  private updateBuff(record: BattleEntityData): void {
    this.buffEffects.updateList(record.buffs, record.dermaCode, record.shield);
    this.uiInfo?.updateBuff(record.buffs);
  }

  /** Called once the skeleton has loaded or failed: places everything that depends on its size. */
  private completeHandler(): void {
    const record = this.getData();
    if (!record) return;
    this.isModelSettled = true;
    const { modelScale, scale } = record;
    this.modelScale = modelScale * scale;
    const factor = modelScale * (this.model.findBone('root')?.scaleY ?? 1);
    const hit = this.model.findBone('hit');
    const top = this.model.findBone('top');
    if (hit) {
      this.hitNode?.setPosition(0, hit.y * factor);
      this.backNode?.setPosition(0, hit.y * factor);
    }
    const head = top ? top.y * factor : 0;
    if (top) this.topNode?.setPosition(0, TOP_HEIGHT_PART * head);
    this.node.setSize(FIGURE_WIDTH * scale, (this.topNode?.y ?? 0) * scale);
    this.uiInfo?.updateModle(record);
    this.uiInfo?.updateTipPos(head * scale);
    this.updateVisible(record);
    if (this.uiInfo) this.uiInfo.isBackground = this.isBackground;
  }

  private _updateModelScale(): void {
    this.model.node.setScale(this._modelScale * this._direction, this._modelScale);
  }

  private setActionTimeScale(scale: number): void {
    this.actionScale = scale;
    this.applyTimeScale();
  }

  private applyTimeScale(): void {
    this.model.timeScale = this.pace.timeScale * this.actionScale;
  }

  private intoFSMStatus(_: unknown, [, animation, mix = 0]: [string, string, number?]): void {
    if (animation) this.playArction(animation, mix);
    else this.playComplete();
  }

  private outFSMStatus(): void {
    this.playComplete();
  }

  private playArction(name: string, mix: number): void {
    if (this.isBackground) this.lastAction = name;
    else this.model.play(name, false, true, mix);
  }

  private playComplete(): void {
    const resets = this.resetsAfterAction;
    this.resetsAfterAction = false;
    if (resets) this.setActionTimeScale(1);
    this.fsm.playerOneCallback();
  }

  private hitColorFade(): void {
    if (this.isBackground) return;
    this.model.getMaterial().setProperty('shine_color', HIT_COLOR);
    this.hitSigns.flash();
  }
}

/** Clears an update flag in the record. Returns whether it was set. */
function takeFlag(record: BattleEntityData, flag: BattleUpdateFlowFlag): boolean {
  if (!(record.updateFlag & flag)) return false;
  record.updateFlag &= ~flag;
  return true;
}
