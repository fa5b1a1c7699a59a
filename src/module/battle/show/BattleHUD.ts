import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import type { NodeSpec } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { MAX_BATTLE_SOUNDS } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSpine, MODEL_QUALITY } from '#extension/game/GameSpine';
import {
  BattleCampPosType,
  BattleEntityType,
  BattleUpdateFlowFlag,
} from '#framework/battle/data/BattleClientDef';
import type { BattleData, BattleEntityData, BattleTeamData } from '#framework/battle/data/BattleDataDefine';
import { campOf } from '#framework/battle/data/places';
import { EffectManager } from '#framework/battle/effect/EffectManager';
import { BattleBaseModel } from '#framework/battle/model/BattleBaseModel';
import type { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { BattleSide, EffectStatus } from '#proxy/proto/BattleProto';
import { ClassUtils } from '#runtime/ClassUtils';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import { LogMgr } from '#runtime/LogMgr';
import type { Position } from '#runtime/PosUtils';
import { RandomUtils } from '#runtime/RandomUtils';
import { BattleEntityModel } from './entity/BattleEntityModel';
import { putBack, takeNode } from './entity/nodes';
import { skillArtOf } from './skillArtOf';
import type { BattleHitCountBoard } from './widget/BattleHitCountBoard';
import type { BattleMsgJump } from './widget/BattleMsgJump';

/** The scene counts as scrolled from this offset on. */
const MIN_SCROLL = 0.00001;
/** Seconds from the last enemy's death to the cheering, in which the last attacker returns to its place. */
const CHEER_DELAY = 0.4;
/** Range of the cheering animation's speed, so that the figures don't jump in step. */
const CHEER_SPEEDS = [0.9, 1.15] as const;
const MISS_FLAG = 1 << EffectStatus.Miss;

/** Shows one battle: keeps a view for each entity on the field and passes events on to the widgets around it. */
export class BattleHUD extends BaseComponent {
  static settings: readonly string[] = [
    'objsLayer',
    'objUILayer',
    'objsLayerBottom',
    'effectLayer',
    'msgLayer',
    'bgLayer',
    'blackBg',
    'heroPerfab',
    'torchPerfab',
    'summonerPerfab',
    'battle_bg',
  ];
  /** Opacity of the dark layer behind a scene. */
  static readonly BLACK_BG_ALPHA = 178;

  /** Layers of the figures and of their bars. */
  objsLayer!: Node;
  objUILayer!: Node;
  objsLayerBottom: Node | undefined;
  effectLayer: Node | undefined;
  msgLayer: Node | undefined;
  bgLayer: Node | undefined;
  blackBg: Node | undefined;
  heroPerfab!: NodeSpec;
  torchPerfab: NodeSpec | undefined;
  summonerPerfab: NodeSpec | undefined;
  battle_bg: Node | undefined;
  /** True after the first battle: new entities then enter, instead of standing on the field from the start. */
  hasPlayed = false;
  private readonly views = new Dictionary<number, BattleBaseModel>();
  /** Defenders of the last battle whose death animations still run. */
  private readonly leaving = new List<BattleEntityModel>();
  private readonly widgets = new List<BattleBaseWidget>();
  private jumpMsg: BattleMsgJump | undefined;
  private hitBoard: BattleHitCountBoard | undefined;
  /** Invisible nodes that preload the figures of the next battle. */
  private readonly preloaded: Node[] = [];
  private timeScale = 1;
  private isHidden = false;
  private isWon = false;
  private isCheering = false;
  private secondBg: Node | undefined;

  /** True while no screen shows the battle: it goes on without pictures, sounds and numbers. */
  get isBackground(): boolean {
    return this.isHidden;
  }
  set isBackground(value: boolean) {
    if (value === this.isHidden) return;
    this.isHidden = value;
    for (const widget of this.widgets) widget.onBackgroundStatusChanged(value);
    for (const [, view] of this.views) view.isBackground = value;
  }

  // --- entities ---

  /** Matches the views to the list. Entities that are dead lose their old view. */
  updateEntities(entities: readonly BattleEntityData[]): void {
    const isStanding = (id: number) =>
      entities.some((entity) => entity.entityId === id && entity.active && !entity.isDead);
    for (const id of [...this.views.getKeys()]) if (!isStanding(id)) this.deleteEntity(id);
    for (const record of entities) {
      if (!record.active) continue;
      const view = this.views.get(record.entityId) ?? this.addEntity(record);
      record.updateFlag = BattleUpdateFlowFlag.ALL;
      view?.setData(record);
    }
    for (const widget of this.widgets) widget.onEntitiesDataChanged(entities);
    const { effects, sounds } = skillArtOf(entities);
    this.getComponent(EffectManager)?.prepare(effects);
    AudioMgr.Ins.prepareSounds(sounds);
    this.checkObjs();
  }

  /** Adds a view for an entity that joins during the battle. The other views, also of the dead, don't change. */
  admit(record: BattleEntityData): void {
    record.updateFlag = BattleUpdateFlowFlag.ALL;
    this.addEntity(record)?.setData(record);
  }

  /** Preloads the figures of the next battle while the present one goes on. */
  loadAhead(records: Iterable<Pick<BattleEntityData, 'model' | 'isModelMulTex'>>): void {
    for (const node of this.preloaded.splice(0)) node.destroy();
    for (const { model, isModelMulTex } of records) {
      const node = new Node(model);
      node.setScale(0);
      node.opacity = 0;
      this.objsLayerBottom?.addChild(node);
      const figure = node.addComponent(GameSpine);
      figure.qualityLevel = isModelMulTex ? MODEL_QUALITY.LOW : MODEL_QUALITY.NORMAL;
      figure.source = `model/${model}/${model}`;
      this.preloaded.push(node);
    }
  }

  updateEntity(record: BattleEntityData): void {
    this.viewOf(record)?.setData(record);
  }

  updateEntityOpacity(record: BattleEntityData, opacity: number): void {
    const view = this.viewOf(record);
    if (view instanceof BattleEntityModel) view.fade(opacity);
    else if (view) view.node.opacity = opacity;
  }

  /** Where an entity on the left still stands from the last battle; undefined if it has to enter. */
  placeSince({ entityId, campPosType, model }: BattleEntityData): Readonly<Position> | undefined {
    const known = campPosType === BattleCampPosType.Left ? this.views.get(entityId)?.getData() : undefined;
    return known?.model === model && known.visible && !known.isDead ? known.pos : undefined;
  }

  resetEntity(record: BattleEntityData): void {
    const view = this.viewOf(record);
    view?.setData(record);
    view?.playRevived();
  }

  updateEntityLayer(record: BattleEntityData): void {
    record.updateFlag &= ~BattleUpdateFlowFlag.LAYER;
  }

  playAction(id: number, trigger: string, timeScale = 1, resetAfter = false, value?: unknown): void {
    this.views.get(id)?.tigger(trigger, timeScale, resetAfter, value);
  }

  playHit(id: number, trigger: string, timeScale = 1, resetAfter = false, value?: unknown): void {
    this.views.get(id)?.playHit(trigger, timeScale, resetAfter, value);
  }

  playDying(record: BattleEntityData, effects: EffectManager | undefined): void {
    const view = this.views.get(record.entityId);
    if (!view) return;
    if (effects) view.playDying(effects);
    for (const widget of this.widgets) widget.onDead(record.entityId, 0);
    if (this.areEnemiesDead) this.scheduleOnce(() => this.areEnemiesDead && this.cheer(), CHEER_DELAY);
  }

  /** Removes the defenders after a battle, those who are still dying after their death animations. */
  hangupEntity(): void {
    for (let i = this.leaving.length - 1; i >= 0; i--) {
      const view = this.leaving[i];
      if (!view.node.isValid) this.leaving.removeAt(i);
      else if (view.isExpressionCompleted()) {
        this.leaving.removeAt(i);
        putBack(view);
      }
    }
    this.isWon = true;
    for (const id of [...this.views.getKeys()].reverse()) {
      if (campOf(id) !== BattleSide.EBattleSideDefence) continue;
      const view = this.views.get(id);
      this.views.remove(id);
      const { isDead, entityType } = view?.getData() ?? {};
      if (!isDead && entityType === BattleEntityType.HERO) this.isWon = false;
      if (!(view instanceof BattleEntityModel)) view?.node.destroy();
      else if (isDead && !view.isExpressionCompleted()) this.leaving.add(view);
      else putBack(view);
    }
  }

  cleanHangupEntity(): void {
    for (const view of this.leaving) putBack(view);
    this.leaving.clear();
  }

  // --- events of the battle ---

  playSound(name: string): void {
    if (!this.isHidden) AudioMgr.Ins.playSound(name, MAX_BATTLE_SOUNDS);
  }

  addJumpMsg(name: string, position: Readonly<Position>, type: number): void {
    if (!this.isHidden) this.jumpMsg?.addMsg(name, position, type);
  }

  addDamage(
    sourceId: number,
    targetId: number,
    position: Readonly<Position>,
    skillId: number,
    value: number,
    status: number,
    type: number,
  ): void {
    if (this.isHidden) return;
    const view = this.views.get(targetId);
    if (!value && status & MISS_FLAG && view instanceof BattleEntityModel) view.dodge();
    for (const widget of this.widgets) {
      widget.onDamaged(sourceId, targetId, position, skillId, value, status, type);
    }
  }

  /** Starts to count the hits of this skill. */
  startRecordHit(entityId: number, skillId: number): void {
    this.hitBoard?.setRecordHit(entityId, skillId);
  }

  finishRecordHit(): void {
    this.hitBoard?.setRecordHit(0);
  }

  updateData(data: BattleData): void {
    for (const widget of this.widgets) widget.onBattleDataChanged(data);
  }

  updateTeam(teams: readonly BattleTeamData[]): void {
    for (const widget of this.widgets) widget.onTeamInfoChanged(teams);
  }

  sendBattleEnd(): void {
    this.hasPlayed = true;
    for (const widget of this.widgets) widget.onBattleEnd();
    if (this.isWon) this.cheer();
  }

  onEnitityBeiginAction(): void {}
  onEnitityEndAction(): void {}
  yellSkill(): void {}
  focusBg(): void {}

  // --- time ---

  play(): void {
    for (const [, view] of this.views) view.play();
  }

  pause(): void {
    for (const [, view] of this.views) view.pause();
  }

  setTimeScale(scale: number): void {
    this.timeScale = scale;
    for (const [, view] of this.views) view.setTimeScale(scale);
    for (const widget of this.widgets) widget.setTimeScale(scale);
  }

  // --- the scene ---

  getSceneBgPos(): Position | undefined {
    const { battle_bg } = this;
    return battle_bg && { x: battle_bg.x, y: battle_bg.y, z: 0 };
  }

  setScenePos(position: Readonly<Position>): void {
    const { battle_bg, sceneWidth } = this;
    if (!battle_bg) return;
    const way = position.x - battle_bg.x;
    battle_bg.setPosition(position.x, position.y);
    this.secondBg ??= battle_bg.find('img_bg_2');
    if (this.secondBg) this.secondBg.active = Math.abs(position.x) > MIN_SCROLL;
    // The scene repeats each `sceneWidth`, so a jump by whole widths doesn't move what lies on the ground.
    const moved = sceneWidth ? way - sceneWidth * Math.round(way / sceneWidth) : way;
    if (moved) for (const widget of this.widgets) widget.onGroundMoved(moved);
  }

  /** Width after which the scene's picture repeats. */
  get sceneWidth(): number {
    return this.battle_bg?.children[0]?.width ?? 0;
  }

  // --- between battles ---

  reset(): void {
    this.isCheering = false;
    for (const id of [...this.views.getKeys()].reverse()) {
      const view = this.views.get(id);
      if (view?.getData()?.isDead) this.deleteEntity(id);
      else view?.reset();
    }
    for (const widget of this.widgets) widget.reset();
  }

  clear(): void {
    this.hasPlayed = false;
    for (const id of [...this.views.getKeys()]) this.deleteEntity(id);
    this.cleanHangupEntity();
    for (const widget of this.widgets) widget.clear();
  }

  override onDestroy(): void {
    this.clear();
  }

  /** Whether there are enemies on the field, all of them dead. */
  private get areEnemiesDead(): boolean {
    const theirs = this.views
      .getValues()
      .flatMap((view) => view.getData() ?? [])
      .filter(
        ({ campPosType, entityType }) =>
          campPosType === BattleCampPosType.Right && entityType === BattleEntityType.HERO,
      );
    return theirs.length > 0 && theirs.every(({ isDead }) => isDead);
  }

  /** Lets the living cheer until the next battle. */
  private cheer(): void {
    if (this.isCheering) return;
    this.isCheering = true;
    for (const [, view] of this.views) {
      if (!view.getData()?.isDead) view.tigger('win', RandomUtils.getRandomNumber(...CHEER_SPEEDS));
    }
  }

  // --- widgets ---

  addBattleWidget(widget: BattleBaseWidget): void {
    this.widgets.add(widget);
    const name = ClassUtils.getClassName(widget);
    if (name === 'BattleMsgJump') this.jumpMsg = widget as BattleMsgJump;
    else if (name === 'BattleHitCountBoard') this.hitBoard = widget as BattleHitCountBoard;
  }

  removeBattleWidget(widget: BattleBaseWidget): void {
    this.widgets.remove(widget);
    if (widget === this.jumpMsg) this.jumpMsg = undefined;
    if (widget === this.hitBoard) this.hitBoard = undefined;
  }

  private viewOf({ entityId }: BattleEntityData): BattleBaseModel | undefined {
    const view = this.views.get(entityId);
    if (!view) LogMgr.log('对象不存在', entityId);
    return view;
  }

  private addEntity(record: BattleEntityData): BattleBaseModel | undefined {
    const node = takeNode(record.entityType, this);
    const view = node?.getComponent(BattleBaseModel);
    if (!node || !view) return undefined;
    this.objsLayer.addChild(node);
    view.initWithUILayer(this.objUILayer);
    view.setTimeScale(this.timeScale);
    view.isBackground = this.isHidden;
    this.views.add(record.entityId, view);
    return view;
  }

  private deleteEntity(id: number): void {
    const view = this.views.get(id);
    this.views.remove(id);
    if (view instanceof BattleEntityModel) putBack(view);
    else view?.node.destroy();
  }

  /** Removes nodes that no view uses any more. */
  private checkObjs(): void {
    if (SDKMgr.Ins.getPerformConfig(PerformType.BattleLabFunction, 1) === 0) return;
    const known = new Set<Node | undefined>();
    for (const view of [...this.views.getValues(), ...this.leaving]) {
      known.add(view.node);
      if (view instanceof BattleEntityModel) known.add(view.getUIInfo()?.node);
    }
    for (const node of [...this.objsLayer.children]) {
      if (!known.has(node) && node.getComponent(BattleEntityModel)) node.destroy();
    }
    for (const node of [...this.objUILayer.children]) if (!known.has(node)) node.destroy();
  }
}
