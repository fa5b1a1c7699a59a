/*
 * Runs a battle between typed heroes on the client, with the simulation computing results and the
 * behaviour trees showing them. Loading the skills leads to `rebuild`, which clears the last
 * battle, makes the units and hands them to the renderer; once that reports ready, `onRenderReady`
 * feeds the same units to the simulation and starts it. The simulation then calls back into this
 * component, which either gathers results for `lateUpdate` or runs them at once. Both buttons and
 * the replay toggle lead back to `rebuild`.
 */
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import type { EditBox } from '#engine/text/edit/EditBox';
import type { Label } from '#engine/text/Label';
import type { Slider } from '#engine/ui/Slider';
import type { Toggle } from '#engine/ui/Toggle';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { GameButton } from '#extension/game/GameButton';
import { extAssetMgr } from '#extension/resources/ExtAssetMgr';
import { AI_TORCH_ENTITY_ID, BattleAIMode, BattleEntityType } from '#framework/battle/data/BattleClientDef';
import { BattleData, type BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattlePathUtils } from '#framework/battle/data/BattlePathUtils';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import type { BaseNode } from '#framework/battle/tree/BaseNode';
import { BehaviorTree } from '#framework/battle/tree/BehaviorTree';
import { BattleStateEvents } from '#framework/battle/tree/Blackboard';
import { SkillBTDataLoader, SkillBTDataLoaderEvent } from '#framework/battle/tree/SkillBTDataLoader';
import type { IBattleAgency, MulDamageInfo } from '#module/battle/ai/agency';
import type { BattleAI } from '#module/battle/ai/BattleAI';
import type { BattleBlackboard } from '#module/battle/BattleBlackboard';
import { BattleBuilderMgr } from '#module/battle/tree/BattleBuilderMgr';
import { BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { entityId, heroFighter } from '#rules/fight/index';
import { heroSkills } from '#rules/growth/heroSkills';
import { TEAM_SIZE } from '#rules/growth/teams';
import { i18n } from '#runtime/i18n';
import { SpeedControl } from '../scene/SpeedControl';
import { unitOf } from '../scene/unitOf';
import { BattleAIDebugCacheVo } from './BattleAIDebugCacheVo';

const CACHE_KEY = 'BattleAIDebugCacheVo';
const TORCH_CODE = 88888;
const LIFE = 1000;
/**
 * The attacking team and the torch carry the first id, the defending team the second.
 */
const [PLAYER_ID, ENEMY_ID] = [10001, 20001];
const MAX_ROUND = 30;
/** Section of the heroes that unlocks all their skills. */
const MAX_SECTION = Number.MAX_SAFE_INTEGER;

/** Test scene in which the client's battle simulation fights with the heroes that a developer types. */
export class BattleAIDebug extends BaseComponent implements IBattleAgency {
  /**
   * Each name here matches a field below, so a renamed field must be renamed in this list too.
   */
  static settings: readonly string[] = [
    ...['playerCodes', 'playerCodesBtn', 'passID', 'passIDBtn', 'rateText', 'rateSlider', 'replace'],
    ...['log_label', 'render', 'behaviorTree', 'battleAI', 'skillConfigPath'],
  ];

  playerCodes!: EditBox;
  playerCodesBtn!: GameButton;
  passID!: EditBox;
  passIDBtn!: GameButton;
  rateText!: EditBox;
  rateSlider!: Slider;
  replace!: Toggle;
  log_label!: Label;
  render!: BattleBlackboard;
  behaviorTree!: BehaviorTree;
  battleAI!: BattleAI;
  skillConfigPath = BattlePathUtils.getSkillConfigPath();
  /**
   * Set once the skills have loaded; until then `rebuild` returns at once, so the buttons do
   * nothing.
   */
  private isReady = false;
  private readonly battle = new BattleData();
  private battles = 0;
  /**
   * Filled by `rebuild` and read again in `onRenderReady`, so renderer and simulation work on the
   * same units.
   */
  private entities: BattleEntityData[] = [];
  private speed!: SpeedControl;
  /** Results that the simulation has sent in this frame. */
  private newResults: BattleResVo[] = [];

  override onLoad(): void {
    extAssetMgr.init();
    // The flag is static, so it holds for all behaviour trees and not just for this scene's.
    BehaviorTree.TEST_MODEL = true;
    this.speed = new SpeedControl(this.rateText, this.rateSlider, (rate) => this.updateRate(rate));
    const cache = UserCacheMgr.Ins.getGlobalData(CACHE_KEY, BattleAIDebugCacheVo);
    // Without saved data the input boxes keep the texts they already have.
    if (!cache) return;
    this.playerCodes.string = cache.codes;
    this.passID.string = cache.passID;
    this.rateText.string = String(cache.rate);
    this.replace.isChecked = cache.replay;
  }

  override start(): void {
    this.render.camera?.setCameraEnable(true);
    // Loading starts here and not in `onLoad`, because the listener for its end is registered in
    // `onEnable`.
    this.onLoadDataFinish();
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, BattleStateEvents.Ready, this.onRenderReady);
    this.onTap(this.playerCodesBtn, this.rebuild);
    this.onTap(this.passIDBtn, this.rebuild);
    this.hear(SkillBTDataLoader.Ins, SkillBTDataLoaderEvent.Loaded, this.onSkillsLoaded);
  }

  override update(): void {
    this.speed.update();
  }

  /** Plays all results of a frame together, as they belong to the action of one fighter. */
  override lateUpdate(): void {
    if (!this.newResults.length) return;
    const node = BattleBuilderMgr.getInstance().buildWithResults(this.newResults);
    // A new array replaces the old one, since the builder has been given the old one. This happens
    // before the check of the node, so results that gave no tree are not tried again in the next
    // frame.
    this.newResults = [];
    if (!node) return;
    this.log('创建的行为树', node);
    this.behaviorTree.add(node);
  }

  onLoadDataFinish(): void {
    SkillBTDataLoader.Ins.loadConfig(this.skillConfigPath);
  }

  updateRate(rate: number): void {
    this.log('刷新速率', rate);
    this.render.setTimeScale(rate);
    // Renderer and simulation must get the same rate, or one would run ahead of the other.
    this.battleAI.setTimeScale(rate);
  }

  logText(text: string): void {
    this.log_label.string = text;
  }

  // --- callbacks of the simulation ---

  pushBattleRes(result: BattleResVo): void {
    this.newResults.push(result);
  }

  pushSyncBattleRes(result: BattleResVo): void {
    // Does not wait for `lateUpdate`: the single result gets its own node, which is run beside the
    // queued trees. The round is the one that `startOneRound` last gave to the renderer.
    const node = BattleBuilderMgr.getInstance().buildWithSingleCommand(result, this.render.getBattleRound());
    if (node) this.behaviorTree.addSyncRun(node);
  }

  pushBattleCmdRes(result: BattleResVo): void {
    this.pushSyncBattleRes(result);
  }

  pushSyncParser(node: BaseNode): void {
    this.behaviorTree.addSyncRun(node);
  }

  executeRes(result: BattleResVo, info?: MulDamageInfo): void {
    // Without `info` the result takes effect at once. With it, one node repeats the result
    // `TiggerTimes` times at the given interval, so 3 and 0.2 mean three hits spaced by 0.2.
    if (!info) this.render.executeRes(result);
    else {
      const { TiggerTimes, TriggerInterval } = info;
      this.pushSyncParser(
        BattleBuilderMgr.getInstance().buildMulBullet(result, TiggerTimes, TriggerInterval),
      );
    }
  }

  startOneRound(round: number): void {
    this.render.setBattleRound(round);
  }

  endEndRound(): void {}

  battleEnd(): void {
    // The rebuild is delayed because it resets the simulation, which should not happen inside the
    // simulation's own callback. The toggle is read now, so unticking it during the delay does not
    // stop the replay.
    if (this.replace.isChecked) this.scheduleOnce(() => this.rebuild(), 1);
  }

  // --- the battle ---

  private onSkillsLoaded(error: unknown): void {
    if (error) {
      this.logText(i18n('技能数据加载失败'));
      return;
    }
    this.isReady = true;
    this.rebuild();
  }

  private onRenderReady(): void {
    const { battleAI, battle } = this;
    // The units must be in the simulation before it is initialised and played, and the listener is
    // set before `play` so that it is there from the first action.
    for (const entity of this.entities) battleAI.addEntity(entity);
    battleAI.init(this, BattleAIMode.NORMAL, battle.uuid, MAX_ROUND, BattleType.EBattleTypeTest);
    this.render.aiListener = battleAI;
    battleAI.play();
  }

  /** Starts a battle with the present texts of the input boxes. */
  private rebuild(): void {
    if (!this.isReady) return;
    const { battle, behaviorTree, battleAI, render } = this;
    // Everything of the last battle goes first. Results still waiting are dropped too, or the next
    // `lateUpdate` would play them in the new battle.
    behaviorTree.reset();
    battleAI.reset();
    render.reset();
    this.newResults = [];
    this.entities = [];
    // Cleared before the teams are made, so that their messages stay visible. The label holds one
    // text, so a later message replaces an earlier one.
    this.logText('');
    const codes = this.playerCodes.string.split(',');
    this.addTeam(BattleSide.EBattleSideAttack, codes, PLAYER_ID);
    const torch = unitOf(AI_TORCH_ENTITY_ID, TORCH_CODE, PLAYER_ID, LIFE, BattleEntityType.TORCH);
    if (torch) this.entities.push(Object.assign(torch, { angerMax: 100 }));
    // Any number except 0 brings in the defenders, who are made from the same codes as the
    // attackers: with '101,102' both sides get these two heroes.
    if (Number(this.passID.string)) this.addTeam(BattleSide.EBattleSideDefence, codes, ENEMY_ID);
    else this.logText(i18n('关卡输入有误:${0},请写入数字', this.passID.string));
    // The uuid seeds the battle's random numbers, so each battle gets its own.
    Object.assign(battle, { uuid: `debug${++this.battles}`, battleType: BattleType.EBattleTypeTest });
    // Comes last, as the renderer needs the finished list of units and the new uuid.
    render.setData(battle, [], this.entities);
  }

  private addTeam(side: BattleSide, codes: readonly string[], playerId: number): void {
    if (codes.length > TEAM_SIZE) this.logText(i18n('每方最多${0}个单位', TEAM_SIZE));
    // The id follows from the place in the text, counted from 1. A refused code therefore leaves
    // its place empty: in '101,x,103' the third hero still gets the id of place 3. Codes beyond
    // `TEAM_SIZE` are cut off.
    codes.slice(0, TEAM_SIZE).forEach((text, i) => {
      const hero = this.makeHero(text, entityId(side, i + 1), playerId);
      if (hero) this.entities.push(hero);
    });
  }

  private makeHero(text: string, id: number, playerId: number): BattleEntityData | undefined {
    const code = Number(text);
    if (!code) {
      this.logText(i18n('英雄id有误:${0},请写入数字', code));
      return undefined;
    }
    const unit = unitOf(id, code, playerId, LIFE);
    if (!unit) {
      this.logText(i18n('单位id有误:${0},请检查配置', code));
      return undefined;
    }
    // The attributes are those of a hero at level 1 and section 0, while the skills below are read
    // at the highest section, so a weak hero still has its full set.
    const { attributes } = heroFighter(id, { code, level: 1, section: 0 });
    unit.attr = JSON.stringify(attributes);
    unit.skillLst = heroSkills({ code, level: 1, section: MAX_SECTION });
    return unit;
  }
}
